// Tells how the player fares in the quests of the demo "Quest".

#include "Bindero/Core/SceneContext.h"
#include "Demos/Bean.h"
#include "Engine/Interface/Text.h"
#include "Engine/Log/Log.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/Scene.h"
#include "Engine/Time/Time.h"
#include "Global/Storage/IStorageManager.h"
#include "Mission/QuestManager/IQuestManager.h"

#include <fmt/format.h>

namespace
{
class QuestDiary final : public Component
{
public:
    void Frame() override
    {
        if (!SceneContext::Exists())
            return;
        const std::string quest = Bean<IQuestManager>().GetQuestInfo().questId;
        const SceneObject* task = Scenes::FindObject("Hud/Game/Safe/Centre/Task");
        const bool hasText = task && task->IsActive();
        std::string now = fmt::format("{}, {}, {} money", quest.empty() ? "no quest" : "quest " + quest,
                                      hasText ? task->Find("Words")->Get<Text>()->GetText() : "nothing to do",
                                      Bean<IStorageManager>().Money());
        if (now == told)
            return;
        told = std::move(now);
        Log::Info("{:.1f}: {}", Time::UnscaledNow(), told);
    }

private:
    std::string told;
};
const ComponentClass<QuestDiary> componentClass{"QuestDiary"};
}
