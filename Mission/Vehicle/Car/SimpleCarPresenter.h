#pragma once

#include "Mission/Vehicle/Car/CarPresenter.h"

// A car in traffic, which is moved along its road by hand.
class SimpleCarPresenter final : public CarPresenter, public ISimpleCarPresenter
{
};
