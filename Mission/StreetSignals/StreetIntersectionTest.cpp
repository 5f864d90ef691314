#include "Engine/Objects/SceneObject.h"
#include "Engine/Physics/Collider.h"
#include "Global/Testing/ServicesTest.h"
#include "Mission/Testing/CameraServices.h"
#include "Mission/Testing/StillCamera.h"

namespace
{
// A crossing of two streets, and one where cars only make way for people. Their lights change every ten seconds.
class StreetIntersectionTest : public ServicesTest
{
protected:
    void SetUp() override
    {
        StartServices(
            R"("QuietSceneLoading", "QuietSectors", {"class": "StreetIntersectionManager", "changeLineInterval": 10})");
        city = &LoadScene(R"({"objects": [
            {"name": "Crossings", "StreetIntersectionContainer": {"Intersections": ["Main", "Zebra", "Unfinished"]}},
            {"name": "Main", "StreetIntersection": {"lines": ["./North", "./East"]}, "children": [
                {"name": "North", "template": "/Line"}, {"name": "East", "template": "/Line"}]},
            {"name": "Zebra", "StreetIntersection": {"intersection": "Single", "lines": ["./Line"]}, "children": [
                {"name": "Line", "template": "/Line"}]},
            {"name": "Unfinished", "StreetIntersection": {}}]})",
                          "City");
        dynamic_cast<QuietSceneLoading&>(Bean<ILoadSceneManager>()).TellLocation(*city);
    }

    // Who may go on a line. Fails when lights and barriers disagree.
    std::string Free(const std::string& path)
    {
        const SceneObject& line = *city->Find(path);
        const auto isOn = [&](const char* lamp) { return line.Find(lamp)->IsActive(); };
        const bool cars = isOn("Cars/Green");
        EXPECT_EQ(isOn("Cars/Red"), !cars);
        EXPECT_EQ(isOn("Walkers/Green"), !cars);
        EXPECT_EQ(isOn("Walkers/Red"), cars);
        EXPECT_EQ(line.Find("Cars")->Get<Collider>()->IsEnabled(), !cars);
        EXPECT_EQ(line.Find("Walkers")->Get<Collider>()->IsEnabled(), cars);
        return cars ? "cars" : "walkers";
    }

    Scene* city = nullptr;

private:
    struct Templates
    {
        Templates()
        {
            ContentFiles::Define("Line", R"({"name": "Line", "StreetSignalLine": {
                "carsColliders": ["./Cars"], "pedestriansColliders": ["./Walkers"],
                "carLights": ["./Cars"], "pedestriansLights": ["./Walkers"]},
                "children": [{"name": "Cars", "template": "/Head"}, {"name": "Walkers", "template": "/Head"}]})");
            ContentFiles::Define("Head", R"({"name": "Head", "BoxCollider": {},
                "StreetSignalLights": {"redLight": "./Red", "greenLight": "./Green"},
                "children": [{"name": "Red"}, {"name": "Green"}]})");
        }
    } templates;
};
}

TEST_F(StreetIntersectionTest, LetsCarsAndWalkersGoInTurn)
{
    const char* phases[][3] = {
        {"walkers", "cars", "walkers"}, {"cars", "walkers", "cars"}, {"walkers", "cars", "walkers"}};
    for (const auto& phase : phases)
    {
        world.Run(5.0f);
        EXPECT_EQ(Free("Main/North"), phase[0]);
        EXPECT_EQ(Free("Main/East"), phase[1]);
        EXPECT_EQ(Free("Zebra/Line"), phase[2]);
        world.Run(5.0f);
    }
}
