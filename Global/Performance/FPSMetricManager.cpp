/*
 * Waits until startTime has passed, has the FPSCounter on the same object run a test, then reports
 * its average and switches the object off. The end of the tutorial scenario can cut the test short
 * if stopAfterTutorialScenario is set. Once a report has been sent, a saved preference makes
 * PostResolved switch the object off at later launches.
 */
#include "Global/Performance/FPSMetricManager.h"

#include "Engine/Objects/SceneObject.h"
#include "Engine/Time/Time.h"
#include "Global/Performance/PerformanceHelper.h"

static const ComponentClass<FPSMetricManager> componentClass{"FPSMetricManager", Singleton};

namespace
{
constexpr const char* MetricSentKey = "FPSMetricPerformed";
constexpr int LowFPSTreshold = 20;
}

void FPSMetricManager::Describe(Fields& fields)
{
    fields("sendFPSAnalytics", sendFPSAnalytics)("startTime", startTime)("testTimeInterval", testTimeInterval);
    fields("stopAfterTutorialScenario", stopAfterTutorialScenario);
    fields("dontStartIfActiveTutorial", dontStartIfActiveTutorial);
}

void FPSMetricManager::PostResolved()
{
    fpsCounter = Object().Get<FPSCounter>();
    metricPerformed = preferenceManager->LoadValue(MetricSentKey, false);
    if (metricPerformed)
        Object().SetActive(false);
    else if (stopAfterTutorialScenario)
        tutorialManager->AddListener<TutorialScenarioEndEvent>(this, &FPSMetricManager::OnTutorialScenarioEnd);
}

void FPSMetricManager::Frame()
{
    timer += Time::Delta();
    if (metricPerformed || timer <= startTime)
        return;
    // The finished test must be looked for first: the counter clears its started flag at the end,
    // so the other order would start the test again.
    if (fpsCounter->IsTestFinished())
        TerminateMetric();
    else if (!fpsCounter->IsTestStarted() && !(dontStartIfActiveTutorial && tutorialManager->IsTutorialActive()))
        fpsCounter->StartCounter(testTimeInterval, 45, 5, 30);
}

void FPSMetricManager::OnTutorialScenarioEnd(const TutorialEventParametrs&)
{
    // TerminateMetric switches the object off, so a metric that has already ended is not reported
    // a second time here.
    if (IsActiveAndEnabled())
        TerminateMetric();
    tutorialManager->RemoveListener<TutorialScenarioEndEvent>(this, &FPSMetricManager::OnTutorialScenarioEnd);
}

void FPSMetricManager::TerminateMetric()
{
    if (sendFPSAnalytics)
        SendMetric();
    if (!PerformanceHelper::IsStandalone()) // desktops go on at full speed
        qualityManager->SetBatterySaverMode(true);
    metricPerformed = true;
    Object().SetActive(false);
}

void FPSMetricManager::SendMetric()
{
    // When the tutorial ends the test early, this covers just the intervals completed so far.
    const int average = fpsCounter->GetAverageFPS();
    // An average of exactly 20 counts as FNormal20p.
    analyticsManager->SendEvent(average >= LowFPSTreshold ? AnalyticsEventType::FNormal20p
                                                          : AnalyticsEventType::FNormal020);
    analyticsManager->SendEventParams(
        AnalyticsEventType::FPS,
        {{"average_fps", average}, {"quality", qualityManager->GetCurrentQualityAnalyticId()}});
    preferenceManager->SaveValue(MetricSentKey, true);
}
