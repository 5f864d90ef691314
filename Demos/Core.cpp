// Beans for the demo "Core": a player who earns, spends, hits and asks for the time.

#include "Bindero/Core/Inject.h"
#include "Demos/Bean.h"
#include "Engine/Data/ContentFiles.h"
#include "Engine/Log/Log.h"
#include "Engine/Objects/Routine.h"
#include "Engine/Testing/TestServer.h"
#include "Global/LoadScene/IGameModeManager.h"
#include "Global/LoadScene/ILoadSceneManager.h"
#include "Global/LoadScene/ScenesDatabase.h"
#include "Global/Storage/IStorageManager.h"
#include "Global/TimeManager/ITimeManager.h"
#include "Mission/RuntimeID/IRuntimeGeneratorID.h"
#include "Mission/UniversalDialing/HitReceiver/IHitReceiverManager.h"
#include "Mission/UniversalDialing/IUniversalDialer.h"

namespace
{
// Plays the time service on this machine. It comes before the context, whose beans read the address.
class CoreTimeService final : public Component
{
public:
    void Created() override
    {
        Scenes::Keep(Object());
        server = std::make_unique<TestServer>(
            [](const std::string& request)
            {
                const bool isKnown = request.find("Auth-Token: demo\r\n") != std::string::npos;
                const int64_t now = DateTime(2031, 7, 1, 8, 30).ToUnixMilliseconds();
                return isKnown ? Answer("200 OK", "{\"message\": " + std::to_string(now) + "}")
                               : Answer("403 Forbidden", "");
            });
        ContentFiles::Define("Config/TimeService", "{\"address\": \"" + server->url + "\"}");
        ContentFiles::Define("Config/RemoteConfig", "{\"TimeServiceAccessToken\": \"demo\"}");
    }

private:
    std::unique_ptr<TestServer> server;
};
const ComponentClass<CoreTimeService> timeServiceClass{"CoreTimeService"};

class Target final : public Component, public IHitReceiverManager, public IPostResolved
{
public:
    void PostResolved() override
    {
        id = generator->GetUniqueID();
        Log::Info("The target is ready");
    }
    bool IsContainsParentId(int other) const override { return other == id; }
    bool IsContainsChildId(int) const override { return false; }
    void Hit(const HitParams& hit) override { Log::Info("The target takes {} damage", hit.damage); }
    bool IsHitTargetLivelyAndNotDead(int, const Vector3&, const Vector3&) const override { return true; }

    int id = 0;

private:
    Inject<IRuntimeGeneratorID> generator;
};
const ComponentClass<Target> targetClass{"CoreTarget"};

class CoreDemo final : public Component, public IPostResolved
{
public:
    void PostResolved() override
    {
        Log::Info("Money at the start: {}", storage->Money());
        constexpr auto global = EventContextType::Global;
        scenes->AddListener<BeforeLoadSceneEvent>(this, &CoreDemo::OnBeforeLoad, global);
        scenes->AddListener<LoadSceneEvent>(this, &CoreDemo::OnLoad, global);
        scenes->AddListener<UnloadSceneEvent>(this, &CoreDemo::OnUnload, global);
        storage->AddListener<StorageChangeCountEvent>(this, &CoreDemo::OnItem, global);
    }

    void Started() override { gameModes->ContinueGame(); }

    // The answer of the server comes at any time: it is told last.
    void Frame() override
    {
        if (!hasPlayed || hasToldTime)
            return;
        DateTime serverTime;
        hasToldTime = time->GetServerTime(serverTime);
        if (hasToldTime)
            Log::Info("The server's time is {}", serverTime.ToText());
        else // frames of a headless play are shorter than any answer takes
            std::this_thread::sleep_for(std::chrono::milliseconds(10));
    }

private:
    void OnBeforeLoad(const SceneEventParametrs& event) { Log::Info("Asked for {}", event.sceneContainer->sceneName); }
    void OnUnload(const SceneEventParametrs& event) { Log::Info("Unloaded {}", event.sceneContainer->sceneName); }
    void OnLoad(const SceneEventParametrs& event)
    {
        Log::Info("Loaded {}", event.sceneContainer->sceneName);
        if (event.sceneContainer->sceneType == SceneType::Location)
            Play();
    }

    void Play()
    {
        Log::Info("The game mode is {}", gameModes->CurrentGameMode());
        storage->GiveReward({"Currency/Money", 100});
        storage->ChangeItemCount("Currency/Money", -30);
        const int target = Bean<Target>().id;
        auto& dialer = Bean<IUniversalDialer>();
        dialer.Dial<IHitReceiverManager>(target).Hit({.ownerId = target, .otherId = -1, .damage = 25.0f});
        hasPlayed = true;
    }

    void OnItem(const StorageEventParametrs& event)
    {
        const int change = event.newValue - event.oldValue;
        Log::Info("{}: {} {}", event.itemId, std::abs(change), change > 0 ? "more" : "less");
    }

    Inject<ILoadSceneManager> scenes;
    Inject<IGameModeManager> gameModes;
    Inject<IStorageManager> storage;
    Inject<ITimeManager> time;
    bool hasPlayed = false;
    bool hasToldTime = false;
};
const ComponentClass<CoreDemo> coreDemoClass{"CoreDemo"};
}
