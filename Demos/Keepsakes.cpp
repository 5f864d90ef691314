// What a player keeps from one run of the game to the next.

#include "Bindero/Core/SceneContext.h"
#include "Common/Ability/AbilityInfo.h"
#include "Common/WeaponModifications/IWeaponModsManager.h"
#include "Common/WeaponModifications/IWeaponProgressionTracker.h"
#include "Demos/Bean.h"
#include "Engine/Log/Log.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Time/Time.h"
#include "Global/Preference/IPreferenceManager.h"
#include "Global/SlotsManager/ISlotsManager.h"

#include <fmt/format.h>

#include <set>

namespace
{
constexpr const char* Pistol = "Weapon/Pistol/G71";

// In one run it practises and improves a pistol, and leaves names that no version of the game knows. In each it tells
// what there is.
class Keepsakes final : public Component
{
public:
    void Describe(Fields& fields) override { fields("at", at)("isFirstRun", isFirstRun); }

    void Frame() override
    {
        if (isDone || Time::UnscaledNow() < at || !SceneContext::Exists())
            return;
        isDone = true;
        if (isFirstRun)
            Improve();
        Tell();
        if (isFirstRun)
            LeaveUnknownNames();
    }

private:
    static void Improve()
    {
        Bean<IWeaponProgressionTracker>().AddExp(Pistol, 340);
        for (int i = 0; i < 2; ++i)
        {
            Bean<IWeaponModsManager>().UpgradeMode(Pistol, 0, 0);
            Bean<IWeaponProgressionTracker>().SpendProgressionPoint(Pistol);
        }
    }

    static void Tell()
    {
        std::vector<EquippedAbility> abilities;
        Bean<ISlotsManager>().GetAllEqippedAbilities(abilities);
        std::string slots;
        for (const auto& [info, slot] : abilities)
            slots += fmt::format(" {}{}", info->GetName(), slot);
        Log::Info("Abilities:{}", slots);
        Log::Info("Pistol: level {}, {} points left, damage improved {} times",
                  Bean<IWeaponProgressionTracker>().CurrentLevel(Pistol),
                  Bean<IWeaponProgressionTracker>().FreeProgressionPoints(Pistol),
                  Bean<IWeaponModsManager>().GetInstaledModLevels(Pistol)[0][0]);
    }

    static void LeaveUnknownNames()
    {
        using Names = std::set<std::string, std::less<>>;
        auto& preferences = Bean<IPreferenceManager>();
        preferences.SaveValue("EquippedClothes", Names{"Clothes/Forgotten"});
        auto abilities = preferences.LoadValue("EquippedAbilities", std::vector<std::string>());
        abilities.back() = "Forgotten";
        preferences.SaveValue("EquippedAbilities", abilities);
    }

    float at = 0.0f; // seconds of real time since the start
    bool isFirstRun = false;
    bool isDone = false;
};
const ComponentClass<Keepsakes> componentClass{"Keepsakes"};
}
