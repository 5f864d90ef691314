#include "Mission/QuestManager/Helpers/QuestNpcHelper.h"
#include "Mission/QuestManager/QuestCheck.h"
#include "Mission/QuestManager/Tasks/InstantTask.h"

// Those who have waited for the player begin to fight, or whatever else. Who has died meanwhile stays dead.
class RouseQuestNPCTask final : public InstantTask
{
public:
    void Check(QuestCheck& check) const override
    {
        check.Require(check.enemies > 0, "behaviourTypes", "there is nobody yet");
        check.Require(!behaviourTypes.empty(), "behaviourTypes", "needs one");
    }

    void Describe(Fields& fields) override
    {
        InstantTask::Describe(fields);
        fields("behaviourTypes", behaviourTypes);
    }

private:
    void Act() override
    {
        QuestNpcHelper& people = *questReferences->npcHelper;
        for (size_t i = 0; i < people.GetIdCache().size(); ++i)
            people.SetBehaviour(people.GetIdCache()[i], behaviourTypes[std::min(i, behaviourTypes.size() - 1)]);
    }

    std::vector<NPCBehaviourType> behaviourTypes; // set by designers, for each as he came; the last for all others
};
static const ComponentClass<RouseQuestNPCTask> componentClass{"RouseQuestNPCTask"};
