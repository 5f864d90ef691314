#include "Mission/QuestManager/QuestManager.h"

#include "Bindero/Core/BinderoContext.h"
#include "Common/Database/IDatabaseManager.h"
#include "Common/FactManager/Facts.h"
#include "Common/Pool/IPoolManager.h"
#include "Common/SelectiveStrings/SelectiveStringTagsContainer.h"
#include "Engine/Objects/Routine.h"
#include "Engine/Picture/Sprite.h"
#include "Engine/Time/Time.h"
#include "Global/CanvasManager/ICanvasManager.h"
#include "Global/Gambles/WheelOfFortune/IGameWheelOfFortuneManager.h"
#include "Global/GameStatistics/IGameStatisticsManager.h"
#include "Global/Localization/ILocalizationManager.h"
#include "Global/MainUIPanel/IMainUIView.h"
#include "Global/Map/IMapUIController.h"
#include "Global/MenuUIToolbar/IMenuToolbarView.h"
#include "Global/Preference/IPreferenceManager.h"
#include "Global/Shop/IShopUIController.h"
#include "Global/Sound/ISoundManager.h"
#include "Global/Storage/IStorageManager.h"
#include "Global/TimeTracking/ITimedAnalyticManager.h"
#include "Mission/Actor/DefaultActor/IDefaultPlayerActor.h"
#include "Mission/Actor/ICurrentActorProcessor.h"
#include "Mission/Actor/RagdollActor/IRagdollPlayerActor.h"
#include "Mission/CommonGameUI/ICommonGameUIController.h"
#include "Mission/DefaultUI/IDefaultUIController.h"
#include "Mission/Dialog/IDialogView.h"
#include "Mission/GameStarsUI/IGameStarsUIController.h"
#include "Mission/Pickups/IPickupManager.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/QuestManager/IQuestUIController.h"
#include "Mission/QuestManager/QuestCheck.h"
#include "Mission/QuestManager/QuestLine.h"
#include "Mission/RateUsMechanic/IRateUsUIController.h"

#include <utility>

static const ComponentClass<QuestManager> componentClass{"QuestManager", Singleton};

namespace
{
constexpr float OfferToPlayerTime = 2.0f; // seconds, as the next ones
constexpr float RestartOfferTime = 12.0f;
constexpr double PauseBetweenRequests = 4.0;
}

QuestManager::QuestManager() = default;
QuestManager::~QuestManager() = default;

void QuestManager::Describe(Fields& fields)
{
    fields("activateQwestDistance", settings.activateQwestDistance);
    fields("maximumNumberOfMarks", settings.maximumNumberOfMarks)("pauseForRestartTime", settings.pauseForRestartTime);
    fields("clearAreaMask", settings.clearAreaMask)("questZoneMapColor", settings.questZoneMapColor);
    fields("iconForOffer", settings.iconForOffer)("iconForRestart", settings.iconForRestart);
    fields("greenArrow", settings.greenArrow)("redArrow", settings.redArrow);
    fields("reachPoint", settings.reachPoint)("defaultWeaponQuest", settings.defaultWeaponQuest);
    startPoints.Describe(fields);
    questActors.Describe(fields);
    questWeaponOfferController.Describe(fields);
}

// Start

void QuestManager::PostResolved()
{
    helpers = {&areaCleaner,  &npcHelper,           &vehicleHelper, &customPrefabHelper, &playerHelper,
               &policeHelper, &scoreHelper,         &timerHelper,   &zoneHelper,         &adsHelper,
               &bossHelper,   &spatialObjectHelper, &jumperHelper,  &guideHelper};
    FillReferences();
    for (Helper* helper : helpers)
        helper->MakeGlobalReference(references);
    areaCleaner.SetLayerMask(settings.clearAreaMask);
    zoneHelper.SetZoneColor(settings.questZoneMapColor);
    questRun.SetReferences(references);
    progress.Load(*preferenceManager);
    weaponQuest = settings.defaultWeaponQuest.FindAsset<Quest>();
    RefuseWrongQuests();
    questWeaponOfferController.Init([this] { StartWeaponQuest(); });
    startPoints.Build(progress);

    mapUiController->SetQuestManager(*this);
    menuToolbarView->SetQuestManager(*this);
    mainUIController->SetQuestManager(*this);
    playerManager->AddListener<PlayerDieEvent>(this, &QuestManager::OnPlayerDie);
    gameStarsUIController->AddListener<CloseGameStarsViewEvent>(this, &QuestManager::OnStarsClosed);
    StartRoutine(HearOfFrame());
}

void QuestManager::FillReferences()
{
    references.context = context;
    references.vehicleManagerInstances = context->GetBeans<IVehicleManager>();

    references.spawnCleaner = &areaCleaner;
    references.npcHelper = &npcHelper;
    references.bossHelper = &bossHelper;
    references.vehicleHelper = &vehicleHelper;
    references.customPrefabHelper = &customPrefabHelper;
    references.playerHelper = &playerHelper;
    references.policeHelper = &policeHelper;
    references.scoreHelper = &scoreHelper;
    references.timerHelper = &timerHelper;
    references.zoneHelper = &zoneHelper;
    references.adsHelper = &adsHelper;
    references.spatialObjectHelper = &spatialObjectHelper;
    references.jumperHelper = &jumperHelper;
    references.guideHelper = &guideHelper;

    references.greenArrowPrefab = settings.greenArrow.FindTemplate();
    references.redArrowPrefab = settings.redArrow.FindTemplate();
    references.reachPointPrefab = settings.reachPoint.FindTemplate();
}

// Quests of other missions aren't loaded; their names are known.
static bool IsQuestName(const std::string& text)
{
    const SelectiveStringTagsContainer::Keys& names = SelectiveStringTagsContainer::Of("QuestName");
    return text != "None" && std::ranges::find(names, text) != names.end();
}

// The game goes on without them.
void QuestManager::RefuseWrongQuests()
{
    std::map<std::string, int> uses; // of each quest's ID
    for (const QuestLine* line : startPoints.Lines())
        for (const Quest* quest : line->questList)
            ++uses[quest->questId];

    const auto isWrong = [&](const Quest* quest, std::span<Quest* const> line)
    {
        QuestCheck check(quest->FileName() + ": " + quest->questId);
        check.actorCount = questActors.Count();
        quest->Check(check);
        check.Require(uses[quest->questId] <= 1, "questId", "another quest has the same");
        for (const QuestDependency& dependency : quest->questDependency)
        {
            check.Require(uses.contains(dependency.quest) || IsQuestName(dependency.quest), "questDependency",
                          "there is no quest '" + dependency.quest + "'");
            const auto isNeeded = [&](const Quest* other) { return other->questId == dependency.quest; };
            check.Require(std::none_of(std::ranges::find(line, quest), line.end(), isNeeded), "questDependency",
                          "'" + dependency.quest + "' doesn't come before it in its line");
        }
        return !check.IsPassed();
    };
    for (QuestLine* line : startPoints.Lines())
    {
        const std::vector<Quest*> all = line->questList;
        std::erase_if(line->questList, [&](const Quest* quest) { return isWrong(quest, all); });
    }
    if (weaponQuest && isWrong(weaponQuest, {}))
        weaponQuest = nullptr;

    QuestCheck check(Object().Name());
    questActors.Check(check);
}

// The start of a quest

void QuestManager::StartQuest(const Quest& quest)
{
    if (HasQuest())
        throw std::logic_error("Some quest already activated");
    if (!quest.needPreparation)
        return StartQuestAtOnce(quest);
    preparedQuest = &quest;
    isStartFar = false;
    shopUIController->SetIsQuestInPreparation(true);
    canvasManager->OpenGlobalView(GlobalView::Shop);
    menuToolbarView->Open(ToolbarType::QuestPreparation);
}

void QuestManager::StartQuestAtOnce(const Quest& quest)
{
    nextQuest.Begins(quest, startPoints);
    questTaskText.Hide();
    failedQuest = nullptr;
    commonGameUIController->CloseOffer();
    startPoints.Remove();
    ResetHelpers();
    questActors.ReceivePlayer();
    timedAnalyticsManager->SendEvent(AnalyticsEventType::QuestStart, quest.analyticId);
    questRun.StartQuest(quest, Object());
}

bool QuestManager::StartQuestFromMap(int questMapId)
{
    const Quest* quest = startPoints.FindByMapId(questMapId);
    if (!quest || HasQuest() || !playerManager->IsAlive())
        return false;
    canvasManager->OpenSceneView();
    StartFromAfar(*quest);
    return true;
}

// The player may have to get up first, or out of his car.
void QuestManager::StartFromAfar(const Quest& quest)
{
    if (quest.needPreparation)
        StartQuest(quest);
    preparedQuest = &quest;
    isStartFar = quest.isNeedTeleportToStartPoint;
    if (!quest.needPreparation)
        StartPreparedQuest();
}

void QuestManager::StartPreparedQuest()
{
    if (!preparedQuest || HasQuest())
        return;
    if (!playerManager->IsAlive())
        return ResetPreparedQuest();
    if (isStartFar && (playerManager->IsPlayerCarDrive() || !TeleportToStart(*preparedQuest)))
    {
        interlude = Interlude::ComingToFeet;
        questUIController->BeginQuestRestart();
        return;
    }
    StartQuestAtOnce(*std::exchange(preparedQuest, nullptr));
}

void QuestManager::ResetPreparedQuest()
{
    preparedQuest = nullptr;
}

void QuestManager::StartWeaponQuest()
{
    if (!HasQuest() && weaponQuest)
        StartQuest(*weaponQuest);
}

bool QuestManager::TeleportToStart(const Quest& quest)
{
    return playerHelper.TeleportPlayer(quest.StartPosition(), quest.StartRotation(), false);
}

// The end of a quest

void QuestManager::FinishQuest(const Quest& quest, bool isCompleted)
{
    if (&quest != questRun.CurrentQuest())
        throw std::logic_error("Another quest is actual");
    const bool isKnown = isCompleted && !quest.isRepeatable && progress.IsQuestFinished(quest.questId);
    const int score = scoreHelper.Score();

    // From here on nobody hears what the clearing up causes.
    questRun.StopQuest();
    questActionReceiver.Forget();
    questTaskText.Hide();
    endedQuest = &quest;
    if (isCompleted && !isKnown)
        CompleteQuest(quest, score);
    else
    {
        commonGameUIController->CreateInGameMessage(localizationManager->Translate("QuestFailKey"),
                                                    MessageType::Undefined, nullptr);
        soundManager->Play("Quest/Fail", 1.0f);
        wheelOfFortuneManager->AddExtraTimeIfNeeded(); // or it hides what has happened
        failedQuest = isCompleted ? nullptr : &quest;
    }
    if (&quest == weaponQuest)
    {
        questWeaponOfferController.CompleteQuest();
        if (isCompleted)
            OfferWeapon(questWeaponOfferController.GetOfferContainer());
    }
    ResetHelpers();
    startPoints.Build(progress);
    if (isCompleted || quest.useFailInRateUs)
        rateUsUiController->QuestComplete(quest.questId);
    if (isKnown)
        throw std::logic_error("This quest already completed");
}

void QuestManager::CompleteQuest(const Quest& quest, int score)
{
    const int stars = quest.isStarable ? quest.starThresholds.GetStars(score) : 0;
    const bool isFirstTime = progress.RepeatCount(quest) == 0;
    questRewards.Owe(progress.RequiredReward(quest, stars));
    progress.SetFinished(quest);
    if (quest.isRepeatable)
        progress.SetRepeatCount(quest, progress.RepeatCount(quest) + 1);
    if (stars > progress.BestStars(quest))
        progress.SetBestStars(quest, stars);
    preferenceManager->EmergencySave();

    timedAnalyticsManager->SendEvent(AnalyticsEventType::QuestDone, quest.analyticId);
    soundManager->PlayOneShotUI("Quest/Complete"); // heard to its end even where the quest leads elsewhere
    gameStatisticsManager->SendEvent(GameStatisticsType::CompleteQuest, 1);
    if (isFirstTime)
        OfferWeapon(&quest.weaponOfferContainer);
    if (!quest.isStarable)
        return questRewards.Pay();
    gameStarsView->Open();
    gameStarsUIController->SetActivateStars(stars);
    gameStarsUIController->SetScore(score);
}

void QuestManager::OnStarsClosed(const GameStarsViewEventParametrs&)
{
    questRewards.Pay();
}

// For less money, if the player doesn't have it.
void QuestManager::OfferWeapon(const WeaponOfferContainer* offer)
{
    if (offer && !offer->itemName.empty() && !storageManager->IsItemBought(offer->itemName))
        weaponTestOfferPanelView->Open(*offer);
}

void QuestManager::ResetHelpers()
{
    for (Helper* helper : helpers)
        helper->ResetHelper();
}

void QuestManager::CompleteCurrentQuest()
{
    if (const Quest* quest = questRun.CurrentQuest())
        FinishQuest(*quest, true);
}

void QuestManager::FailCurrentQuest()
{
    questToRestart = nullptr;
    if (const Quest* quest = questRun.CurrentQuest())
        FinishQuest(*quest, false);
}

void QuestManager::AbortCurrentQuest(bool needRestart)
{
    const Quest* quest = questRun.CurrentQuest();
    if (!quest)
        return;
    FinishQuest(*quest, false);
    failedQuest = nullptr;
    questToRestart = needRestart ? quest : nullptr;
    const bool isOnTheWay =
        currentActorProcessor->IsCurrentActorHasVehicle() || !currentActorProcessor->GetCurrentActor()->IsOnGround();
    if (!needRestart && isOnTheWay)
        return; // he drives or flies on
    interlude = Interlude::Restarting;
    restartTime = Time::UnscaledNow();
    questUIController->BeginQuestRestart();
}

// Frame by frame

void QuestManager::Frame()
{
    questActionReceiver.Deliver(); // what the physics did, before the task goes on
    wheelOfFortuneManager->SetBlockStatus(HasQuest());
    if (references.Get<IDialogView>().IsActive())
        return;
    if (interlude != Interlude::None)
        return UpdateInterlude();

    questActors.Update();
    if (HasQuest())
        UpdateQuest();
    else if (Time::Delta() > 0.0f)
    {
        if (!std::exchange(isPaidUp, true))
            questRewards.Pay();
        CheckStartPoints();
        if (!HasQuest())
            nextQuest.Update(startPoints, questTaskText);
        if (weaponQuest)
            questWeaponOfferController.UpdateProcess();
    }
    startPoints.DrawOnMap();
}

// The others have had their frames, and nobody shall meet the quest as it was before: no player sits in the car that he
// is still asked to find.
Routine QuestManager::HearOfFrame()
{
    while (true)
    {
        co_await Wait::NextFrame();
        questActionReceiver.Deliver();
    }
}

void QuestManager::UpdateQuest()
{
    for (Helper* helper : helpers)
    {
        helper->UpdateProcess();
        if (!HasQuest())
            return;
    }
    questRun.UpdateProcess();
    if (const AbstractTask* task = questRun.CurrentTask())
        questTaskText.Show(*task);
}

// The player comes back to standing calmly on foot.
void QuestManager::UpdateInterlude()
{
    IPlayerActor* actor = currentActorProcessor->GetCurrentActor();
    actor->OnQuestRestart();
    if (interlude == Interlude::ComingToFeet)
    {
        if (!dynamic_cast<IDefaultPlayerActor*>(currentActorProcessor->GetCurrentActor()))
            return;
        EndInterlude();
        StartPreparedQuest();
    }
    else if (Time::UnscaledNow() - restartTime >= settings.pauseForRestartTime)
        EndInterlude();
}

void QuestManager::EndInterlude()
{
    interlude = Interlude::None;
    questUIController->CompleteQuestRestart();
    if (!defaultView->IsActive())
        defaultView->Open();
}

void QuestManager::CheckStartPoints()
{
    if (!playerManager->IsAlive())
        return;
    if (const Quest* quest = questToRestart)
    {
        if (quest->isNeedTeleportToStartPoint && !TeleportToStart(*quest))
            return;
        questToRestart = nullptr;
        if (quest == weaponQuest)
            questWeaponOfferController.TryToChangeWeaponOffer();
        return StartQuest(*quest);
    }
    if (dynamic_cast<IRagdollPlayerActor*>(currentActorProcessor->GetCurrentActor()))
        return; // another place that he flies past would take the failed quest's offer away

    const Quest* quest = startPoints.FindNear(playerManager->GetPlayerPosition(), settings.activateQwestDistance);
    // Nobody can be taken elsewhere on his way into a car and out of it.
    const bool mustGetOut = quest && quest->needGetOutFromVehicle && currentActorProcessor->IsCurrentActorHasVehicle();
    const Quest* newOffer = mustGetOut ? nullptr : quest;
    if (newOffer != std::exchange(offeredQuest, newOffer))
        commonGameUIController->CloseOffer(); // it was for another place, or he gets into a car
    if (quest != endedQuest)
        endedQuest = nullptr;
    if (!quest)
        return OfferRestart();
    failedQuest = nullptr; // it can be had here in the usual way, or is forgotten for another
    if (mustGetOut)
        return AskToGetOut();
    if (quest->dontShowStartOffer && quest != endedQuest)
        return StartQuest(*quest);
    const auto accept = [this, quest]
    {
        if (!HasQuest())
            StartQuest(*quest);
    };
    commonGameUIController->DoOfferToPlayer({accept, settings.iconForOffer, quest->titleKey, OfferToPlayerTime});
}

void QuestManager::OfferRestart()
{
    if (!failedQuest)
        return;
    const auto accept = [this, quest = failedQuest]
    {
        if (!HasQuest())
            StartFromAfar(*quest);
    };
    if (commonGameUIController->DoOfferToPlayer({accept, settings.iconForRestart, "RESTART", RestartOfferTime}))
        failedQuest = nullptr;
}

void QuestManager::AskToGetOut()
{
    if (!playerManager->IsPlayerCarDrive() || Time::Now() < askAgainToGetOut)
        return;
    askAgainToGetOut = Time::Now() + PauseBetweenRequests;
    commonGameUIController->CreateInGameMessage(localizationManager->Translate("Step out of the car"),
                                                MessageType::SitInCar, nullptr);
}

// Who dies in the weapon's quest has just had his offer; the quest itself hears of it later.
void QuestManager::OnPlayerDie(const PlayerEventParametrs&)
{
    if (weaponQuest && weaponQuest != questRun.CurrentQuest())
        questWeaponOfferController.TryToCreateIncomingCall();
}

// Facts and questions

// Whom the player runs over, he hits himself: when the quest hears of it, the blow may have thrown him off his bike.
void QuestManager::ReceiveEvent(const HitNPCContainer& fact)
{
    const int attacker = playerManager->IsPlayerOrHisCar(fact.otherID) ? playerManager->GetPlayerID() : fact.otherID;
    if (fact.npcWasDie)
        questActionReceiver.NpcKilledAction(fact.ownerID, attacker, fact.position, fact.fraction);
    else
        questActionReceiver.NPCChangeHPAction(fact.ownerID, attacker, fact.position, fact.fraction, fact.currentHP,
                                              fact.maximumHP);
}

const IBaseMapInfo* QuestManager::GetCurrentQuestInfo()
{
    const Quest* quest = questRun.CurrentQuest();
    if (!quest)
        return nullptr;
    currentQuestInfo = startPoints.MakeMapInfo(*quest, progress);
    return &currentQuestInfo;
}

QuestWeaponInfo QuestManager::GetQuestInfo() const
{
    const Quest* quest = questRun.CurrentQuest();
    if (!quest)
        return {};
    return {quest->questId, quest->lockChangeWeapon, questWeaponOfferController.GetWeaponName()};
}
