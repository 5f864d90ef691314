#include "Engine/Text/Font.h"

static const AssetClass<Font> assetClass{"Font"};

Font& Font::Standard()
{
    return Assets::Get<Font>("Fonts/Standard");
}

void Font::Describe(Fields& fields)
{
    fields("regular", regular)("bold", bold)("language", language);
}

const Font::Faces& Font::GetFaces(bool isBold) const
{
    Faces& result = faces[isBold];
    if (result.empty())
        for (const std::string& file : isBold && !bold.empty() ? bold : regular)
            if (const FontFace* face = FontFace::Get(file))
                result.push_back(face);
    return result;
}
