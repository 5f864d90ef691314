#include "Global/Loading/LoadingUIController.h"

#include "Bindero/Core/SceneContext.h"
#include "Common/Database/ShopItemInfo.h"
#include "Engine/Maths/Random.h"
#include "Engine/Maths/Scalar.h"
#include "Engine/Picture/Camera.h"
#include "Engine/Picture/MeshRenderer.h"
#include "Engine/Picture/RenderTexture.h"
#include "Engine/Time/Time.h"
#include "Engine/Window/Screen.h"
#include "Global/Gambles/WheelOfFortune/IGameWheelOfFortuneManager.h"

#include <algorithm>
#include <array>
#include <cmath>

static const ComponentClass<LoadingUIController> componentClass{"LoadingUIController", Singleton};

namespace
{
constexpr float LoadingSignRotationSpeed = 30.0f; // degrees per second of game time
constexpr float ProgressTime = 30.0f;             // until the bar is at its end
constexpr float CloseViewDelay = 0.1f;
constexpr float RenderScale = 1.0f; // of the camera's pixels
constexpr int SliderMaxValue = 100;
constexpr int FirstValue = 2;
constexpr int StopUpdateProgressValue = 99; // before the end is known
constexpr float PreviewMargin = 0.5f;       // around the previewed item, in metres

constexpr std::array hintKeys{"Hint1", "Hint2", "Hint3", "Hint4", "Hint5"};

template <class List>
const auto& Draw(const List& list)
{
    return list[Random::Shared().Range(0, static_cast<int>(list.size()))];
}
}

void LoadingUIController::Describe(Fields& fields)
{
    fields("cameraForPreview", cameraForPreview)("spawnPosition", spawnPosition);
    fields("backgroundTextures", backgroundTextures);
}

LoadingUIController::~LoadingUIController()
{
    if (temporaryRenderTexture) // the game ends while it loads
        RenderTexture::GiveBack(temporaryRenderTexture);
}

void LoadingUIController::PostResolved()
{
    loadingView->SetupSlider(0.0f, SliderMaxValue);
    ReleaseRender();
}

void LoadingUIController::OpenLoading()
{
    if (!IsOpened())
        loadingView->Open();
    else if (isClosing)
        Begin(); // the next load came before the screen was gone
}

void LoadingUIController::Begin()
{
    isClosing = false;
    progressTimer = 0.0f;
    ShowPercent(FirstValue);
}

void LoadingUIController::OnOpen()
{
    BaseUIController::OnOpen();
    Begin();
    loadingView->SetHint(localizationManager->Translate(Draw(hintKeys)));

    if (!backgroundTextures.empty())
        return loadingView->SetContent(Draw(backgroundTextures), nullptr, "", "");
    std::vector<const ShopItemInfo*> items = databaseManager->GetAllInfoByType<ShopItemInfo>();
    std::erase_if(items, [](const ShopItemInfo* item)
                  { return !item->loadScreenPreviewSettings.isToShowInPreviewOnLoadScreen; });
    if (!items.empty())
        ShowItem(*Draw(items));
}

void LoadingUIController::ShowItem(const ShopItemInfo& item)
{
    shownItem = &item;
    ReturnPreviewItem();
    if (item.shopModel)
    {
        const Vector3& angles = item.loadScreenPreviewSettings.previewScreenRotationAngles;
        previewItemInstance =
            &poolManager->GetFromPool(*item.shopModel, spawnPosition->Position(), Quaternion::Euler(angles));
        FocusCameraOnPreviewItem();
    }
    if (CreateRender())
        loadingView->SetContent(nullptr, temporaryRenderTexture, localizationManager->Translate(item.titleKey),
                                localizationManager->Translate(item.descriptionKey));
}

void LoadingUIController::ShowPercent(int percent)
{
    displayedValue = percent;
    loadingView->SetLoadingPercent(percent);
}

void LoadingUIController::Frame()
{
    if (!IsOpened())
        return;
    if (temporaryRenderTexture && temporaryRenderTexture->Width() != RoundToInt(Screen::Width() * RenderScale))
    {
        ReleaseRender(); // the phone was turned
        ShowItem(*shownItem);
    }
    TurnPreviewItem();
    if (displayedValue >= StopUpdateProgressValue)
        return;
    const float part = Clamp01(progressTimer / ProgressTime);
    ShowPercent(static_cast<int>(displayedValue + (StopUpdateProgressValue - displayedValue) * part));
    progressTimer += Time::Delta();
}

void LoadingUIController::TurnPreviewItem()
{
    if (previewItemInstance)
        previewItemInstance->RotateAround(boundItemInstance.centre, Vector3::Up,
                                          LoadingSignRotationSpeed * Time::Delta());
}

void LoadingUIController::CloseLoading()
{
    if (!IsOpened() || isClosing)
        return;
    isClosing = true;
    ShowPercent(SliderMaxValue);
    CallLaterUnscaled(CloseViewDelay, &LoadingUIController::CloseView);
}

void LoadingUIController::CloseView()
{
    if (isClosing)
        loadingView->Close();
}

void LoadingUIController::OnClose()
{
    BaseUIController::OnClose();
    ReturnPreviewItem();
    ReleaseRender();
    if (auto* wheel = SceneContext::Find<IGameWheelOfFortuneManager>())
        wheel->AddExtraTimeIfNeeded();
}

void LoadingUIController::ReturnPreviewItem()
{
    poolManager->ReturnToPool(previewItemInstance.Get());
    previewItemInstance = nullptr;
}

// Far enough back that a ball around the item fits into the picture, however the item turns.
void LoadingUIController::FocusCameraOnPreviewItem()
{
    boundItemInstance = {previewItemInstance->Position(), Vector3::Zero};
    for (const Renderer* renderer : previewItemInstance->GetAllInChildren<Renderer>())
    {
        const auto* meshRenderer = dynamic_cast<const MeshRenderer*>(renderer);
        if (!meshRenderer || !meshRenderer->SharedMesh() || meshRenderer->SharedMesh()->TriangleCount() > 0)
            boundItemInstance.Include(renderer->WorldBounds());
    }
    const float radius = (boundItemInstance.Size().Length() + PreviewMargin) * 0.5f;
    const float view = cameraForPreview->FieldOfView() * DegreesToRadians;
    const float distance =
        std::max(radius / std::tan(view * cameraForPreview->Aspect() * 0.5f), radius / std::tan(view * 0.5f));
    cameraForPreview->Object().SetPosition(boundItemInstance.centre - Vector3::Forward * distance);
}

bool LoadingUIController::CreateRender()
{
    if (!temporaryRenderTexture)
        temporaryRenderTexture = RenderTexture::Take(RoundToInt(cameraForPreview->PixelWidth() * RenderScale),
                                                     RoundToInt(cameraForPreview->PixelHeight() * RenderScale));
    cameraForPreview->SetTarget(temporaryRenderTexture);
    cameraForPreview->Object().SetActive(temporaryRenderTexture);
    if (temporaryRenderTexture)
        cameraForPreview->DrawNow();
    return temporaryRenderTexture;
}

void LoadingUIController::ReleaseRender()
{
    if (temporaryRenderTexture)
        RenderTexture::GiveBack(temporaryRenderTexture);
    temporaryRenderTexture = nullptr;
    loadingView->SetContent(nullptr, nullptr, "", "");
    cameraForPreview->SetTarget(nullptr);
    cameraForPreview->Object().SetActive(false);
}
