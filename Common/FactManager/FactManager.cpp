/*
 * Registers the mission's receivers with the global manager after injection.
 */
#include "Common/FactManager/FactManager.h"

static const ComponentClass<FactManager> componentClass{"FactManager"};

void FactManager::PostResolved()
{
    globalFactManager->AddReceivers(this, {receivers.begin(), receivers.end()});
}
