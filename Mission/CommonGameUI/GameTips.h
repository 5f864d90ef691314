#pragma once

#include "Bindero/Core/Inject.h"

#include <string_view>

class ICommonGameView;
class IPreferenceManager;

// Tips that are shown once in the life of the game. Their names are also the keys under which it is kept whether they
// still wait.
class GameTips final
{
public:
    GameTips();

    void Prepare();
    bool IsWaiting(std::string_view tip) const;
    void Show(std::string_view tip);

    // Its advice no longer helps.
    void Close(std::string_view tip);

private:
    Inject<ICommonGameView> view;
    Inject<IPreferenceManager> preferenceManager;
};
