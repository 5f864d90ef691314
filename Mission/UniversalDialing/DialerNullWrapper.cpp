#include "Mission/UniversalDialing/EntityOwner.h"
#include "Mission/UniversalDialing/IUniversalDialer.h"

namespace
{
class DialerNullWrapper final : public EntityOwner
{
public:
    bool IsContainsParentId(int) const override { return false; }
    EntityType GetTargetType() const override { return EntityType::Vehicle; }
};
}

IDialableManager& DialerNullReceiver()
{
    static DialerNullWrapper receiver;
    return receiver;
}
