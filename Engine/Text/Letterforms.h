#pragma once

#include <string>

// Some letters look different from language to language. Where a font names none, texts take the forms of this one from
// now on: "ja".
void SetUsualLetterforms(std::string language);
