#include "Engine/Data/Fields.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/Scene.h"
#include "Engine/Picture/Sky.h"
#include "Shaders/Weather/WeatherManager.h"

namespace
{
// Where it appears it is that hour, in good weather. The day goes on from there.
class FineHour final : public Component
{
public:
    void Describe(Fields& fields) override { fields("hour", hour); }

    void SwitchedOn() override
    {
        if (Sky* sky = Sky::Instance())
            sky->SetHour(hour);
        if (auto* weather = Scenes::FindComponent<WeatherManager>())
            weather->ClearUp();
    }

private:
    float hour = 12.0f; // set by designers, 0 to 24
};
const ComponentClass<FineHour> fineHourClass{"FineHour"};
}
