#pragma once

#include "Bindero/Core/IBean.h"
#include "Common/EventController/IEventController.h"
#include "Engine/Data/NamedEnum.h"

#include <string>
#include <string_view>
#include <vector>

class Font;

// The names are part of the names of the translation files.
NAMED_ENUM(LanguageType, None = -1, En = 0, Bn = 100, Es = 200, It = 300, Zh = 400, Ko = 500, Ms = 600, De = 700,
           Nl = 800, Pt = 900, Ru = 1000, Tr = 1100, Fr = 1200, Ur = 1300, Ja = 1400)

class LanguageChangedEvent : public BaseEvent
{
};

struct LanguageChangedEventParametrs
{
};

class ILocalizationManager : public virtual IBean,
                             public IEventController<LanguageChangedEvent, LanguageChangedEventParametrs>
{
public:
    virtual LanguageType GetCurrentLanguageType() const = 0;

    // Fails, and changes nothing, when there is no translation.
    virtual void ChangeLanguage(LanguageType newLanguage) = 0;

    // Keys joined by "~" give one text. Unknown keys give nothing.
    virtual std::string Translate(std::string_view text) = 0;

    virtual Font* GetFontForCurrentLanguage() const = 0;
    virtual Font* GetFontForLanguage(LanguageType language) const = 0;
    virtual std::vector<LanguageType> GetAvaibleLanguages() const = 0;

    // As its speakers write it.
    virtual const std::string& GetLanguageName(LanguageType language) const = 0;
};
