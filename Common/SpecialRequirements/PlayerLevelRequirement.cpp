/*
 * Asks for a player level, 1 unless data says otherwise, and compares it with the level from the
 * storage manager.
 */
#include "Bindero/Core/BinderoContext.h"
#include "Common/SpecialRequirements/BaseRequirement.h"
#include "Global/Storage/IStorageManager.h"

class PlayerLevelRequirement final : public CountRequirement
{
public:
    PlayerLevelRequirement() : CountRequirement(1) {}

    void Describe(Fields& fields) override
    {
        BaseRequirement::Describe(fields);
        fields("requiredLevel", required);
    }

private:
    int Count(BinderoContext& context) const override
    {
        const auto* storage = context.FindBean<IStorageManager>();
        // Without a storage manager the level counts as 0, which falls short of the default 1.
        return storage ? storage->Lvl() : 0;
    }
};
static const AssetClass<PlayerLevelRequirement> assetClass{"PlayerLevelRequirement"};
