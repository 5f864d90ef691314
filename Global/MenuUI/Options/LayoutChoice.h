#pragma once

#include "Engine/Interface/SpriteImage.h"
#include "Engine/Objects/SceneObject.h"

#include <algorithm>
#include <vector>

// Pictures of the ways to steer, of which the player sees one at a time.
struct LayoutChoice
{
    // Set by designers
    std::vector<Ref<SceneObject>> panels;
    std::vector<Ref<SpriteImage>> points; // one for each panel
    Ref<SceneObject> previousButton;
    Ref<SceneObject> nextButton;

    int current = 0;

    void Show(int index)
    {
        const int last = static_cast<int>(panels.size()) - 1;
        current = std::clamp(index, 0, last);
        for (int i = 0; i <= last; ++i)
        {
            panels[i]->SetActive(i == current);
            points[i]->SetAlpha(i == current ? 1.0f : 0.3f);
        }
        previousButton->SetActive(current > 0);
        nextButton->SetActive(current < last);
    }

    void Describe(Fields& fields)
    {
        fields("panels", panels)("points", points)("previousButton", previousButton)("nextButton", nextButton);
    }
};
