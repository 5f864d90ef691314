// What `./play --show` shows.

#include "Bindero/Core/GlobalContext.h"
#include "Bindero/Core/SceneContext.h"
#include "Common/Database/IDatabaseManager.h"
#include "Common/Input/IInputManager.h"
#include "Common/Weapon/RangeWeaponInfo.h"
#include "Demos/NewPlayer.h"
#include "Demos/Traveller.h"
#include "Engine/Log/Log.h"
#include "Engine/Objects/Scene.h"
#include "Engine/Picture/Camera.h"
#include "Engine/Picture/Sprite.h"
#include "Engine/Time/Time.h"
#include "Global/LoadScene/IGameModeManager.h"
#include "Global/SlotsManager/ISlotsManager.h"
#include "Global/Sound/ISoundManager.h"
#include "Global/Sound/SoundInfo.h"
#include "Global/Storage/IStorageManager.h"
#include "Mission/Actor/ICurrentActorProcessor.h"
#include "Mission/Actor/IPlayerActor.h"
#include "Mission/Camera/ICameraManager.h"
#include "Mission/Inventory/IInventoryManager.h"
#include "Mission/NPC/INPCManager.h"
#include "Mission/NPC/NPCInfo.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/RuntimeID/IRuntimeGeneratorID.h"
#include "Mission/Vehicle/IVehicleManager.h"
#include "Mission/Vehicle/VehicleInfo.h"
#include "Mission/VehicleDelivery/IVehicleDeliveryManager.h"

#include <cmath>
#include <optional>
#include <utility>

namespace
{
// Something of the catalogue in the city: seen from all sides and in use for some seconds. Then it is the player's.
class Showcase final : public Component
{
public:
    void Describe(Fields& fields) override { fields("item", item); }

    void Created() override
    {
        LeaveOutTutorial();
        Scenes::Keep(Object());
        Scenes::Load("Menu");
        CallLaterUnscaled(1.0f, &Showcase::EnterCity);
    }

    void Frame() override
    {
        if (!isPresented && CanBegin())
            Present();
        if (!isPresented || Time::Now() > endTime)
            return EndShow();
        if (vehicleIdBefore)
            Drive();
        else
            Walk();
    }

private:
    static constexpr double ShowTime = 12.0;  // seconds of a turn
    static constexpr double DriveTime = 30.0; // with the way to the vehicle

    template <class T>
    static T& Bean()
    {
        return SceneContext::Instance().GetBean<T>();
    }

    void EnterCity() { GlobalContext::Instance().GetBean<IGameModeManager>().RunGameMode(GameModeType::GlobalGame); }

    static bool CanBegin()
    {
        if (!SceneContext::Exists())
            return false;
        auto* processor = SceneContext::Instance().FindBean<ICurrentActorProcessor>();
        return processor && processor->GetCurrentActor() && processor->GetCurrentActor()->IsOnGround();
    }

    void Present()
    {
        isPresented = true;
        endTime = Time::Now() + ShowTime;
        const IInfo* info = Bean<IDatabaseManager>().Find(item);
        const SceneObject& player = Bean<IPlayerManager>().GetPlayerTransform();
        if (!info)
            Log::Error("There is no '{}' in the catalogue", item);
        else if (dynamic_cast<const VehicleInfo*>(info))
        {
            vehicleIdBefore = Bean<IRuntimeGeneratorID>().GetUniqueID();
            Bean<IVehicleDeliveryManager>().OrderVehicle(item);
            endTime = Time::Now() + DriveTime;
        }
        else if (dynamic_cast<const NPCInfo*>(info))
            Bean<INPCManager>().SpawnSmartNPC(item, player.Position() + player.Forward() * 2.5f,
                                              player.Rotation() * Quaternion::Euler(0.0f, 180.0f, 0.0f));
        else if (dynamic_cast<const SoundInfo*>(info))
            Bean<ISoundManager>().Play(item, 1.0f);
        else if (dynamic_cast<const ShopItemInfo*>(info))
            Equip(*info);
        else
            Log::Error("'{}' is nothing that can be shown", item);
    }

    void Equip(const IInfo& info)
    {
        auto& storage = Bean<IStorageManager>();
        storage.SetItemCount(item, 1);
        if (const auto* gun = dynamic_cast<const RangeWeaponInfo*>(&info))
        {
            storage.SetItemCount(gun->ammoType, gun->maxAmmo);
            storage.SetItemCount(storage.GetAmmoTypeCartridge(item), gun->cartridgeClipSize);
        }
        if (!Bean<ISlotsManager>().IsItemEquipped(item))
            Bean<ISlotsManager>().EquipItem(item);
        isWeapon = dynamic_cast<const WeaponInfo*>(&info);
        auto& inventory = Bean<IInventoryManager>();
        for (size_t i = inventory.GetEquippedWeapons().size(); isWeapon && i > 0; --i)
            if (inventory.GetCurrentWeaponInfo()->GetName() != item)
                inventory.SwitchWeapon(true);
    }

    // Seen from all sides, a weapon in use every other second.
    void Walk()
    {
        if (!camera)
        {
            camera = &SceneObject::Create("Showcase");
            camera->Add<Camera>();
            Bean<ICameraManager>().SetCameraState(false);
        }
        const double shown = Time::Now() - (endTime - ShowTime);
        const Quaternion turn = Quaternion::Euler(10.0f, static_cast<float>(shown / ShowTime) * 360.0f + 120.0f, 0.0f);
        const Vector3 middle = Bean<IPlayerManager>().GetPlayerPosition() + Vector3::Up * 1.1f;
        camera->SetPosition(middle - turn * Vector3::Forward * 3.0f);
        camera->SetRotation(turn);
        Fire(isWeapon && std::fmod(shown, 2.0) > 1.0);
    }

    void Fire(bool wants)
    {
        if (std::exchange(isFiring, wants) != wants)
            Bean<IInputManager>().RaiseInputEvent(InputType::Shoot, wants ? 1.0f : 0.0f);
    }

    void Drive()
    {
        if (Bean<IPlayerManager>().IsPlayerCarDrive())
            return Traveller::Steer(0.2f, 1.0f);
        Vector3 vehicle;
        Quaternion rotation;
        if (!FindVehicle(vehicle, rotation))
            return;
        if (!traveller)
            traveller.emplace();
        traveller->GetIn(vehicle, rotation);
    }

    bool FindVehicle(Vector3& position, Quaternion& rotation) const
    {
        for (int id = vehicleIdBefore + 1; id < vehicleIdBefore + 4; ++id)
            for (const IVehicleManager* owner : SceneContext::Instance().GetBeans<IVehicleManager>())
                if (owner->GetVehiclePositionAndRotation(id, position, rotation))
                    return true;
        return false;
    }

    void EndShow()
    {
        if (!isPresented || std::exchange(hasEnded, true))
            return;
        Fire(false);
        Traveller::Steer(0.0f, 0.0f);
        if (camera)
            camera->Destroy();
        Bean<ICameraManager>().SetCameraState(true);
    }

    std::string item; // an entry of the catalogue

    bool isPresented = false;
    bool hasEnded = false;
    bool isWeapon = false;
    bool isFiring = false;
    double endTime = 0.0;
    int vehicleIdBefore = 0; // the last ID before it, 0 when it is no vehicle
    std::optional<Traveller> traveller;
    Ref<SceneObject> camera;
};
const ComponentClass<Showcase> componentClass{"Showcase"};
}
