#include "Engine/Interface/Text.h"
#include "Engine/Time/Time.h"

#include <fmt/format.h>

// Shows how long frames take, on average and at worst.
class SimpleProfiler final : public Component
{
public:
    void Describe(Fields& fields) override { fields("label", label)("updateInterval", updateInterval); }

    void Frame() override
    {
        const float duration = Time::UnscaledDelta();
        total += duration;
        worst = std::max(worst, duration);
        ++frames;
        if (total < updateInterval)
            return;
        label->SetText(
            fmt::format("{:.1f} ms, worst {:.1f} ms", total / static_cast<float>(frames) * 1000.0f, worst * 1000.0f));
        total = worst = 0.0f;
        frames = 0;
    }

private:
    Ref<Text> label;
    float updateInterval = 1.0f; // seconds

    float total = 0.0f;
    float worst = 0.0f;
    int frames = 0;
};
static const ComponentClass<SimpleProfiler> componentClass{"SimpleProfiler"};
