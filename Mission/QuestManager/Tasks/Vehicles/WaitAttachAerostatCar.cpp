#include "Mission/QuestManager/Tasks/Vehicles/AerostatTask.h"

// Waits until each of them hangs from one.
class WaitAttachAerostatCar final : public AerostatTask
{
public:
    void UpdateProcess() override
    {
        int attached = 0;
        for (int id : ids)
        {
            const QuestVehicleStatus* vehicle = GetVehicle(id);
            if (vehicle && vehicle->isAttachToAerostat)
                ++attached;
            else if (vehicle)
                Mark(*vehicle);
        }
        SetProgress(attached, static_cast<int>(ids.size()));
        if (attached == std::ssize(ids))
            FinishTask();
    }
};
static const ComponentClass<WaitAttachAerostatCar> componentClass{"WaitAttachAerostatCar"};
