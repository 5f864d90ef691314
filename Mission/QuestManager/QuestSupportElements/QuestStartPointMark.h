#pragma once

#include "Engine/Objects/Component.h"

// Where a quest begins, and how the player stands there. One among the tasks of each quest.
class QuestStartPointMark final : public Component
{
};
