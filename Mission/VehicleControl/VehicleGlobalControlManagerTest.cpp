#include "Mission/VehicleControl/IVehicleGlobalControlManager.h"

#include "Mission/Testing/MissionTest.h"

class VehicleGlobalControlManagerTest : public MissionTest
{
};

namespace
{
class Listener final : public Tracked
{
public:
    void Changed(const VehicleControllChangeEventParametrs& event) { types.push_back(event.newType); }
    std::vector<UIVehicleControlType> types;
};
}

TEST_F(VehicleGlobalControlManagerTest, TellsHowThePlayerSteersAndRemembersIt)
{
    using enum UIVehicleControlType;
    auto& manager = Bean<IVehicleGlobalControlManager>();
    EXPECT_EQ(manager.GetCurrentControlType(), Buttons);

    Listener listener;
    manager.AddListener<VehicleControllChangeEvent>(&listener, &Listener::Changed);
    manager.SetVehicleControlType(Joystick);
    manager.SetVehicleControlType(Joystick);
    EXPECT_EQ(listener.types, (std::vector{Joystick, Joystick}));

    GlobalContext::Instance().GetBean<IGameModeManager>().RunGameMode("GlobalGame");
    world.Run(3.0f);
    EXPECT_EQ(Bean<IVehicleGlobalControlManager>().GetCurrentControlType(), Joystick);
}
