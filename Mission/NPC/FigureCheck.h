#pragma once

#include "Engine/Animation/Avatar.h"
#include "Engine/Data/AssetCheck.h"
#include "Engine/Objects/SceneObject.h"

// The field must name a template that has the bones of the avatar.
inline void RequireFigure(AssetFaults& faults, const std::string& field, const SceneObject* model, const Avatar* avatar)
{
    faults.RequireSet(field, model);
    if (!model || !avatar)
        return;
    std::set<std::string_view> parts;
    model->Visit(
        [&](SceneObject& part)
        {
            parts.insert(part.Name());
            return true;
        });
    for (const Avatar::Bone& bone : avatar->Bones())
        if (!parts.contains(bone.object))
            return faults.Require(false, field, "is no figure: it has no bone '" + bone.object + "'");
}
