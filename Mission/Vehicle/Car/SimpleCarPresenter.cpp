#include "Mission/Vehicle/Car/SimpleCarPresenter.h"

static const ComponentClass<SimpleCarPresenter> componentClass{"SimpleCarPresenter"};
