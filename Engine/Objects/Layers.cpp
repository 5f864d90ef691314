/*
 * Turns layer names into numbers and bit masks. A name's place in a table of 32 is its layer
 * number; the table is read on the first lookup and kept from then on, so later changes to the
 * content are not seen.
 */
#include "Engine/Objects/Layers.h"

#include "Engine/Data/Fields.h"

namespace
{
const std::array<std::string, 32>& Names()
{
    static const std::array<std::string, 32> names = []
    {
        std::array<std::string, 32> names;
        DataReader reader("Layers");
        const DataValue value = reader.Parse();
        for (int i = 0; i < value.Size(); ++i)
        {
            const DataReader::Place place(reader, value.KeyAt(i));
            int layer = -1;
            if (ReadField(value.At(i), layer, reader) && (layer < 0 || layer > 31))
                reader.Error("must be from 0 to 31");
            else if (layer >= 0)
                names[layer] = value.KeyAt(i);
        }
        reader.Finish();
        return names;
    }();
    return names;
}
}

int Layers::Find(std::string_view name)
{
    const auto& names = Names();
    const auto place = std::find(names.begin(), names.end(), name);
    // Layers without a name hold an empty string, which an empty name would match.
    return name.empty() || place == names.end() ? -1 : static_cast<int>(place - names.begin());
}

LayerMask Layers::Mask(std::initializer_list<std::string_view> names)
{
    LayerMask mask;
    // Layers 0 and 3 give 1 | 8 = 9.
    for (const std::string_view name : names)
        if (const int layer = Find(name); layer >= 0)
            mask.bits |= 1u << layer;
    return mask;
}
