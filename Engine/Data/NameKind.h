#pragma once

#include <string>
#include <string_view>

// What data files call by a name that is neither a file nor an object, such as an entry of the catalogue or a text.
// A field says in Describe what it names: `fields("shootSound", shootSound, entryOf<SoundInfo>)`.
class NameKind
{
public:
    virtual ~NameKind() = default;

    // Whether it can be told by now which names there are. Names that were read before are checked later.
    virtual bool IsKnown() const = 0;

    virtual bool Has(std::string_view name) const = 0;

    // For messages: "there is no " + Title().
    virtual std::string Title() const = 0;
};
