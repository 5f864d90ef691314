#include "Engine/Objects/ErrorBoundary.h"

#include "Engine/Log/Log.h"
#include "Engine/Objects/Component.h"
#include "Engine/Objects/ExceptionListener.h"

#include <atomic>
#include <exception>

static std::atomic<ExceptionListener> exceptionListener = nullptr;

void SetExceptionListener(ExceptionListener listener)
{
    exceptionListener = listener;
}

void ReportException(std::string_view place)
{
    std::string text(place);
    try
    {
        throw;
    }
    catch (const std::exception& error)
    {
        text += fmt::format(": {}", error.what());
    }
    catch (...)
    {
        text += ": unknown exception";
    }
    Log::Error("{}", text);
    if (const ExceptionListener listener = exceptionListener)
        listener(text);
}

void ReportException(const Component& component, std::string_view callback)
{
    ReportException(component.ToText() + " in " + std::string(callback));
}
