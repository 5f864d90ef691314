#include "Engine/Picture/PoseHistory.h"

#include <algorithm>

void PoseHistory::BeginPicture()
{
    std::erase_if(entries, [this](const auto& entry) { return entry.second.picture != picture; });
    ++picture;
}

void PoseHistory::Exchange(const void* renderer, std::span<Vector4> rows)
{
    Entry& entry = entries[renderer];
    entry.picture = picture;
    if (entry.rows.size() == rows.size())
        std::ranges::swap_ranges(entry.rows, rows);
    else
        entry.rows.assign(rows.begin(), rows.end());
}
