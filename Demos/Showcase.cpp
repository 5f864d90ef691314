// What `./play --show` shows.

#include "Bindero/Core/SceneContext.h"
#include "Common/Ability/AbilityInfo.h"
#include "Common/Clothes/ClothesInfo.h"
#include "Common/Database/IDatabaseManager.h"
#include "Common/Input/IInputManager.h"
#include "Common/Stats/StatSkillInfo.h"
#include "Common/Weapon/RangeWeaponInfo.h"
#include "Demos/Bean.h"
#include "Demos/NewPlayer.h"
#include "Demos/Traveller.h"
#include "Engine/Log/Log.h"
#include "Engine/Objects/Scene.h"
#include "Engine/Picture/Camera.h"
#include "Engine/Picture/Sprite.h"
#include "Engine/Time/Time.h"
#include "Engine/World.h"
#include "Global/SlotsManager/ISlotsManager.h"
#include "Global/Sound/ISoundManager.h"
#include "Global/Sound/SoundInfo.h"
#include "Global/Storage/IStorageManager.h"
#include "Mission/Ability/EyeLaser/EyeLaserAbilityParametrs.h"
#include "Mission/Actor/ICurrentActorProcessor.h"
#include "Mission/Actor/IPlayerActor.h"
#include "Mission/Boss/BossInfo.h"
#include "Mission/Boss/IBossManager.h"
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
        Scenes::Load("Mission0");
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

    static bool CanBegin()
    {
        auto* processor = SceneContext::Find<ICurrentActorProcessor>();
        return processor && processor->GetCurrentActor() && processor->GetCurrentActor()->IsOnGround();
    }

    void Present()
    {
        isPresented = true;
        endTime = Time::Now() + ShowTime;
        if (const IInfo* info = Bean<IDatabaseManager>().Find(item))
            Present(BearerOf(*info));
        else
            Refuse("There is no '{}' in the catalogue");
    }

    // The guns of vehicles and of eyes are shown where they sit.
    static const IInfo& BearerOf(const IInfo& info)
    {
        for (const VehicleInfo* vehicle : Bean<IDatabaseManager>().GetAllInfoByType<VehicleInfo>())
            if (TriggerOf(*vehicle, info.GetName()) != InputType::None && !vehicle->playerCantUseVehicle)
                return *vehicle;
        for (const AbilityInfo* ability : Bean<IDatabaseManager>().GetAllInfoByType<AbilityInfo>())
            if (const auto* eyes = dynamic_cast<const EyeLaserAbilityParametrs*>(ability->abilityParametrs))
                if (eyes->weaponName == info.GetName())
                    return *ability;
        return info;
    }

    static InputType TriggerOf(const VehicleInfo& vehicle, const std::string& gun)
    {
        if (vehicle.mainGunAvailable && vehicle.mainGunWeaponName == gun)
            return InputType::Shoot;
        return vehicle.secondGunAvailable && vehicle.secondGunWeaponName == gun ? InputType::Fire2 : InputType::None;
    }

    void Present(const IInfo& info)
    {
        const SceneObject& player = Bean<IPlayerManager>().GetPlayerTransform();
        const auto ahead = [&](float metres) { return player.Position() + player.Forward() * metres; };
        const Quaternion facing = player.Rotation() * Quaternion::Euler(0.0f, 180.0f, 0.0f);
        if (const auto* vehicle = dynamic_cast<const VehicleInfo*>(&info))
            Order(*vehicle);
        else if (dynamic_cast<const NPCInfo*>(&info))
        {
            const int person = Bean<INPCManager>().SpawnSmartNPC(item, ahead(2.5f), facing);
            Bean<INPCManager>().SetNPCBehaviour(person, NPCBehaviourType::QuestActor1);
        }
        else if (dynamic_cast<const BossInfo*>(&info))
            bossId = Bean<IBossManager>().SpawnBoss(item, ahead(12.0f), facing);
        else if (dynamic_cast<const SoundInfo*>(&info))
            Bean<ISoundManager>().Play(item, 1.0f);
        else if (const auto* weapon = dynamic_cast<const WeaponInfo*>(&info))
            Arm(*weapon);
        else if (const auto* ability = dynamic_cast<const AbilityInfo*>(&info))
            Teach(*ability);
        else if (dynamic_cast<const ClothesInfo*>(&info) || dynamic_cast<const StatSkillInfo*>(&info))
            Equip(info);
        else
            Refuse("'{}' can't be shown: only weapons, abilities, skills, clothes, vehicles, people, bosses and sounds "
                   "can");
    }

    void Refuse(fmt::format_string<std::string&> sentence)
    {
        Log::Error(sentence, item);
        World::Quit();
    }

    void Order(const VehicleInfo& vehicle)
    {
        trigger = TriggerOf(vehicle, item);
        vehicleIdBefore = Bean<IRuntimeGeneratorID>().GetUniqueID();
        Bean<IVehicleDeliveryManager>().OrderVehicle(vehicle.GetName());
        endTime = Time::Now() + DriveTime;
    }

    static void Equip(const IInfo& info)
    {
        Bean<IStorageManager>().SetItemCount(info.GetName(), 1);
        if (!Bean<ISlotsManager>().IsItemEquipped(info.GetName()))
            Bean<ISlotsManager>().EquipItem(info.GetName());
    }

    void Teach(const AbilityInfo& ability)
    {
        Equip(ability);
        if (!ability.isActiveAbility)
            return;
        Bean<ISlotsManager>().EquipAbilityInSlot(ability.GetName(), 0);
        trigger = InputType::Ability1;
    }

    void Arm(const WeaponInfo& weapon)
    {
        if (const auto* gun = dynamic_cast<const RangeWeaponInfo*>(&weapon))
        {
            if (!gun->gameplayModelPrefab)
                return Refuse("'{}' can't be shown: no hand holds it, and no vehicle that the player may use has it");
            auto& storage = Bean<IStorageManager>();
            storage.SetItemCount(gun->ammoType, gun->maxAmmo);
            storage.SetItemCount(storage.GetAmmoTypeCartridge(item), gun->cartridgeClipSize);
        }
        Equip(weapon);
        trigger = InputType::Shoot;
        auto& inventory = Bean<IInventoryManager>();
        for (size_t i = inventory.GetEquippedWeapons().size(); i > 0; --i)
            if (inventory.GetCurrentWeaponInfo()->GetName() != item)
                inventory.SwitchWeapon(true);
    }

    // Seen from all sides.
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
        const SceneObject* boss = Bean<IBossManager>().GetTargetTransform(bossId);
        const Vector3 middle =
            (boss ? boss->Position() : Bean<IPlayerManager>().GetPlayerPosition()) + Vector3::Up * 1.1f;
        camera->SetPosition(middle - turn * Vector3::Forward * (boss ? 9.0f : 3.0f));
        camera->SetRotation(turn);
        FireNowAndThen();
    }

    void FireNowAndThen() { Fire(std::fmod(endTime - Time::Now(), 2.0) < 1.0); }

    void Fire(bool wants)
    {
        if (trigger != InputType::None && std::exchange(isFiring, wants) != wants)
            Bean<IInputManager>().RaiseInputEvent(trigger, wants ? 1.0f : 0.0f);
    }

    void Drive()
    {
        if (Bean<IPlayerManager>().IsPlayerCarDrive())
            return trigger == InputType::None ? Traveller::Steer(0.2f, 1.0f) : FireNowAndThen();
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
    InputType trigger = InputType::None; // what uses it
    bool isFiring = false;
    double endTime = 0.0;
    int vehicleIdBefore = 0; // the last ID before it, 0 when it is no vehicle
    int bossId = -1;
    std::optional<Traveller> traveller;
    Ref<SceneObject> camera;
};
const ComponentClass<Showcase> componentClass{"Showcase"};
}
