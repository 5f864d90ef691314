#include "Bindero/Core/Inject.h"
#include "Engine/Input/Input.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Time/Time.h"
#include "Global/Tutorial/ITutorialManager.h"
#include "Mission/Actor/DefaultActor/IDefaultPlayerActor.h"
#include "Mission/Actor/ICurrentActorProcessor.h"
#include "Mission/CommonGameUI/ICommonGameView.h"
#include "Mission/Player/IPlayerLeisure.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/Police/IPoliceManager.h"
#include "Mission/QuestManager/IQuestManager.h"

#include <utility>

class PlayerLeisure final : public Component, public IPlayerLeisure
{
public:
    bool HasLeisure() const override
    {
        return Time::Now() > lastFight + AfterFight && Time::UnscaledNow() > lastTouch + AfterTouch && !IsBusy();
    }

    void Frame() override
    {
        const float health = playerManager->GetPlayerHP();
        if (std::exchange(lastHealth, health) > health || playerManager->IsAttacking())
            lastFight = Time::Now();
        if (!Input::Touches().empty())
            lastTouch = Time::UnscaledNow();
    }

private:
    static constexpr double AfterFight = 10.0; // seconds
    static constexpr double AfterTouch = 0.7;  // seconds of real time

    // Whatever takes the screen stops the game or, as films do, hides its displays.
    bool IsBusy() const
    {
        const IPlayerActor* actor = currentActorProcessor->GetCurrentActor();
        return !dynamic_cast<const IDefaultPlayerActor*>(actor) || !actor->IsOnGround() || !playerManager->IsAlive() ||
               policeManager->CurrentCriminalStars() > 0 || questManager->HasQuest() ||
               tutorialManager->IsTutorialActive() || Time::Scale() < 1.0f || !commonGameView->IsActive() ||
               commonGameView->IsPhonePanelOpened();
    }

    Inject<ICurrentActorProcessor> currentActorProcessor;
    Inject<ICommonGameView> commonGameView;
    Inject<IPlayerManager> playerManager;
    Inject<IPoliceManager> policeManager;
    Inject<IQuestManager> questManager;
    Inject<ITutorialManager> tutorialManager;

    float lastHealth = 0.0f;
    double lastFight = -AfterFight;
    double lastTouch = -AfterTouch;
};
static const ComponentClass<PlayerLeisure> componentClass{"PlayerLeisure", Singleton};
