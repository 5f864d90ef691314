#pragma once

#include "Common/PrivacyPolicy/IConsentManager.h"
#include "Engine/Objects/Component.h"

#include <atomic>
#include <functional>
#include <memory>
#include <mutex>
#include <queue>
#include <string>

class PrivacyPolicyManager;

class ConsentManager final : public Component, public IConsentManager
{
public:
    void Init() override;

    void Describe(Fields& fields) override;
    void Frame() override;

private:
    enum class Step
    {
        Done,
        Info, // waits to hear what the law wants
        Form  // waits for the player to close the consent form
    };

    // The service answers on any thread, maybe when this scene is gone. What its answers lead to is queued here, and
    // run on the main thread, one a frame.
    class Answers
    {
    public:
        struct Task
        {
            Step answered = Step::Done;
            std::function<void()> action;
        };

        void Add(Task task);

        // Without an action when there is none.
        Task Take();

        // Only the first answer about the law counts, and none once the player has gone on.
        std::atomic<bool> isInfoAwaited = true;

    private:
        std::mutex mutex;
        std::queue<Task> tasks;
    };

    // On the thread of the service.
    static void OnConsentInfoUpdate(ConsentManager* manager, const std::shared_ptr<Answers>& answers,
                                    const std::string& error);
    static void OnConsentFormDismissed(ConsentManager* manager, const std::shared_ptr<Answers>& answers,
                                       const std::string& error);

    void EndWithoutInfo();
    void EndWithInfo(bool isFormAvailable);
    void LoadMenu();
    void RunPrivacyGate();
    void GiveUpWhenLate();

    Ref<PrivacyPolicyManager> privacyPolicyManager; // set by designers

    const std::shared_ptr<Answers> answers = std::make_shared<Answers>();
    Step step = Step::Done;
    float waitedSeconds = 0.0f;
};
