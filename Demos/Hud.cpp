// What happens to the player in the demo "Hud".

#include "Bindero/Core/SceneContext.h"
#include "Demos/Bean.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Time/Time.h"
#include "Global/Localization/ILocalizationManager.h"
#include "Global/Storage/IStorageManager.h"
#include "Mission/CommonGameUI/ICommonGameUIController.h"
#include "Mission/GPS/IGpsManager.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/TargetMark/ITargetMarkManager.h"
#include "Mission/TargetMark/TargetMarkInfo.h"

namespace
{
// Hurts, pays and sends the player on his way.
class HudTour final : public Component
{
public:
    struct Act
    {
        float at = 0.0f; // seconds of real time since the start
        LanguageType language = LanguageType::None;
        std::string item;
        int count = 0;
        std::string message;    // for the feed
        std::string messageKey; // the same, to be translated
        MessageType messageType = MessageType::Undefined;
        float damage = 0.0f;
        float armour = 0.0f;
        Ref<SceneObject> route; // leads the player there from now on
        Ref<SceneObject> enemy; // has a marker from now on

        void Describe(Fields& fields)
        {
            fields("at", at)("language", language)("item", item)("count", count);
            fields("message", message)("messageKey", messageKey)("messageType", messageType);
            fields("damage", damage)("armour", armour);
            fields("route", route)("enemy", enemy);
        }
    };

    void Describe(Fields& fields) override { fields("acts", acts); }

    void Frame() override
    {
        if (!SceneContext::Find<IPlayerManager>())
            return;
        for (; next < acts.size() && Time::UnscaledNow() >= acts[next].at; ++next)
            Play(acts[next]);
        auto& marks = Bean<ITargetMarkManager>();
        for (int i = 0; i < static_cast<int>(enemies.size()); ++i)
            marks.SetTarget(TargetMarkType::EnemyTarget, -10 - i, enemies[i]->Position(), Vector3::Up * 2.0f);
    }

private:
    void Play(const Act& act)
    {
        if (act.language != LanguageType::None)
            Bean<ILocalizationManager>().ChangeLanguage(act.language);
        if (!act.item.empty())
            Bean<IStorageManager>().ChangeItemCount(act.item, act.count);
        if (!act.message.empty())
            Tell(act.message, act.messageType);
        if (!act.messageKey.empty())
            Tell(Bean<ILocalizationManager>().Translate(act.messageKey), act.messageType);

        auto& player = Bean<IPlayerManager>();
        player.AddArmor(act.armour);
        if (act.damage > 0.0f)
            player.Hit({.ownerId = player.GetPlayerID(), .otherId = -1, .damage = act.damage});
        if (act.enemy)
            enemies.push_back(act.enemy);
        if (!act.route)
            return;
        Bean<ITargetMarkManager>().SetDefaultTarget(*act.route);
        Bean<IGpsManager>().SetNewDestination(act.route->Position(), GpsLineType::QuestMark);
    }

    static void Tell(const std::string& message, MessageType type)
    {
        Bean<ICommonGameUIController>().CreateInGameMessage(message, type, nullptr);
    }

    std::vector<Act> acts;
    size_t next = 0;
    std::vector<Ref<SceneObject>> enemies;
};
const ComponentClass<HudTour> componentClass{"HudTour"};
}
