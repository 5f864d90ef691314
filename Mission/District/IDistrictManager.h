#pragma once

#include "Bindero/Core/IBean.h"

#include <string>

class CarForSpawn;

// Who lives and drives where. Each call draws anew.
class IDistrictManager : public virtual IBean
{
public:
    virtual const std::string& GetPedestrianForSector(int sector) = 0;
    virtual const CarForSpawn& GetCarForSector(int sector) = 0;
};
