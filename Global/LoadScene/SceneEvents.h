#pragma once

#include "Common/EventController/IEventController.h"
#include "Engine/Objects/Scene.h"

struct SceneContainer;

class SceneEvent : public BaseEvent
{
};

// A load was asked for; there is no scene yet.
class BeforeLoadSceneEvent : public SceneEvent
{
};
class LoadSceneEvent : public SceneEvent
{
};
class UnloadSceneEvent : public SceneEvent
{
};

// The engine has reported why.
class FailLoadSceneEvent : public SceneEvent
{
};

struct SceneEventParametrs
{
    Scene* scene = nullptr;
    const SceneContainer* sceneContainer = nullptr; // never none in an event
    SceneLoadMode loadMode = SceneLoadMode::Single;
};
