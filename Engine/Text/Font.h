#pragma once

#include "Engine/Data/Assets.h"
#include "Engine/Text/FontFace.h"

#include <string>
#include <vector>

// Font files that together know the letters of all languages. Each letter comes from the first file that has it.
class Font final : public Asset
{
public:
    // Content/Fonts/Standard.json
    static Font& Standard();

    using Faces = std::vector<const FontFace*>;
    const Faces& GetFaces(bool isBold) const;

    // Some letters look different from language to language: "ja", "ur". Empty when it doesn't matter.
    const std::string& Language() const { return language; }

    void Describe(Fields& fields) override;

private:
    std::vector<std::string> regular;
    std::vector<std::string> bold;
    std::string language;

    mutable Faces faces[2]; // loaded when first asked for
};
