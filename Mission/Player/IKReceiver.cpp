#include "Mission/Player/IKReceiver.h"

static const ComponentClass<IKReceiver> componentClass{"IKReceiver"};

void IKReceiver::AnimatorIK(int layer)
{
    if (ikReactable)
        ikReactable->ProcessPlayerAnimatorIK(layer);
}
