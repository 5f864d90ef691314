#pragma once

#include "Engine/Interface/LayoutRect.h"

// Something that gives elements their size or place when what they hold changes. It happens before the next picture, or
// at once by Layout().
class AutoLayout : public Component, public IRectListener
{
public:
    using RequiredComponents = Types<LayoutRect>;

    void Layout();

    // Those that are waiting.
    static void LayoutAll();

    void RectChanged() override { Wait(); }
    void ContentChanged() override { Wait(); }
    void SwitchedOn() override { Wait(); }

protected:
    virtual void Arrange() = 0;

    LayoutRect& GetRect() const { return *Object().Get<LayoutRect>(); }

private:
    void Wait();

    bool isWaiting = false;
    bool isArranging = false; // its own changes are no reason to begin again
};

// The size that something would like to have.
class IPreferredSize
{
public:
    virtual ~IPreferredSize() = default;
    virtual Vector2 PreferredSize(float width) const = 0;
};
