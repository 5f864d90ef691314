/*
 * Accepts calls to the player's phone and drops them: nothing is stored, so there is nothing to
 * pick up or cancel.
 */
#include "Engine/Objects/ComponentClass.h"
#include "Mission/PlayerPhone/IPlayerPhoneManager.h"

// Nobody calls.
class StandinPlayerPhoneManager final : public Component, public IPlayerPhoneManager
{
public:
    void PickupPhone() override {}
    void CancelIncomingCall() override {}
    void AddIncomingCall(IncomingCall) override {}
};
static const ComponentClass<StandinPlayerPhoneManager> componentClass{"PlayerPhoneManager", Singleton};
