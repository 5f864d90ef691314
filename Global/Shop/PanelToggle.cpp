#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/SceneObject.h"

// Lets a button show a hidden panel and hide a shown one: "Button": "Toggle(../Details)".
class PanelToggle final : public Component
{
public:
    void Toggle(SceneObject* panel) { panel->SetActive(!panel->IsActiveInHierarchy()); }

    void Describe(Fields& fields) override { fields.Operation("Toggle", &PanelToggle::Toggle); }
};
static const ComponentClass<PanelToggle> componentClass{"PanelToggle"};
