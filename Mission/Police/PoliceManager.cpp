#include "Mission/Police/PoliceManager.h"

#include "Common/Database/IDatabaseManager.h"
#include "Common/Map/IMapManager.h"
#include "Engine/Maths/RunGenerator.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Time/Time.h"
#include "Global/GameStatistics/IGameStatisticsManager.h"
#include "Global/LoadScene/ILoadSceneManager.h"
#include "Global/LoadScene/ScenesDatabase.h"
#include "Global/Preference/IPreferenceManager.h"
#include "Global/TimeTracking/IGameplayTrackingManager.h"
#include "Mission/Battlefield/IBattlefieldManager.h"
#include "Mission/BrawlScore/IBrawlScoreManager.h"
#include "Mission/NPC/INPCManager.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/Police/CopSpawnSetInfo.h"
#include "Mission/Police/CriminalAction.h"
#include "Mission/RoadMap/IRoadManager.h"
#include "Mission/RuntimeID/IRuntimeGeneratorID.h"
#include "Mission/SectorManager/ISectorManager.h"
#include "Mission/SmartCars/ISmartCarManager.h"
#include "Mission/SmartHelicopters/ISmartHelicopterManager.h"
#include "Mission/TrafficManager/ITrafficManager.h"
#include "Mission/Water/IWaterManager.h"

#include <algorithm>
#include <utility>

static const ComponentClass<PoliceManager> componentClass{"PoliceManager", Singleton};

namespace
{
// Stored only from one mission to the next.
constexpr std::string_view CarriedPointsKey = "CarriedCriminalPoints";

constexpr TrackingId StarTracking[] = {TrackingId::PoliceStar1, TrackingId::PoliceStar2, TrackingId::PoliceStar3,
                                       TrackingId::PoliceStar4, TrackingId::PoliceStar5};

// One for the whole run of the program, so that missions differ.
RunGenerator policeRandom{777};

template <class T>
const T& DrawOne(const std::vector<T>& choices)
{
    return choices[policeRandom.Range(0, static_cast<int>(choices.size()))];
}
}

void PoliceManager::Describe(Fields& fields)
{
    fields("criminalCurve", settings.criminalCurve)("battlefieldRangeCurve", settings.battlefieldRangeCurve);
    fields("nearCopsRadius", settings.nearCopsRadius)("searchPlayerRadius", settings.searchPlayerRadius);
    fields("searchPlayerColor", settings.searchPlayerColor)("circlesDrawDelay", settings.circlesDrawDelay);
    fields("updateSearchDelay", settings.updateSearchDelay);
    fields("sendCopsActivationDelay", settings.sendCopsActivationDelay);
    fields("resetCriminalPointsDelay", settings.resetCriminalPointsDelay);
    fields("zeroStarsCriminalPointDecreaseSpeed", settings.zeroStarsCriminalPointDecreaseSpeed);
    settings.ghosts.Describe(fields);
}

void PoliceManager::PostResolved()
{
    run = {};
    run.carriedPoints = preferenceManager->LoadValue(CarriedPointsKey, 0);
    preferenceManager->SaveValue(CarriedPointsKey, 0);
    loadSceneManager->AddListener<BeforeLoadSceneEvent>(this, &PoliceManager::OnBeforeSceneLoad);
    carPolice = dynamic_cast<const IPolicemanHolder*>(static_cast<ISmartCarManager*>(smartCarManager));
    helicopterPolice =
        dynamic_cast<const IPolicemanHolder*>(static_cast<ISmartHelicopterManager*>(smartHelicopterManager));
    ghosts.Prepare(*roadManager, *sectorManager);
    criminalActions = databaseManager->GetAllInfoByType<CriminalAction>();
    spawnSets = CopSpawnSetInfo::ByStars(*databaseManager, MaxCriminalStars());
    eventController.SubscribeOnSceneUnload(*loadSceneManager);
}

// Crimes

int PoliceManager::CurrentCriminalStars() const
{
    return static_cast<int>(settings.criminalCurve.Evaluate(static_cast<float>(run.criminalPoints)));
}

int PoliceManager::MaxCriminalStars() const
{
    return static_cast<int>(settings.criminalCurve.Keys().back().value);
}

void PoliceManager::PlayerCreateCriminal(Criminal criminalType, int injuredID, const Vector3& positionCriminal)
{
    static const CriminalAction unknown;
    const auto found = std::ranges::find(criminalActions, criminalType, &CriminalAction::criminalType);
    const CriminalAction& action = found != criminalActions.end() ? **found : unknown;
    int points = action.criminalPoints;
    if (points > 0)
        SeekPlayerAt(positionCriminal);

    if (IsIDCop(injuredID))
    {
        const auto firstStar = static_cast<int>(settings.criminalCurve.Keys()[1].time);
        points = CurrentCriminalStars() > 0 ? points * action.policemanMultiplier : firstStar - run.criminalPoints + 1;
    }
    else if (points != 0 && std::ranges::any_of(policemansHolders, [&](const IPolicemanHolder* holder)
                                                { return IsPolicemanNear(*holder, positionCriminal); }))
        points *= action.nearPolicemanMultiplier;
    ChangeCriminalPoints(points);
}

void PoliceManager::ChangeCriminalPoints(int amount)
{
    if (run.isFrozen)
        return;
    const int starsBefore = CurrentCriminalStars();
    run.criminalPoints = std::clamp(run.criminalPoints + amount, 0, MaxCriminalPoints());
    const int stars = CurrentCriminalStars();
    if (stars == starsBefore)
        return;
    eventController.RaiseEvent<PoliceStarsChangeEvent>({.currentStars = stars});
    if (stars > 0 && stars <= std::ssize(StarTracking))
        gameplayTrackingManager->TrackEvent(StarTracking[stars - 1], 1);
    if (stars > starsBefore)
        gameStatisticsManager->SendEvent(GameStatisticsType::GetPoliceStars, stars - starsBefore);
    else
        brawlScoreManager->StopBrawl();
}

void PoliceManager::ResetCriminalPoints()
{
    gameStatisticsManager->SendEvent(GameStatisticsType::ResetPoliceRate, CurrentCriminalStars());
    run.decrease = 0.0f;
    run.criminalPoints = 0;
    brawlScoreManager->StopBrawl();
    eventController.RaiseEvent<PoliceStarsChangeEvent>({.currentStars = CurrentCriminalStars()});
}

void PoliceManager::ToggleFreezeCriminalPoints(bool status)
{
    if (status)
        ResetCriminalPoints();
    run.isFrozen = status;
}

// The search

void PoliceManager::OnBeforeSceneLoad(const SceneEventParametrs& parametrs)
{
    if (parametrs.sceneContainer->sceneType == SceneType::Mission)
        preferenceManager->SaveValue(CarriedPointsKey, run.criminalPoints + run.carriedPoints);
}

void PoliceManager::TakeUpCarriedPoints()
{
    run.criminalPoints = std::exchange(run.carriedPoints, 0);
    SeekPlayerAt(playerManager->GetPlayerPosition());
    eventController.RaiseEvent<PoliceStarsChangeEvent>({.currentStars = CurrentCriminalStars()});
}

void PoliceManager::Frame()
{
    if (run.carriedPoints > 0 && Time::Delta() > 0.0f)
        TakeUpCarriedPoints();
    const int stars = CurrentCriminalStars();
    if (run.criminalPoints > 0)
    {
        LetPointsLapse(stars);
        if (!Search())
            return;
    }
    if (stars > 0)
        Chase(stars);
}

void PoliceManager::LetPointsLapse(int stars)
{
    run.decrease = stars > 0 ? 0.0f : run.decrease + Time::Delta() * settings.zeroStarsCriminalPointDecreaseSpeed;
    if (run.decrease < 1.0f)
        return;
    run.decrease = 0.0f;
    --run.criminalPoints;
}

bool PoliceManager::Search()
{
    if (!playerManager->IsAlive())
    {
        Forget();
        return false;
    }
    const bool isIn = PlayerInSearchRadius() && !IsOutOfReach();
    if (isIn != run.wasInSearchRadius)
    {
        run.wasInSearchRadius = isIn;
        eventController.RaiseEvent<PolicePlayerInSearchRadiusEvent>({.playerInSearchRadius = isIn});
    }
    if (isIn)
        run.resetTime = Time::Now() + settings.resetCriminalPointsDelay;
    if (Time::Now() <= run.resetTime)
        return true;
    Forget();
    return false;
}

void PoliceManager::Forget()
{
    ResetCriminalPoints();
    ghosts.cars.clear();
}

// Far from all streets, and to who swims away from policemen, only helicopters come. Without streets not even they do.
bool PoliceManager::IsOutOfReach()
{
    if (ghosts.HasStreets() && !CurrentSet().spawnHelicopters.empty())
        return false;
    sectorManager->GetAllActiveSectors(activeSectors);
    const Vector3 place = playerManager->GetPlayerPosition();
    return ghosts.AreStreetsFar(activeSectors) || (waterManager->IsDeep(place) && !IsPolicemanNear(*npcManager, place));
}

bool PoliceManager::PlayerInSearchRadius() const
{
    return Distance(playerManager->GetPlayerPosition(), run.searchPosition) < settings.searchPlayerRadius;
}

void PoliceManager::SeekPlayerAt(const Vector3& position)
{
    run.searchPosition = position;
    run.resetTime = Time::Now() + settings.resetCriminalPointsDelay;
}

// True once in each period.
static bool IsDue(double& time, float delay)
{
    if (Time::Now() <= time)
        return false;
    time = Time::Now() + delay;
    return true;
}

void PoliceManager::Chase(int stars)
{
    const CopSpawnSetInfo& set = *spawnSets[stars];
    if (IsDue(run.nextSearchTime, settings.updateSearchDelay))
        LookForPlayer();
    if (Time::Now() > run.nextActivationTime && MaySendAnother(set) &&
        IsDue(run.nextActivationTime, settings.sendCopsActivationDelay))
        SendPoliceman();
    if (std::ssize(ghosts.cars) < settings.ghosts.maxGhostCops && !set.spawnCars.empty() &&
        IsDue(run.nextGhostTime, settings.ghosts.spawnGhostCopsDelay))
    {
        sectorManager->GetAllActiveSectors(activeSectors);
        ghosts.TrySpawn(set, activeSectors, runtimeGeneratorID->GetUniqueID(), settings.ghosts, policeRandom);
    }
    if (IsDue(run.nextCirclesTime, settings.circlesDrawDelay))
        DrawCircles();
    MoveGhosts(set);
    battlefieldManager->RegisterSource(playerManager->GetPlayerID(), BfSourceType::PlayerPoliceAttention,
                                       playerManager->GetPlayerPosition(),
                                       settings.battlefieldRangeCurve.Evaluate(static_cast<float>(stars)));
}

// Those in the traffic, pedestrians and pilots see nothing.
void PoliceManager::LookForPlayer()
{
    const Vector3 position = playerManager->GetPlayerPosition();
    if (IsPolicemanNear(*carPolice, position) || IsPolicemanNear(*npcManager, position))
        SeekPlayerAt(position);
}

// One, from the holder whose turn it is.
void PoliceManager::SendPoliceman()
{
    IPolicemanHolder& holder = *policemansHolders[run.nextHolder];
    run.nextHolder = (run.nextHolder + 1) % policemansHolders.Size();
    for (const Policeman& policeman : PolicemenOf(holder))
        if (Distance(policeman.idPosition.pos, run.searchPosition) < settings.searchPlayerRadius &&
            holder.MakePolicemanActive(policeman.idPosition.id))
            return;
}

// They become real cars on a free street, where nobody looks and from where they don't see the player yet.
void PoliceManager::MoveGhosts(const CopSpawnSetInfo& set)
{
    constexpr float carSize = 1.3f; // metres, above the ground
    for (size_t i = ghosts.cars.size(); i-- > 0;)
    {
        GhostPoliceCars::Car& car = ghosts.cars[i];
        const bool isThere = sectorManager->IsInActiveSector(car.pos);
        if (!isThere)
            ghosts.Move(car, run.searchPosition, settings.ghosts.moveSpeedGhost * Time::Delta(), policeRandom);
        if (!isThere || WouldSeePlayer(car.pos) || trafficManager->IsInSight(car.pos, car.rot.Forward()) ||
            Physics::IsTouching(QueryShape::Sphere(car.pos + Vector3::Up * 1.5f, carSize), Layers::All,
                                Triggers::Ignored))
        {
            mapManager->SetMapIcon(car.id, MapIconType::PoliceCar, car.pos, car.rot);
            mapManager->SetMapIconCircle(car.id, car.pos, settings.nearCopsRadius, settings.searchPlayerColor);
            continue;
        }
        if (MaySendAnother(set))
            smartCarManager->SpawnSmartCar(car.carName, car.npcNames, car.pos, car.rot, -1.0f);
        ghosts.cars.erase(ghosts.cars.begin() + static_cast<ptrdiff_t>(i));
    }
}

void PoliceManager::DrawCircles()
{
    mapManager->SetMapIconCircle(playerManager->GetPlayerID(), run.searchPosition, settings.searchPlayerRadius,
                                 settings.searchPlayerColor);
    for (const IPolicemanHolder* holder :
         {carPolice, static_cast<const IPolicemanHolder*>(static_cast<INPCManager*>(npcManager)), helicopterPolice})
        for (const auto& [idPosition, type] : PolicemenOf(*holder))
            if (type != PolicemanType::NpcInVehicle && type != PolicemanType::Aircraft)
                mapManager->SetMapIconCircle(idPosition.id, idPosition.pos, settings.nearCopsRadius,
                                             settings.searchPlayerColor);
}

// Who is there

const std::vector<Policeman>& PoliceManager::PolicemenOf(const IPolicemanHolder& holder) const
{
    holder.GetAlivePolicemansPositions(policemen);
    return policemen;
}

bool PoliceManager::IsPolicemanNear(const IPolicemanHolder& holder, const Vector3& position) const
{
    return std::ranges::any_of(PolicemenOf(holder), [&](const Policeman& policeman)
                               { return Distance(policeman.idPosition.pos, position) < settings.nearCopsRadius; });
}

int PoliceManager::Count(const std::vector<Policeman>& list, PolicemanType type)
{
    return static_cast<int>(std::ranges::count(list, type, &Policeman::entity));
}

// Without those on foot whom the player has left behind.
int PoliceManager::CountPursuers() const
{
    const int inCars = Count(PolicemenOf(*carPolice), PolicemanType::NpcInVehicle);
    return inCars +
           static_cast<int>(std::ranges::count_if(
               PolicemenOf(*npcManager), [this](const Policeman& policeman)
               { return Distance(policeman.idPosition.pos, run.searchPosition) < settings.searchPlayerRadius; }));
}

// Those around the player who may still be sent after him.
int PoliceManager::CountOnTheBeat() const
{
    const Vector3 player = playerManager->GetPlayerPosition();
    const auto isHere = [&](const Policeman& policeman)
    {
        return (policeman.entity == PolicemanType::Npc || policeman.entity == PolicemanType::NpcInVehicle) &&
               Distance(policeman.idPosition.pos, player) < settings.searchPlayerRadius;
    };
    int count = 0;
    for (const IPolicemanHolder* holder : policemansHolders)
        if (holder != carPolice &&
            holder != static_cast<const IPolicemanHolder*>(static_cast<INPCManager*>(npcManager)))
            count += static_cast<int>(std::ranges::count_if(PolicemenOf(*holder), isHere));
    return count;
}

bool PoliceManager::IsIDCop(int id) const
{
    return std::ranges::any_of(policemansHolders,
                               [id](const IPolicemanHolder* holder) { return holder->IsIDPoliceman(id); });
}

// Whom to send

bool PoliceManager::MaySendAnother(const CopSpawnSetInfo& set) const
{
    return CountPursuers() < set.smartCopMaxCount;
}

bool PoliceManager::MayAddAnother(const CopSpawnSetInfo& set) const
{
    return CountPursuers() + CountOnTheBeat() < set.smartCopMaxCount;
}

bool PoliceManager::WouldSeePlayer(const Vector3& from) const
{
    return CurrentCriminalStars() > 0 && Distance(from, playerManager->GetPlayerPosition()) < settings.nearCopsRadius;
}

const CarForSpawn* PoliceManager::NeedSpawnPoliceCar()
{
    const CopSpawnSetInfo& set = CurrentSet();
    const bool mayCome =
        !set.spawnCars.empty() && MayAddAnother(set) && policeRandom.NextDouble() <= set.spawnCopChance;
    return mayCome ? DrawOne(set.spawnCars) : nullptr;
}

bool PoliceManager::NeedSpawnPolicePedestrian(std::string& npcName)
{
    const CopSpawnSetInfo& set = CurrentSet();
    const bool mayCome =
        !set.spawnPedestrians.empty() && MayAddAnother(set) && policeRandom.NextDouble() <= set.spawnCopChance;
    npcName = mayCome ? DrawOne(set.spawnPedestrians) : std::string();
    return mayCome;
}

const CarForSpawn* PoliceManager::NeedSpawnPoliceHelicopter()
{
    const CopSpawnSetInfo& set = CurrentSet();
    return Send(set.spawnHelicopters, set.helicopterSpawnDelay, run.helicopterTime, *helicopterPolice,
                PolicemanType::Helicopter, set.helicoptersMaxCount);
}

const CarForSpawn* PoliceManager::NeedSpawnPoliceTank()
{
    const CopSpawnSetInfo& set = CurrentSet();
    return Send(set.spawnTanks, set.tankSpawnDelay, run.tankTime, *carPolice, PolicemanType::Tank, set.tanksMaxCount);
}

const CarForSpawn* PoliceManager::Send(const std::vector<CarForSpawn*>& vehicles, float delay, double& dueTime,
                                       const IPolicemanHolder& holder, PolicemanType type, int maxCount) const
{
    if (vehicles.empty() || !IsDue(dueTime, delay) || Count(PolicemenOf(holder), type) >= maxCount)
        return nullptr;
    return DrawOne(vehicles);
}
