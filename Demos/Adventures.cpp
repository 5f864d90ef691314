// What a new player does besides quests. One adventure switches on the next.

#include "Bindero/Core/SceneContext.h"
#include "Common/Input/IInputManager.h"
#include "Demos/Answers.h"
#include "Demos/Bean.h"
#include "Demos/Fighter.h"
#include "Demos/Traveller.h"
#include "Engine/Interface/Button.h"
#include "Engine/Log/Log.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/Scene.h"
#include "Engine/Picture/Picture.h"
#include "Engine/Time/Time.h"
#include "Global/Shop/IShopUIController.h"
#include "Global/Storage/IStorageManager.h"
#include "Mission/NPC/INPCManager.h"
#include "Mission/Pedestrian/IPedestrianManager.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/Police/IPoliceManager.h"
#include "Mission/RuntimeID/IRuntimeGeneratorID.h"
#include "Mission/Vehicle/IVehicleManager.h"

#include <map>
#include <set>

namespace
{
class Adventure : public Component
{
public:
    void Describe(Fields& fields) override { fields("next", successor); }

    void Frame() override
    {
        if (!SceneContext::Find<IPlayerManager>() || Time::UnscaledNow() < thinkAgain)
            return;
        if (IsInMenu() ? CloseAdvertisement() : AnswerGame())
            return Wait(1.0);
        if (!Live())
            return;
        Log::Info("{:.1f}: {} is over", Time::UnscaledNow(), Object().Name());
        Object().SetActive(false);
        if (successor)
            successor->SetActive(true);
    }

protected:
    // True when it is over.
    virtual bool Live() = 0;
    virtual bool IsInMenu() const { return false; }

    static IPlayerManager& Player() { return Bean<IPlayerManager>(); }

    static void Click(std::string_view control) { Scenes::FindObject(control)->Get<Button>()->Click(); }

    void Tap(InputType type)
    {
        Traveller::Tap(type);
        Wait(2.0);
    }

    void Wait(double seconds) { thinkAgain = Time::UnscaledNow() + seconds; }

    // False once all places were passed.
    bool DriveAlong(const std::vector<Vector3>& places, float speed)
    {
        if (place == places.size())
            return false;
        traveller.DriveTo(places[place], speed);
        if (Distance(places[place].Flat(), Player().GetPlayerPosition().Flat()) < 14.0f)
            ++place;
        return true;
    }

    Traveller traveller;

private:
    Ref<SceneObject> successor;
    double thinkAgain = 0.0; // real time
    size_t place = 0;
};

// Buys a vehicle in the shop, has it brought and goes for a ride.
class FirstVehicle final : public Adventure
{
public:
    void Describe(Fields& fields) override
    {
        Adventure::Describe(fields);
        fields("vehicle", vehicle)("ride", ride);
    }

private:
    bool IsInMenu() const override { return step > 0 && step < 7; }

    bool Live() override
    {
        if (!Player().IsAlive())
        {
            step = 0; // the car may be lost: have it brought again
            return false;
        }
        if (step < 7)
        {
            Wait(1.5);
            Shop();
            return false;
        }
        if (Player().IsPlayerCarDrive())
            return !DriveAlong(ride, 16.0f);
        Vector3 car;
        Quaternion rotation;
        if (!Find(car, rotation))
            return false;
        if (traveller.GetIn(car, rotation))
            Wait(2.0);
        return false;
    }

    void Shop()
    {
        switch (step++)
        {
        case 0:
            Traveller::Steer(0.0f, 0.0f);
            return Click("Hud/Game/Safe/Shop");
        case 1:
            return Bean<IShopUIController>().OnCategorySelect(ShopCategory::SaleableVehicle);
        case 2:
            return Bean<IShopUIController>().OnItemSelect(vehicle);
        case 3:
            Picture::SaveScreenshot(".build/screenshots/FirstHour-Vehicle.png");
            return Bean<IStorageManager>().IsItemBought(vehicle) ? void() : Click("Screens/Shop/Safe/Info/Actions/Buy");
        case 4:
            if (!Bean<IStorageManager>().IsItemBought(vehicle))
                Log::Error("{} costs more than {}", vehicle, Bean<IStorageManager>().Money());
            firstId = Bean<IRuntimeGeneratorID>().GetUniqueID();
            return Click("Screens/Shop/Safe/Info/Actions/Order");
        case 5:
            return Click("Screens/Toolbar/Safe/Navigation/Continue");
        }
    }

    // What was brought, by its number: it was given after the order.
    bool Find(Vector3& position, Quaternion& rotation) const
    {
        for (int id = firstId + 1; id < firstId + 4; ++id)
            for (const IVehicleManager* owner : SceneContext::Instance().GetBeans<IVehicleManager>())
                if (owner->GetVehiclePositionAndRotation(id, position, rotation))
                    return true;
        return false;
    }

    // Set by designers
    std::string vehicle;
    std::vector<Vector3> ride;

    int step = 0;
    int firstId = 0;
};

// Strikes people until the police come. Then flees, or fights to the end.
class Trouble final : public Adventure
{
public:
    void Describe(Fields& fields) override
    {
        Adventure::Describe(fields);
        fields("flight", flight);
    }

private:
    bool Live() override
    {
        const int stars = Bean<IPoliceManager>().CurrentCriminalStars();
        if (!Player().IsAlive())
        {
            fighter.Rest();
            hasDied = true;
            return false;
        }
        if (hasDied)
        {
            Log::Info("The police got the player");
            return true;
        }
        if (isFleeing && stars == 0)
        {
            Log::Info("The player escaped");
            if (Player().IsPlayerCarDrive())
                Traveller::Brake();
            return true;
        }
        if (!flight.empty() && stars > 0)
            return Flee();
        if (Player().IsPlayerCarDrive())
        {
            Traveller::Brake();
            if (Player().GetPlayerVelocity().Length() < 1.0f)
                Tap(InputType::Interact);
            return false;
        }
        Strike();
        return false;
    }

    bool Flee()
    {
        if (!isFleeing)
            fighter.Rest();
        isFleeing = true;
        if (!Player().IsPlayerCarDrive())
            traveller.Hike(flight.back());
        else if (!DriveAlong(flight, 22.0f))
            Traveller::Brake();
        return false;
    }

    // Whoever is near, but nobody for ever: some can't be hurt.
    void Strike()
    {
        const IBaseNPCPresenter* victim = FindVictim();
        if (!victim)
            return fighter.Rest();
        const Vector3 place = victim->GetTransform().Position();
        if (Distance(place, Player().GetPlayerPosition()) < 8.0f)
            return fighter.Attack(place, 2.0f);
        fighter.Rest();
        traveller.Hike(place);
    }

    const IBaseNPCPresenter* FindVictim()
    {
        std::map<int, IBaseNPCPresenter*> people, others;
        Bean<INPCManager>().GetPresenters(people);
        Bean<IPedestrianManager>().GetPresenters(others);
        people.merge(others);
        if (const auto last = people.find(victimId); last != people.end() && Time::Now() < grudgeEnd)
            return last->second;
        if (people.contains(victimId))
            spared.insert(victimId);
        const Vector3 player = Player().GetPlayerPosition();
        const IBaseNPCPresenter* nearest = nullptr;
        for (const auto& [id, person] : people)
        {
            const Vector3 place = person->GetTransform().Position();
            if (spared.contains(id) ||
                (nearest && Distance(place, player) > Distance(nearest->GetTransform().Position(), player)))
                continue;
            nearest = person;
            victimId = id;
        }
        grudgeEnd = Time::Now() + 15.0;
        return nearest;
    }

    std::vector<Vector3> flight; // set by designers; none for who stays and fights

    Fighter fighter;
    int victimId = -1;
    double grudgeEnd = 0.0;
    std::set<int> spared;
    bool isFleeing = false;
    bool hasDied = false;
};
const ComponentClass<FirstVehicle> firstVehicleClass{"FirstVehicle"};
const ComponentClass<Trouble> troubleClass{"Trouble"};
}
