#pragma once

#include "Common/Topologies/ITopology.h"
#include "Engine/Objects/Component.h"

#include <string>

// A zone that designers placed in a location, as the box or ball of a subclass.
class StaticVoidZone : public Component, public virtual ITopology
{
public:
    const std::string& VoidZoneName() const { return voidZoneName; }
    Matrix4 LocalToWorldMatrix() const override;

    void Describe(Fields& fields) override;

private:
    std::string voidZoneName; // the catalogue's
};
