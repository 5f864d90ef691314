#include "Engine/Input/Input.h"
#include "Engine/Interface/KeyControls.h"
#include "Engine/Interface/Text.h"

// Lies on a control and shows which key presses it, to those who play by keys.
class KeySign final : public Component
{
public:
    void Describe(Fields& fields) override { fields("plate", plate)("text", text)("drag", drag); }

    void SwitchedOn() override
    {
        KeyControls::OnShownChanged.Add({this, &KeySign::Show});
        Input::OnLayoutChanged.Add({this, &KeySign::Show});
        Show();
    }

    void SwitchedOff() override
    {
        KeyControls::OnShownChanged.Remove({this, &KeySign::Show});
        Input::OnLayoutChanged.Remove({this, &KeySign::Show});
    }

private:
    void Show()
    {
        const std::string sign = KeyControls::AreShown() ? KeyControls::SignOf(*Object().Parent(), drag) : "";
        plate->SetActive(!sign.empty());
        text->SetText(sign);
    }

    // Set by designers
    Ref<SceneObject> plate;
    Ref<Text> text;
    Vector2 drag; // the way in which the key moves the control, where several do
};
static const ComponentClass<KeySign> componentClass{"KeySign"};
