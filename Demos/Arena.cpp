// Visits to the fort, and how far players of all sorts get there.

#include "Bindero/Core/SceneContext.h"
#include "Common/Input/IInputManager.h"
#include "Demos/Answers.h"
#include "Demos/Fighter.h"
#include "Demos/TakeWeapon.h"
#include "Engine/Interface/Button.h"
#include "Engine/Log/Log.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/Scene.h"
#include "Engine/Time/Time.h"
#include "Global/LoadScene/ILoadSceneManager.h"
#include "Global/Preference/IPreferenceManager.h"
#include "Mission/NPC/INPCManager.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/QuestManager/IQuestManager.h"
#include "Mission/QuestManager/Quest.h"
#include "Mission/SpawnSystem/Wave.h"

#include <utility>

namespace
{
// Sails to the fort, fights until he dies, sails back, and comes again as the next player.
class ArenaVisitor final : public Component
{
public:
    struct Visitor
    {
        std::string weapon;      // none: his fists
        float tooNear = 0.0f;    // metres; keeps away from the dead
        bool usesMedkits = false;
        int waves = 100;         // has enough then, and is killed

        void Describe(Fields& fields)
        {
            fields("weapon", weapon)("tooNear", tooNear)("usesMedkits", usesMedkits)("waves", waves);
        }
    };

    void Describe(Fields& fields) override
    {
        fields("start", start)("enter", enter)("fight", fight)("leave", leave)("visitors", visitors);
    }

    void Frame() override
    {
        if (Time::UnscaledNow() < std::max(start, thinkAgain) || next == visitors.size() || !SceneContext::Exists() ||
            !SceneContext::Instance().FindBean<IQuestManager>())
            return;
        if (AnswerGame())
            thinkAgain = Time::UnscaledNow() + 1.0;
        else if (Time::Scale() > 0.0f && Player().IsAlive())
            Play(visitors[next]);
    }

private:
    template <class T>
    static T& Bean()
    {
        return SceneContext::Instance().GetBean<T>();
    }
    static IPlayerManager& Player() { return Bean<IPlayerManager>(); }

    void Play(const Visitor& visitor)
    {
        const bool isInFort = Bean<ILoadSceneManager>().IsLocationSceneLoaded("ArenaLocation1");
        if (Bean<IQuestManager>().HasQuest())
            return isInFort ? Fight(visitor) : void();
        fighter.Rest();
        if (wave >= 0)
        {
            Log::Info("{:.1f}: the visitor with '{}' has fallen in wave {}, his record is {}", Time::UnscaledNow(),
                      visitor.weapon, wave + 1, Bean<IPreferenceManager>().LoadValue("ArenaRecord", 0));
            wave = -1;
            isDone = true;
        }
        if (isDone && !isInFort)
        {
            Log::Info("{:.1f}: back in the city", Time::UnscaledNow());
            isDone = false;
            ++next;
            return;
        }
        Begin(isDone ? *leave : isInFort ? *fight : *enter);
    }

    void Begin(const Quest& quest)
    {
        thinkAgain = Time::UnscaledNow() + 0.5;
        if (Distance(quest.StartPosition(), Player().GetPlayerPosition()) > 1.5f)
            Player().TeleportPlayer(quest.StartPosition() + Vector3::Up * 0.2f, quest.StartRotation(), true);
        else if (Scenes::FindObject("Hud/Game/Safe/Notices/Offer")->IsActive())
        {
            Click("Hud/Game/Safe/Notices/Offer/Accept");
            if (quest.needPreparation)
                Click("Screens/Toolbar/Safe/Ready");
        }
    }

    static void Click(std::string_view control) { Scenes::FindObject(control)->Get<Button>()->Click(); }

    void Fight(const Visitor& visitor)
    {
        if (wave < 0 && !visitor.weapon.empty())
            TakeWeapon(visitor.weapon);
        if (Wave::Value() != std::exchange(wave, Wave::Value()))
            Log::Info("{:.1f}: wave {} with {:.0f} health", Time::UnscaledNow(), wave + 1, Player().GetPlayerHP());
        if (wave >= visitor.waves)
            return Player().CallDie();
        if (visitor.usesMedkits && Player().GetPlayerHP() < 0.4f * Player().GetPlayerMaxHP() &&
            Bean<IStorageManager>().IsItemBought("Item/SmallMedkit"))
            Bean<IInputManager>().RaiseInputEvent(InputType::UseMedKit, 1.0f);

        const Vector3 player = Player().GetPlayerPosition();
        const SceneObject* nearest = nullptr;
        for (const int id : Bean<INPCManager>().GetNPCIDsByFraction(FractionType::Undead))
            if (const SceneObject* enemy = Bean<INPCManager>().GetTargetTransform(id);
                enemy && Bean<INPCManager>().IsNPCAlive(id) &&
                (!nearest || Distance(enemy->Position(), player) < Distance(nearest->Position(), player)))
                nearest = enemy;
        if (nearest)
            fighter.Attack(nearest->Position(), visitor.weapon.empty() ? 1.6f : 16.0f, visitor.tooNear);
        else
            fighter.Rest();
    }

    // Set by designers
    double start = 6.0; // seconds of real time
    Quest* enter = nullptr;
    Quest* fight = nullptr;
    Quest* leave = nullptr;
    std::vector<Visitor> visitors;

    Fighter fighter;
    size_t next = 0;
    int wave = -1;
    bool isDone = false;
    double thinkAgain = 0.0;
};
const ComponentClass<ArenaVisitor> componentClass{"ArenaVisitor"};
}
