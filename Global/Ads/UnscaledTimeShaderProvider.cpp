#include "Engine/Objects/ComponentClass.h"
#include "Engine/Picture/ShaderValues.h"
#include "Engine/Time/Time.h"

// Gives shaders a time that goes on while the game is paused.
class UnscaledTimeShaderProvider final : public Component
{
public:
    void Frame() override
    {
        static const int timeProperty = ShaderValues::IdOf("_unscaledTime");
        ShaderValues::Global().SetFloat(timeProperty, static_cast<float>(Time::UnscaledNow()));
    }
};
static const ComponentClass<UnscaledTimeShaderProvider> componentClass{"UnscaledTimeShaderProvider"};
