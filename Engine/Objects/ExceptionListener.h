#pragma once

#include <string>

// Hears of each exception that was caught and logged, on the thread on which it was. None stops listening.
using ExceptionListener = void (*)(const std::string& text);
void SetExceptionListener(ExceptionListener listener);
