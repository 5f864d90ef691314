#pragma once

#include "Engine/Objects/Scene.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/QuestManager/MiniGames/BaseMiniGameActor.h"
#include "Mission/QuestManager/MiniGames/MiniGameContainer.h"

// A mini-game that is played at the nearest of its places, by the rules of the quest or by its own.
template <class TObject, class TSettings>
class MiniGameActor : public BaseMiniGameActor
{
public:
    using BaseMiniGameActor::Play;

    void Play(const IMiniGameSettings* newSettings) override
    {
        const auto* ofQuest = dynamic_cast<const TSettings*>(newSettings);
        settings = ofQuest ? *ofQuest : defaultSettings;
        nearMiniGameObject = FindNearest(playerManager->GetPlayerPosition());
        if (nearMiniGameObject)
            BeginGame();
        else
            GiveUp();
    }

    void Describe(Fields& fields) override { fields("defaultSettings", defaultSettings); }

protected:
    virtual void BeginGame() = 0;

    const TSettings& Settings() const { return settings; }
    const TObject& Place() const { return *nearMiniGameObject; }

private:
    static TObject* FindNearest(const Vector3& position)
    {
        TObject* nearest = nullptr;
        for (const auto* container : Scenes::FindComponents<MiniGameContainer<TObject>>())
            for (const Ref<TObject>& object : container->GetObjects())
                if (object &&
                    (!nearest || Distance(position, object->Position()) < Distance(position, nearest->Position())))
                    nearest = object.Get();
        return nearest;
    }

    TSettings defaultSettings; // set by designers

    TSettings settings; // of this game
    Ref<TObject> nearMiniGameObject;
};
