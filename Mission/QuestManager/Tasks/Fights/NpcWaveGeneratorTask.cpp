#include "Common/Texts/Texts.h"
#include "Global/Localization/ILocalizationManager.h"
#include "Global/Preference/IPreferenceManager.h"
#include "Mission/CommonGameUI/ICommonGameUIController.h"
#include "Mission/GameStarsUI/IGameStarsUIController.h"
#include "Mission/QuestManager/IQuestManager.h"
#include "Mission/QuestManager/QuestCheck.h"
#include "Mission/QuestManager/Tasks/Fights/NpcGeneratorTask.h"
#include "Mission/SpawnSystem/INpcGeneratorManager.h"
#include "Mission/SpawnSystem/SpawnData.h"
#include "Mission/SpawnSystem/Wave.h"

#include <algorithm>

// One wave after the other. Where a number of them is enough, one at least has to be survived.
class NpcWaveGeneratorTask final : public NpcGeneratorTask
{
public:
    void UpdateProcess() override { NextGenerator(); }

    void PlayerResurrect() override
    {
        if (IsEndless())
            questReferences->Get<IGameStarsUIController>().SetCaption(Result());
        else if (Wave::Value() == 0)
            return FailQuest();
        NpcGeneratorTask::PlayerResurrect();
    }

    // Who gives up is shown no stars.
    void QuestFail() override
    {
        NpcGeneratorTask::QuestFail();
        if (IsEndless())
            Tell(Result());
    }

    void Check(QuestCheck& check) const override
    {
        NpcGeneratorTask::Check(check);
        check.Require(!waves.empty() && std::ranges::count(waves, nullptr) == 0, "waves", "needs a plan");
    }

    void Describe(Fields& fields) override
    {
        NpcGeneratorTask::Describe(fields);
        fields("waves", waves)("waveCount", waveCount);
    }

private:
    static constexpr std::string_view WaveInfo = "Wave {0}";
    static constexpr std::string_view ResultInfo = "Arena/Result";
    static constexpr std::string_view RecordKey = "ArenaRecord"; // a stored number: the most waves survived
    static constexpr int WaveScore = 5;                          // for each wave that the player survives

    void SetUpTask() override
    {
        NpcGeneratorTask::SetUpTask();
        generatorIsComplete = allNpcAreOver = true;
        Wave::Reset();
        auto& generator = questReferences->Get<INpcGeneratorManager>();
        generator.AddListener<NpcGeneratorIsCompleted>(this, &NpcWaveGeneratorTask::OnGeneratorComplete);
        generator.AddListener<AllNpcAreOver>(this, &NpcWaveGeneratorTask::OnAllNpcOver);
        NextGenerator();
    }

    void UninstallTask() override
    {
        auto& generator = questReferences->Get<INpcGeneratorManager>();
        generator.RemoveListener<NpcGeneratorIsCompleted>(this, &NpcWaveGeneratorTask::OnGeneratorComplete);
        generator.RemoveListener<AllNpcAreOver>(this, &NpcWaveGeneratorTask::OnAllNpcOver);
    }

    void OnGeneratorComplete(const NpcGeneratorEventParameters&) { generatorIsComplete = true; }
    void OnAllNpcOver(const NpcGeneratorEventParameters&) { allNpcAreOver = true; }

    void NextGenerator()
    {
        if (!generatorIsComplete || !allNpcAreOver)
            return;
        generatorIsComplete = allNpcAreOver = false;
        Wave::Next();
        const int wave = Wave::Value();
        if (IsEndless() && wave > Record())
            questReferences->Get<IPreferenceManager>().SaveValue(RecordKey, wave);
        if (wave > 0)
            questReferences->Get<IQuestManager>().GetActionReceiver().AddScore(WaveScore);
        if (!IsEndless() && wave == waveCount)
            return End();
        Tell(Words(WaveInfo, {std::to_string(wave + 1)}));
        questReferences->Get<INpcGeneratorManager>().SetGenerator(*waves[wave % waves.size()]);
    }

    // Only then it is about the record.
    bool IsEndless() const { return waveCount == 0; }
    int Record() const { return questReferences->Get<IPreferenceManager>().LoadValue(RecordKey, 0); }

    std::string Result() const { return Words(ResultInfo, {std::to_string(Wave::Value()), std::to_string(Record())}); }

    std::string Words(std::string_view key, const std::vector<std::string>& numbers) const
    {
        return FillPlaces(questReferences->Get<ILocalizationManager>().Translate(key), numbers);
    }

    void Tell(std::string_view words)
    {
        questReferences->Get<ICommonGameUIController>().CreateInGameMessage(words, MessageType::Undefined, nullptr);
    }

    std::vector<SpawnData*> waves; // set by designers; after the last comes the first
    int waveCount = 0;             // that are enough; 0 for no end

    // Both must be before the next wave.
    bool generatorIsComplete = false;
    bool allNpcAreOver = false;
};
static const ComponentClass<NpcWaveGeneratorTask> componentClass{"NpcWaveGeneratorTask"};
