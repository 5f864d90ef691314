#include "Mission/Vehicle/Car/CarInfo.h"

#include "Common/Database/ContentNames.h"
#include "Engine/Animation/AnimatorController.h"
#include "Mission/Vehicle/VehicleDamageEffectParametrs.h"

static const AssetClass<CarInfo> assetClass{"CarInfo"};

void CarInfo::Describe(Fields& fields)
{
    VehicleInfo::Describe(fields);
    fields("afterBumpWaitingTime", afterBumpWaitingTime)("fullStopForwardSensor", fullStopForwardSensor);
    fields("fullStopLeftSensor", fullStopLeftSensor)("fullStopRightSensor", fullStopRightSensor);
    fields("decelerationForwardSensor", decelerationForwardSensor)("compression", compression);
    fields("rotationSpeed", rotationSpeed)("velocityTrafficMin", velocityTrafficMin);
    fields("velocityTrafficMax", velocityTrafficMax)("accelerationRate", accelerationRate);
    fields("decelerationRate", decelerationRate)("rearOffset", rearOffset);
    fields("checkPointDetectionRadius", checkPointDetectionRadius)("gearSoundSettings", gearSoundSettings);
    fields("brakeSound", brakeSound, ContentNames::Sound)("trafficEngineSound", trafficEngineSound,
                                                          ContentNames::Sound);
    fields("preferedBehaviourType", preferedBehaviourType);
    fields("allowedToEnterForPedestrians", allowedToEnterForPedestrians);
}
