#pragma once

#include "Engine/Objects/Component.h"
#include "Mission/RuntimeID/IWithID.h"

#include <vector>

// A thing in the street that physics moves. Stands on its root object, beside a body.
class StandinProp final : public Component, public IWithID
{
public:
    static StandinProp* Find(int id);

    int ID() const override;

    void SwitchedOn() override { all.push_back(this); }
    void SwitchedOff() override { std::erase(all, this); }

private:
    static inline std::vector<StandinProp*> all;
};
