// What the restless player of the demo "Long/Everything" is up to.

#include "Bindero/Core/SceneContext.h"
#include "Demos/Bean.h"
#include "Demos/NewPlayer.h"
#include "Engine/Interface/Button.h"
#include "Engine/Log/Log.h"
#include "Engine/Maths/Random.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/Scene.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Time/Time.h"
#include "Global/LoadScene/IGameModeManager.h"
#include "Global/SlotsManager/ISlotsManager.h"
#include "Global/Storage/IStorageManager.h"
#include "Mission/Explosion/IExplosionManager.h"
#include "Mission/NPC/INPCManager.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/Player/IPlayerPresenter.h"
#include "Mission/Police/IPoliceManager.h"
#include "Mission/QuestManager/IQuestManager.h"
#include "Mission/QuestManager/Quest.h"
#include "Mission/VehicleDelivery/IVehicleDeliveryManager.h"

#include <algorithm>
#include <array>

namespace
{
// Every few seconds does one of the things that a player comes to sooner or later, whatever goes on.
class Troublemaker final : public Component
{
public:
    void Describe(Fields& fields) override
    {
        fields("start", start)("longestPause", longestPause)("places", places)("items", items)("enemies", enemies);
        fields("vehicles", vehicles);
    }

    void Frame() override
    {
        if (Time::UnscaledNow() < std::max(start, next) || !SceneContext::Find<IPlayerManager>() ||
            Time::Scale() == 0.0f)
            return;
        next = Time::UnscaledNow() + Random::Range(0.5f, longestPause);
        const Deed& deed = Deeds[Random::Range(0, static_cast<int>(Deeds.size()))];
        Log::Info("{:.1f}: {}", Time::UnscaledNow(), deed.name);
        (this->*deed.act)();
    }

private:
    struct Place
    {
        void Describe(Fields& fields) { fields("mode", mode)("quests", quests); }

        std::string mode;
        std::vector<Quest*> quests;
    };

    struct Deed
    {
        const char* name;
        void (Troublemaker::*act)();
    };

    static IPlayerManager& Player() { return Bean<IPlayerManager>(); }

    template <class T>
    static const T& AnyOf(const std::vector<T>& things)
    {
        return things[static_cast<size_t>(Random::Range(0, static_cast<int>(things.size())))];
    }

    static Vector3 NearPlayer(float distance)
    {
        return Player().GetPlayerPosition() + Random::PointOnCircleEdge(distance) + Vector3::Up;
    }

    static void Click(std::string_view control)
    {
        if (const SceneObject* button = Scenes::FindObject(control); button && button->IsActiveInHierarchy())
            button->Get<Button>()->Click();
    }

    void OpenMenu() { Click("Hud/Game/Safe/Pause"); }

    void Die() { Player().CallDie(); }

    void Blast()
    {
        Bean<IExplosionManager>().InitExplosion(Player().GetPlayerID(), ExplosionType::Grenade,
                                                NearPlayer(Random::Range(3.0f, 25.0f)));
    }

    void GetWanted() { Bean<IPoliceManager>().ChangeCriminalPoints(Random::Range(50, 1000)); }

    void MeetEnemies()
    {
        for (int i = Random::Range(1, 6); i > 0; --i)
            Bean<INPCManager>().SpawnSmartNPC(AnyOf(enemies), NearPlayer(8.0f), Quaternion::Identity);
    }

    void Equip()
    {
        const std::string& item = AnyOf(items);
        if (!Bean<IStorageManager>().IsItemBought(item))
            Bean<IStorageManager>().SetItemCount(item, 1);
        auto& slots = Bean<ISlotsManager>();
        slots.IsItemEquipped(item) ? slots.UnequipItem(item) : slots.EquipItem(item);
    }

    void BecomeRich()
    {
        Bean<IStorageManager>().ChangeItemCount("Currency/Money", 20000);
        Bean<IStorageManager>().ChangeItemCount("Currency/Gems", 100);
    }

    void JumpOutOfTheSky()
    {
        const Vector3 place = Player().GetPlayerPosition().Flat() + Vector3::Up * 100.0f;
        Player().TeleportPlayer(place, Quaternion::Identity, true);
    }

    static bool IsVehicleAt(const Vector3& feet)
    {
        return Physics::IsTouching(QueryShape::Sphere(feet + Vector3::Up, 1.0f),
                                   Layers::Mask({"IgnoreWheelController"}), Triggers::Ignored);
    }

    void LookForQuest()
    {
        const auto here = std::ranges::find(
            places, IsInCity() ? GameModeType::GlobalGame : Bean<IGameModeManager>().CurrentGameMode(), &Place::mode);
        if (here == places.end() || Bean<IQuestManager>().HasQuest())
            return;
        const Vector3 goal = AnyOf(here->quests)->StartPosition() + Vector3::Up * 0.3f;
        const bool isLimp = Player().GetCurrentPlayerPresenter().UsedModelType() == PlayerModelType::Ragdoll;
        if (isLimp && IsVehicleAt(goal))
            return; // nobody falls into one, from where he would push it away as he gets up
        Player().TeleportPlayer(goal, Quaternion::Identity, true);
        next = Time::UnscaledNow() + 1.0;
        CallLater(0.7f, &Troublemaker::AcceptQuest);
    }
    void AcceptQuest()
    {
        Click("Hud/Game/Safe/Notices/Offer/Accept");
        Click("Screens/Toolbar/Safe/Ready");
    }

    void OrderVehicle() { Bean<IVehicleDeliveryManager>().OrderVehicle(AnyOf(vehicles)); }

    // Perhaps to the same place again, as it is after loading. Soon back to the city, where most happens.
    void Travel()
    {
        if (Random::Value() < (IsInCity() ? 0.2f : 0.6f))
            Bean<IGameModeManager>().RunGameMode(IsInCity() ? AnyOf(places).mode : GameModeType::GlobalGame);
    }

    static constexpr std::array Deeds{Deed{"opens the menu", &Troublemaker::OpenMenu},
                                      Deed{"dies", &Troublemaker::Die},
                                      Deed{"throws a grenade", &Troublemaker::Blast},
                                      Deed{"throws a grenade", &Troublemaker::Blast},
                                      Deed{"gets wanted", &Troublemaker::GetWanted},
                                      Deed{"meets enemies", &Troublemaker::MeetEnemies},
                                      Deed{"equips something", &Troublemaker::Equip},
                                      Deed{"equips something", &Troublemaker::Equip},
                                      Deed{"becomes rich", &Troublemaker::BecomeRich},
                                      Deed{"falls from the sky", &Troublemaker::JumpOutOfTheSky},
                                      Deed{"looks for a quest", &Troublemaker::LookForQuest},
                                      Deed{"orders a vehicle", &Troublemaker::OrderVehicle},
                                      Deed{"may travel", &Troublemaker::Travel}};

    // Set by designers
    double start = 8.0;         // seconds of real time, as the next
    float longestPause = 12.0f; // between two deeds
    std::vector<Place> places;
    std::vector<std::string> items;
    std::vector<std::string> enemies;
    std::vector<std::string> vehicles;

    double next = 0.0;
};
const ComponentClass<Troublemaker> componentClass{"Troublemaker"};
}
