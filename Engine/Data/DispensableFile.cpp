#include "Engine/Data/DispensableFile.h"

#include "Engine/Data/ContentFiles.h"
#include "Engine/Data/Templates.h"
#include "Engine/Log/Log.h"

namespace
{
class ContentFileKind final : public NameKind
{
public:
    bool IsKnown() const override { return true; }
    bool Has(std::string_view name) const override
    {
        return name.starts_with('/') && ContentFiles::Exists(std::string(name.substr(1)));
    }
    std::string Title() const override { return "file"; }
};
const ContentFileKind contentFileKind;
}

bool ReadField(const DataValue& value, DispensableFile& field, DataReader& reader)
{
    std::string path;
    if (!value.IsNull() && !ReadField(value, path, reader))
        return false;
    reader.CheckNames(value, contentFileKind);
    field.name = contentFileKind.Has(path) ? path.substr(1) : "";
    return true;
}

SceneObject* DispensableFile::FindTemplate() const
{
    SceneObject* object = nullptr;
    Try([&] { object = &Templates::Get(name); });
    return object;
}

void DispensableFile::Try(const std::function<void()>& read) const
{
    try
    {
        if (!name.empty())
            read();
    }
    catch (const DataError& error)
    {
        Log::Error("{}", error.what());
        name.clear();
    }
}
