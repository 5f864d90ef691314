/*
 * Gives targets that other code can find and hit without a real character behind them. Dummies
 * enter a shared list when switched on and leave it when switched off, so All holds just the
 * active ones.
 */
#pragma once

#include "Engine/Objects/SceneObject.h"
#include "Mission/NPC/INPCPresenter.h"

#include <vector>

// Somebody who only stands there and can be struck.
class StandinDummy final : public Component, public IBaseNPCPresenter
{
public:
    static const std::vector<StandinDummy*>& All() { return all; }
    // Instance 5 gives -105, so differing instances keep differing ids.
    int ID() const { return -100 - Object().InstanceId(); }
    void Hit(float damage, const Vector3& direction);

    Animator& GetAnimator() const override;
    SceneObject& GetTransform() const override { return Object(); }
    SceneObject* GetModel() const override { return &Object(); }
    ModelHelper* GetModelHelper() const override;

    void SwitchedOn() override { all.push_back(this); }
    void SwitchedOff() override { std::erase(all, this); }

private:
    static inline std::vector<StandinDummy*> all;
};
