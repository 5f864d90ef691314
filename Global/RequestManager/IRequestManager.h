#pragma once

#include "Bindero/Core/IBean.h"
#include "Common/EventController/IEventController.h"
#include "Global/RequestManager/BaseResponse.h"

#include <functional>

class OnInitializedRequestManagerEvent : public BaseEvent
{
};
struct RequestManagerEventParameters
{
};

// Talks to the game's own web service.
class IRequestManager : public virtual IBean,
                        public IEventController<OnInitializedRequestManagerEvent, RequestManagerEventParameters>
{
public:
    // Calls back once, on the main thread, whatever happens; at once when no server is asked.
    virtual void GetServerTimeRequest(std::function<void(const GetTimeResponse&)> callback,
                                      EventContextType contextType) = 0;

    // An access token is known, or none is needed.
    virtual bool IsInitialized() const = 0;
};
