#include "Common/PanelManager/BlackScreenView.h"

static const ComponentClass<BlackScreenView> componentClass{"BlackScreenView"};
