#include "Engine/Physics/PhysicsSettings.h"

#include "Engine/Data/Fields.h"
#include "Engine/Objects/Layers.h"

#include <utility>

namespace
{
struct File
{
    Vector3 gravity;
    std::vector<std::array<std::string, 2>> layersThatPass; // pairs of names
    std::vector<std::string> layersThatTouchNothing;
    std::vector<std::array<std::string, 2>> layersThatTouch; // all the same

    void Describe(Fields& fields)
    {
        fields("gravity", gravity)("layersThatPass", layersThatPass);
        fields("layersThatTouchNothing", layersThatTouchNothing)("layersThatTouch", layersThatTouch);
    }
};

int LayerOf(const std::string& name, DataReader& reader)
{
    const int layer = Layers::Find(name);
    if (layer < 0)
        reader.Error("there is no layer '" + name + "'");
    return std::max(layer, 0);
}
}

PhysicsSettings::PhysicsSettings()
{
    collidingLayers.fill(~0u);
}

PhysicsSettings PhysicsSettings::Load()
{
    PhysicsSettings settings;
    File file{settings.gravity, {}, {}, {}};
    DataReader reader("Physics");
    FieldList::Of(file).Read(reader.Parse(), &file, reader);
    const auto setTouching = [&](const std::array<std::string, 2>& names, bool touch)
    {
        const int a = LayerOf(names[0], reader);
        const int b = LayerOf(names[1], reader);
        for (const auto& [layer, other] : {std::pair{a, b}, std::pair{b, a}})
        {
            uint32_t& touched = settings.collidingLayers[layer];
            touched = touch ? touched | 1u << other : touched & ~(1u << other);
        }
    };
    for (const auto& names : file.layersThatPass)
        setTouching(names, false);
    for (const std::string& name : file.layersThatTouchNothing)
    {
        const int layer = LayerOf(name, reader);
        settings.collidingLayers[layer] = 0;
        for (uint32_t& others : settings.collidingLayers)
            others &= ~(1u << layer);
    }
    for (const auto& names : file.layersThatTouch)
        setTouching(names, true);
    reader.Finish();
    settings.gravity = file.gravity;
    return settings;
}
