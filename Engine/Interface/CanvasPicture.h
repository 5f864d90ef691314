#pragma once

#include "Engine/Interface/Graphic.h"
#include "Engine/Picture/Painter.h"

class Canvas;
class CanvasGroup;

// What one canvas looks like, kept from frame to frame. Only what changed is written anew.
class CanvasPicture
{
public:
    explicit CanvasPicture(Canvas& canvas) : canvas(canvas) {}

    // Finds out anew what there is to be seen.
    void TreeChanged() { isTreeKnown = false; }

    // Brings the picture in line with its elements.
    void Update();

    // Makes all elements anew with the next picture.
    void DrawAnew();

    // For Painter's projection of the screen or of the canvas's camera.
    void Draw();

    // Calls visit(graphic) for those that the point of the screen lies on, topmost first, until it returns true.
    template <class Visitor>
    bool VisitAt(Vector2 point, Visitor&& visit)
    {
        ReadTree();
        for (size_t i = items.size(); i-- > 0;)
            if (IsSeenAt(items[i], point) && visit(*items[i].graphic))
                return true;
        return false;
    }

private:
    struct Item
    {
        Graphic* graphic;
        int mask;  // -1 for none
        int group; // -1 for none
        size_t firstQuad;
        size_t quadCount;
    };

    // A rectangle that cuts off what is outside, within another one.
    struct Mask
    {
        LayoutRect* rect;
        int around;
    };

    // What is more transparent than the rest.
    struct Group
    {
        CanvasGroup* group;
        int around;
        float alpha; // with that of the groups around it
        bool hasChanged;
    };

    // Quads in a row that share texture and mask.
    struct Batch
    {
        Ref<Texture> texture;
        int mask;
        size_t firstQuad;
        size_t quadCount;
    };

    void ReadTree();
    void Read(SceneObject& object, int mask, int group);
    void ReadAlphas();
    void Write(const Item& item);
    void MakeBatches();
    bool IsSeenAt(const Item& item, Vector2 point) const;
    Rect ClipOf(int mask) const;

    Canvas& canvas;
    std::vector<Item> items;
    std::vector<Mask> masks;
    std::vector<Group> groups;
    std::vector<Batch> batches;
    std::vector<PaintVertex> vertices;
    std::vector<uint32_t> indexes;
    PaintMesh mesh;
    float scale = 0.0f;
    bool isTreeKnown = false;
};
