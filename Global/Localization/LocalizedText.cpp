#include "Global/Localization/LocalizedText.h"

static const ComponentClass<LocalizedText> componentClass{"LocalizedText"};

void LocalizedText::PostResolved()
{
    keyString = UiText().GetText();
    LocalizedFont::PostResolved();
}

void LocalizedText::Refresh()
{
    UiText().SetText(localizationManager->Translate(keyString));
    LocalizedFont::Refresh();
}
