#include "Mission/Dialog/CompleteDialog.h"

#include "Common/Database/ContentNames.h"

static const AssetClass<CompleteDialog> assetClass{"CompleteDialog"};

void DialogReplica::Describe(Fields& fields)
{
    fields("speakerNameKey", speakerNameKey, ContentNames::Text)("replicaKey", replicaKey,
                                                                 ContentNames::Text)("speakerType", speakerType);
    fields("speakerPosition", speakerPosition)("speakerDirection", speakerDirection);
    fields("phoneActivationDistance", phoneActivationDistance)("questActorIndex", questActorIndex);
}

void CompleteDialog::Describe(Fields& fields)
{
    fields("replics", replics);
}
