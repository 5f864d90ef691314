#pragma once

#include "Bindero/Core/Inject.h"
#include "Global/Analytics/IAnalyticsManager.h"
#include "Global/LoadScene/ILoadSceneManager.h"
#include "Global/Performance/FPSCounter.h"
#include "Global/Performance/IFPSMetricManager.h"
#include "Global/Performance/IQualityManager.h"
#include "Global/Preference/IPreferenceManager.h"
#include "Global/Tutorial/ITutorialManager.h"

// Measures the frame rate once after the installation, during play, and reports it. Put it below the root that brings
// it into its context, since it switches its object off.
class FPSMetricManager final : public Component, public IFPSMetricManager
{
public:
    using PostResolveDependency = Types<IPreferenceManager, ILoadSceneManager>;
    using RequiredComponents = Types<FPSCounter>;

    void PostResolved() override;

    void Frame() override;
    void Describe(Fields& fields) override;

private:
    void OnTutorialScenarioEnd(const TutorialEventParametrs&);
    void TerminateMetric();
    void SendMetric();

    // Set by designers
    bool sendFPSAnalytics = true;
    float startTime = 10.0f;   // seconds of game time
    int testTimeInterval = 30; // intervals of the counter
    bool stopAfterTutorialScenario = false;
    bool dontStartIfActiveTutorial = false;

    Inject<IPreferenceManager> preferenceManager;
    Inject<IAnalyticsManager> analyticsManager;
    Inject<IQualityManager> qualityManager;
    Inject<ITutorialManager> tutorialManager;

    FPSCounter* fpsCounter = nullptr;
    bool metricPerformed = false;
    float timer = 0.0f;
};
