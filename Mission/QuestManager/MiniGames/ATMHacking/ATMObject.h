#pragma once

#include "Engine/Objects/SceneObject.h"
#include "Mission/QuestManager/MiniGames/IMiniGameObject.h"
#include "Mission/QuestManager/MiniGames/MiniGameContainer.h"

class ATMObject final : public Component, public IATMObject
{
public:
    Vector3 Position() const override { return Object().Position(); }
};

class ATMContainer final : public MiniGameContainer<ATMObject>
{
};
