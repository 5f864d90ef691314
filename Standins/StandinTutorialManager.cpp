/*
 * Takes its whole behaviour from QuietTutorial and makes it available as a component.
 */
#include "Engine/Objects/ComponentClass.h"
#include "Global/Testing/QuietTutorial.h"

class StandinTutorialManager final : public Component, public QuietTutorial
{
};
static const ComponentClass<StandinTutorialManager> componentClass{"TutorialManager", Singleton};
