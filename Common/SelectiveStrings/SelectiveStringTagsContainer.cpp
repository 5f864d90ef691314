#include "Common/SelectiveStrings/SelectiveStringTagsContainer.h"

#include "Engine/Data/Fields.h"

#include <stdexcept>

using Categories = std::map<std::string, SelectiveStringTagsContainer::Keys, std::less<>>;

const Categories& SelectiveStringTagsContainer::All()
{
    static const Categories categories = ReadRecord<Categories>("Keys");
    return categories;
}

const SelectiveStringTagsContainer::Keys& SelectiveStringTagsContainer::Of(std::string_view category)
{
    const auto found = All().find(category);
    if (found == All().end())
        throw std::out_of_range("There is no category of keys named " + std::string(category));
    return found->second;
}
