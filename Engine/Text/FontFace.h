#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

struct hb_font_t;

// The letters of one font file.
class FontFace
{
public:
    // A file of Content/Fonts/ or of the system, such as "NotoSans-Bold.ttf"; "NotoSansCJK-Bold.ttc#1" is the second
    // face in a collection. None, told to the log once, when it is missing or broken.
    static const FontFace* Get(const std::string& file);

    ~FontFace();

    bool Has(char32_t character) const;

    // For shaping; a unit is the height of the letters.
    hb_font_t* Shaper() const;

    // As fractions of the size.
    float Ascent() const { return ascent; }
    float Descent() const { return descent; }

    // A glyph as it is drawn.
    struct Bitmap
    {
        int width = 0;
        int height = 0;
        int left = 0; // from the pen to the first column
        int top = 0;  // from the baseline up to the first row
        std::vector<uint8_t> coverage;
    };
    void Draw(uint32_t glyph, int pixelSize, Bitmap& bitmap) const;

private:
    struct Handles;

    explicit FontFace(const std::string& file);

    std::unique_ptr<Handles> handles;
    float ascent = 1.0f;
    float descent = 0.3f;
};
