#include "Common/SelectingScroll/TypeButton.h"

#include "Engine/Interface/Button.h"

static const ComponentClass<TypeButton> componentClass{"TypeButton"};

void TypeButton::Describe(Fields& fields)
{
    fields("category", category)("activePanel", activePanel)("caption", caption);
}

void TypeButton::Init(std::function<void(ShopCategory)> newOnClick, std::string_view text)
{
    if (Button* button = Object().Get<Button>(); button && !onClick)
        button->onClick.Add({this, &TypeButton::Clicked});
    onClick = std::move(newOnClick);
    if (!text.empty() && caption)
        caption->SetText(std::string(text));
}

void TypeButton::Clicked()
{
    if (onClick)
        onClick(category);
}

void TypeButton::Refresh(bool show)
{
    if (activePanel && activePanel->IsActive() != show)
        activePanel->SetActive(show);
}
