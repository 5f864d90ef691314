#pragma once

#include "Engine/Interface/Mask.h"
#include "Engine/Interface/Text.h"
#include "Engine/Objects/SceneObject.h"
#include "Engine/Picture/Sprite.h"

#include <fmt/format.h>

#include <algorithm>
#include <string>
#include <vector>

// Looks at all elements that can be seen below an object. Words must fit without becoming much smaller, all must lie on
// the screen, and an element may cover another one only as a whole, or when it is a part of it.
class LayoutCheck
{
public:
    static std::vector<std::string> FaultsOf(const SceneObject& root, Vector2 screen)
    {
        LayoutCheck check;
        for (const Graphic* graphic : root.GetAllInChildren<Graphic>())
            check.Add(*graphic, screen);
        if (check.seen.empty())
            check.faults.push_back(NameOf(root) + " isn't to be seen");
        for (size_t i = 0; i < check.seen.size(); ++i)
            for (size_t k = i + 1; k < check.seen.size(); ++k)
                check.Compare(check.seen[i], check.seen[k]);
        return std::move(check.faults);
    }

private:
    struct Element
    {
        const SceneObject* object;
        Vector2 low;
        Vector2 high;
    };

    void Add(const Graphic& graphic, Vector2 screen)
    {
        if (!graphic.IsEnabled() || graphic.GetColour().a == 0.0f)
            return;
        if (const Text* text = dynamic_cast<const Text*>(&graphic))
            CheckWords(*text);
        const auto corners = graphic.GetRect().WorldCorners();
        Element element{&graphic.Object(), {corners[0].x, corners[0].y}, {corners[2].x, corners[2].y}};
        CutOff(element);
        const Vector2 size = element.high - element.low;
        if (size.x <= 0.0f || size.y <= 0.0f)
            return;
        if (size.x >= screen.x * 0.9f && size.y >= screen.y * 0.9f)
            return; // lies over the whole screen
        if (element.low.x < -1.0f || element.low.y < -1.0f || element.high.x > screen.x + 1.0f ||
            element.high.y > screen.y + 1.0f)
            faults.push_back(NameOf(*element.object) + " reaches out of the screen");
        seen.push_back(element);
    }

    // What lies outside of a mask can't be seen.
    static void CutOff(Element& element)
    {
        for (const SceneObject* object = element.object->Parent(); object; object = object->Parent())
            if (object->Get<Mask>())
            {
                const auto mask = object->Get<LayoutRect>()->WorldCorners();
                element.low = {std::max(element.low.x, mask[0].x), std::max(element.low.y, mask[0].y)};
                element.high = {std::min(element.high.x, mask[2].x), std::min(element.high.y, mask[2].y)};
            }
    }

    void CheckWords(const Text& text)
    {
        constexpr float Smallest = 0.7f; // of the size that the layout gives
        Text& changed = const_cast<Text&>(text);
        const float size = text.FontSize();
        changed.SetFontSize(size * Smallest);
        const Vector2 room = text.GetRect().Size();
        const Vector2 needed = text.PreferredSize(room.x);
        if (needed.x > room.x + 1.0f || needed.y > room.y + 1.0f)
            faults.push_back(fmt::format("{} is too small for \"{}\"", NameOf(text.Object()), text.GetText()));
        changed.SetFontSize(size);
    }

    void Compare(const Element& a, const Element& b)
    {
        constexpr float Touching = 2.0f; // pixels that don't matter
        const auto covers = [](const Element& big, const Element& small)
        {
            return big.low.x <= small.low.x + Touching && big.low.y <= small.low.y + Touching &&
                   big.high.x >= small.high.x - Touching && big.high.y >= small.high.y - Touching;
        };
        const bool isApart = a.high.x <= b.low.x + Touching || b.high.x <= a.low.x + Touching ||
                             a.high.y <= b.low.y + Touching || b.high.y <= a.low.y + Touching;
        if (!isApart && !covers(a, b) && !covers(b, a) && !a.object->IsBelow(*b.object) &&
            !b.object->IsBelow(*a.object))
            faults.push_back(NameOf(*a.object) + " overlaps " + NameOf(*b.object));
    }

    static std::string NameOf(const SceneObject& object)
    {
        return (object.Parent() ? NameOf(*object.Parent()) + "/" : "") + object.Name();
    }

    std::vector<Element> seen;
    std::vector<std::string> faults;
};
