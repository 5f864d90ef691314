#include "Global/Performance/QualityBenchmark.h"
#include "Common/PrivacyPolicy/IConsentManager.h"
#include "Engine/Data/Templates.h"
#include "Engine/Picture/Picture.h"
#include "Engine/Picture/Shader.h"
#include "Engine/Testing/WorldTest.h"
#include "Global/Performance/BenchmarkRunner.h"
#include "Global/Performance/GpuProfiler.h"
#include "Global/Performance/MemoryProfiler.h"

#include <optional>

namespace
{
class CountedConsent final : public Component, public IConsentManager
{
public:
    void Init() override { ++calls; }
    int calls = 0;
};
const ComponentClass<CountedConsent> consentClass{"CountedConsent"};

class QualityBenchmarkTest : public WorldTest
{
protected:
    void SetUp() override
    {
        ContentFiles::Define("Memory", R"({"Profiles": [{"Quality": "High", "Memory": 6144},
            {"Quality": "low", "Memory": 2048}, {"Quality": "medium", "Memory": 3072}]})");
        ContentFiles::Define("Chips", R"({"Profiles": [{"Title": "None", "Quality": "ultra", "Rules": ["X$$gx"]},
            {"Title": "Both", "Quality": "high", "Rules": ["GPU$$gx", "CPU$$SOC1"]}]})");
        ContentFiles::Define("Thing", R"({"name": "Thing"})");
    }

    void Start(const DeviceFacts& device, float frameLength = 1.0f / 60.0f)
    {
        Device::SetFacts(device);
        LoadScene(R"({"objects": [
            {"name": "Eye", "tag": "MainCamera", "Camera": {}}, {"name": "Things"}, {"name": "Start", "components": [
            {"class": "BenchmarkRunner", "camera": "Eye", "root": "Things", "benchmarkTemplate": "/Thing"},
            {"class": "QualityBenchmark", "memoryProfileJson": "Memory", "gpuProfileJson": "Chips",
             "benchmark": "Start", "consentManager": "Start"}, "CountedConsent"]}]})");
        for (float time = 0.0f; time < 7.0f; time += frameLength)
        {
            world.RunFrame(frameLength);
            mostThings = std::max(mostThings, Scenes::FindObject("Things")->ChildCount());
        }
    }

    int mostThings = 0;
    int Level() { return KeyValueStore::Main().GetInt(QualityBenchmark::ConfigByBenchmarkKey, -1); }
    int Limit() { return KeyValueStore::Main().GetInt(QualityBenchmark::QualityConfigLimitKey, -1); }
};

const DeviceFacts phone{.platform = DevicePlatform::Android,
                        .hardwareName = "Soc1",
                        .memoryMegabytes = 7000,
                        .graphicsName = "Gx 640",
                        .shaderLevel = 35};
}

TEST_F(QualityBenchmarkTest, ComputersGetAllAndTheConsentFollowsOnEveryStart)
{
    Start({});
    EXPECT_EQ(Level(), 3);
    EXPECT_EQ(Limit(), 3);
    EXPECT_EQ(Scenes::FindComponent<CountedConsent>()->calls, 1);

    KeyValueStore::Main().SetInt(QualityBenchmark::ConfigByBenchmarkKey, 1);
    Start({});
    EXPECT_EQ(Level(), 1);
    EXPECT_EQ(Scenes::FindComponent<CountedConsent>()->calls, 1);
}

TEST_F(QualityBenchmarkTest, PhonesAreTriedOut)
{
    const struct
    {
        float frameLength;
        int level;
    } cases[] = {{0.019f, 2}, {0.025f, 1}, {0.040f, 0}};
    for (const auto& [frameLength, level] : cases)
    {
        KeyValueStore::Main().Remove(QualityBenchmark::BenchmarkCompletedKey);
        Start(phone, frameLength);
        EXPECT_EQ(Level(), level) << frameLength;
        EXPECT_EQ(Limit(), 2);
        EXPECT_EQ(mostThings, BenchmarkRunner::HighCount);
        EXPECT_EQ(Scenes::FindObject("Things")->ChildCount(), 0);
    }
}

TEST_F(QualityBenchmarkTest, UnknownChipsWithoutInstancingStayLow)
{
    DeviceFacts device = phone;
    device.hardwareName = "soc2";
    device.shaderLevel = 30;
    Start(device);
    EXPECT_EQ(Level(), 0);
    EXPECT_EQ(Limit(), 1);
    EXPECT_EQ(mostThings, 0);
}

TEST_F(QualityBenchmarkTest, TablesGiveLevels)
{
    EXPECT_EQ(MemoryProfiler("Memory").GetProfile(4000), 1);
    EXPECT_EQ(MemoryProfiler("Memory").GetProfile(1500), 0);
    EXPECT_EQ(MemoryProfiler("").GetProfile(1500), -1);
    EXPECT_EQ(GpuProfiler("Chips").GetProfile("GX 640", "soc1"), 2);
    EXPECT_EQ(GpuProfiler("Chips").GetProfile("GX 640", "soc2"), -1);
    ContentFiles::Define("Broken", R"({"Profiles": 5})");
    EXPECT_EQ(GpuProfiler("Broken").GetProfile("GX 640", "soc1"), -1);
    ExpectError("Failed to parse profile JSON: ");

    std::vector<float> samples;
    for (int i = 0; i < 100; ++i)
        samples.push_back(i < 99 ? 0.0f : 100.0f);
    EXPECT_NEAR(BenchmarkRunner::CalculatePercentile(samples, 0.99f), 1.0f, 0.01f);
}

TEST_F(QualityBenchmarkTest, TheGamesOwnDataIsUsable)
{
    Templates::Get("Templates/Quality");
    Templates::Get("Templates/Benchmark");
    EXPECT_EQ(MemoryProfiler("Settings/MemoryProfiles").GetProfile(3500), 1);
    EXPECT_EQ(GpuProfiler("Settings/ChipProfiles").GetProfile("Adreno (TM) 650", "sm8250"), 2);
}
