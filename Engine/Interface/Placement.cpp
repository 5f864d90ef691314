#include "Engine/Interface/Placement.h"

#include "Engine/Data/FieldTypes.h"

#include <array>

namespace
{
// Reads as many numbers as there are, if there may be so many.
int ReadNumbers(const DataValue& value, std::array<float, 4>& numbers)
{
    if (!value.IsList() || value.Size() > 4)
        return 0;
    for (int i = 0; i < value.Size(); ++i)
    {
        if (!value.At(i).IsNumber())
            return 0;
        numbers[i] = static_cast<float>(value.At(i).Number());
    }
    return value.Size();
}

struct AnchorWord
{
    std::string_view word;
    int axis;
    float place;
};
constexpr AnchorWord Words[] = {{"left", 0, 0.0f}, {"right", 0, 1.0f},  {"bottom", 1, 0.0f},
                                {"top", 1, 1.0f},  {"centre", 0, 0.5f}, {"middle", 1, 0.5f}};

bool ReadWords(std::string_view text, Anchor& anchor)
{
    float places[2] = {-1.0f, -1.0f};
    bool fills = false;
    while (!text.empty())
    {
        const std::string_view word = text.substr(0, text.find(' '));
        text.remove_prefix(std::min(text.size(), word.size() + 1));
        const auto known = std::ranges::find(Words, word, &AnchorWord::word);
        if (word == "fill")
            fills = true;
        else if (known == std::end(Words))
            return false;
        else
            places[known->axis] = known->place;
    }
    const auto low = [&](float place) { return place >= 0.0f ? place : fills ? 0.0f : 0.5f; };
    const auto high = [&](float place) { return place >= 0.0f ? place : fills ? 1.0f : 0.5f; };
    anchor = {{low(places[0]), low(places[1])}, {high(places[0]), high(places[1])}};
    return true;
}
}

bool ReadField(const DataValue& value, Padding& field, DataReader& reader)
{
    std::array<float, 4> n;
    if (value.IsNumber())
    {
        const float all = static_cast<float>(value.Number());
        field = {all, all, all, all};
        return true;
    }
    switch (ReadNumbers(value, n))
    {
    case 2:
        field = {n[0], n[1], n[0], n[1]};
        return true;
    case 4:
        field = {n[0], n[1], n[2], n[3]};
        return true;
    default:
        reader.Error("must be a number, [horizontal, vertical] or [left, top, right, bottom]");
        return false;
    }
}

bool ReadField(const DataValue& value, Anchor& field, DataReader& reader)
{
    std::array<float, 4> n;
    if (value.IsText() && ReadWords(value.Text(), field))
        return true;
    if (ReadNumbers(value, n) == 4)
    {
        field = {{n[0], n[1]}, {n[2], n[3]}};
        return true;
    }
    reader.Error(
        "must be words such as \"top left\", \"centre\", \"fill\", \"fill top\", or [left, bottom, right, top]");
    return false;
}

Vector2 SpaceBefore(Alignment alignment)
{
    const int index = static_cast<int>(alignment);
    return {static_cast<float>(index % 3) * 0.5f, static_cast<float>(index / 3) * 0.5f};
}

void Placement::Describe(Fields& fields)
{
    fields("anchor", anchor)("size", size)("margin", margin)("position", position)("pivot", pivot);
}
