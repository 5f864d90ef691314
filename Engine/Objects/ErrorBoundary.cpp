#include "Engine/Objects/ErrorBoundary.h"

#include "Engine/Log/Log.h"
#include "Engine/Objects/Component.h"

#include <exception>

void ReportException(std::string_view place)
{
    try
    {
        throw;
    }
    catch (const std::exception& error)
    {
        Log::Error("{}: {}", place, error.what());
    }
    catch (...)
    {
        Log::Error("{}: unknown exception", place);
    }
}

void ReportException(const Component& component, std::string_view callback)
{
    ReportException(component.ToText() + " in " + std::string(callback));
}
