#pragma once

#include "Global/Localization/ILocalizationManager.h"

#include <map>
#include <span>
#include <string>
#include <string_view>
#include <vector>

// Translations by their keys.
using Translations = std::map<std::string, std::string, std::less<>>;

// The translation files: Content/Localization/EnLocalizationFile.csv and its like. A line is a key and its translation,
// joined by ";", in which "\n" stands for a line break.
class LocalizationFileManager
{
public:
    // Reads the files that it has not read yet.
    void InitLocalizationFiles();

    // Those with a file, in the order of their numbers.
    std::vector<LanguageType> AvaibleLanguages() const;

    // Fails, and adds nothing, when there is no file or it names a key twice.
    void FillLanguageDictionary(LanguageType language, Translations& translations) const;

    // What English stands in for, such as "Quest/Salt in De, Fr".
    std::vector<std::string> Untranslated() const;

    // A line for each file that can't be read, for each text that English lacks, and for each whose places for numbers
    // and names, such as "{0}", are not those of the English one.
    std::vector<std::string> Faults() const;

    static Translations ParseCSVToDict(std::string_view text);
    static std::string ParseDictToCSV(const Translations& translations);

    // For translators: these change the files in the project.

    static void SaveDictAsLocalizationFile(LanguageType language, const Translations& translations);

    // Adds the keys that a file lacks, without a translation.
    static void RefreshLocalizationFiles(std::span<const std::string> keys);

    // Drops all keys but these.
    static void RemoveUnusedKeys(std::span<const std::string> usedKeys);

    // Fails when a language is missing.
    static void RefreshKeyWithTranslationInAllFiles(const std::string& key,
                                                    const std::map<LanguageType, std::string>& translations);

private:
    std::map<LanguageType, std::string> files;
};
