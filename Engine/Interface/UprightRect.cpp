#include "Engine/Interface/LayoutRect.h"
#include "Engine/Window/Screen.h"

// Gives its element another place while the screen is higher than wide. It is described as in "Rect".
class UprightRect final : public Component
{
public:
    using RequiredComponents = Types<LayoutRect>;

    void Describe(Fields& fields) override { placement.Describe(fields); }
    void SwitchedOn() override { Follow(); }
    void Frame() override { Follow(); }

private:
    void Follow()
    {
        if (isUpright == (Screen::Aspect() < 1.0f))
            return;
        isUpright = !isUpright;
        LayoutRect& rect = *Object().Get<LayoutRect>();
        if (isUpright)
            widePlacement = rect.GetPlacement();
        rect.SetPlacement(isUpright ? placement : widePlacement);
    }

    Placement placement;
    Placement widePlacement;
    bool isUpright = false;
};
static const ComponentClass<UprightRect> componentClass{"UprightRect"};
