#pragma once

#include <vector>

struct QuestReferencesContainer;

// Shows the player where they are. For each frame.
void MarkEnemies(const QuestReferencesContainer& references, const std::vector<int>& ids);
