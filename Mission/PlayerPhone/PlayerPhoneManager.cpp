#include "Bindero/Core/Inject.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Time/Time.h"
#include "Global/Sound/ISoundManager.h"
#include "Mission/CommonGameUI/ICommonGameUIController.h"
#include "Mission/CommonGameUI/ICommonGameView.h"
#include "Mission/PlayerPhone/IPlayerPhoneManager.h"
#include "Mission/QuestManager/IQuestManager.h"

#include <algorithm>
#include <utility>
#include <vector>

// The player's phone. Calls wait while a quest runs or is offered, or another one rings; the latest one comes first.
// Who waits already doesn't call again.
class PlayerPhoneManager final : public Component, public IPlayerPhoneManager
{
public:
    void PickupPhone() override
    {
        StopRinging();
        if (!incomingCallsList.empty())
            TakeCall().confirmAction();
    }

    void CancelIncomingCall() override
    {
        StopRinging();
        if (incomingCallsList.empty())
            return;
        if (const IncomingCall call = TakeCall(); call.cancelAction)
            call.cancelAction();
        if (!incomingCallsList.empty())
            timer = incomingCallsList.back().callTime;
    }

    void AddIncomingCall(IncomingCall call) override
    {
        if (phoneDisabled || !call.confirmAction)
            return;
        const bool isRinging = commonGameView->IsPhonePanelOpened() && !incomingCallsList.empty();
        if (std::ranges::find(incomingCallsList, call.message, &IncomingCall::message) == incomingCallsList.end())
            incomingCallsList.insert(incomingCallsList.end() - (isRinging ? 1 : 0), std::move(call));
        CheckTimer();
    }

    void Frame() override
    {
        if (phoneDisabled)
            return;
        const bool isRinging = commonGameView->IsPhonePanelOpened();
        if (questManager->HasQuest() || commonGameUIController->HasOffer())
        {
            if (!isRinging)
                return;
            StopRinging();
            CheckTimer();
        }
        else if (isRinging)
            Ring();
        else if (timer > 0.0f)
        {
            timer -= Time::Delta();
            if (timer <= 0.0f && !incomingCallsList.empty())
                BeginToRing(incomingCallsList.back());
        }
    }

    void Describe(Fields& fields) override
    {
        fields("phoneDisabled", phoneDisabled)("phoneCallingTime", phoneCallingTime);
        fields("phoneRingingPause", phoneRingingPause);
    }

private:
    IncomingCall TakeCall()
    {
        IncomingCall call = std::move(incomingCallsList.back());
        incomingCallsList.pop_back();
        return call;
    }

    void CheckTimer()
    {
        if (timer <= 0.0f && !incomingCallsList.empty())
            timer = incomingCallsList.back().callTime;
    }

    void BeginToRing(const IncomingCall& call)
    {
        commonGameView->OpenPhonePanel(call.icon, call.message);
        callingTimer = phoneCallingTime;
        ringingPause = phoneRingingPause;
    }

    void Ring()
    {
        if (!commonGameView->IsActive())
            return; // as during a film: it can't be answered
        callingTimer -= Time::Delta();
        ringingPause -= Time::Delta();
        if (ringingPause <= 0.0f)
        {
            ringID = soundManager->Play("Quest/Phone", 1.0f);
            ringingPause = phoneRingingPause;
        }
        if (callingTimer > 0.0f)
            return;
        if (!incomingCallsList.empty())
            TakeCall();
        StopRinging();
    }

    void StopRinging()
    {
        soundManager->Stop(ringID);
        commonGameView->ClosePhonePanel();
    }

    // Set by designers, in seconds of game time
    bool phoneDisabled = false;
    float phoneCallingTime = 20.0f; // until a call is dropped
    float phoneRingingPause = 3.0f;

    Inject<IQuestManager> questManager;
    Inject<ICommonGameUIController> commonGameUIController;
    Inject<ICommonGameView> commonGameView;
    Inject<ISoundManager> soundManager;

    std::vector<IncomingCall> incomingCallsList; // the current one last
    float timer = -1.0f;                         // until the current call rings; stands at 0 and less
    float callingTimer = 0.0f;
    float ringingPause = 0.0f;
    int ringID = -1; // the sound of the latest ring
};
static const ComponentClass<PlayerPhoneManager> componentClass{"PlayerPhoneManager", Singleton};
