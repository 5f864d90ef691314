#include "Global/VFX/BaseVFXRendererController.h"

// A glow that shines by itself for as long as its instance is out of the pool.
class HaloRendererController final : public BaseVFXRendererController
{
};
static const ComponentClass<HaloRendererController> haloClass{"HaloRendererController"};

// An effect that is only a mesh or a light needs no more than the base.
static const ComponentClass<BaseVFXRendererController> plainControllerClass{"BaseVFXRendererController"};
