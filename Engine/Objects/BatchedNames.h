// Included before each source where several are compiled in one batch (see CMakeLists.txt): the names under which every
// source registers its classes become its own there. `SourceID` is the build's name for the source.
#pragma once

#define JOIN_NAMES(name, source) name##source
#define OWN_NAME(name, source) JOIN_NAMES(name, source)

#define componentClass OWN_NAME(componentClass_, SourceID)
#define assetClass OWN_NAME(assetClass_, SourceID)
#define abilityClass OWN_NAME(abilityClass_, SourceID)
#define helperClass OWN_NAME(helperClass_, SourceID)
#define databaseClass OWN_NAME(databaseClass_, SourceID)
#define complexClass OWN_NAME(complexClass_, SourceID)
#define physicsClass OWN_NAME(physicsClass_, SourceID)
#define boxClass OWN_NAME(boxClass_, SourceID)
#define sphereClass OWN_NAME(sphereClass_, SourceID)
#define sourceClass OWN_NAME(sourceClass_, SourceID)
#define simpleClass OWN_NAME(simpleClass_, SourceID)
#define boundsClass OWN_NAME(boundsClass_, SourceID)
#define stateClass OWN_NAME(stateClass_, SourceID)
#define projectileClass OWN_NAME(projectileClass_, SourceID)
#define graphClass OWN_NAME(graphClass_, SourceID)
