/*
 * Reads the translation files as raw text, parses them when a language is asked for, checks them
 * against the English one and rewrites them for translators. An instance needs
 * InitLocalizationFiles first, since its queries look only at the texts held in files. A faulty
 * file therefore shows up when its language is asked for and not when it is read. The static
 * methods that change files work past this store, so an instance keeps the text that it has
 * already read.
 */
#include "Global/Localization/LocalizationFileManager.h"

#include "Engine/Data/ContentFiles.h"
#include "Engine/Storage/SafeFile.h"

#include <fmt/format.h>

#include <algorithm>
#include <optional>
#include <ranges>
#include <set>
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

// "{0}" and its like. Any other brace stands by itself and fits nothing.
std::set<std::string_view> PlacesIn(std::string_view text)
{
    std::set<std::string_view> places;
    for (size_t start = 0; (start = text.find_first_of("{}", start)) != std::string_view::npos;)
    {
        // Near the end of the text this may be shorter than three characters: "{0" counts as a
        // loose brace. "{10}" gives two loose braces, since a place has a single digit.
        const std::string_view place = text.substr(start, 3);
        const bool isWhole =
            place.size() == 3 && place[0] == '{' && place[1] >= '0' && place[1] <= '9' && place[2] == '}';
        places.insert(place.substr(0, isWhole ? 3 : 1));
        start += isWhole ? 3 : 1;
    }
    return places;
}

template <class Visitor>
void ForAllLanguages(Visitor visit)
{
    for (const EnumName& entry : NamesOf(LanguageType{}))
        if (entry.value != static_cast<int>(LanguageType::None))
            visit(static_cast<LanguageType>(entry.value));
}

// Takes each language through load, parse, change and save in turn. A language without a file
// starts from an empty text and so gets a file. A key named twice makes the parse throw before
// that file is written.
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
    // A translation is missing when it is empty or absent, and operator[] turns the second case
    // into the first. The value grows from " in De" to " in De, Fr", ready to be put behind its
    // key.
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

std::vector<std::string> LocalizationFileManager::Faults() const
{
    std::vector<std::string> faults;
    // Turns a file that fails into one line and an empty result, so the others are still checked.
    const auto read = [&](LanguageType language)
    {
        Translations translations;
        try
        {
            FillLanguageDictionary(language, translations);
        }
        catch (const std::runtime_error& error)
        {
            faults.push_back(fmt::format("{}: {}", FileName(language), error.what()));
        }
        return translations;
    };
    Translations english = read(LanguageType::En);
    // Without English texts every key would be reported as unknown, so the check ends with at most
    // the fault of the English file itself.
    if (english.empty())
        return faults;
    for (const LanguageType language : AvaibleLanguages())
    {
        const auto tell = [&](const std::string& key, std::string_view fault)
        { faults.push_back(fmt::format("{}: {}: {}", FileName(language), key, fault)); };
        for (const auto& [key, text] : read(language))
        {
            // Places are compared as sets, so order and repetition do not count: "{1} von {0}"
            // fits "{0} of {1}", while "{0} de {0}" lacks "{1}". English is compared with itself
            // too, which can only turn up loose braces.
            const std::set<std::string_view> places = PlacesIn(text);
            const auto isLoose = [](std::string_view place) { return place.size() == 1; };
            if (!english.contains(key))
                tell(key, "there is no such text in English");
            else if (std::ranges::any_of(places, isLoose))
                tell(key, "has a brace that belongs to no place such as {0}");
            else if (!text.empty() && places != PlacesIn(english[key]))
                tell(key, "must have the same places such as {0} as the English text");
        }
    }
    return faults;
}

Translations LocalizationFileManager::ParseCSVToDict(std::string_view text)
{
    Translations result;
    for (const auto range : text | std::views::split('\n'))
    {
        const std::string_view line(range.begin(), range.end());
        if (line.find_first_not_of(' ') == std::string_view::npos)
            continue;
        // Without a semicolon the whole line is the key and the translation is empty. "D;x;y"
        // gives the key D with the text x; what follows the second semicolon is dropped.
        const size_t keyEnd = std::min(line.find(';'), line.size());
        const std::string_view rest = line.substr(std::min(keyEnd + 1, line.size()));
        const auto [entry, isNew] = result.emplace(line.substr(0, keyEnd), rest.substr(0, rest.find(';')));
        if (!isNew)
            throw std::runtime_error("Found duplicate key: '" + entry->first + ".'");
    }
    return result;
}

// Line breaks within a translation must be written as the two characters "\n", since a real one
// would end the line and begin a new key.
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
            // A key that is there keeps its translation; a new one gets an empty text, which
            // counts as untranslated.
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
    // The map needs an entry for each language except None, also for those that have no file yet.
    ChangeAllFiles([&](LanguageType language, Translations& translations)
                   { translations[key] = translationsOfKey.at(language); });
}
