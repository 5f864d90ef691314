#pragma once

#include "Common/Database/ContentNames.h"
#include "Engine/Data/Fields.h"
#include "Engine/Data/NamedEnum.h"

#include <string>
#include <vector>

// How the view points at an element.
NAMED_ENUM(TutorialPointerType, Default = 0, ForMove = 100, ForFight = 300, ForShoot = 400, ForReload = 450,
           ForDriving = 500, ForOpenWeaponSelector = 600, ForPauseShop = 700)

// A step: one element of the interface, and what the player shall do with it.
struct TutorialScenarioElement
{
    std::string uiElementKey; // the agentKey of the element
    TutorialPointerType pointerType = TutorialPointerType::Default;
    std::string descriptionKey;      // of the text
    std::string mouseDescriptionKey; // of another one for who plays by mouse and keys
    bool waitSidedRelease = false;   // goes on when a quest says so, not when the player has done it
    std::string analyticsKey;
    bool pauseGame = false;

    void Describe(Fields& fields)
    {
        fields("UIElementKey", uiElementKey)("PointerType", pointerType);
        fields("DescriptionKey", descriptionKey, ContentNames::Text);
        fields("MouseDescriptionKey", mouseDescriptionKey, ContentNames::Text);
        fields("WaitSidedRelease", waitSidedRelease)("AnalyticsKey", analyticsKey)("PauseGame", pauseGame);
    }
};

struct Scenario
{
    std::vector<TutorialScenarioElement> scenarioElements; // at least one
    bool canSkipped = false;                               // by a button on each step
    bool isGameTutorial = false; // helps players who get stuck to skip it, and leads into the open city

    bool isPassed = false; // in this run of the game

    void Describe(Fields& fields)
    {
        fields("ScenarioElements", scenarioElements)("CanSkipped", canSkipped)("IsGameTutorial", isGameTutorial);
    }
};

// Begins with a scene, in the first run of the game.
struct TutorialScenario : Scenario
{
    std::string scenarioScene;

    void Describe(Fields& fields)
    {
        Scenario::Describe(fields);
        fields("ScenarioScene", scenarioScene);
    }
};

// Begins when a quest wants it.
struct CustomScenario : Scenario
{
    std::string customScenarioType;

    void Describe(Fields& fields)
    {
        Scenario::Describe(fields);
        fields("CustomScenarioType", customScenarioType);
    }
};
