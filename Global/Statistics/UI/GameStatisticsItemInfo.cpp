#include "Global/Statistics/UI/GameStatisticsItemInfo.h"

std::string GameStatisticsItemInfo::ValueText() const
{
    if (!data->multiValue)
        return std::to_string(rate) + (total > 0 ? "/" + std::to_string(total) : "");
    if (rates.empty())
        return "-";
    std::string_view favourite;
    float most = 0.0f;
    for (const auto& [key, count] : rates)
        if (count > most)
        {
            most = count;
            favourite = key;
        }
    const auto description = descriptions.find(favourite);
    if (description != descriptions.end() && !description->second.empty())
        return description->second;
    return std::string(favourite.substr(favourite.rfind('/') + 1));
}
