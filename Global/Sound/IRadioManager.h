#pragma once

#include "Bindero/Core/IBean.h"

class SpriteImage;
class Text;

// The radio of cars.
class IRadioManager : public virtual IBean
{
public:
    virtual void SetActiveRadio(bool status) = 0;

    // To the next or the previous one.
    virtual void SwitchStation(bool nextStation) = 0;

    // Shows the current station.
    virtual void FillContentForRadioView(SpriteImage& radioIcon, Text& radioName) const = 0;
};
