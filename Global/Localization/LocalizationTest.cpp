/*
 * Tests how keys become words, which language a start chooses, how English stands in, and what the
 * checks on the files report. Tests on the fixture define small files, start the services and look
 * at the label of one object, at the manager's answers or at the log. Files are defined before the
 * start that is to read them. EndProgram followed by StartGame plays a restart, across which the
 * stored language is kept.
 */
#include "Engine/Device/Device.h"
#include "Engine/Interface/Text.h"
#include "Engine/Text/Font.h"
#include "Global/Localization/LocalizationManager.h"
#include "Global/Testing/ServicesTest.h"

#include <gmock/gmock.h>
#include <iostream>

using testing::Contains;
using testing::HasSubstr;
using testing::Not;

namespace
{
void DefineFile(const std::string& language, const std::string& text)
{
    ContentFiles::Define("Localization/" + language + "LocalizationFile.csv", text);
}

class LocalizationTest : public ServicesTest
{
protected:
    void StartGame()
    {
        // Ja alone has a font of its own here. The object Play holds its key as its text and is
        // the one that Label reads.
        StartServices(LoadSceneManager + "," + Preferences +
                          R"(, {"class": "LocalizationManager", "specificParametrs": [
                              {"languageType": "Ja", "languageFont": {"class": "Font", "language": "ja"}}]})",
                      R"({"name": "Play", "Text": "PLAY", "LocalizedText": {"inGlobalContext": true}})");
    }

    ILocalizationManager& Words() { return Bean<ILocalizationManager>(); }
    const std::string& Label() { return Scenes::FindObject("Services/Play")->Get<Text>()->GetText(); }
};
}

TEST_F(LocalizationTest, TextsFollowTheLanguageAlsoAtTheNextStart)
{
    DefineFile("En", "PLAY;Play\nSTOP;Stop\nWAIT;Wait\n");
    // STOP is empty and WAIT is absent: both count as untranslated and must give the English word.
    DefineFile("De", "PLAY;Spielen\nSTOP;\n");
    DefineFile("Ja", "PLAY;プレイ\n");
    StartGame();
    EXPECT_EQ(Label(), "Play");
    Words().ChangeLanguage(LanguageType::De);
    EXPECT_EQ(Label(), "Spielen");
    EXPECT_EQ(Words().Translate("STOP~ ~WAIT"), "Stop Wait"); // not translated yet
    EndProgram();
    StartGame();
    EXPECT_EQ(Label(), "Spielen");
    Words().ChangeLanguage(LanguageType::Ja);
    EXPECT_EQ(Scenes::FindObject("Services/Play")->Get<Text>()->GetFont()->Language(), "ja");
}

TEST_F(LocalizationTest, TheFirstStartSpeaksTheLanguageOfTheDevice)
{
    DefineFile("En", "PLAY;Play\n");
    DefineFile("Pt", "PLAY;Jogar\n");
    Device::SetFacts({.language = "pt-BR"});
    StartGame();
    EXPECT_EQ(Label(), "Jogar");
    // The device facts are set through a static call, so they are put back for the tests that
    // follow.
    Device::SetFacts({});
}

TEST_F(LocalizationTest, EnglishStandsInOnTheFirstScreens)
{
    DefineFile("En", "PLAY;Play\nSTOP;Stop\nWAIT;Wait\n");
    DefineFile("Pt", "PLAY;Jogar\nSTOP;\n");
    Device::SetFacts({.language = "pt-BR"});
    // No LocalizationManager is started: each FirstText reads the files by itself.
    StartServices(LoadSceneManager, R"({"name": "Play", "Text": "PLAY", "FirstText": {}},
        {"name": "Stop", "Text": "STOP", "FirstText": {}}, {"name": "Wait", "Text": "WAIT", "FirstText": {}})");
    EXPECT_EQ(Label(), "Jogar");
    for (const std::string word : {"Stop", "Wait"})
        EXPECT_EQ(Scenes::FindObject("Services/" + word)->Get<Text>()->GetText(), word);
    Device::SetFacts({});
}

TEST_F(LocalizationTest, AMissingOrBrokenFileNeverStopsAStart)
{
    DefineFile("En", "PLAY;Play\n");
    DefineFile("De", "PLAY;Spielen\n");
    StartGame();
    Words().ChangeLanguage(LanguageType::De);
    EndProgram();
    // The second PLAY makes the parse throw, so the stored German fails at the next start and
    // English takes over.
    DefineFile("De", "PLAY;Spielen\nPLAY;Los\n");
    StartGame();
    ExpectError("The language De cannot be used: Found duplicate key: 'PLAY.'");
    EXPECT_EQ(Label(), "Play");

    // The throw comes before anything is replaced, so language and texts stay English.
    EXPECT_THROW(Words().ChangeLanguage(LanguageType::De), std::exception);
    EXPECT_EQ(Words().GetCurrentLanguageType(), LanguageType::En);
    EXPECT_EQ(Words().Translate("PLAY"), "Play");

    EndProgram();
    DefineFile("En", "A\nA\n");
    StartGame();
    // One error is for the stored language and one for the fall back. Both are English, since the
    // run before stored English when German failed.
    ExpectError("Found duplicate key: 'A.'");
    ExpectError("Found duplicate key: 'A.'");
    EXPECT_EQ(Label(), "");
}

TEST_F(LocalizationTest, KeysAreJoinedByTildes)
{
    // B has a written line break and a carriage return, C has no semicolon, D has a third field,
    // and the last line is blank.
    DefineFile("En", "A;One\nB;two\\nlines\r\nC\nD;x;y\n  \n");
    StartGame();
    // "A " with its space is not the key A, so "A ~B" gives the text of B alone. Empty pieces
    // between tildes vanish.
    const std::pair<const char*, const char*> cases[] = {
        {"A", "One"},         {"A~ ~B", "One two\nlines"},
        {"~~A~", "One"},      {"A ~B", "two\nlines"},
        {"Nowhere~A", "One"}, {"C", ""},
        {"D", "x"},           {"", ""},
    };
    for (const auto& [text, translation] : cases)
        EXPECT_EQ(Words().Translate(text), translation) << text;
}

TEST(LocalizationFileTest, AFileIsReadAsItWasWritten)
{
    // The line break is the two characters found in a file; a real one would split the line on
    // reading.
    const Translations translations{{"Hint1", "Press\\nhere"}, {"NO", ""}, {"YES", "Oui"}};
    EXPECT_EQ(LocalizationFileManager::ParseCSVToDict(LocalizationFileManager::ParseDictToCSV(translations)),
              translations);
}

TEST_F(LocalizationTest, PlacesForNumbersFollowTheEnglishText)
{
    // Empty files have no faults to report, so each expected line comes from the four files
    // defined below.
    for (const EnumName& language : NamesOf(LanguageType{}))
        DefineFile(language.name, "");
    DefineFile("En", "A;{0} of {1}\nB;No {0\n");
    // A passes although its places are in another order, and the empty B is passed over; only C is
    // reported.
    DefineFile("De", "A;{1} von {0}\nB;\nC;Neu\n");
    DefineFile("Fr", "A;{0} de {0}\n");
    DefineFile("It", "A;{0} di {1}\nA;{0} di {1}\n");
    LocalizationFileManager files;
    files.InitLocalizationFiles();
    EXPECT_THAT(files.Faults(),
                testing::UnorderedElementsAre(HasSubstr("EnLocalizationFile.csv: B: has a brace"),
                                              HasSubstr("DeLocalizationFile.csv: C: there is no such text in English"),
                                              HasSubstr("FrLocalizationFile.csv: A: must have the same places"),
                                              HasSubstr("ItLocalizationFile.csv: Found duplicate key: 'A")));
}

// A new text begins in English. The others may lack it.
TEST(LocalizationFileTest, AllLanguagesFollowTheEnglishOne)
{
    LocalizationFileManager files;
    files.InitLocalizationFiles();
    // One for each value of LanguageType except None, so a new language needs its file.
    EXPECT_EQ(files.AvaibleLanguages().size(), 15u);
    EXPECT_THAT(files.Faults(), testing::IsEmpty());
    for (const std::string& text : files.Untranslated())
        std::cout << "Not translated yet: " << text << std::endl;
}

TEST_F(LocalizationTest, ForgottenTextsAreReported)
{
    DefineFile("En", "PLAY;Play\n");
    // The first child shows a bare key, "12" is no key, and the third has its LocalizedText, so of
    // these only the first may be reported.
    ContentFiles::Define("Scenes/LocationA", R"({"objects": [
        {"name": "Sign", "children": [{"Text": "PLAY"}, {"Text": "12"}, {"Text": "PLAY", "LocalizedText": {}}]}]})");
    StartGame();
    Words().Translate("STOP");
    Scenes::Load("LocationA", SceneLoadMode::Additive);
    world.RunFrame(0.0f);
    EXPECT_THAT(lines, Contains(HasSubstr("no text for the key 'STOP'")));
    EXPECT_THAT(lines, Contains(HasSubstr("Sign/children[0] (Text) shows the key 'PLAY'")));
    EXPECT_THAT(lines, Not(Contains(HasSubstr("children[2]"))));
}
