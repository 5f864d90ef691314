#include "Mission/Dialog/CompleteDialog.h"

static const AssetClass<CompleteDialog> assetClass{"CompleteDialog"};

void DialogReplica::Describe(Fields& fields)
{
    fields("speakerNameKey", speakerNameKey)("replicaKey", replicaKey)("speakerType", speakerType);
    fields("speakerPosition", speakerPosition)("speakerDirection", speakerDirection);
    fields("phoneActivationDistance", phoneActivationDistance)("questActorIndex", questActorIndex);
}

void CompleteDialog::Describe(Fields& fields)
{
    fields("replics", replics);
}
