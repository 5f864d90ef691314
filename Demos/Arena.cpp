// Visits to the fort, and how far players of all sorts get there.

#include "Bindero/Core/SceneContext.h"
#include "Common/Input/IInputManager.h"
#include "Demos/Answers.h"
#include "Demos/Bean.h"
#include "Demos/Fighter.h"
#include "Demos/TakeWeapon.h"
#include "Demos/Traveller.h"
#include "Engine/Interface/Button.h"
#include "Engine/Log/Log.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/Layers.h"
#include "Engine/Objects/Scene.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Time/Time.h"
#include "Global/LoadScene/ILoadSceneManager.h"
#include "Global/Preference/IPreferenceManager.h"
#include "Mission/NPC/INPCManager.h"
#include "Mission/Pickups/PickupObject.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/QuestManager/IQuestManager.h"
#include "Mission/QuestManager/Quest.h"
#include "Mission/SpawnSystem/Wave.h"

#include <algorithm>
#include <utility>

namespace
{
// Sails to the fort, fights until he dies, sails back, and comes again as the next player.
class ArenaVisitor final : public Component
{
public:
    struct Visitor
    {
        std::string weapon; // none: his fists
        int tooMany = 100;  // runs from so many around him
        bool usesMedkits = false;
        int waves = 100; // has enough then, and is killed

        void Describe(Fields& fields)
        {
            fields("weapon", weapon)("tooMany", tooMany)("usesMedkits", usesMedkits)("waves", waves);
        }
    };

    void Describe(Fields& fields) override
    {
        fields("start", start)("enter", enter)("fight", fight)("leave", leave)("visitors", visitors);
    }

    void Frame() override
    {
        if (Time::UnscaledNow() < std::max(start, thinkAgain) || next == visitors.size() ||
            !SceneContext::Find<IQuestManager>())
            return;
        if (AnswerGame())
            thinkAgain = Time::UnscaledNow() + 1.0;
        else if (Time::Scale() > 0.0f && Player().IsAlive())
            Play(visitors[next]);
    }

private:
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
        Traveller::Steer(0.0f, 0.0f);
        Bean<IInputManager>().RaiseInputEvent(InputType::Sprint, 0.0f);
        if (Distance(quest.StartPosition(), Player().GetPlayerPosition()) > 1.5f)
            Player().TeleportPlayer(quest.StartPosition() + Vector3::Up * 0.2f, quest.StartRotation(), true);
        else if (Scenes::FindObject("Hud/Game/Safe/Notices/Offer")->IsActiveInHierarchy())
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

        enemies.clear();
        for (const int id : Bean<INPCManager>().GetNPCIDsByFraction(FractionType::Undead))
            if (const SceneObject* enemy = Bean<INPCManager>().GetTargetTransform(id);
                enemy && Bean<INPCManager>().IsNPCAlive(id))
                enemies.push_back(enemy->Position());
        const Vector3 player = Player().GetPlayerPosition();
        std::ranges::sort(enemies, {}, [&](const Vector3& enemy) { return Distance(enemy, player); });
        if (visitor.usesMedkits && (enemies.empty() || Distance(enemies.front(), player) > 6.0f) && Collect(player))
            return;
        const auto seen = std::ranges::find_if(enemies, &IsSeen);
        if (Time::Now() < flightEnd)
            return traveller.Hike(refuge);
        const auto near =
            std::ranges::count_if(enemies, [&](const Vector3& place) { return Distance(place, player) < 4.0f; });
        const float health = Player().GetPlayerHP();
        const bool isHurt = health < std::exchange(lastHealth, health);
        if (near >= visitor.tooMany || (isHurt && near == 0 && visitor.tooMany < 100)) // such as by acid
            return Flee();
        if (seen != enemies.end())
            return fighter.Attack(*seen, visitor.weapon.empty() ? 1.6f : 20.0f);
        fighter.Rest();
        if (!enemies.empty())
            traveller.Hike(enemies.front());
    }

    // What he is short of, the nearest first.
    bool Collect(const Vector3& player)
    {
        const auto* weapon = dynamic_cast<const IRangeWeapon*>(Bean<IInventoryManager>().GetCurrentWeaponInfo());
        const bool needsAmmo = weapon && Bean<IStorageManager>().GetItemCount(weapon->ammoType) < 30;
        const bool needsMedkit = !Bean<IStorageManager>().IsItemBought("Item/SmallMedkit");
        const SceneObject* nearest = nullptr;
        for (const auto& scene : Scenes::Loaded())
            for (const auto& object : scene->Roots())
                if (object->IsActive() && object->Get<PickupObject>() && object->Position().y < 2.5f &&
                    (object->Name().starts_with("Medkit") ? needsMedkit : needsAmmo) &&
                    (!nearest || Distance(object->Position(), player) < Distance(nearest->Position(), player)))
                    nearest = object.get();
        if (!nearest || (!needsAmmo && Distance(nearest->Position(), player) > 12.0f))
            return false;
        fighter.Rest();
        traveller.Hike(nearest->Position());
        return true;
    }

    static bool IsSeen(const Vector3& enemy)
    {
        static const LayerMask solid = Layers::Mask({"Default", "Terrain"});
        RaycastHit hit;
        return !Physics::Linecast(Player().GetPlayerPosition() + Vector3::Up * 1.4f, enemy + Vector3::Up * 1.2f, hit,
                                  solid, Triggers::Ignored);
    }

    // To where the fewest are, for a moment.
    void Flee()
    {
        fighter.Rest();
        flightEnd = Time::Now() + 1.6;
        float most = -1.0f;
        for (int i = 0; i < 12; ++i)
        {
            const Vector3 place = Quaternion::Euler(0.0f, 30.0f * i, 0.0f) * Vector3::Forward * 18.0f;
            float distance = 0.5f * Distance(place, Player().GetPlayerPosition());
            for (const Vector3& enemy : enemies)
                distance = std::min(distance, Distance(place, enemy));
            if (distance > most)
            {
                most = distance;
                refuge = place;
            }
        }
    }

    // Set by designers
    double start = 6.0; // seconds of real time
    Quest* enter = nullptr;
    Quest* fight = nullptr;
    Quest* leave = nullptr;
    std::vector<Visitor> visitors;

    Fighter fighter;
    Traveller traveller;
    std::vector<Vector3> enemies; // the nearest one first
    Vector3 refuge;
    double flightEnd = 0.0; // game time
    float lastHealth = 0.0f;
    size_t next = 0;
    int wave = -1;
    bool isDone = false;
    double thinkAgain = 0.0;
};
const ComponentClass<ArenaVisitor> componentClass{"ArenaVisitor"};
}
