#include "Global/Localization/LocalizationFileManager.h"

#include "Engine/Data/ContentFiles.h"
#include "Engine/Storage/SafeFile.h"

#include <algorithm>
#include <optional>
#include <ranges>
#include <stdexcept>

namespace
{
std::string FileName(LanguageType language)
{
    return "Localization/" + ToText(language) + "LocalizationFile.csv";
}

std::optional<std::string> LoadLocalizationFile(LanguageType language)
{
    const std::string name = FileName(language);
    return ContentFiles::Exists(name) ? std::optional(ContentFiles::Read(name)) : std::nullopt;
}

template <class Visitor>
void ForAllLanguages(Visitor visit)
{
    for (const EnumName& entry : NamesOf(LanguageType{}))
        if (entry.value != static_cast<int>(LanguageType::None))
            visit(static_cast<LanguageType>(entry.value));
}

template <class Change>
void ChangeAllFiles(Change change)
{
    ForAllLanguages(
        [&](LanguageType language)
        {
            const std::string text = LoadLocalizationFile(language).value_or("");
            Translations translations = LocalizationFileManager::ParseCSVToDict(text);
            change(language, translations);
            LocalizationFileManager::SaveDictAsLocalizationFile(language, translations);
        });
}
}

void LocalizationFileManager::InitLocalizationFiles()
{
    ForAllLanguages(
        [&](LanguageType language)
        {
            if (files.contains(language))
                return;
            if (std::optional<std::string> text = LoadLocalizationFile(language))
                files[language] = std::move(*text);
        });
}

std::vector<LanguageType> LocalizationFileManager::AvaibleLanguages() const
{
    const auto languages = std::views::keys(files);
    return {languages.begin(), languages.end()};
}

void LocalizationFileManager::FillLanguageDictionary(LanguageType language, Translations& translations) const
{
    const auto file = files.find(language);
    if (file == files.end())
        throw std::runtime_error("Localization file for '" + ToText(language) + "' not find");
    translations.merge(ParseCSVToDict(file->second));
}

std::vector<std::string> LocalizationFileManager::Untranslated() const
{
    Translations missing; // languages by key
    Translations english;
    FillLanguageDictionary(LanguageType::En, english);
    for (const LanguageType language : AvaibleLanguages())
    {
        Translations translations;
        FillLanguageDictionary(language, translations);
        for (const auto& [key, text] : english)
            if (translations[key].empty())
                missing[key] += (missing[key].empty() ? " in " : ", ") + ToText(language);
    }
    std::vector<std::string> lines;
    for (const auto& [key, languages] : missing)
        lines.push_back(key + languages);
    return lines;
}

Translations LocalizationFileManager::ParseCSVToDict(std::string_view text)
{
    Translations result;
    for (const auto range : text | std::views::split('\n'))
    {
        const std::string_view line(range.begin(), range.end());
        if (line.find_first_not_of(' ') == std::string_view::npos)
            continue;
        const size_t keyEnd = std::min(line.find(';'), line.size());
        const std::string_view rest = line.substr(std::min(keyEnd + 1, line.size()));
        const auto [entry, isNew] = result.emplace(line.substr(0, keyEnd), rest.substr(0, rest.find(';')));
        if (!isNew)
            throw std::runtime_error("Found duplicate key: '" + entry->first + ".'");
    }
    return result;
}

std::string LocalizationFileManager::ParseDictToCSV(const Translations& translations)
{
    std::string text;
    for (const auto& [key, translation] : translations)
        text += key + ';' + translation + '\n';
    return text;
}

void LocalizationFileManager::SaveDictAsLocalizationFile(LanguageType language, const Translations& translations)
{
    SafeFile::Write(ContentFiles::PathOf(FileName(language)), ParseDictToCSV(translations));
}

void LocalizationFileManager::RefreshLocalizationFiles(std::span<const std::string> keys)
{
    ChangeAllFiles(
        [&](LanguageType, Translations& translations)
        {
            for (const std::string& key : keys)
                translations.try_emplace(key);
        });
}

void LocalizationFileManager::RemoveUnusedKeys(std::span<const std::string> usedKeys)
{
    ChangeAllFiles(
        [&](LanguageType, Translations& translations)
        {
            std::erase_if(translations, [&](const auto& entry)
                          { return std::ranges::find(usedKeys, entry.first) == usedKeys.end(); });
        });
}

void LocalizationFileManager::RefreshKeyWithTranslationInAllFiles(
    const std::string& key, const std::map<LanguageType, std::string>& translationsOfKey)
{
    ChangeAllFiles([&](LanguageType language, Translations& translations)
                   { translations[key] = translationsOfKey.at(language); });
}
