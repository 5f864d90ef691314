#include "Engine/Text/ShapedText.h"

#include "Engine/Testing/WorldTest.h"
#include "Engine/Text/LetterCase.h"

#include <algorithm>
#include <cmath>

class ShapedTextTest : public WorldTest
{
protected:
    ShapedText Shape(const char* markup)
    {
        ShapedText text;
        text.Shape(markup, Font::Standard(), true);
        return text;
    }
};

TEST_F(ShapedTextTest, KnowsTheLettersOfAllLanguages)
{
    for (const char* text : {"English", "বাংলা", "Español", "Italiano", "漢語", "우리말", "بهاس ملايو", "Deutsch",
                             "Nederlands", "Português", "Русский", "Türkçe", "Français", "اردو", "日本語", "नमस्ते"})
    {
        ShapedText shaped = Shape(text);
        shaped.Arrange(INFINITY, false, 0.0f);
        EXPECT_FALSE(shaped.Glyphs().empty()) << text;
        for (const ShapedText::Glyph& glyph : shaped.Glyphs())
            EXPECT_NE(glyph.index, 0u) << text;
    }
}

TEST_F(ShapedTextTest, JoinsLettersAndWritesFromRightToLeft)
{
    // The coloured beginning of the sentence stands on the right, the number within reads as ever.
    ShapedText text = Shape("<color=#ff0000ff>مرحبا</color> 12 <color=#00ff00ff>سهل</color>");
    text.Arrange(INFINITY, false, 0.0f);
    const auto& glyphs = text.Glyphs();
    EXPECT_EQ(glyphs.front().colour.g, 1.0f);
    EXPECT_EQ(glyphs.back().colour.r, 1.0f);
    EXPECT_TRUE(std::ranges::is_sorted(glyphs, {}, [](const auto& glyph) { return glyph.position.x; }));

    // A letter alone looks different from one within a word.
    ShapedText alone = Shape("ه");
    ShapedText joined = Shape("ههه");
    alone.Arrange(INFINITY, false, 0.0f);
    joined.Arrange(INFINITY, false, 0.0f);
    EXPECT_NE(joined.Glyphs()[1].index, alone.Glyphs()[0].index);
}

TEST_F(ShapedTextTest, BreaksLinesWhereTheLanguageAllowsIt)
{
    const auto countLines = [&](const char* text, float width)
    {
        ShapedText shaped = Shape(text);
        const float oneLine = Shape("x").Arrange(INFINITY, false, 0.0f).y;
        const Vector2 size = shaped.Arrange(width, true, 0.0f);
        EXPECT_LE(size.x, width) << text;
        return RoundToInt(size.y / oneLine);
    };
    EXPECT_EQ(countLines("one two three", 4.5f), 2);
    EXPECT_EQ(countLines("one\ntwo\n", 100.0f), 3);
    EXPECT_EQ(countLines("日本語のテキスト", 4.2f), 2);
    EXPECT_EQ(countLines("山を見る人を", 3.2f), 3);         // between words, though one more letter had room
    EXPECT_EQ(countLines("가나다 라마바 사아자", 4.5f), 3); // between words, though two more letters had room
    EXPECT_EQ(countLines("Unbreakableword", 4.0f), 3);
}

TEST_F(ShapedTextTest, ShowsWhatIsNoMarkupAsItIs)
{
    ShapedText text = Shape("1 < 2 <color=red>x</b> \xff");
    text.Arrange(INFINITY, false, 0.0f);
    EXPECT_EQ(text.Glyphs().size(), 24u);
}

TEST_F(ShapedTextTest, DoesWithoutAFontThatIsMissing)
{
    ContentFiles::Define("Poor", R"({"class": "Font", "regular": ["Gone.ttf", "NotoSans-Regular.ttf"]})");
    ShapedText text;
    text.Shape("Aé", Assets::Get<Font>("Poor"), true);
    text.Arrange(INFINITY, false, 0.0f);
    EXPECT_EQ(text.Glyphs().size(), 2u);
    ExpectError("The font Gone.ttf cannot be used: there is no such file");
}

TEST(LetterCaseTest, CapitalLettersOfAllScripts)
{
    EXPECT_EQ(ToUpperCase("Привет, ğüşöçß é 12 日本 اردو"), "ПРИВЕТ, ĞÜŞÖÇẞ É 12 日本 اردو");
    EXPECT_EQ(ToUpperCase(""), "");
    SetTurkishCapitals(true);
    EXPECT_EQ(ToUpperCase("Gecikmiş ılık iade"), "GECİKMİŞ ILIK İADE");
    SetTurkishCapitals(false);
    EXPECT_EQ(ToUpperCase("i"), "I");
}
