#pragma once

#include "Engine/Data/FieldTypes.h"
#include "Engine/Objects/Component.h"
#include "Engine/Objects/SceneObject.h"

#include <string>
#include <vector>

class Sprite;

// A house that the player can buy.
class Property final : public Component
{
public:
    void Describe(Fields& fields) override;

    // Set by designers
    std::string id; // such as "Property/WaterBen"
    std::string propertyTitle;
    std::string description;
    Sprite* previewSprite = nullptr;
    int income = 0;      // money for each collection, as the price
    float period = 0.0f; // hours between two
    int price = 0;
    Ref<SceneObject> entranceTransform;
};

// On a root object of a location: its houses for sale.
class PropertyHelper final : public Component
{
public:
    const std::vector<Ref<Property>>& PropertyList() const { return propertyList; }

    void Describe(Fields& fields) override { fields("PropertyList", propertyList); }

private:
    std::vector<Ref<Property>> propertyList;
};
