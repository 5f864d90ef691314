#pragma once

#include "Engine/Data/Fields.h"

// The kind of a field that may name anything, but must name something.
class RequiredKind : public NameKind
{
public:
    virtual bool IsSet(const void* field) const = 0;

    bool IsKnown() const override { return true; }
    bool Has(std::string_view) const override { return true; }
    std::string Title() const override { return {}; }
};

class RequiredFields
{
public:
    explicit RequiredFields(Fields& fields) : fields(fields) {}

    template <class T>
    RequiredFields& operator()(const char* name, T& field)
    {
        static const KindOf<T> kind;
        fields(name, field, kind);
        return *this;
    }

private:
    template <class T>
    class KindOf final : public RequiredKind
    {
        bool IsSet(const void* field) const override
        {
            const T& value = *static_cast<const T*>(field);
            if constexpr (requires { value.empty(); })
                return !value.empty();
            else
                return static_cast<bool>(value);
        }
    };

    Fields& fields;
};

// For the references, assets and lists that a class can't do without: `Required(fields)("body", body)("seats", seats);`
// One that is still empty when the file has been read is an error of that file, so a template must set it itself.
inline RequiredFields Required(Fields& fields)
{
    return RequiredFields(fields);
}
