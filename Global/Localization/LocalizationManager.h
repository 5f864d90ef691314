#pragma once

#include "Bindero/Core/Inject.h"
#include "Common/EventController/EventController.h"
#include "Engine/Objects/Component.h"
#include "Global/LoadScene/ILoadSceneManager.h"
#include "Global/Localization/LocalizationFileManager.h"
#include "Global/Preference/IPreferenceManager.h"

struct LanguageParametrs
{
    LanguageType languageType = LanguageType::En;
    Font* languageFont = nullptr;

    void Describe(Fields& fields);
};

class LocalizationManager final : public Component, public EventOwner<ILocalizationManager>, public IPostResolved
{
public:
    using PostResolveDependency = Types<IPreferenceManager, ILoadSceneManager>;

    void PostResolved() override;
    LanguageType GetCurrentLanguageType() const override { return currentLanguage; }
    void ChangeLanguage(LanguageType newLanguage) override;
    std::string Translate(std::string_view text) override;

    // Whether it can be translated.
    bool HasText(std::string_view text) const;

    Font* GetFontForCurrentLanguage() const override { return GetFontForLanguage(currentLanguage); }
    Font* GetFontForLanguage(LanguageType language) const override;
    std::vector<LanguageType> GetAvaibleLanguages() const override { return fileManager.AvaibleLanguages(); }
    const std::string& GetLanguageName(LanguageType language) const override;

    // Of the device; English when there are no texts in it.
    static LanguageType ParseSystemLanguageToLanguageType();

    // For translators: adds the keys that were asked for in vain to all files.
    void WriteUnusedKeys() const;

    void Describe(Fields& fields) override;

private:
    void StartWithStoredLanguage();

    // Tells which texts show their keys instead of words.
    void FindForgottenTexts(const SceneEventParametrs& parametrs);

    // Set by designers
    std::vector<LanguageParametrs> specificParametrs;
    bool writeUnusedKeysInFiles = false;

    Inject<IPreferenceManager> preferenceManager;
    Inject<ILoadSceneManager> loadSceneManager;

    LocalizationFileManager fileManager;
    LanguageType currentLanguage = LanguageType::None;
    Translations translations;           // of the current language
    std::vector<std::string> unusedKeys; // asked for, and not there
    std::vector<std::string_view> keysList;
};
