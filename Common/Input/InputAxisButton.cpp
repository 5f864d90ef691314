#include "Common/Input/InputButton.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/SceneObject.h"

// One end of an axis, such as left or gas; the other end lies beside it in the same parent. Who holds both means the
// one that he pressed last, and the other again when he lets that go.
class InputAxisButton final : public InputButton, public ISlideHandler
{
public:
    int Purpose() const override { return static_cast<int>(Type()); }

    void PointerUp(Pointer& pointer) override
    {
        InputButton::PointerUp(pointer);
        for (const auto& neighbour : Object().Parent()->Children())
            if (auto* other = neighbour->Get<InputAxisButton>(); other && other->Type() == Type() && other->IsHeld())
                other->RaiseValue(true);
    }
};
static const ComponentClass<InputAxisButton> componentClass{"InputAxisButton"};
