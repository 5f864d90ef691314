#include "Bindero/Core/Inject.h"
#include "Common/Database/IDatabaseManager.h"
#include "Engine/Picture/Sky.h"
#include "Engine/Time/Time.h"
#include "Global/LoadScene/ILoadSceneManager.h"
#include "Global/LoadScene/ScenesDatabase.h"
#include "Global/Sound/ISoundManager.h"
#include "Global/Threads/IExternalThreadExecuter.h"
#include "Global/Threads/IMainThreadExecutor.h"
#include "Mission/Ambient/LocationAmbient.h"
#include "Mission/Player/IPlayerManager.h"

namespace
{
constexpr float AmbientUpdateTime = 4.0f; // seconds
constexpr float CrossfadeTime = 2.0f;     // seconds

// Gives each place of a location its background sound. A location without any is quiet.
class AmbientManager final : public Component, public IPostResolved
{
public:
    void PostResolved() override { loadSceneManager->AddListener<LoadSceneEvent>(this, &AmbientManager::OnSceneLoad); }

    void Frame() override
    {
        // An open menu has a light of its own, too.
        if (!sounds || Time::Scale() == 0.0f)
            return;
        if (Sky::IsElsewhere())
            return FallSilent();
        if (updateTimer > 0.0f)
        {
            updateTimer -= Time::Delta();
            return;
        }
        updateTimer = AmbientUpdateTime;
        UpdateAmbient();
    }

private:
    void OnSceneLoad(const SceneEventParametrs& parametrs)
    {
        if (parametrs.sceneContainer->sceneType != SceneType::Location)
            return;
        const auto* ambient = databaseManager->Find<LocationAmbient>(loadSceneManager->GetCurrentLocationName());
        sounds = ambient ? ambient->GetSounds() : nullptr;
    }

    // The search runs beside the game; the answer comes back through the main thread's queue.
    void UpdateAmbient()
    {
        const Ref<AmbientManager> self = this;
        externalThreadExecuter->Run(
            [self, sounds = sounds, position = playerManager->GetPlayerPosition(), current = curAmbientString,
             executor = static_cast<IMainThreadExecutor*>(mainThreadExecutor)](const ExecuteInfo&)
            {
                const std::string& wanted = sounds->SoundAt(position);
                if (wanted.empty() || wanted == current)
                    return;
                executor->Run(
                    [self, wanted]
                    {
                        if (self)
                            self->ChangeTo(wanted);
                    });
            },
            EventContextType::Scene);
    }

    // As in the metro, until one sees the location again.
    void FallSilent()
    {
        soundManager->Stop(curAmbientID);
        curAmbientID = -1;
        curAmbientString.clear();
        updateTimer = 0.0f;
    }

    void ChangeTo(const std::string& sound)
    {
        curAmbientID = curAmbientID < 0 ? soundManager->Play(sound, 1.0f)
                                        : soundManager->CrossfadeTo(curAmbientID, sound, CrossfadeTime);
        curAmbientString = sound;
    }

    Inject<ISoundManager> soundManager;
    Inject<IDatabaseManager> databaseManager;
    Inject<ILoadSceneManager> loadSceneManager;
    Inject<IPlayerManager> playerManager;
    Inject<IExternalThreadExecuter> externalThreadExecuter;
    Inject<IMainThreadExecutor> mainThreadExecutor;

    std::shared_ptr<const LocationAmbient::Sounds> sounds; // of the loaded location
    float updateTimer = 0.0f;
    int curAmbientID = -1;
    std::string curAmbientString;
};
const ComponentClass<AmbientManager> componentClass{"AmbientManager", Singleton};
}
