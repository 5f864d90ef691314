#pragma once

#include <string_view>

class Component;

// Logs the exception that is being handled, with the place where it came from.
void ReportException(std::string_view place);
void ReportException(const Component& component, std::string_view callback);

// Runs something whose exceptions must not reach the caller; they are logged.
template <class Function>
bool Guarded(std::string_view place, Function&& function)
{
    try
    {
        function();
        return true;
    }
    catch (...)
    {
        ReportException(place);
        return false;
    }
}

template <class Function>
bool Guarded(const Component& component, std::string_view callback, Function&& function)
{
    try
    {
        function();
        return true;
    }
    catch (...)
    {
        ReportException(component, callback);
        return false;
    }
}
