#include "Engine/Interface/Text.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/SceneObject.h"
#include "Engine/Text/Letterforms.h"
#include "Global/Localization/LocalizationFileManager.h"
#include "Global/Localization/LocalizationManager.h"

// Translates the Text on its object, which holds the key, when it is first seen. For what comes before the menu and its
// LocalizationManager: it speaks the language of the device.
class FirstText final : public Component
{
public:
    using RequiredComponents = Types<Text>;

    void SwitchedOn() override
    {
        const LanguageType language = LocalizationManager::ParseSystemLanguageToLanguageType();
        SetUsualLetterforms(::ToText(language));
        LocalizationFileManager files;
        files.InitLocalizationFiles();
        Translations translations;
        files.FillLanguageDictionary(language, translations);
        std::erase_if(translations, [](const auto& entry) { return entry.second.empty(); });
        files.FillLanguageDictionary(LanguageType::En, translations); // stands in for what isn't translated yet
        Text& text = *Object().Get<Text>();
        if (const auto entry = translations.find(text.GetText()); entry != translations.end())
            text.SetText(entry->second);
    }
};
static const ComponentClass<FirstText> componentClass{"FirstText"};
