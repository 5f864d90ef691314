#include "Demos/UnkindEnd.h"

#include "Common/Map/MapIconType.h"
#include "Common/PanelManager/IPanelManager.h"
#include "Demos/Bean.h"
#include "Engine/Interface/Button.h"
#include "Engine/Interface/Text.h"
#include "Engine/Log/Log.h"
#include "Engine/Maths/Random.h"
#include "Engine/Objects/Scene.h"
#include "Engine/Time/Time.h"
#include "Global/LoadScene/IGameModeManager.h"
#include "Global/Localization/ILocalizationManager.h"
#include "Global/Storage/IStorageManager.h"
#include "Global/Tutorial/ITutorialManager.h"
#include "Mission/Actor/ICurrentActorProcessor.h"
#include "Mission/Actor/RagdollActor/IRagdollPlayerActor.h"
#include "Mission/Boss/IBossManager.h"
#include "Mission/NPC/INPCManager.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/QuestManager/IQuestManager.h"
#include "Mission/QuestManager/Quest.h"
#include "Mission/QuestManager/Tasks/AbstractTask.h"

#include <algorithm>
#include <array>

namespace
{
constexpr double TimeToCalmDown = 9.0; // seconds until nothing of the quest may be left
constexpr std::array UnkindWays{"abort", "restart", "death", "abort in the sea", "abort in the air", "another mission"};

void ClickInPauseMenu(std::string_view button)
{
    Scenes::FindObject("Hud/Game/Safe/Pause")->Get<Button>()->Click();
    Scenes::FindObject(button)->Get<Button>()->Click();
    Scenes::FindObject("Dialogs/YesNo/Panel/First")->Get<Button>()->Click(); // yes
}

bool IsPanelOpen(std::string_view path)
{
    const SceneObject* object = Scenes::FindObject(path);
    return object && object->IsActiveInHierarchy();
}

bool IsPlayerLying()
{
    return dynamic_cast<IRagdollPlayerActor*>(Bean<ICurrentActorProcessor>().GetCurrentActor());
}

void Throw(const Vector3& place)
{
    Bean<IPlayerManager>().TeleportPlayer(place, {}, true);
}
}

void UnkindEnd::Plan(const Quest& newQuest)
{
    if (ended.contains(newQuest.questId))
        return;
    std::vector<std::string> texts;
    for (const AbstractTask* part : newQuest.tasksPrefab->GetAllInChildren<AbstractTask>(true))
        if (!part->TextKey().empty())
            texts.push_back(Bean<ILocalizationManager>().Translate(part->TextKey()));
    if (texts.empty())
        return; // a journey, over at once
    const int number = Random::Range(0, static_cast<int>(texts.size()));
    quest = newQuest.questId;
    weapon = Bean<IPlayerManager>().GetCurrentWeaponName();
    way = static_cast<Way>(ended.size() % static_cast<size_t>(Way::Count));
    task = texts[number];
    isLastTask = task == texts.back();
    laterTasks = {texts.begin() + number + 1, texts.end()};
    for (int i = 0; i <= number; ++i)
        laterTasks.erase(texts[i]);
    endTime = 0.0;
    step = 0;
}

bool UnkindEnd::Update()
{
    if (quest.empty())
        return false;
    if (IsPanelOpen("TestAdvertisement(Clone)/Picture")) // nothing else can be touched, and the game stands still
    {
        if (endTime > 0.0)
            endTime += Time::UnscaledDelta();
        return false;
    }
    if (step == 0 && !Bean<IQuestManager>().HasQuest())
    {
        if (Bean<IQuestManager>().IsQuestFinished(quest))
            Log::Error("{} was too quick for an unkind end", quest);
        quest.clear(); // what failed is planned anew
        return false;
    }
    if (step == 0 ? !IsTime() : Time::UnscaledNow() < endTime)
        return step > 0;
    End();
    return !quest.empty();
}

// Some time after the task has begun, or as soon as the next one follows. The last one may be over at any moment, and a
// place where the player stands already is never read.
bool UnkindEnd::IsTime()
{
    const std::string& words = Scenes::FindObject("Hud/Game/Safe/Centre/Task/Words")->Get<Text>()->GetText();
    if (std::ranges::any_of(laterTasks, [&](const std::string& later) { return words.starts_with(later); }))
        return true;
    const bool isThere = words.starts_with(task);
    if (endTime == 0.0 && isThere)
        endTime = Time::UnscaledNow() + (isLastTask ? 0.0f : Random::Range(0.2f, 12.0f));
    return endTime > 0.0 && (!isThere || Time::UnscaledNow() > endTime);
}

// One step after the other.
void UnkindEnd::End()
{
    endTime = Time::UnscaledNow() + TimeToCalmDown;
    if (way == Way::Restart && step == 1 && !Bean<IQuestManager>().HasQuest() && IsPlayerLying())
        return; // it begins anew once he stands
    if (step++ > 0)
    {
        if (way == Way::Restart && step == 2)
        {
            if (!Bean<IQuestManager>().HasQuest() && Bean<IQuestManager>().IsQuestFinished(quest))
                return quest.clear(); // done in the meantime
            if (Bean<IQuestManager>().GetQuestInfo().questId != quest)
                Complain("no new beginning");
            return ClickInPauseMenu("Screens/Main/Safe/Middle/Abort");
        }
        if ((way == Way::Sea || way == Way::Air) && step == 2)
        {
            if (Bean<IQuestManager>().HasQuest())
                ClickInPauseMenu("Screens/Main/Safe/Middle/Abort");
            else
                quest.clear();   // done in the meantime
            return Throw(place); // lest he dies of it
        }
        if (way == Way::OtherMission && step == 2 && mode != GameModeType::GlobalGame && mode != GameModeType::Tutorial)
        {
            Look();
            return Bean<IGameModeManager>().RunGameMode(mode); // the next quest is there
        }
        Look();
        quest.clear();
        return;
    }
    Log::Info("{:.1f}: {} ends by {}", Time::UnscaledNow(), quest, UnkindWays[static_cast<size_t>(way)]);
    ended.insert(quest);
    place = Bean<IPlayerManager>().GetPlayerPosition() + Vector3::Up * 0.3f;
    mode = Bean<IGameModeManager>().CurrentGameMode();
    switch (way)
    {
    case Way::Restart:
        return ClickInPauseMenu("Screens/Main/Safe/Middle/Restart");
    case Way::Death:
        Bean<IPlayerManager>().CallDie();
        if (Bean<IPlayerManager>().IsAlive()) // the quest protects him
            ClickInPauseMenu("Screens/Main/Safe/Middle/Abort");
        return;
    case Way::Sea:
        endTime = Time::UnscaledNow() + 1.5;
        return Throw({-280.0f, -3.0f, 0.0f});
    case Way::Air:
        endTime = Time::UnscaledNow() + 1.5;
        return Throw({-190.0f, 120.0f, 0.0f});
    case Way::OtherMission:
        return Bean<IGameModeManager>().RunGameMode(mode == GameModeType::GlobalGame ? GameModeType::Tutorial
                                                                                     : GameModeType::GlobalGame);
    default:
        return ClickInPauseMenu("Screens/Main/Safe/Middle/Abort");
    }
}

void UnkindEnd::Look()
{
    const auto& quests = Bean<IQuestManager>();
    const auto& player = Bean<IPlayerManager>();
    const auto& people = Bean<INPCManager>();
    float time = 0.0f;
    if (quests.HasQuest())
        Complain("the quest itself");
    if (quests.GetQuestTimer(time))
        Complain("its countdown");
    if (!quests.IsCarAccelerationAllowed())
        Complain("the ban to drive");
    if (Bean<ITutorialManager>().IsTutorialActive())
        Complain("a lesson");
    const std::string& inHand = player.GetCurrentWeaponName(); // may have been found on the way
    if (inHand != weapon && !Bean<IStorageManager>().IsItemBought(inHand))
        Complain("its weapon");
    const bool isAsked =
        Bean<IPanelManager>().IsHaveOpenedPopup() || IsPanelOpen("Dialogs/YesNo") || IsPanelOpen("Hud/RateUs");
    if (Time::Scale() == 0.0f && !isAsked)
        Complain("the pause");
    for (int id = 0; id < 100000; ++id)
        if (quests.IsIDQuestVehicle(id))
            Complain("a vehicle");
    for (const FractionType fraction : {FractionType::Gangster, FractionType::Undead, FractionType::Civilian})
        for (const int id : people.GetNPCIDsByFraction(fraction))
            if (people.GetMapIconTypeForNPC(id) == MapIconType::QuestSpawnedEnemyNPC)
                Complain("an enemy");
    std::map<int, IBaseNPCPresenter*> bosses;
    Bean<IBossManager>().GetPresenters(bosses);
    if (!bosses.empty())
        Complain("a boss");
    for (const auto& scene : Scenes::Loaded())
        for (const auto& object : scene->Roots())
            for (const char* sign : {"GreenArrow", "RedArrow", "ReachPoint", "SkyRing", "Straw", "Barricade"})
                if (object->IsActive() && object->Name().starts_with(sign))
                    Complain(sign);
    const SceneObject* heap = Scenes::FindObject("QuestThings/Heap");
    if (heap && !heap->IsActive() && !quests.IsQuestFinished("Simon/Furnace")) // then it is a wreck
        Complain("a gap where something stood");
}

void UnkindEnd::Complain(const char* what) const
{
    Log::Error("{}, ended by {}, leaves behind: {}", quest, UnkindWays[static_cast<size_t>(way)], what);
}
