#include "Engine/Objects/SceneObject.h"
#include "Engine/Physics/Physics.h"
#include "Global/Localization/ILocalizationManager.h"
#include "Mission/Camera/CameraBehaviourNames.h"
#include "Mission/Camera/ICameraBehaviour.h"
#include "Mission/CommonGameUI/InterludeUIController.h"
#include "Mission/Dialog/Bystanders.h"
#include "Mission/Dialog/CompleteDialog.h"
#include "Mission/Dialog/IDialogView.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/Player/IPlayerPresenter.h"
#include "Mission/QuestManager/IQuestManager.h"

#include <utility>

// Leads through the lines of a dialog, with the camera on whoever speaks.
class DialogUIController final : public InterludeUIController, public IDialogUIController
{
public:
    void ShowDialog(const CompleteDialog& dialog, std::function<void()> actionAfterFinish) override;
    void OnContinueClick() override;
    void OnExitClick() override;
    void OnClose() override;
    void Frame() override { bystanders.Update(); }

    void Describe(Fields& fields) override { fields("dummyCameraFollowTarget", dummyCameraFollowTarget); }

private:
    void ShowReplica();
    bool IsSpeakerHere(const DialogReplica& replica, Vector3& position, Vector3& direction) const;
    static Vector3 FreeDirection(const Vector3& position, const Vector3& forward);
    bool IsFreeBeforeCar(const Vector3& position, const Vector3& direction) const;
    void SaveCamera();
    void RestoreCamera();

    Ref<SceneObject> dummyCameraFollowTarget; // set by designers

    Inject<IDialogView> dialogView;
    Inject<ILocalizationManager> localizationManager;
    Inject<ICameraManager> cameraManager;
    Inject<IPlayerManager> playerManager;
    Inject<IQuestManager> questManager;

    Bystanders bystanders;

    // The dialog on the screen
    const CompleteDialog* currentDialog = nullptr;
    size_t currentReplicaIndex = 0;
    std::function<void()> currentCallback;

    struct CameraState
    {
        std::string behaviour; // empty when the camera has none
        std::string config;
        Ref<SceneObject> target;
        BoundsInfo bounds;
    };
    CameraState lastCamera;
};
static const ComponentClass<DialogUIController> componentClass{"DialogUIController", Singleton};

void DialogUIController::ShowDialog(const CompleteDialog& dialog, std::function<void()> actionAfterFinish)
{
    currentDialog = &dialog;
    currentReplicaIndex = 0;
    currentCallback = std::move(actionAfterFinish);
    bystanders.Wake();
    SaveCamera();
    cameraManager->SetMode(CameraBehaviourNames::DialogCameraName, false);
    cameraManager->SetFollowTarget(dummyCameraFollowTarget.Get(), false);
    ShowReplica();
}

void DialogUIController::ShowReplica()
{
    const DialogReplica& replica = currentDialog->replics[currentReplicaIndex];
    dialogView->ShowReplica(localizationManager->Translate(replica.speakerNameKey),
                            localizationManager->Translate(replica.replicaKey));

    Vector3 position = playerManager->GetPlayerPosition();
    Vector3 direction = playerManager->GetPlayerTransform().Forward();
    const bool isHere = IsSpeakerHere(replica, position, direction);
    const bool isPlayerSeen = !isHere || replica.speakerType == SpeakerType::Player;
    if (isPlayerSeen)
        direction = FreeDirection(position, direction);
    if (isPlayerSeen && playerManager->IsPlayerCarDrive() && IsFreeBeforeCar(position, direction))
        direction.y = -0.35f; // from lower, else the roof hides his face
    dummyCameraFollowTarget->SetPose(position, Quaternion::LookRotation(direction));
    cameraManager->SetFollowTargetBounds(isPlayerSeen ? lastCamera.bounds : BoundsInfo{}); // he may sit in a car
    dialogView->TogglePhoneIcon(!isHere);
}

static bool IsFree(const QueryShape& place)
{
    static const LayerMask obstacles = Layers::Mask({"Default", "Terrain", "IgnoreWheelController", "NPC"});
    return !Physics::IsTouching(place, obstacles, Triggers::Ignored);
}

// From where nothing stands before the player's face, as near to straight ahead as can be.
Vector3 DialogUIController::FreeDirection(const Vector3& position, const Vector3& forward)
{
    for (const float angle : {0.0f, 40.0f, -40.0f, 80.0f, -80.0f})
    {
        const Vector3 direction = Quaternion::Euler(0.0f, angle, 0.0f) * forward;
        const auto view = QueryShape::Capsule(position + direction * 0.6f + Vector3::Up * 1.4f,
                                              position + direction * 1.8f + Vector3::Up * 2.0f, 0.25f);
        if (IsFree(view))
            return direction;
    }
    return forward;
}

// At the height of a van's roof.
bool DialogUIController::IsFreeBeforeCar(const Vector3& position, const Vector3& direction) const
{
    const float distance = lastCamera.bounds.center.z + lastCamera.bounds.bounds.z + 1.2f;
    return IsFree(QueryShape::Sphere(position + direction.Flat() * distance + Vector3::Up * 2.0f, 0.3f));
}

// Leaves the pose as it is where the camera stays with the player.
bool DialogUIController::IsSpeakerHere(const DialogReplica& replica, Vector3& position, Vector3& direction) const
{
    const auto isNear = [&](const Vector3& place)
    { return Distance(playerManager->GetPlayerPosition(), place) <= replica.phoneActivationDistance; };
    switch (replica.speakerType)
    {
    case SpeakerType::Player:
        return true;
    case SpeakerType::OnlyPhone:
        return false;
    case SpeakerType::StaticPoint:
        if (!isNear(replica.speakerPosition))
            return false;
        position = replica.speakerPosition;
        direction = replica.speakerDirection;
        return true;
    case SpeakerType::QuestActor:
        const Vector3 place = questManager->GetQuestActorPosition(replica.questActorIndex);
        if (!isNear(place) || !questManager->IsQuestActorAllRight(replica.questActorIndex))
            return false;
        position = place;
        direction = questManager->GetQuestActorRotation(replica.questActorIndex) * Vector3::Forward;
        return true;
    }
    return false;
}

void DialogUIController::OnContinueClick()
{
    if (!currentDialog)
        return;
    if (++currentReplicaIndex < currentDialog->replics.size())
        ShowReplica();
    else
        OnExitClick();
}

void DialogUIController::OnExitClick()
{
    const auto callback = std::exchange(currentCallback, nullptr);
    dialogView->Close();
    if (callback)
        callback(); // may open the next dialog
}

// Also when something else takes the place of the dialog.
void DialogUIController::OnClose()
{
    InterludeUIController::OnClose();
    if (!std::exchange(currentDialog, nullptr))
        return;
    currentCallback = nullptr;
    bystanders.Rest();
    RestoreCamera();
}

void DialogUIController::SaveCamera()
{
    const ICameraBehaviour* behaviour = cameraManager->GetCurrentMode();
    lastCamera = {behaviour ? std::string(behaviour->GetName()) : std::string(),
                  behaviour ? behaviour->GetCurrentConfig() : std::string(), cameraManager->GetFollowTarget(),
                  cameraManager->GetFollowTargetBounds()};
}

void DialogUIController::RestoreCamera()
{
    IPlayerPresenter& player = playerManager->GetCurrentPlayerPresenter();
    if (lastCamera.target.Get() == player.GetCameraTarget())
        player.ResetCameraFollowTarget(false);
    else
        cameraManager->SetFollowTarget(lastCamera.target.Get(), false);
    cameraManager->SetMode(lastCamera.behaviour, lastCamera.config, false);
    cameraManager->SetFollowTargetBounds(lastCamera.bounds);
}
