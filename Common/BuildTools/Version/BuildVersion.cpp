#include "Common/BuildTools/Version/BuildVersion.h"

const std::string& BuildVersion::Version()
{
    static const std::string version = GAME_VERSION;
    return version;
}
