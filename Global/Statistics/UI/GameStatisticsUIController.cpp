#include "Bindero/Core/Inject.h"
#include "Common/Collection/CollectionInfo.h"
#include "Common/Database/IDatabaseManager.h"
#include "Common/PanelManager/BaseUIController.h"
#include "Engine/Objects/ComponentClass.h"
#include "Global/Localization/ILocalizationManager.h"
#include "Global/Statistics/UI/GameStatisticsItemInfo.h"
#include "Global/Statistics/UI/IGameStatisticsView.h"

#include <cmath>

class GameStatisticsUIController final : public BaseUIController,
                                         public IGameStatisticsUIController,
                                         public IPostResolved
{
public:
    using PostResolveDependency = Types<IDatabaseManager, IGameStatisticsManager, ILocalizationManager>;

    void PostResolved() override
    {
        for (const StatisticsData& data : gameStatisticsManager->GetInfos().statistics)
        {
            if (data.hide || infoByType.contains(data.type))
                continue;
            GameStatisticsItemInfo& info = infoByType[data.type];
            info.data = &data;
            const auto* collection = databaseManager->FindInfo<DroppableCollectionInfo>(data.collection);
            info.total = collection ? collection->collectionCount : data.maxCount;
            gameStatisticsesView->CreatePanel(info);
        }
    }

    void OnOpen() override
    {
        BaseUIController::OnOpen();
        UpdateView();
    }

    const GameStatisticsItemInfo* GetInfoByType(GameStatisticsType type) override
    {
        const auto found = infoByType.find(type);
        if (found == infoByType.end())
            return nullptr;
        Load(found->second);
        return &found->second;
    }

    void UpdateView() override
    {
        for (auto& [type, info] : infoByType)
        {
            Load(info);
            gameStatisticsesView->UpdatePanel(info);
        }
        gameStatisticsesView->RefreshView();
    }

private:
    void Load(GameStatisticsItemInfo& info)
    {
        info.title = localizationManager->Translate(info.data->statisticsName);
        if (!info.data->multiValue)
        {
            info.rate = static_cast<int>(std::nearbyint(gameStatisticsManager->GetRate(info.data->type)));
            return;
        }
        info.rates = gameStatisticsManager->GetRates(info.data->type);
        info.descriptions.clear();
        for (const auto& [key, count] : info.rates)
            info.descriptions[key] = localizationManager->Translate(key);
    }

    Inject<IDatabaseManager> databaseManager;
    Inject<IGameStatisticsManager> gameStatisticsManager;
    Inject<IGameStatisticsView> gameStatisticsesView;
    Inject<ILocalizationManager> localizationManager;

    std::map<GameStatisticsType, GameStatisticsItemInfo> infoByType;
};
static const ComponentClass<GameStatisticsUIController> componentClass{"GameStatisticsUIController", Singleton};
