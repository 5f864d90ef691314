#pragma once

#include "Engine/Objects/SceneObject.h"

// Below this object the interface follows the language: where it is written from right to left, everything that a
// layout puts on the left stands on the right, and the other way round.
class ReadingOrder final : public Component
{
public:
    static void SetRightToLeft(bool isRightToLeft);

    // By the nearest one above the object, or on it.
    static bool IsMirrored(const SceneObject& object);

    void Describe(Fields& fields) override { fields("follows", follows); }

private:
    static inline bool rightToLeft = false;

    bool follows = true; // not where a picture of things lies within
};
