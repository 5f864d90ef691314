#pragma once

#include "Engine/Navigation/NavMesh.h"
#include "Engine/Objects/Component.h"

// Marks boxes that some had better not go on, such as pavements for cars: ways lead round them where they can.
class NavRough final : public Component
{
public:
    NavArea Area() const { return area; }

    void Describe(Fields& fields) override;

private:
    NavArea area = NavArea::Drive;
};
