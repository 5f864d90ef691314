// What meets the player in the demos of moving.

#include "Bindero/Core/SceneContext.h"
#include "Common/Input/IInputManager.h"
#include "Demos/Bean.h"
#include "Demos/NewPlayer.h"
#include "Engine/Data/ContentFiles.h"
#include "Engine/Log/Log.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/Scene.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/Time/Time.h"
#include "Global/Localization/ILocalizationManager.h"
#include "Global/SlotsManager/ISlotsManager.h"
#include "Mission/Actor/ICurrentActorProcessor.h"
#include "Mission/Actor/IPlayerActor.h"
#include "Mission/Camera/ICameraBehaviour.h"
#include "Mission/Camera/ICameraManager.h"
#include "Mission/PDOManager/IPDOManager.h"
#include "Mission/PDOManager/PseudoDynamicObject.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/Water/IWaterManager.h"

#include <cmath>
#include <utility>

namespace
{
// Starts the game, brings things and places to the player, and tells how the player fares.
class PlayerTour final : public Component
{
public:
    struct Act
    {
        float at = 0.0f; // seconds of real time since the start
        Ref<SceneObject> show;
        Vector3 push;          // speed of what is shown
        Ref<SceneObject> goTo; // takes the player there
        std::vector<std::string> equip;
        InputType press = InputType::None; // and lets go a moment later
        LanguageType language = LanguageType::None;

        void Describe(Fields& fields)
        {
            fields("at", at)("show", show)("push", push)("goTo", goTo)("press", press);
            fields("equip", equip)("language", language);
        }
    };

    void Describe(Fields& fields) override
    {
        fields("acts", acts)("hasTraffic", hasTraffic)("hasTutorial", hasTutorial);
    }

    void Created() override
    {
        if (!hasTraffic)
            ContentFiles::Define("Databases/Districts", R"({"class": "DistrictDatabase"})");
        Scenes::Keep(Object());
        if (!hasTutorial)
            LeaveOutTutorial();
        Scenes::Load("Start");
    }

    void Frame() override
    {
        for (; next < acts.size() && Time::UnscaledNow() >= acts[next].at; ++next)
            Play(acts[next]);
        if (pressed != InputType::None && Time::UnscaledNow() >= letGoTime)
            Bean<IInputManager>().RaiseInputEvent(std::exchange(pressed, InputType::None), 0.0f);
        Tell();
    }

private:
    void Play(const Act& act)
    {
        if (act.goTo)
            Bean<IPlayerManager>().TeleportPlayer(act.goTo->Position(), act.goTo->Rotation(), true);
        if (act.press != InputType::None)
        {
            pressed = act.press;
            letGoTime = Time::UnscaledNow() + 0.1;
            Bean<IInputManager>().RaiseInputEvent(pressed, 1.0f);
        }
        for (const std::string& item : act.equip)
            if (auto& slots = Bean<ISlotsManager>(); !slots.IsItemEquipped(item))
                slots.EquipItem(item);
        if (act.language != LanguageType::None)
            Bean<ILocalizationManager>().ChangeLanguage(act.language);
        if (!act.show)
            return;
        act.show->SetParent(nullptr);
        act.show->SetActive(true);
        if (auto* prop = act.show->Get<PseudoDynamicObject>())
            Bean<IPDOManager>().AddProp(*prop);
        if (Rigidbody* body = act.show->Get<Rigidbody>())
            body->SetVelocity(act.push);
    }

    // Each change of the player's mode and camera, each loss of health, and each place that he hasn't walked to.
    void Tell()
    {
        auto* player = SceneContext::Find<IPlayerManager>();
        auto* processor = SceneContext::Find<ICurrentActorProcessor>();
        auto* camera = SceneContext::Find<ICameraManager>();
        if (!player || !processor->GetCurrentActor() || !camera->GetCurrentMode())
            return;
        const bool isOnGround = processor->GetCurrentActor()->IsOnGround();
        if (isOnGround && !std::exchange(wasOnGround, isOnGround))
            Log::Info("{:.2f}: lands at a height of {:.1f}", Time::UnscaledNow(), player->GetPlayerPosition().y);
        wasOnGround = isOnGround;
        const Vector3 position = player->GetPlayerPosition();
        if (Distance(position, std::exchange(lastPosition, position)) > 20.0f)
            Log::Info("{:.2f}: turns up at {:.0f} {:.0f}", Time::UnscaledNow(), position.x, position.z);
        const bool isUnderWater =
            Bean<IWaterManager>().GetWaterInteractionType(position) == WaterInteractionType::Underwater;
        if (std::exchange(wasUnderWater, isUnderWater) != isUnderWater)
            Log::Info("{:.2f}: {}", Time::UnscaledNow(), isUnderWater ? "dives" : "comes up");
        const float health = std::ceil(player->GetPlayerHP());
        std::string state =
            fmt::format("{}, {} {}", dynamic_cast<Component&>(*processor->GetCurrentActor()).Class().Name(),
                        camera->GetCurrentMode()->GetName(), camera->GetCurrentMode()->GetCurrentConfig());
        const bool isHurt = health < std::exchange(lastHealth, health);
        if (state == lastState && !isHurt)
            return;
        Log::Info("{:.2f}: {}, health {}, at {:.1f} {:.1f} {:.1f}", Time::UnscaledNow(), state, health, position.x,
                  position.y, position.z);
        lastState = std::move(state);
    }

    std::vector<Act> acts;
    bool hasTutorial = false;
    bool hasTraffic = true;
    size_t next = 0;
    InputType pressed = InputType::None;
    double letGoTime = 0.0;
    std::string lastState;
    float lastHealth = 0.0f;
    Vector3 lastPosition;
    bool wasOnGround = true;
    bool wasUnderWater = false;
};
const ComponentClass<PlayerTour> componentClass{"PlayerTour"};
}
