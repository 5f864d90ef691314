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
    virtual void OnPDOLooted() = 0;
};
