#pragma once

#include "Common/Clothes/ClothesInfo.h"
#include "Common/PanelManager/IView.h"

// A character that the player can be.
struct PersTypeEntry
{
    PersType type = PersType::Default;
    std::string title; // text keys
    std::string description;

    void Describe(Fields& fields) { fields("type", type)("title", title)("description", description); }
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
    virtual void UpdateView(const PersTypeEntry& entry) = 0;
};
