#pragma once

#include "Common/ClassesByName.h"
#include "Mission/Ability/IAbility.h"

// The controllers of abilities, by the names that catalogue entries use.
using AbilityClasses = ClassesByName<IAbility>;
template <class T>
using AbilityClass = AbilityClasses::Known<T>;
