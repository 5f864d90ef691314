#include "Common/PrivacyPolicy/ConsentManager.h"

#include "Common/PrivacyPolicy/PrivacyPolicyManager.h"
#include "Common/PrivacyPolicy/PrivacyPolicyPrefs.h"
#include "Engine/Input/Input.h"
#include "Engine/Log/Log.h"
#include "Engine/Objects/Scene.h"
#include "Engine/Services/ConsentService.h"
#include "Engine/Time/Time.h"
#include "Engine/Window/Window.h"

static const ComponentClass<ConsentManager> componentClass{"ConsentManager"};

using PrivacyPolicyKeysContainer::EuropeanUserKey;

namespace
{
constexpr const char* MainSceneName = "Menu";
constexpr float LongestWait = 10.0f; // for an answer, in seconds
}

void ConsentManager::Describe(Fields& fields)
{
    fields("privacyPolicyManager", privacyPolicyManager);
}

void ConsentManager::Init()
{
    Window::KeepAwake(true);
    step = Step::Info;
    ConsentService::Get().UpdateInformation(false, [this, answers = answers](const std::string& error)
                                            { OnConsentInfoUpdate(this, answers, error); });
}

void ConsentManager::OnConsentInfoUpdate(ConsentManager* manager, const std::shared_ptr<Answers>& answers,
                                         const std::string& error)
{
    if (!answers->isInfoAwaited.exchange(false))
        return;
    if (!error.empty())
    {
        Log::Warning("OnConsentInfoUpdateFailure {}", error);
        return answers->Add({Step::Info, [=] { manager->EndWithoutInfo(); }});
    }
    const bool isFormAvailable = ConsentService::Get().IsFormAvailable();
    Log::Info("OnConsentInfoUpdateSuccess");
    Log::Info("IsConsentFormAvailable = {}", isFormAvailable);
    answers->Add({Step::Info, [=] { manager->EndWithInfo(isFormAvailable); }});
    if (isFormAvailable)
        ConsentService::Get().ShowFormIfRequired([=](const std::string& formError)
                                                 { OnConsentFormDismissed(manager, answers, formError); });
}

void ConsentManager::OnConsentFormDismissed(ConsentManager* manager, const std::shared_ptr<Answers>& answers,
                                            const std::string& error)
{
    Log::Info("OnConsentFormDismissed");
    if (!error.empty())
        Log::Warning("{}", error);
    answers->Add({Step::Form, [=] { manager->LoadMenu(); }});
}

// A player who was shown the form at an earlier start needs no gate.
void ConsentManager::EndWithoutInfo()
{
    if (PrivacyPolicyPrefs::GetBool(EuropeanUserKey))
        LoadMenu();
    else
        RunPrivacyGate();
}

void ConsentManager::EndWithInfo(bool isFormAvailable)
{
    PrivacyPolicyPrefs::SetBool(EuropeanUserKey, isFormAvailable);
    if (!isFormAvailable)
        return RunPrivacyGate();
    step = Step::Form;
    waitedSeconds = 0.0f;
}

void ConsentManager::LoadMenu()
{
    step = Step::Done;
    Scenes::Load(MainSceneName);
}

void ConsentManager::RunPrivacyGate()
{
    step = Step::Done;
    privacyPolicyManager->Init();
}

void ConsentManager::Frame()
{
    if (const Answers::Task task = answers->Take(); task.action && task.answered == step)
        task.action();
    else if (step != Step::Done)
        GiveUpWhenLate();
}

// Nobody is kept from playing by a service that is silent. While a phone's form is open the game has no focus.
void ConsentManager::GiveUpWhenLate()
{
    if (Input::HasFocus() && !ConsentService::Get().IsFormOpen())
        waitedSeconds += Time::UnscaledDelta();
    if (waitedSeconds < LongestWait)
        return;
    Log::Warning("The consent service doesn't answer");
    if (step == Step::Form)
        LoadMenu();
    else if (answers->isInfoAwaited.exchange(false))
        EndWithoutInfo();
}

void ConsentManager::Answers::Add(Task task)
{
    const std::lock_guard lock(mutex);
    tasks.push(std::move(task));
}

ConsentManager::Answers::Task ConsentManager::Answers::Take()
{
    const std::lock_guard lock(mutex);
    if (tasks.empty())
        return {};
    Task task = std::move(tasks.front());
    tasks.pop();
    return task;
}
