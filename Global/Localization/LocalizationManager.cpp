/*
 * Holds the texts of the current language and turns keys into them. PostResolved reads the files
 * and starts with the stored language, or that of the device, or English if that fails.
 * ChangeLanguage then replaces the dictionary, sets reading order, capitals and letterforms, and
 * raises an event. Translate looks keys up in that dictionary and notes those it lacks in
 * unusedKeys, which WriteUnusedKeys can add to the files. When a scene is loaded, texts that still
 * show a bare key are logged.
 */
#include "Global/Localization/LocalizationManager.h"

#include "Common/Database/ContentNames.h"
#include "Common/Database/NamesOfService.h"
#include "Engine/Device/Device.h"
#include "Engine/Interface/ReadingOrder.h"
#include "Engine/Log/Log.h"
#include "Engine/Objects/Scene.h"
#include "Engine/Text/Font.h"
#include "Engine/Text/LetterCase.h"
#include "Engine/Text/Letterforms.h"
#include "Global/Localization/LocalizationUtils.h"
#include "Global/Localization/LocalizedFont.h"

#include <algorithm>
#include <stdexcept>

static const ComponentClass<LocalizationManager> componentClass{"LocalizationManager", Singleton};
static const NamesOfService textNames("text", &LocalizationManager::HasText);
const NameKind& ContentNames::Text = textNames;

namespace
{
constexpr const char* CurrentLanguageKey = "LocalizationCurrentLanguage";

// ParseSystemLanguageToLanguageType searches this list too, so a device language without an entry
// here gives English.
const std::map<LanguageType, std::string> languageNames{
    {LanguageType::En, "English"},       {LanguageType::Bn, "বাংলা"},      {LanguageType::Es, "Español"},
    {LanguageType::It, "Italiano"},      {LanguageType::Zh, "中文"},       {LanguageType::Ko, "한국어"},
    {LanguageType::Ms, "Bahasa Melayu"}, {LanguageType::De, "Deutsch"},    {LanguageType::Nl, "Nederlands"},
    {LanguageType::Pt, "Português"},     {LanguageType::Ru, "Русский"},    {LanguageType::Tr, "Türkçe"},
    {LanguageType::Fr, "Français"},      {LanguageType::Ur, "اردو\u200E"}, {LanguageType::Ja, "日本語"},
};

// Lines of files from other systems end with a carriage return; "\n" is written as two characters.
void BreakLines(std::string& text)
{
    std::erase(text, '\r');
    for (size_t place = 0; (place = text.find("\\n", place)) != std::string::npos; ++place)
        text.replace(place, 2, "\n");
}
}

void LanguageParametrs::Describe(Fields& fields)
{
    fields("languageType", languageType)("languageFont", languageFont);
}

void LocalizationManager::Describe(Fields& fields)
{
    fields("specificParametrs", specificParametrs)("writeUnusedKeysInFiles", writeUnusedKeysInFiles);
}

void LocalizationManager::PostResolved()
{
    // Must come before StartWithStoredLanguage, since ChangeLanguage takes its texts from what is
    // read here.
    fileManager.InitLocalizationFiles();
    eventController.SubscribeOnSceneUnload(*loadSceneManager);
    loadSceneManager->AddListener<LoadSceneEvent>(this, &LocalizationManager::FindForgottenTexts,
                                                  EventContextType::Global);
    StartWithStoredLanguage();
}

// The game starts whatever is wrong with the files, if need be without words.
void LocalizationManager::StartWithStoredLanguage()
{
    // The first language that loads ends the loop. If the stored one is English and fails, it is
    // tried and logged twice; the language then stays None and the dictionary empty.
    for (const LanguageType language :
         {preferenceManager->LoadValue(CurrentLanguageKey, ParseSystemLanguageToLanguageType()), LanguageType::En})
        try
        {
            return ChangeLanguage(language);
        }
        catch (const std::exception& error)
        {
            Log::Error("The language {} cannot be used: {}", ::ToText(language), error.what());
        }
}

void LocalizationManager::ChangeLanguage(LanguageType newLanguage)
{
    if (newLanguage == currentLanguage)
        return;
    // Filled aside, so that a missing or faulty file leaves the present language and its texts in
    // use.
    Translations newTranslations;
    fileManager.FillLanguageDictionary(newLanguage, newTranslations);
    if (newLanguage != LanguageType::En)
    {
        // English stands in for what isn't translated yet.
        std::erase_if(newTranslations, [](const auto& entry) { return entry.second.empty(); });
        // The empty entries had to go first, since filling keeps keys that are already there:
        // "STOP;" in German and "STOP;Stop" in English now give "Stop".
        fileManager.FillLanguageDictionary(LanguageType::En, newTranslations);
    }
    translations = std::move(newTranslations);
    currentLanguage = newLanguage;
    ReadingOrder::SetRightToLeft(currentLanguage == LanguageType::Ur);
    SetTurkishCapitals(currentLanguage == LanguageType::Tr);
    SetUsualLetterforms(GetFontForCurrentLanguage()->Language());
    // Raised once dictionary, language and letterforms are set, so listeners that translate again
    // get the new words.
    eventController.RaiseEvent<LanguageChangedEvent>({});
    // Reached only after a load that worked, so a language that fails is not stored, while a fall
    // back to English is.
    preferenceManager->SaveValue(CurrentLanguageKey, currentLanguage);
}

std::string LocalizationManager::Translate(std::string_view text)
{
    keysList.clear();
    // With false, pieces of mere spaces are kept and copied as they are: "STOP~ ~WAIT" gives "Stop
    // Wait". keysList holds views into text, so its content is of use only during this call.
    LocalizationUtils::SpliTextOnKeys(text, keysList, false);
    std::string result;
    for (const std::string_view key : keysList)
        if (LocalizationUtils::StringIsWhiteSpaces(key))
            result += key;
        else if (const auto translation = translations.find(key); translation != translations.end())
            result += translation->second;
        else if (std::ranges::find(unusedKeys, key) == unusedKeys.end())
        {
            // Noting the key keeps the warning to one for each key, however often it is asked for.
            unusedKeys.emplace_back(key);
            Log::Warning("There is no text for the key '{}' in the language {}", key, ::ToText(currentLanguage));
        }
    BreakLines(result);
    return result;
}

// One unknown key among several makes this false, where Translate would give the rest. Pieces of
// spaces are left out, and a text without any keys, such as an empty one, gives true.
bool LocalizationManager::HasText(std::string_view text) const
{
    std::vector<std::string_view> keys;
    LocalizationUtils::SpliTextOnKeys(text, keys, true);
    return std::ranges::all_of(keys, [&](std::string_view key) { return translations.contains(key); });
}

void LocalizationManager::FindForgottenTexts(const SceneEventParametrs&)
{
    for (const Text* text : Scenes::FindComponents<Text>(true))
        if (translations.contains(text->GetText()) && !text->Object().Get<LocalizedFont>())
            Log::Warning("{} shows the key '{}': it needs a LocalizedText", text->ToText(), text->GetText());
}

Font* LocalizationManager::GetFontForLanguage(LanguageType language) const
{
    // The first entry for a language counts. No entry, or one without a font, gives the standard
    // font, so the result is never null.
    const auto entry = std::ranges::find(specificParametrs, language, &LanguageParametrs::languageType);
    return entry != specificParametrs.end() && entry->languageFont ? entry->languageFont : &Font::Standard();
}

const std::string& LocalizationManager::GetLanguageName(LanguageType language) const
{
    const auto name = languageNames.find(language);
    if (name == languageNames.end())
        throw std::runtime_error("Not found language name for type: '" + ::ToText(language) + "'.");
    return name->second;
}

LanguageType LocalizationManager::ParseSystemLanguageToLanguageType()
{
    std::string language = Device::Facts().language; // "pt-BR"
    // "pt-BR" is cut to "pt" and a name without a hyphen stays whole. The search below ignores
    // case and finds Pt, but does not ask whether there is a file; if there is none,
    // StartWithStoredLanguage turns to English.
    language.resize(std::min(language.find('-'), language.size()));
    const auto known = std::ranges::find_if(languageNames, [&](const auto& entry)
                                            { return ToUpperCase(::ToText(entry.first)) == ToUpperCase(language); });
    return known != languageNames.end() ? known->first : LanguageType::En;
}

void LocalizationManager::WriteUnusedKeys() const
{
    if (writeUnusedKeysInFiles && !unusedKeys.empty())
        LocalizationFileManager::RefreshLocalizationFiles(unusedKeys);
}
