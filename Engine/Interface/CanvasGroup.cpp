#include "Engine/Interface/CanvasGroup.h"

#include "Engine/Interface/Interface.h"

static const ComponentClass<CanvasGroup> componentClass{"CanvasGroup"};

void CanvasGroup::Describe(Fields& fields)
{
    fields("alpha", alpha);
}

void CanvasGroup::SetAlpha(float newAlpha)
{
    if (alpha == newAlpha)
        return;
    alpha = newAlpha;
    FieldsAnimated();
}

void CanvasGroup::FieldsAnimated()
{
    Interface::PictureChanged();
}
