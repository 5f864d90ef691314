#pragma once

#include <cstdint>
#include <stdexcept>
#include <string>
#include <vector>

// What the command line asks for.
struct Options
{
    bool isHeadless = false;
    double seconds = 0.0; // 0: until the game ends
    std::string screenshot;
    std::string demo;
    std::string scene;
    std::string saveFolder;
    int width = 1280;
    int height = 720;
    uint64_t seed = 0;       // 0: always the same when headless or in a demo, else another each time
    double frameRate = 60.0; // of headless runs and demos
    bool logsAnalytics = false;
    bool logsSounds = false;
    std::string recording; // of the sound
    bool isHelp = false;
    bool checksContent = false;
    std::string show; // an entry of the catalogue

    // Fails with an OptionError.
    static Options Parse(const std::vector<std::string>& arguments);

    static const char* Help();
};

class OptionError : public std::runtime_error
{
public:
    using std::runtime_error::runtime_error;
};
