#include "Mission/Aerostat/IAerostatManager.h"
#include "Mission/QuestManager/Tasks/TaskMarks.h"
#include "Mission/QuestManager/Tasks/Vehicles/AerostatTask.h"

// Tows one of them here by its balloon.
class BringAerostatCarTo final : public AerostatTask
{
public:
    void UpdateProcess() override
    {
        way.Update();
        for (int id : ids)
        {
            const QuestVehicleStatus* vehicle = GetVehicle(id);
            if (!vehicle)
                continue;
            Mark(*vehicle);
            if (vehicle->isBindOnAerostat && IsPlayerNear(Place(), radiusPointDetect))
                return Deliver(id);
        }
    }

    void QuestFail() override
    {
        way.Hide();
        questReferences->Get<IAerostatManager>().BreakBind(); // or it would follow him to his next quest
    }

    void Describe(Fields& fields) override
    {
        AerostatTask::Describe(fields);
        fields("reachPointPrefab", reachPointPrefab)("radiusPointDetect", radiusPointDetect);
        fields("isForceBlowAerostatAfterBring", isForceBlowAerostatAfterBring);
    }

private:
    void SetUpTask() override
    {
        AerostatTask::SetUpTask();
        way.Show(*questReferences, reachPointPrefab.Get(), Place(), Object().Rotation());
    }

    void Deliver(int id)
    {
        QuestFail();
        questReferences->vehicleHelper->RemoveVehicleFromQuest(id);
        if (isForceBlowAerostatAfterBring)
            questReferences->Get<IAerostatManager>().ForceBlow(id);
        FinishTask();
    }

    // Set by designers
    Ref<SceneObject> reachPointPrefab; // none: the usual sign
    float radiusPointDetect = 1.0f;    // metres
    bool isForceBlowAerostatAfterBring = true;

    WayToPlace way;
};
static const ComponentClass<BringAerostatCarTo> componentClass{"BringAerostatCarTo"};
