#pragma once

#include "Common/Collection/CollectionInfo.h"

// Collections that belong together.
class CollectionSetInfo final : public Asset, public IInfo
{
public:
    const std::string& GetName() const override { return collectionSetName; }

    void Describe(Fields& fields) override;

    std::string collectionSetName;
    std::vector<std::string> collectionSetNames; // of the collections
    CollectionRewardContainer collectionRewardContainer;
};
