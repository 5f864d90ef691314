#include "Bindero/Core/Inject.h"
#include "Engine/Log/Log.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/SceneObject.h"
#include "Mission/QuestManager/IQuestManager.h"
#include "Mission/SpatialObjects/ISpatialObjectManager.h"
#include "Mission/SpatialObjects/SpatialObject.h"

// What a finished quest has left behind, for good, in the place of something of the location.
class QuestRemains final : public Component, public virtual IBean
{
public:
    void Started() override
    {
        if (!remains)
            Log::Error("{}: remains must be set", ToText());
    }

    void Frame() override
    {
        if (!remains || remains->IsActive() || questManager->HasQuest() || !questManager->IsQuestFinished(questId) ||
            !spatialObjectManager->GetSpatialObject(spatialObject.SpatialObjectId()))
            return;
        spatialObjectManager->EnableObjectById(spatialObject.SpatialObjectId(), false);
        remains->SetActive(true);
    }

    void Describe(Fields& fields) override
    {
        fields("questId", questId)("spatialObject", spatialObject)("remains", remains);
    }

private:
    // Set by designers
    std::string questId;
    SpatialObjectData spatialObject;
    Ref<SceneObject> remains; // off before

    Inject<IQuestManager> questManager;
    Inject<ISpatialObjectManager> spatialObjectManager;
};
static const ComponentClass<QuestRemains> componentClass{"QuestRemains"};
