#include "Common/ShopPreviewManager/ShopPreviewManager.h"

#include "Common/ShopPreviewManager/PreviewPoints.h"
#include "Engine/Interface/Canvas.h"
#include "Engine/Time/Time.h"

#include <algorithm>

static const ComponentClass<PreviewPoints> pointsClass{"PreviewPoints"};
static const ComponentClass<ShopPreviewManager> componentClass{"ShopPreviewManager", Singleton};

namespace
{
const PreviewPosition* FindPoint(const std::vector<PreviewPosition>& points, ShopCategory category)
{
    const auto found = std::ranges::find(points, category, &PreviewPosition::shopCategory);
    return found == points.end() ? nullptr : &*found;
}

// Points for a single category of the shop don't count.
const PreviewPosition* FindPoint(const std::vector<PreviewPosition>& points, PreviewCategory category)
{
    const auto found =
        std::ranges::find_if(points, [&](const PreviewPosition& point)
                             { return point.previewCategory == category && point.shopCategory == ShopCategory::None; });
    return found == points.end() ? nullptr : &*found;
}

Rect Blend(const Rect& from, const Rect& to, float way)
{
    return {Lerp(from.x, to.x, way), Lerp(from.y, to.y, way), Lerp(from.width, to.width, way),
            Lerp(from.height, to.height, way)};
}
}

void ShopPreviewManager::Describe(Fields& fields)
{
    fields("shopTemplate", shopTemplate)("startShopPosition", startShopPosition);
}

void ShopPreviewManager::PostResolved()
{
    shopContainer = &poolManager->GetFromPool(*shopTemplate, startShopPosition, Quaternion::Identity);
    points = shopContainer->Get<PreviewPoints>();
    GoTo(FindPoint(points->cameraPositions, PreviewCategory::MainMenu), true);
}

// Models

void ShopPreviewManager::ViewModel(const SceneObject& model, ShopCategory category, LayoutRect& place, bool instantly)
{
    Show(model, FindPoint(points->modelsPositions, category), place);
    SetCameraByShopCategory(category, instantly);
}

void ShopPreviewManager::ViewModel(const SceneObject& model, PreviewCategory category, LayoutRect& place,
                                   bool instantly)
{
    Show(model, FindPoint(points->modelsPositions, category), place);
    GoTo(FindPoint(points->cameraPositions, category), instantly);
}

void ShopPreviewManager::Show(const SceneObject& model, const PreviewPosition* point, LayoutRect& place)
{
    SetShopContainerActive(true);
    if (!point)
        point = FindPoint(points->modelsPositions, PreviewCategory::Default);
    shopModelPreviewManager->StartShow(&model, point->point->Position(), point->point->EulerAngles(), &place);
    modelsInShop[&model] = GetTargetModel();
    modelPlace = &place;
}

void ShopPreviewManager::StopShow()
{
    shopModelPreviewManager->StopShow();
    SetShopContainerActive(false); // or the model's shade would stay
}

SceneObject* ShopPreviewManager::ShownCopy(const SceneObject& model) const
{
    const auto found = modelsInShop.find(&model);
    return found == modelsInShop.end() ? nullptr : found->second.Get();
}

void ShopPreviewManager::SetShopContainerActive(bool active)
{
    if (shopContainer)
        shopContainer->SetActive(active);
}

void ShopPreviewManager::SetModelPosition(const SceneObject& model, const Vector3& position, bool isLocalPosition)
{
    SceneObject* copy = ShownCopy(model);
    if (copy && isLocalPosition)
        copy->SetLocalPosition(position);
    else if (copy)
        copy->SetPosition(position);
}

void ShopPreviewManager::SetModelRotation(const SceneObject& model, const Vector3& eulerAngles)
{
    if (SceneObject* copy = ShownCopy(model))
        copy->SetRotation(Quaternion::Euler(eulerAngles));
}

// Camera

void ShopPreviewManager::SetCameraByShopCategory(ShopCategory category, bool instantly)
{
    GoTo(FindPoint(points->cameraPositions, category), instantly);
}

// Without a point the camera stays.
void ShopPreviewManager::GoTo(const PreviewPosition* point, bool instantly)
{
    if (!point)
        return;
    cameraPoint = point;
    isCameraMoved = !instantly && Object().IsActiveInHierarchy();
    if (isCameraMoved)
        return;
    uiCameraManager->SetCameraPosition(point->point->Position());
    uiCameraManager->SetCameraRotation(point->point->EulerAngles());
    FollowPlace(1.0f);
}

void ShopPreviewManager::Frame()
{
    constexpr float moveCameraSpeed = 15.0f; // a second
    constexpr float minimumDistance = 0.0001f;
    const float way = Clamp01(Time::UnscaledDelta() * moveCameraSpeed);
    FollowPlace(isCameraMoved ? way : 1.0f);
    if (!isCameraMoved)
        return;
    const Vector3 goal = cameraPoint->point->Position();
    const Vector3 angles = cameraPoint->point->EulerAngles();
    const Vector3 position = Lerp(uiCameraManager->GetCameraPosition(), goal, way);
    isCameraMoved = (goal - position).SquaredLength() >= minimumDistance;
    if (!isCameraMoved)
        return GoTo(cameraPoint, true);
    const Vector3 turned = uiCameraManager->GetCameraRotation();
    uiCameraManager->SetCameraPosition(position);
    uiCameraManager->SetCameraRotation(
        {LerpAngle(turned.x, angles.x, way), LerpAngle(turned.y, angles.y, way), LerpAngle(turned.z, angles.z, way)});
}

// Films the model so that it stands in its rectangle, wherever that lies on this screen.
void ShopPreviewManager::FollowPlace(float way)
{
    const Canvas* canvas = modelPlace ? modelPlace->GetCanvas() : nullptr;
    if (!canvas || !cameraPoint)
        return;
    const auto corners = modelPlace->WorldCorners();
    const Vector2 screen = canvas->PixelSize();
    const Vector2 low{corners[0].x / screen.x, corners[0].y / screen.y};
    const Vector2 high{corners[2].x / screen.x, corners[2].y / screen.y};
    const float width = high.x - low.x;
    const float height = std::min(high.y - low.y, width * screen.x / screen.y / cameraPoint->aspect);
    if (width <= 0.0f || height <= 0.0f)
        return;
    const Rect wanted{low.x, low.y, width, height}; // all stand on the ground
    uiCameraManager->SetCameraFrame(Blend(uiCameraManager->GetCameraFrame(), wanted, way));
}
