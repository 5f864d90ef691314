#include "Mission/Boss/SpecialMoveConfig.h"

#include "Engine/Animation/AnimationClip.h"

static const AssetClass<SpecialMoveConfig> assetClass{"SpecialMoveConfig"};

void SpecialMoveConfig::Describe(Fields& fields)
{
    fields("animationClipToRewrite", animationClipToRewrite)("triggerName", triggerName);
    fields("speedParamName", speedParamName)("stateTag", stateTag)("stateLayer", stateLayer);
    fields("moveColldown", moveColldown)("animationClip", animationClip)("animSpeed", animSpeed);
    fields("moveResult", moveResult)("resultMoment", resultMoment);
}
