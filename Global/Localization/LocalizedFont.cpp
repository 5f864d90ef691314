#include "Global/Localization/LocalizedFont.h"

static const ComponentClass<LocalizedFont> componentClass{"LocalizedFont"};

void LocalizedFont::Describe(Fields& fields)
{
    fields("inGlobalContext", inGlobalContext);
}

void LocalizedFont::PostResolved()
{
    Refresh();
    localizationManager->AddListener<LanguageChangedEvent>(
        this, &LocalizedFont::OnLanguageChanged, inGlobalContext ? EventContextType::Global : EventContextType::Scene);
}

void LocalizedFont::Refresh()
{
    UiText().SetFont(localizationManager->GetFontForCurrentLanguage());
}
