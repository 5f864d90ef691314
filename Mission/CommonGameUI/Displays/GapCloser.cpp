#include "Engine/Interface/LayoutRect.h"
#include "Engine/Objects/ComponentClass.h"

// Moves its element up into the place of the one above while that is hidden. Both hang from the same corner.
class GapCloser final : public Component
{
public:
    using RequiredComponents = Types<LayoutRect>;

    void Describe(Fields& fields) override { fields("above", above); }

    void Frame() override
    {
        if (isUp == !above->Object().IsActive())
            return;
        isUp = !isUp;
        LayoutRect& rect = *Object().Get<LayoutRect>();
        const Vector2 position = rect.AnchoredPosition();
        if (isUp)
            ownHeight = position.y;
        rect.SetAnchoredPosition({position.x, isUp ? above->AnchoredPosition().y : ownHeight});
    }

private:
    Ref<LayoutRect> above; // set by designers

    float ownHeight = 0.0f;
    bool isUp = false;
};
static const ComponentClass<GapCloser> componentClass{"GapCloser"};
