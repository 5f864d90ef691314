// The demo "Views".

#include "Engine/Log/Log.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/Scene.h"
#include "Engine/Picture/Camera.h"
#include "Engine/Picture/Picture.h"
#include "Engine/Picture/Sky.h"
#include "Engine/Time/Time.h"

#include <utility>

namespace
{
// Looks at the city from places that cost much to draw, and complains when they cost too much. Sits on a camera.
class Views final : public Component
{
public:
    struct Act
    {
        float at = 0.0f; // seconds of real time since the start
        Vector3 eye;
        Vector3 angles;
        float hour = 12.0f;

        void Describe(Fields& fields) { fields("at", at)("eye", eye)("angles", angles)("hour", hour); }
    };

    void Describe(Fields& fields) override
    {
        fields("acts", acts)("hidesHud", hidesHud);
        fields("leastTriangles", leastTriangles)("mostTriangles", mostTriangles)("mostCalls", mostCalls);
    }

    void LateFrame() override
    {
        if (next < acts.size() && Time::UnscaledNow() >= acts[next].at)
            Look(acts[next++]);
        if (next > 0 && std::exchange(triangles, Picture::DrawnTriangles()) != triangles)
            Tell(Picture::DrawingCalls());
    }

private:
    void Look(const Act& act)
    {
        Object().SetPose(act.eye, Quaternion::Euler(act.angles));
        Object().Get<Camera>()->SetEnabled(true);
        if (Sky* sky = Sky::Instance())
            sky->SetHour(act.hour);
        if (SceneObject* hud = Scenes::FindObject("Hud"); hud && hidesHud)
            hud->SetActive(false);
    }

    void Tell(int calls) const
    {
        Log::Info("{:.1f}: {} thousand triangles in {} calls", Time::UnscaledNow(), triangles / 1000, calls);
        if (triangles > mostTriangles || calls > mostCalls)
            Log::Error("That is more than {} thousand in {} calls", mostTriangles / 1000, mostCalls);
        if (triangles >= leastTriangles)
            Log::Info("View {} shows the city", next);
    }

    // Set by designers
    std::vector<Act> acts;
    int leastTriangles = 100'000; // more than sky, people and cars have
    int mostTriangles = 550'000;
    int mostCalls = 370; // about 20 of them depend on who walks by
    bool hidesHud = false;

    size_t next = 0;
    int triangles = 0;
};
const ComponentClass<Views> componentClass{"Views"};
}
