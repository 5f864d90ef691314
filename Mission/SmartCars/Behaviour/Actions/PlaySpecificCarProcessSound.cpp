#include "Bindero/Core/BinderoContext.h"
#include "Common/Database/ContentNames.h"
#include "Global/Sound/ISoundManager.h"
#include "Mission/SmartCars/Behaviour/CarAction.h"
#include "Mission/SmartCars/CarContainer.h"
#include "Mission/Vehicle/Car/CarStatus.h"
#include "Mission/Vehicle/Car/ICarPresenter.h"

namespace
{
// Such as a siren; one at a time.
class PlaySpecificCarProcessSound final : public CarAction
{
public:
    void DoAction(BinderoContext& context, CarBehaviourController& controller) const override
    {
        const CarContainer& car = controller.Car();
        int& playing = car.status->specificProcessSoundID;
        if (playing <= 0)
            playing = context.GetBean<ISoundManager>().Play(sound, car.presenter->GetRootGameObject(), 1.0f);
    }

    void Describe(Fields& fields) override { fields("sound", sound, ContentNames::Sound); }

private:
    std::string sound;
};
const AssetClass<PlaySpecificCarProcessSound> assetClass{"PlaySpecificCarProcessSound"};
}
