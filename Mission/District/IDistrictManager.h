#pragma once

#include "Bindero/Core/IBean.h"

#include <string>

class CarForSpawn;

// Who lives and drives where. Each call draws anew. Fails for a sector that the location doesn't have.
class IDistrictManager : public virtual IBean
{
public:
    // The character's key; empty where nobody lives.
    virtual const std::string& GetPedestrianForSector(int sector) = 0;

    // None where nobody drives.
    virtual const CarForSpawn* GetCarForSector(int sector) = 0;
};
