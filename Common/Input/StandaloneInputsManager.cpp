#include "Bindero/Core/Inject.h"
#include "Common/Input/IInputManager.h"
#include "Engine/Objects/Component.h"
#include "Engine/Objects/ComponentClass.h"

// Lets all controls on the screen work.
class StandaloneInputsManager final : public Component, public IPostResolved
{
public:
    void PostResolved() override { inputManager->SetStandaloneInputsStatus(false); }

private:
    Inject<IInputManager> inputManager;
};
static const ComponentClass<StandaloneInputsManager> componentClass{"StandaloneInputsManager", Singleton};
