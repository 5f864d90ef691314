#include "Mission/NPC/RagdollNPCPresenter.h"

#include "Mission/Common/ModelHelper.h"

static const ComponentClass<RagdollNPCPresenter> componentClass{"RagdollNPCPresenter"};

void RagdollNPCPresenter::Setup(BinderoContext& context, SceneObject& npcModel, Avatar* modelAvatar, int npcId,
                                float freezeAmount)
{
    NPCPresenter::Setup(context, npcModel, modelAvatar, npcId, freezeAmount);
    PutSourceOnHips();
}

void RagdollNPCPresenter::DeInit()
{
    TakeSourceBack();
    NPCPresenter::DeInit();
}

void RagdollNPCPresenter::ChangePresenterModel(const SceneObject& newModelPrefab, float freezeAmount)
{
    TakeSourceBack();
    NPCPresenter::ChangePresenterModel(newModelPrefab, freezeAmount);
    PutSourceOnHips();
}

void RagdollNPCPresenter::PutSourceOnHips()
{
    SceneObject* hips = GetModelHelper()->GetBoneTransform(HumanBone::Hips);
    if (!source || !hips)
        return;
    source->Object().SetParent(hips);
    source->Object().SetLocalPose({}, {});
    source->SetTransform(*hips);
}

void RagdollNPCPresenter::TakeSourceBack()
{
    if (!source)
        return;
    source->Object().SetParent(&Object());
    source->SetTransform(Object());
}
