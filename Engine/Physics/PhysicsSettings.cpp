#include "Engine/Physics/PhysicsSettings.h"

#include "Engine/Data/Fields.h"
#include "Engine/Objects/Layers.h"

namespace
{
struct File
{
    Vector3 gravity;
    std::vector<std::array<std::string, 2>> layersThatPass; // pairs of names
    std::vector<std::string> layersThatTouchNothing;

    void Describe(Fields& fields)
    {
        fields("gravity", gravity)("layersThatPass", layersThatPass);
        fields("layersThatTouchNothing", layersThatTouchNothing);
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
    File file{settings.gravity, {}, {}};
    DataReader reader("Physics");
    FieldList::Of(file).Read(reader.Parse(), &file, reader);
    for (const auto& [first, second] : file.layersThatPass)
    {
        const int a = LayerOf(first, reader);
        const int b = LayerOf(second, reader);
        settings.collidingLayers[a] &= ~(1u << b);
        settings.collidingLayers[b] &= ~(1u << a);
    }
    for (const std::string& name : file.layersThatTouchNothing)
    {
        const int layer = LayerOf(name, reader);
        settings.collidingLayers[layer] = 0;
        for (uint32_t& others : settings.collidingLayers)
            others &= ~(1u << layer);
    }
    reader.Finish();
    settings.gravity = file.gravity;
    return settings;
}
