#pragma once

#include <string>
#include <vector>

// The program from its command line to its last log line.
namespace GameLoop
{
// Returns the exit status: 0 when no error was logged.
int Run(const std::vector<std::string>& arguments);
}
