#include "Bindero/Core/BinderoContext.h"
#include "Common/SpecialRequirements/BaseRequirement.h"
#include "Global/Preference/IPreferenceManager.h"

// Waves of enemies survived in the arena.
class ArenaWavesRequirement final : public CountRequirement
{
public:
    ArenaWavesRequirement() : CountRequirement(3) {}

    void Describe(Fields& fields) override
    {
        BaseRequirement::Describe(fields);
        fields("requiredWavesCount", required);
    }

private:
    int Count(BinderoContext& context) const override
    {
        auto* preferences = context.FindBean<IPreferenceManager>();
        return preferences ? preferences->LoadValue("ArenaRecord", 0) : 0;
    }
};
static const AssetClass<ArenaWavesRequirement> assetClass{"ArenaWavesRequirement"};
