#pragma once

class PseudoDynamicObject;

// Told by the things in the streets.
class IPDOReceiver
{
public:
    virtual ~IPDOReceiver() = default;

    // Switched on or off with its sector.
    virtual void OnTogglePDO(PseudoDynamicObject& prop, bool status) = 0;

    // From now on physics moves it.
    virtual void OnPDOBecomeDynamic(PseudoDynamicObject& prop) = 0;

    // Remembered beyond the location and the run of the game. Infinite when nobody has looted it yet.
    virtual void OnPDOLooted(const PseudoDynamicObject& prop) = 0;
    virtual double SecondsSinceLooted(const PseudoDynamicObject& prop) const = 0;
};
