#include "Engine/Picture/Picture.h"
#include "Engine/Picture/Shader.h"
#include "Engine/Window/Screen.h"
#include "Global/Performance/IQualityManager.h"
#include "Global/Performance/QualityBenchmark.h"
#include "Global/Preference/IPreferenceManager.h"
#include "Global/Testing/ServicesTest.h"

namespace
{
class QualityManagerTest : public ServicesTest
{
protected:
    IQualityManager& Start()
    {
        StartServices(Preferences + (", " + LoadSceneManager) + R"(, {"class": "QualityManager", "configs": [
            {"class": "QualityConfig", "titleKey": "A", "vessaQualitySettingsIndex": 0},
            {"class": "QualityConfig", "titleKey": "B", "vessaQualitySettingsIndex": 1},
            {"class": "QualityConfig", "titleKey": "C", "vessaQualitySettingsIndex": 2, "maxShaderLOD": "HIGH",
             "farClipPlane": 800},
            {"class": "QualityConfig", "titleKey": "D", "vessaQualitySettingsIndex": 3}]})");
        return Bean<IQualityManager>();
    }

    void Measured(int level, int limit)
    {
        KeyValueStore::Main().SetInt(QualityBenchmark::ConfigByBenchmarkKey, level);
        KeyValueStore::Main().SetInt(QualityBenchmark::QualityConfigLimitKey, limit);
    }

public:
    void OnChange(const QualityChangeEventParametrs&) { ++changes; }
    int changes = 0;
};
}

TEST_F(QualityManagerTest, StartsAsMeasuredWithinTheLimitOfTheDevice)
{
    Measured(2, 2);
    IQualityManager& quality = Start();
    EXPECT_EQ(quality.GetCurrentConfigIndex(), 2);
    EXPECT_EQ(Bean<IPreferenceManager>().LoadValue("QualitySettingsIndexKey", -1), 2);
    EXPECT_EQ(quality.GetAvailableConfigsName(), (std::vector<std::string>{"A", "B", "C"}));
    EXPECT_EQ(quality.GetMaxFarClipPlane(), 800.0f);
    EXPECT_EQ(Picture::QualityLevel(), 2);
    EXPECT_EQ(Shader::Level(), 800);
}

TEST_F(QualityManagerTest, LevelsThatTheDeviceCannotUseStartWithTheDefault)
{
    Measured(3, 1);
    EXPECT_EQ(Start().GetCurrentConfigIndex(), 1);
}

TEST_F(QualityManagerTest, TellsOfChangesOnly)
{
    IQualityManager& quality = Start();
    quality.AddListener<QualityChangeEvent>(this, &QualityManagerTest::OnChange);
    quality.SetConfig(quality.GetCurrentConfigIndex());
    EXPECT_EQ(changes, 0);
    quality.SetConfig(3);
    EXPECT_EQ(changes, 1);
    EXPECT_THROW(quality.SetConfig(4), std::out_of_range);
    EXPECT_THROW(quality.SetConfig(-1), std::out_of_range);
    EXPECT_EQ(quality.GetCurrentConfigIndex(), 3);
}

TEST_F(QualityManagerTest, SavesTheBatteryOrFollowsTheDisplay)
{
    IQualityManager& quality = Start();
    for (const auto& [display, wanted] : {std::pair(59.94f, 60.0f), {120.0f, 120.0f}, {0.0f, 30.0f}})
    {
        Screen::SetRefreshRate(display);
        quality.SetBatterySaverMode(false);
        EXPECT_EQ(Screen::TargetFrameRate(), wanted);
        quality.SetBatterySaverMode(true);
        EXPECT_EQ(Screen::TargetFrameRate(), 30.0f);
    }
}
