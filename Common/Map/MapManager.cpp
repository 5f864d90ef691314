#include "Common/Map/MapManager.h"

#include "Common/Map/MapPlacesHelper.h"
#include "Common/Pool/PoolManager.h"
#include "Engine/Maths/Random.h"
#include "Engine/Time/Time.h"
#include "Global/LoadScene/ScenesDatabase.h"

#include <algorithm>
#include <cmath>
#include <fmt/format.h>

static const ComponentClass<MapManager> componentClass{"MapManager", Singleton};

namespace
{
constexpr double IconLifeTime = 0.5;    // seconds of game time
constexpr double CirclesLifeTime = 0.2; // seconds of game time
constexpr float HideUserMarkDistance = 101.5f;
constexpr int IconsAtStart = 30;
constexpr float IconRadius = 0.52f; // of an icon of size 1
constexpr float MapIconHeight = MapSurface::YPosition + 1.0f;
constexpr float CircleHeight = MapSurface::YPosition + 0.5f;

// What a click can select, for all maps of a run.
std::vector<MapIconType>& AllowedToClickIconTypes()
{
    using enum MapIconType;
    static std::vector<MapIconType> types{StartQuestPoint, QuestLine1, QuestLine2, QuestLine3,       QuestLine4,
                                          QuestLine5,      QuestLine6, QuestLine7, QuestLine8,       QuestLine9,
                                          UserMark,        Property,   MyProperty, NotBoughtProperty};
    return types;
}

bool Contains(const std::vector<MapIconType>& types, MapIconType type)
{
    return std::ranges::find(types, type) != types.end();
}
}

void MapManager::Describe(Fields& fields)
{
    fields("mapCamera", mapCamera)("renderTexture", renderTexture)("largeRenderTexture", largeRenderTexture);
    fields("iconTemplate", iconTemplate)("circleTemplate", circleTemplate);
    fields("mapSpritesPack", mapSpritesPack)("defaultMapTemplate", defaultMapTemplate)("mapShader", mapShader);
}

void MapManager::PostResolved()
{
    mapCamera->Object().SetActive(false);
    poolManager->InitPoolingTemplate(iconTemplate->Object(), IconsAtStart);
    inputManager->SubscribeToInputEvent(InputType::HorizontalScrollMap, this, &MapManager::OnHorizontalScroll);
    inputManager->SubscribeToInputEvent(InputType::VerticalScrollMap, this, &MapManager::OnVerticalScroll);
    inputManager->SubscribeToInputEvent(InputType::MapZoom, this, &MapManager::OnZoom);
    loadSceneManager->AddListener<LoadSceneEvent>(this, &MapManager::OnSceneLoaded, EventContextType::Global);
    loadSceneManager->AddListener<UnloadSceneEvent>(this, &MapManager::OnSceneUnloaded, EventContextType::Global);
}

// Displays

void MapManager::InitMapCanvas(RawImage& picture)
{
    constexpr float LargestSmallWidth = 500.0f; // units of the canvas
    picture.SetTexture(picture.GetRect().Width() > LargestSmallWidth ? largeRenderTexture : renderTexture);
}

void MapManager::MapCanvasInFocus(MapCanvas& canvas)
{
    activeMapCanvas = &canvas;
    mapCamera->SetTarget(canvas.Picture() == renderTexture ? renderTexture : largeRenderTexture);
    mapView.Show(canvas.GetSettings(), surface.GetKind());
}

void MapManager::MapCanvasLostFocus(MapCanvas& canvas)
{
    if (activeMapCanvas != &canvas)
        return;
    activeMapCanvas = nullptr;
    mapCamera->Object().SetActive(false);
}

Vector3 MapManager::MapViewportToWorldXZ(const Vector3& viewportPosition) const
{
    return mapCamera->ViewportToWorld(viewportPosition);
}

// Marks

MapManager::MapMark* MapManager::FindMark(int id)
{
    const auto mark = std::ranges::find(mapMarks, id, &MapMark::id);
    return mark == mapMarks.end() ? nullptr : &*mark;
}

const MapSpritePack& MapManager::PackOf(MapIconType type) const
{
    const auto pack = std::ranges::find(mapSpritesPack, type, &MapSpritePack::type);
    if (pack == mapSpritesPack.end())
        throw std::runtime_error(fmt::format("Not found map sprite for type '{}'.", ::ToText(type)));
    return *pack;
}

MapIcon* MapManager::TakeIcon(const MapIcon& prototype, const Vector3& position)
{
    MapIcon& icon = poolManager->GetFromPool(prototype, position, {});
    icon.Object().SetParent(&Object());
    icon.Object().Visit([&](SceneObject& part) { return part.SetLayer(Object().Layer()), true; });
    return &icon;
}

MapManager::MapMark* MapManager::AddMark(int id)
{
    if (static_cast<int>(mapMarks.size()) >= PoolManager::MaximumCount)
        return nullptr;
    MapMark& mark = mapMarks.emplace_back();
    mark.id = id;
    mark.lastChangeColorTime = Time::UnscaledNow() + Random::Range(1.0f, 3.0f);
    return &mark;
}

void MapManager::SetMapIcon(int id, MapIconType type, const Vector3& position, const Quaternion& rotation)
{
    MapMark* mark = id == -1 ? nullptr : FindMark(id);
    if (!mark || mark->type != type)
    {
        const MapSpritePack& pack = PackOf(type);
        if (!mark)
            mark = AddMark(id);
        if (!mark)
            return;
        mark->type = type;
        mark->spritePack = &pack;
        mark->currentState = MapSpriteState::None;
    }
    if (!mark->icon)
        mark->icon = TakeIcon(*iconTemplate, {position.x, MapIconHeight, position.z});
    mark->position = position;
    mark->rotation = rotation;
    mark->lastUpdateTime = Time::Now();
    if (id == centre.id)
    {
        centre.position = position;
        centre.isKnown = true;
    }
}

void MapManager::RemoveMark(MapMark& mark)
{
    poolManager->ReturnToPool(mark.icon);
    mapMarks.erase(mapMarks.begin() + (&mark - mapMarks.data()));
}

void MapManager::SetCenterTarget(int id)
{
    if (id == centre.id)
        return;
    centre = {.id = id};
    if (const MapMark* mark = FindMark(id))
        centre = {id, true, mark->position};
}

void MapManager::SetMapIconCircle(int id, const Vector3& position, float radius, const Colour& colour)
{
    auto circle = std::ranges::find(mapCircles, id, &MapCircle::id);
    if (circle == mapCircles.end())
    {
        if (static_cast<int>(mapCircles.size()) >= PoolManager::MaximumCount)
            return;
        MapIcon* icon = TakeIcon(*circleTemplate, {position.x, CircleHeight, position.z});
        circle = mapCircles.insert(mapCircles.end(), MapCircle{.id = id, .icon = icon});
    }
    circle->position = position;
    circle->radius = radius;
    circle->colorTint = colour;
    circle->lastUpdateTime = Time::Now();
}

// The player's own mark

void MapManager::SetUserMark(const Vector2& viewportPosition)
{
    const Vector3 place = mapCamera->ViewportToWorld({viewportPosition.x, viewportPosition.y, 0.0f});
    SetMapIcon(UserMarkID, MapIconType::UserMark, place, {});
    if (gpsManager)
        gpsManager->SetNewDestination(place.Flat(), GpsLineType::PlayerMark);
}

void MapManager::RemoveUserMark()
{
    MapMark* mark = FindMark(UserMarkID);
    if (!mark)
        return;
    RemoveMark(*mark);
    if (gpsManager)
        gpsManager->DeleteDestination(GpsLineType::PlayerMark);
}

// However high he stands: a tap puts the mark onto the map, far below the streets.
void MapManager::RemoveReachedUserMark()
{
    const MapMark* user = FindMark(UserMarkID);
    const auto player = std::ranges::find(mapMarks, MapIconType::PlayerIcon, &MapMark::type);
    if (user && player != mapMarks.end() && Distance(user->position, player->position.Flat()) < HideUserMarkDistance)
        RemoveUserMark();
}

// Clicks and filters

bool MapManager::GetPressedMark(const Vector3& viewportPosition, MapIconType& type, int& id) const
{
    type = MapIconType::None;
    id = -1;
    const Vector3 point = mapCamera->ViewportToWorld(viewportPosition);
    for (const MapMark& mark : mapMarks)
    {
        if (!mark.isActive || !Contains(AllowedToClickIconTypes(), mark.type))
            continue;
        const Bounds bounds = mark.icon->Renderer().WorldBounds();
        if (!bounds.Contains({point.x, bounds.centre.y, point.z}))
            continue;
        type = mark.type;
        id = mark.id;
        return true;
    }
    return false;
}

void MapManager::AddAllowedToClickIconType(MapIconType type)
{
    if (!Contains(AllowedToClickIconTypes(), type))
        AllowedToClickIconTypes().push_back(type);
}

void MapManager::RemoveAllowedToClickIconType(MapIconType type)
{
    std::erase(AllowedToClickIconTypes(), type);
}

void MapManager::HideIcons(const std::vector<MapIconType>& types)
{
    hidedIconTypes.insert(hidedIconTypes.end(), types.begin(), types.end());
}

void MapManager::ShowIcons(const std::vector<MapIconType>& types)
{
    for (MapIconType type : types)
        if (const auto hidden = std::ranges::find(hidedIconTypes, type); hidden != hidedIconTypes.end())
            hidedIconTypes.erase(hidden);
}

// What is seen

void MapManager::Frame()
{
    const bool isSeen = activeMapCanvas && IsHaveMap() && centre.isKnown;
    mapCamera->Object().SetActive(isSeen);
    if (!activeMapCanvas || !IsHaveMap())
        return;
    if (isSeen)
        mapView.MoveCamera(*mapCamera, centre.position, input, surface);
    RemoveReachedUserMark();
    ShowMarks();
    ShowCircles();
}

void MapManager::ShowMarks()
{
    for (size_t i = mapMarks.size(); i-- > 0;)
    {
        MapMark& mark = mapMarks[i];
        if (mark.id != -1 && mark.type != MapIconType::UserMark && Time::Now() - mark.lastUpdateTime > IconLifeTime)
            RemoveMark(mark);
        else if (centre.isKnown)
            ShowMark(mark);
    }
    PushMarksApart();
}

// Each frame from where they belong, so that they stand still.
void MapManager::PushMarksApart()
{
    crowd.clear();
    for (const MapMark& mark : mapMarks)
        if (mark.isActive && mark.spritePack->givesWay && mark.currentState == MapSpriteState::Icon)
        {
            SceneObject& object = mark.icon->Object();
            crowd.push_back({&object, object.Position(), IconRadius * object.LocalScale().x});
        }
    for (int pass = 0; pass < 4; ++pass)
        for (size_t i = 0; i < crowd.size(); ++i)
            for (size_t j = i + 1; j < crowd.size(); ++j)
                PushApart(crowd[i], crowd[j]);
    for (const CrowdedIcon& icon : crowd)
        if (icon.isPushed)
            icon.object->SetPosition(icon.place);
}

void MapManager::PushApart(CrowdedIcon& a, CrowdedIcon& b)
{
    const Vector3 way = (b.place - a.place).Flat();
    const float room = a.radius + b.radius;
    if (way.SquaredLength() >= room * room)
        return;
    const float distance = way.Length();
    const Vector3 push = (distance > 0.0f ? way / distance : Vector3::Right) * ((room - distance) * 0.5f);
    a.place -= push;
    b.place += push;
    a.isPushed = b.isPushed = true;
}

void MapManager::ShowMark(MapMark& mark)
{
    mark.isActive = mark.type == neededIconType || !Contains(hidedIconTypes, mark.type);
    SceneObject& object = mark.icon->Object();
    object.SetActive(mark.isActive);
    if (!mark.isActive)
        return;

    const MapSpriteState state = StateOf(mark);
    const MapSprite& look = mark.spritePack->LookFor(state);
    if (state != mark.currentState)
        mark.icon->SetMapSprite(look);
    mark.currentState = state;
    Blink(mark, look);

    const bool isArrow = state == MapSpriteState::Arrow;
    const Vector3 nowAt = object.Position();
    const MapView::Pose pose =
        isArrow ? mapView.ArrowPose(*mapCamera, mark.position, centre.position, look.canRotate)
                : mapView.IconPose(*mapCamera, mark.position, mark.rotation, look, mark.spritePack->orderValue, nowAt);
    const bool isStanding = !isArrow && mapView.IsPerspective() && look.perspectiveLookOnCamera;
    mark.icon->SetIconState(isStanding ? MapIconState::LookOnCamera : MapIconState::Flat);
    object.SetPose(pose.position, pose.rotation);
    object.SetLocalScale(Vector3::One * mapView.MarkScale(*mapCamera, look, nowAt));
}

MapSpriteState MapManager::StateOf(const MapMark& mark) const
{
    if (mapView.DrawsArrows() && mark.spritePack->arrowWhenOffscreen &&
        mapView.IsOutOfView(*mapCamera, mark.position, centre.position))
        return MapSpriteState::Arrow;
    return highlitedMarkID != -1 && mark.id == highlitedMarkID ? MapSpriteState::HighlightedIcon : MapSpriteState::Icon;
}

void MapManager::Blink(MapMark& mark, const MapSprite& look)
{
    if (look.extraColorChangeDelay <= 0.0f || look.extraColors.empty() ||
        Time::UnscaledNow() < mark.lastChangeColorTime)
        return;
    mark.lastChangeColorTime = Time::UnscaledNow() + look.extraColorChangeDelay;
    mark.currentColorIndex = (mark.currentColorIndex + 1) % look.extraColors.size();
    mark.icon->Renderer().SetColour(look.extraColors[mark.currentColorIndex]);
}

void MapManager::ShowCircles()
{
    for (size_t i = mapCircles.size(); i-- > 0;)
    {
        const MapCircle& circle = mapCircles[i];
        if (Time::Now() - circle.lastUpdateTime > CirclesLifeTime)
        {
            poolManager->ReturnToPool(circle.icon);
            mapCircles.erase(mapCircles.begin() + static_cast<ptrdiff_t>(i));
            continue;
        }
        circle.icon->Object().SetPose({circle.position.x, CircleHeight, circle.position.z}, {});
        circle.icon->Object().SetLocalScale(Vector3::One * circle.radius);
        circle.icon->Renderer().SetColour(ColourOf(circle));
    }
}

// Many that lie on each other would hide the map, so those of one kind share the strength of one.
Colour MapManager::ColourOf(const MapCircle& circle) const
{
    const auto overlaps = [&circle](const MapCircle& other)
    {
        return other.radius == circle.radius && other.colorTint == circle.colorTint &&
               Distance(other.position.Flat(), circle.position.Flat()) < 2.0f * circle.radius;
    };
    const auto count = static_cast<float>(std::ranges::count_if(mapCircles, overlaps));
    Colour colour = circle.colorTint;
    colour.a = 1.0f - std::pow(1.0f - colour.a, 1.0f / count);
    return colour;
}

// Locations

void MapManager::OnSceneLoaded(const SceneEventParametrs& parametrs)
{
    const SceneContainer& container = *parametrs.sceneContainer;
    if (container.sceneType != SceneType::Location)
        return;
    noMapData = !container.meshMapTemplate && !container.mapTexture.texture;
    if (container.meshMapTemplate)
        surface.ShowModel(*container.meshMapTemplate, Object());
    else if (container.mapTexture.texture)
        surface.ShowPicture(container.mapTexture, mapShader, Object());
    else
        surface.ShowModel(*defaultMapTemplate, Object());
    if (activeMapCanvas)
        MapCanvasInFocus(*activeMapCanvas);

    const MapPlacesHelper* places = parametrs.scene->FindComponent<MapPlacesHelper>();
    if (!places)
        return;
    for (const MapPlace& place : places->places)
        if (place.iconType != MapIconType::None && place.placePoint)
            SetMapIcon(-1, place.iconType, place.placePoint->Position(), place.placePoint->Rotation());
}

void MapManager::OnSceneUnloaded(const SceneEventParametrs& parametrs)
{
    if (parametrs.sceneContainer->sceneType != SceneType::Location)
        return;
    RemoveUserMark();
    for (size_t i = mapMarks.size(); i-- > 0;)
        if (mapMarks[i].id == -1)
            RemoveMark(mapMarks[i]);
}
