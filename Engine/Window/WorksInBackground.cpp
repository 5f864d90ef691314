#include "Engine/Objects/ComponentClass.h"
#include "Engine/Window/Window.h"

// While this is switched on, as by a loading screen, the game goes on though another window has the keyboard.
class WorksInBackground final : public Component
{
public:
    void SwitchedOn() override { Window::busy.Add(*this); }
    void SwitchedOff() override { Window::busy.Remove(*this); }
};
static const ComponentClass<WorksInBackground> componentClass{"WorksInBackground"};
