#include "Mission/Player/SimplePlayerPresenter.h"

static const ComponentClass<SimplePlayerPresenter> componentClass{"SimplePlayerPresenter"};
