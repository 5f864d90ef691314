#include "Engine/Interface/Dropdown.h"

#include "Engine/Input/Input.h"
#include "Engine/Interface/Button.h"
#include "Engine/Interface/Canvas.h"
#include "Engine/Interface/LayoutGroup.h"

static const ComponentClass<Dropdown> componentClass{"Dropdown"};
static const ComponentClass<DropdownOption> optionClass{"DropdownOption"};

namespace
{
constexpr int BlockerOrder = 29999;
constexpr int ListOrder = 30000;
constexpr const char* CurrentMark = "Current";

void PutOnTop(SceneObject& object, int order)
{
    Canvas& canvas = object.Add<Canvas>();
    canvas.SetOverrideSorting(true);
    canvas.SetSortingOrder(order);
}
}

void Dropdown::Describe(Fields& fields)
{
    fields("options", options)("value", value)("caption", caption)("list", list)("onChanged", onChanged);
    Selectable::Describe(fields);
}

void Dropdown::ClearOptions()
{
    options.clear();
    value = 0;
    ShowValue();
}

void Dropdown::AddOptions(const std::vector<std::string>& added)
{
    options.insert(options.end(), added.begin(), added.end());
    ShowValue();
}

void Dropdown::SetValue(int newValue)
{
    newValue = std::clamp(newValue, 0, std::max(0, static_cast<int>(options.size()) - 1));
    if (value == newValue)
        return;
    value = newValue;
    ShowValue();
    onChanged.Raise(value);
}

void Dropdown::ShowValue()
{
    if (caption)
        caption->SetText(value < static_cast<int>(options.size()) ? options[value] : "");
}

void Dropdown::SwitchedOn()
{
    Selectable::SwitchedOn();
    ShowValue();
}

void Dropdown::SwitchedOff()
{
    Selectable::SwitchedOff();
    Close();
}

void Dropdown::PointerClick(Pointer&)
{
    if (IsInteractable())
        Open();
}

SceneObject& Dropdown::MakeBlocker()
{
    Canvas& root = Object().Get<LayoutRect>()->GetCanvas()->Root();
    SceneObject& result = SceneObject::Create("Blocker", &root.Object());
    result.Add<LayoutRect>();
    PutOnTop(result, BlockerOrder);
    result.Add<SpriteImage>().SetColour({0.0f, 0.0f, 0.0f, 0.5f});
    result.Add<Button>().onClick.Add({this, &Dropdown::Close});
    return result;
}

void Dropdown::Open()
{
    if (openList || !list)
        return;
    SceneObject& opened = SceneObject::Copy(*list, &Object());
    openList = &opened;
    const LayoutGroup* rows = opened.GetInChildren<LayoutGroup>(true);
    if (!rows || rows->Object().ChildCount() == 0)
        throw std::logic_error("The list of a drop-down needs a layout group with one child, the pattern of its rows");

    blocker = &MakeBlocker();
    Input::OnKeyPressed.Add({this, &Dropdown::KeyPressed});
    SceneObject& pattern = rows->Object().Child(0);
    for (size_t i = 0; i < options.size(); ++i)
    {
        SceneObject& row = SceneObject::Copy(pattern, &rows->Object());
        row.Add<DropdownOption>().Set(*this, static_cast<int>(i));
        if (Text* text = row.GetInChildren<Text>(true))
            text->SetText(options[i]);
        if (SceneObject* mark = row.Find(CurrentMark))
            mark->SetActive(static_cast<int>(i) == value);
    }
    pattern.Destroy();
    opened.SetActive(true);
    PutOnTop(opened, ListOrder);
    FitList(*opened.Get<LayoutRect>(), *rows);
}

// No higher than its rows, and all of it on the canvas.
void Dropdown::FitList(LayoutRect& rect, const LayoutGroup& rows)
{
    const SceneObject& window = &rows.Object() == &rect.Object() ? rect.Object() : *rows.Object().Parent();
    const float unused = window.Get<LayoutRect>()->Height() - rows.PreferredSize(0.0f).y;
    if (unused > 0.0f)
        rect.SetHeight(rect.Height() - unused);
    const LayoutRect& screen = *rect.GetCanvas()->Root().Object().Get<LayoutRect>();
    const float bottom = screen.Object().ToLocalPoint(rect.WorldCorners()[0]).y;
    const float missing = screen.LocalRect().y - bottom;
    if (missing > 0.0f)
        rect.SetAnchoredPosition(rect.AnchoredPosition() + Vector2{0.0f, missing});
}

void Dropdown::KeyPressed(std::string_view)
{
    if (Input::TakeBackPress())
        Close();
}

void Dropdown::Close()
{
    Input::OnKeyPressed.Remove({this, &Dropdown::KeyPressed});
    if (openList)
        openList->Destroy();
    if (blocker)
        blocker->Destroy();
    openList = nullptr;
    blocker = nullptr;
}

void DropdownOption::PointerClick(Pointer&)
{
    if (!dropdown)
        return;
    dropdown->Close();
    dropdown->SetValue(index);
}
