// Weapons and blasts for the demo "Weapons".

#include "Demos/Bean.h"
#include "Demos/TakeWeapon.h"
#include "Engine/Log/Log.h"
#include "Engine/Time/Time.h"
#include "Mission/Camera/ICameraManager.h"
#include "Mission/Explosion/IExplosionManager.h"
#include "Mission/WeaponSelector/IWeaponSelectorView.h"

namespace
{
// Hands the player one weapon after the other, and lets things explode.
class WeaponTour final : public Component
{
public:
    struct Act
    {
        float at = 0.0f;        // seconds of real time since the start
        std::string weapon;     // for the player's hand
        Ref<SceneObject> blast; // where something explodes
        Ref<SceneObject> view;  // a camera to look through for some time
        float seconds = 0.0f;
        bool wheel = false; // opens the wheel of weapons
        bool tell = false;  // what the player carries

        void Describe(Fields& fields)
        {
            fields("at", at)("weapon", weapon)("blast", blast)("view", view)("seconds", seconds)("wheel", wheel);
            fields("tell", tell);
        }
    };

    void Describe(Fields& fields) override { fields("acts", acts); }

    void Frame() override
    {
        if (view && Time::UnscaledNow() >= viewEnd)
            Look(nullptr);
        for (; next < acts.size() && Time::UnscaledNow() >= acts[next].at; ++next)
            Play(acts[next]);
    }

private:
    void Play(const Act& act)
    {
        if (!act.weapon.empty())
            Take(act.weapon);
        if (act.view)
        {
            Look(act.view.Get());
            viewEnd = Time::UnscaledNow() + act.seconds;
        }
        if (act.tell)
            Tell();
        if (act.wheel)
            Bean<IWeaponSelectorView>().Open();
        if (act.blast)
        {
            Log::Info("{} explodes", act.blast->Name());
            Bean<IExplosionManager>().InitExplosion(-1, ExplosionType::Grenade, act.blast->Position());
        }
    }

    // None is the game's own camera.
    void Look(SceneObject* newView)
    {
        if (view)
            view->SetActive(false);
        view = newView;
        if (view)
            view->SetActive(true);
        Bean<ICameraManager>().SetCameraState(!view);
    }

    static void Take(const std::string& weapon)
    {
        TakeWeapon(weapon);
        const auto& inventory = Bean<IInventoryManager>();
        Log::Info("{:.1f}: in hand: {}, {}/{}", Time::UnscaledNow(), inventory.GetCurrentWeaponInfo()->GetName(),
                  inventory.GetLoadedAmmo(), inventory.GetTotalAmmo());
    }

    static void Tell()
    {
        const auto& inventory = Bean<IInventoryManager>();
        const std::vector<const WeaponInfo*> weapons = inventory.GetEquippedWeapons();
        for (size_t i = 0; i < weapons.size(); ++i)
        {
            PlayerWeaponAmmo ammo;
            inventory.GetWeaponAmmo(static_cast<int>(i), ammo);
            Log::Info("carries {}, {}/{}", weapons[i]->GetName(), ammo.cartridgeAmmo, ammo.totalAmmo);
        }
    }

    std::vector<Act> acts;
    size_t next = 0;
    Ref<SceneObject> view;
    double viewEnd = 0.0;
};
const ComponentClass<WeaponTour> componentClass{"WeaponTour"};
}
