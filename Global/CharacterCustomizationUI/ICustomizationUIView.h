#pragma once

#include "Common/Clothes/ClothesInfo.h"
#include "Common/PanelManager/IView.h"
#include "Engine/Picture/Sprite.h"

// A character that the player can be.
struct PersTypeEntry
{
    PersType type = PersType::Default;
    Sprite* icon = nullptr; // on its button
    std::string title;      // text keys
    std::string description;

    void Describe(Fields& fields) { fields("type", type)("icon", icon)("title", title)("description", description); }
};

class ICustomizationUIController : public virtual IUIController
{
public:
    // Shows one of the characters, by its place among them.
    virtual void OnTypeButtonClick(int index) = 0;

    // Takes the one that is shown.
    virtual void OnSelectButtonClick() = 0;

    // Whether there is a choice at all.
    virtual bool CustomizationNeeded() const = 0;
    virtual void OpeningInterruption() = 0;
};

class ICustomizationUIView : public virtual IView
{
public:
    virtual void SetButtonIcon(size_t index, Sprite* icon) = 0;
    virtual void UpdateView(const PersTypeEntry& entry) = 0;
};
