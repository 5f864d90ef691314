#pragma once

#include "Bindero/Core/Inject.h"
#include "Engine/Objects/Component.h"
#include "Global/Preference/ICryptographyManager.h"
#include "Global/Preference/IPreferenceVersionManager.h"
#include "Global/Preference/ISerializationKeyBuilder.h"

// Runs the change sets on its object that the stored data has not seen yet.
class PreferenceVersionManager final : public Component, public IPreferenceVersionManager, public IPostResolved
{
public:
    using PostResolveDependency = Types<ICryptographyManager, ISerializationKeyBuilder>;

    void PostResolved() override;

private:
    void ApplyChangeSets(int oldVersion);

    Inject<ISerializationKeyBuilder> keyBuilder;
};
