#include "Bindero/Core/Inject.h"
#include "Common/SlowUpdate/SlowUpdateProc.h"
#include "Common/Weapon/WeaponInfo.h"
#include "Engine/Objects/ComponentClass.h"
#include "Global/GameStatistics/IGameStatisticsManager.h"
#include "Global/Preference/IPreferenceManager.h"
#include "Global/Tutorial/ITutorialManager.h"
#include "Mission/Actor/ICurrentActorProcessor.h"
#include "Mission/Battlefield/IBattlefieldManager.h"
#include "Mission/CommonGameUI/ICommonGameUIController.h"
#include "Mission/Inventory/IInventoryManager.h"
#include "Mission/Inventory/ResultingWeapon.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/PlayerShoot/IPlayerShootManager.h"
#include "Mission/Police/IPoliceManager.h"
#include "Mission/QuestManager/IQuestManager.h"

#include <algorithm>

NAMED_ENUM(PlayerNeed, TakeWeapon = 0, Shoot = 1, Reload = 2, BuyAmmo = 3, GetOut = 4)

// Gives a lesson when the player first needs it, in a quiet moment. It ends when he is busy again, to come back later.
// What he has found out on his own isn't taught.
class FirstNeeds final : public Component, public IPostResolved
{
public:
    using PostResolveDependency = Types<IInventoryManager, IPreferenceManager>;

    void PostResolved() override
    {
        for (Lesson& lesson : lessons)
            lesson.isLearned = preferenceManager->LoadValue(lesson.scenario, false);
        tutorialManager->AddListener<TutorialScenarioEndEvent>(this, &FirstNeeds::OnScenarioEnd);
        playerShootManager->AddListener<PlayerShootEvent>(this, &FirstNeeds::OnShot);
        inventoryManager->AddListener<StartReloadEvent>(this, &FirstNeeds::OnReload);
        currentActorProcessor->AddListener<PlayerActorChangeEvent>(this, &FirstNeeds::OnActor);
    }

    void PhysicsStep() override { slowUpdate.ProceedOnFixedUpdate(); }

    void Describe(Fields& fields) override { fields("lessons", lessons); }

private:
    struct Lesson
    {
        void Describe(Fields& fields) { fields("need", need)("scenario", scenario); }

        PlayerNeed need = PlayerNeed::TakeWeapon;
        std::string scenario; // of the tutorial; also the key under which it is remembered

        bool isLearned = false;
        float timeNeeded = 0.0f; // without a break
        float timeShown = 0.0f;  // in all
    };

    static constexpr float CheckPeriod = 0.5f;
    static constexpr float TimeToFindOut = 4.0f;
    static constexpr float TimeToRead = 20.0f; // who doesn't care by then has read it

    void Check()
    {
        if (current)
            return Watch(*current);
        const bool isQuiet = IsQuiet() && !tutorialManager->IsTutorialActive();
        for (Lesson& lesson : lessons)
        {
            if (lesson.isLearned)
                continue;
            lesson.timeNeeded = isQuiet && Needs(lesson.need) ? lesson.timeNeeded + CheckPeriod : 0.0f;
            if (lesson.timeNeeded < TimeToFindOut)
                continue;
            lesson.timeNeeded = 0.0f;
            current = &lesson;
            return tutorialManager->RunCustomScenario(lesson.scenario);
        }
    }

    void Watch(Lesson& lesson)
    {
        lesson.timeShown += CheckPeriod;
        const bool isNeeded = Needs(lesson.need);
        // Who only takes another weapon still doesn't know where to get rounds.
        const bool hasHelpedHimself = !isNeeded && lesson.need != PlayerNeed::BuyAmmo;
        const bool isDone = lesson.isLearned || hasHelpedHimself || lesson.timeShown > TimeToRead ||
                            !tutorialManager->IsTutorialActive();
        if (!isDone && isNeeded && IsQuiet() && tutorialManager->IsTutorialShowing())
            return;
        current = nullptr;
        if (tutorialManager->IsTutorialActive())
            tutorialManager->SkipTutorial();
        if (isDone)
            Learn(lesson.need);
    }

    bool IsQuiet() const
    {
        return !questManager->HasQuest() && !commonGameUIController->IsSpeaking() && !playerManager->IsAttacking() &&
               policeManager->CurrentCriminalStars() == 0 && battlefieldManager->GetBattlefieldsCount() == 0;
    }

    bool Needs(PlayerNeed need) const
    {
        if (need == PlayerNeed::GetOut)
            return currentActorProcessor->IsPlayerCarDrive() &&
                   currentActorProcessor->GetPlayerVelocity().Length() < 0.5f;
        if (currentActorProcessor->IsCurrentActorHasVehicle() || !currentActorProcessor->CurrentActorCanShoot())
            return false;

        if (inventoryManager->GetEmptyGun())
            return need == PlayerNeed::BuyAmmo && gameStatisticsManager->GetRate(GameStatisticsType::BuyAmmo) == 0.0f;
        const auto* gun = dynamic_cast<const IRangeWeapon*>(inventoryManager->GetCurrentWeapon());
        if (need == PlayerNeed::TakeWeapon)
            return !gun && std::ranges::any_of(inventoryManager->GetEquippedWeapons(), [](const WeaponInfo* weapon)
                                               { return weapon->weaponType != WeaponType::Melee; });
        if (!gun || inventoryManager->WeaponIsReloading())
            return false;
        const int loaded = inventoryManager->GetLoadedAmmo(), carried = inventoryManager->GetTotalAmmo();
        if (need == PlayerNeed::Shoot)
            return loaded > 0;
        return need == PlayerNeed::Reload && carried > 0 && loaded * 2 < gun->cartridgeClipSize;
    }

    void Learn(PlayerNeed need)
    {
        const auto lesson = std::ranges::find(lessons, need, &Lesson::need);
        if (lesson == lessons.end() || lesson->isLearned)
            return;
        lesson->isLearned = true;
        preferenceManager->SaveValue(lesson->scenario, true);
    }

    void OnScenarioEnd(const TutorialEventParametrs&)
    {
        if (Lesson* lesson = std::exchange(current, nullptr))
            Learn(lesson->need);
    }

    void OnShot(const PlayerShootEventParametrs&) { Learn(PlayerNeed::Shoot); }

    void OnReload(const InventoryEventParametrs&)
    {
        if (inventoryManager->GetLoadedAmmo() > 0) // an empty weapon reloads on its own
            Learn(PlayerNeed::Reload);
    }

    void OnActor(const PlayerActorEventParametrs&)
    {
        const bool isInVehicle = currentActorProcessor->IsCurrentActorHasVehicle();
        if (std::exchange(wasInVehicle, isInVehicle) && !isInVehicle)
            Learn(PlayerNeed::GetOut);
    }

    std::vector<Lesson> lessons; // set by designers, one for each need

    Inject<IBattlefieldManager> battlefieldManager;
    Inject<ICommonGameUIController> commonGameUIController;
    Inject<ICurrentActorProcessor> currentActorProcessor;
    Inject<IGameStatisticsManager> gameStatisticsManager;
    Inject<IInventoryManager> inventoryManager;
    Inject<IPlayerManager> playerManager;
    Inject<IPlayerShootManager> playerShootManager;
    Inject<IPoliceManager> policeManager;
    Inject<IPreferenceManager> preferenceManager;
    Inject<IQuestManager> questManager;
    Inject<ITutorialManager> tutorialManager;

    SlowUpdateProc slowUpdate{{this, &FirstNeeds::Check}, CheckPeriod, false};
    Lesson* current = nullptr; // being given
    bool wasInVehicle = false;
};
static const ComponentClass<FirstNeeds> componentClass{"FirstNeeds"};
