/*
 * Turns the exception being handled into a line for the log and, if one is set, for the listener.
 */
#include "Engine/Objects/ErrorBoundary.h"

#include "Engine/Log/Log.h"
#include "Engine/Objects/Component.h"
#include "Engine/Objects/ExceptionListener.h"

#include <atomic>
#include <exception>
#include <filesystem>

static std::atomic<ExceptionListener> exceptionListener = nullptr;

void SetExceptionListener(ExceptionListener listener)
{
    exceptionListener = listener;
}

void ReportException(std::string_view place)
{
    std::string reason = "unknown exception";
    std::string toldReason = reason; // without the player's folders, in which his name may stand
    try
    {
        // Throws the current exception again to sort it by type. Outside a catch block this would
        // end the program.
        throw;
    }
    catch (const std::filesystem::filesystem_error& error)
    {
        reason = error.what();
        toldReason = error.code().message();
    }
    catch (const std::exception& error)
    {
        reason = toldReason = error.what();
    }
    catch (...)
    {
    }
    Log::Error("{}: {}", place, reason);
    // Read once, so that another thread can't set it to null between the check and the call.
    if (const ExceptionListener listener = exceptionListener)
        listener(fmt::format("{}: {}", place, toldReason));
}

void ReportException(const Component& component, std::string_view callback)
{
    ReportException(component.ToText() + " in " + std::string(callback));
}
