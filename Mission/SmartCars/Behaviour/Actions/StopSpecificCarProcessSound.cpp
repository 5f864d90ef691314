#include "Bindero/Core/BinderoContext.h"
#include "Global/Sound/ISoundManager.h"
#include "Mission/SmartCars/Behaviour/CarAction.h"
#include "Mission/SmartCars/CarContainer.h"
#include "Mission/Vehicle/Car/CarStatus.h"

namespace
{
class StopSpecificCarProcessSound final : public CarAction
{
public:
    void DoAction(BinderoContext& context, CarBehaviourController& controller) const override
    {
        int& playing = controller.Car().status->specificProcessSoundID;
        if (playing <= 0)
            return;
        context.GetBean<ISoundManager>().Stop(playing);
        playing = -1;
    }
};
const AssetClass<StopSpecificCarProcessSound> assetClass{"StopSpecificCarProcessSound"};
}
