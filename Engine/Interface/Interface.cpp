#include "Engine/Interface/Interface.h"

#include "Engine/Data/Templates.h"
#include "Engine/Interface/Atlas.h"
#include "Engine/Interface/AutoLayout.h"
#include "Engine/Interface/Button.h"
#include "Engine/Interface/Canvas.h"
#include "Engine/Interface/CanvasPicture.h"
#include "Engine/Interface/Text.h"
#include "Engine/Picture/CameraPicture.h"
#include "Engine/Picture/Picture.h"

namespace
{
// Draws the canvases that stand before a camera.
class CanvasFeature final : public RenderFeature, public RenderPass
{
public:
    CanvasFeature() { SetEvent(Event::AfterTransparents); }

    bool IsEffect() const override { return false; }

    void Collect(const Camera& camera, std::vector<RenderPass*>& passes) override
    {
        for (const Canvas* canvas : Canvas::InOrder())
            if (canvas->Root().GetCamera() == &camera)
                return passes.push_back(this);
    }

    void Draw(CameraPicture& picture) override
    {
        for (Canvas* canvas : Canvas::InOrder())
            if (canvas->Root().GetCamera() == &picture.GetCamera())
                canvas->GetPicture().Draw();
    }
};
CanvasFeature canvasFeature;
}

Interface::Interface()
{
    RenderFeature::Add(canvasFeature);
    Scenes::OnFailed.Add(&Interface::ShowFailure);
    Scenes::OnLoading.Add(&Interface::HideFailure);
}

Interface::~Interface()
{
    RenderFeature::Remove(canvasFeature);
    moves.clear();
    Atlas::Clear();
}

void Interface::ShowFailure(const SceneLoading& loading)
{
    SceneObject& notice = SceneObject::Copy(Templates::Get("Interface/Failure"));
    notice.GetInChildren<Text>()->SetText(loading.Error());
    notice.GetInChildren<Button>()->onClick.Add({&notice, &SceneObject::Destroy});
    failure = &notice;
}

void Interface::HideFailure(const SceneLoading&)
{
    if (failure)
        failure->Destroy();
}

std::vector<SceneObject*> Interface::ElementsAt(Vector2 point)
{
    std::vector<SceneObject*> result;
    const auto& canvases = Canvas::InOrder();
    for (size_t i = canvases.size(); i-- > 0;)
        canvases[i]->GetPicture().VisitAt(point,
                                          [&](const Graphic& graphic)
                                          {
                                              result.push_back(&graphic.Object());
                                              return false;
                                          });
    return result;
}

void Interface::TreeChanged()
{
    for (Canvas* canvas : Canvas::InOrder())
        canvas->GetPicture().TreeChanged();
    hasPictureChanged = true;
}

void Interface::WatchMoves(SceneObject& object, bool watch)
{
    object.ReportMoves(watch ? &moves : nullptr);
}

void Interface::BeginFrame()
{
    FitCanvases();
    pointerEvents.BeginFrame();
    keyControls.Update();
}

void Interface::FitCanvases()
{
    for (Canvas* canvas : Canvas::InOrder())
        canvas->Fit();
}

void Interface::BeforeDraw()
{
    FitCanvases(); // cameras may have moved
    AutoLayout::LayoutAll();
    UpdatePictures();
}

void Interface::UpdatePictures()
{
    for (const Ref<SceneObject>& moved : moves)
        if (moved)
            for (const auto& component : moved->Components())
                if (void* graphic = component->Class().Cast(*component, KeyOf<Graphic>()))
                {
                    static_cast<Graphic*>(graphic)->hasMoved = true;
                    hasPictureChanged = true;
                }
    moves.clear();
    if (!hasPictureChanged)
        return;
    hasPictureChanged = false;
    // A full atlas is emptied on the way, and what was drawn before has lost its letters then.
    for (int round = 0; round < 2; ++round)
    {
        const int generation = Atlas::Generation();
        for (Canvas* canvas : Canvas::InOrder())
            canvas->GetPicture().Update();
        if (Atlas::Generation() == generation)
            return;
        for (Canvas* canvas : Canvas::InOrder())
            canvas->GetPicture().DrawAnew();
    }
}

void Interface::Draw()
{
    if (!Picture::IsDrawing())
        return;
    Painter::SetProjection(Painter::ScreenProjection());
    for (Canvas* canvas : Canvas::InOrder())
        if (!canvas->Root().GetCamera())
            canvas->GetPicture().Draw();
}
