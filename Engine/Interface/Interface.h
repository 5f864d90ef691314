#pragma once

#include "Engine/Interface/KeyControls.h"
#include "Engine/Interface/PointerEvents.h"
#include "Engine/Objects/Scene.h"
#include "Engine/World.h"

// Keeps all canvases laid out and draws them.
class Interface final : public EngineSystem
{
public:
    Interface();
    ~Interface() override;

    // The elements that a point of the screen lies on, topmost first.
    static std::vector<SceneObject*> ElementsAt(Vector2 point);

    void BeginFrame() override;
    void BeforeDraw() override;
    void Draw() override;

    // For elements: something came, went or lies elsewhere; something looks different; an object must be watched.
    static void TreeChanged();
    static void PictureChanged() { hasPictureChanged = true; }
    static void WatchMoves(SceneObject& object, bool watch);

private:
    static void FitCanvases();
    static void UpdatePictures();

    // What a broken file should have shown is missing: says so on the screen until it is tapped, or tried again.
    static void ShowFailure(const SceneLoading& loading);
    static void HideFailure(const SceneLoading&);

    static inline bool hasPictureChanged = false;
    static inline Ref<SceneObject> failure;
    static inline MoveList moves;

    PointerEvents pointerEvents;
    KeyControls keyControls;
};
