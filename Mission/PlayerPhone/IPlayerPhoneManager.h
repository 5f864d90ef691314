#pragma once

#include "Bindero/Core/IBean.h"

#include <functional>
#include <string>

class Sprite;

struct IncomingCall
{
    std::function<void()> confirmAction; // without one the call is refused
    std::function<void()> cancelAction;
    Sprite* icon = nullptr;
    std::string message;
    float callTime = 0.0f; // seconds of game time until it rings
};

class IPlayerPhoneManager : public virtual IBean
{
public:
    virtual void PickupPhone() = 0;
    virtual void CancelIncomingCall() = 0;
    virtual void AddIncomingCall(IncomingCall call) = 0;
};
