#pragma once

#include "Bindero/Core/GlobalContext.h"
#include "Bindero/Core/SceneContext.h"

// A service of the mission, or one that outlives it and is all that the menus have.
template <class T>
T& Bean()
{
    return SceneContext::Exists() ? SceneContext::Instance().GetBean<T>() : GlobalContext::Instance().GetBean<T>();
}
