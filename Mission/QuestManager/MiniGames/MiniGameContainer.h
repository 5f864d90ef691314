#pragma once

#include "Engine/Data/Fields.h"
#include "Engine/Objects/Component.h"

// The places where one kind of mini-game can be played.
template <class TObject>
class MiniGameContainer : public Component
{
public:
    const std::vector<Ref<TObject>>& GetObjects() const { return objects; }
    void Describe(Fields& fields) override { fields("objects", objects); }

private:
    std::vector<Ref<TObject>> objects; // set by designers
};
