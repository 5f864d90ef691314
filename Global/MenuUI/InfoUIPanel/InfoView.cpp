#include "Common/Database/IDatabaseManager.h"
#include "Common/PanelManager/BaseView.h"
#include "Common/Pool/IPoolManager.h"
#include "Engine/Device/Device.h"
#include "Engine/Interface/ScrollView.h"
#include "Engine/Interface/SpriteImage.h"
#include "Engine/Interface/Text.h"
#include "Global/MenuUI/InfoUIPanel/IInfoView.h"
#include "Global/Sound/RadioStationInfo.h"

#include <filesystem>

// A row of the screen. Without an icon or words there is nothing in their place.
class InfoItem final : public Component
{
public:
    void Init(Sprite* icon, const std::string& title)
    {
        titleImage->SetSprite(icon);
        titleImage->Object().SetActive(icon);
        titleText->SetText(title);
        titleText->Object().SetActive(!title.empty());
    }
    void Describe(Fields& fields) override { fields("titleImage", titleImage)("titleText", titleText); }

private:
    Ref<SpriteImage> titleImage;
    Ref<Text> titleText;
};
static const ComponentClass<InfoItem> itemClass{"InfoItem"};

struct CustomInfo
{
    Sprite* icon = nullptr;
    std::string text; // shown as written
    bool isTitle = false;

    void Describe(Fields& fields) { fields("icon", icon)("text", text)("isTitle", isTitle); }
};

// The music on the radio, and what our support asks for: the player's identifiers.
class InfoView final : public BaseView, public IInfoView
{
public:
    void Open() override;
    void Close() override;
    IUIController* GetCurrentController() const override { return nullptr; }
    ViewType GetViewType() const override { return ViewType::Content; }
    void Describe(Fields& fields) override;

private:
    void Clear();
    void Add(const InfoItem& prefab, Sprite* icon, const std::string& title);
    void OnAdvertisingId(const std::string& id);

    // Set by designers
    Ref<ScrollView> list;
    Ref<InfoItem> titleInfoPrefab;
    Ref<InfoItem> clipInfoPrefab;
    Ref<InfoItem> userInfoPrefab;
    std::vector<CustomInfo> customInfos;

    Inject<IDatabaseManager> databaseManager;
    Inject<IPoolManager> poolManager;

    std::vector<Ref<InfoItem>> allInfoItems;
    bool waitsForAdvertisingId = false; // once an opening
};
static const ComponentClass<InfoView> componentClass{"InfoView", Singleton};

void InfoView::Describe(Fields& fields)
{
    fields("list", list)("titleInfoPrefab", titleInfoPrefab)("clipInfoPrefab", clipInfoPrefab);
    fields("userInfoPrefab", userInfoPrefab)("customInfos", customInfos);
}

void InfoView::Open()
{
    BaseView::Open();
    Clear();
    for (const RadioStationInfo* station : databaseManager->GetAllInfoByType<RadioStationInfo>())
    {
        if (station->stationName == "Turn off")
            continue;
        Add(*titleInfoPrefab, station->logoSprite, station->stationName);
        for (const AudioClip* clip : station->audioClips)
            Add(*clipInfoPrefab, nullptr, std::filesystem::path(clip->File()).stem().string());
    }
    for (const CustomInfo& info : customInfos)
        Add(info.isTitle ? *titleInfoPrefab : *clipInfoPrefab, info.icon, info.text);
    Add(*titleInfoPrefab, nullptr, "Your Info");
    Add(*userInfoPrefab, nullptr, "Your User ID: " + Device::UniqueId());
    list->SetScrolled({});
    waitsForAdvertisingId = true;
    Device::RequestAdvertisingId({this, &InfoView::OnAdvertisingId});
}

void InfoView::Close()
{
    BaseView::Close();
    Clear();
}

void InfoView::Clear()
{
    for (const Ref<InfoItem>& item : allInfoItems)
        poolManager->ReturnToPool(item.Get());
    allInfoItems.clear();
    waitsForAdvertisingId = false;
}

void InfoView::Add(const InfoItem& prefab, Sprite* icon, const std::string& title)
{
    InfoItem& item = poolManager->GetFromPool(prefab);
    item.Object().SetParent(&list->Content()->Object());
    item.Object().SetLocalScale(Vector3::One);
    item.Init(icon, title);
    allInfoItems.push_back(&item);
}

void InfoView::OnAdvertisingId(const std::string& id)
{
    if (waitsForAdvertisingId && !id.empty())
        Add(*userInfoPrefab, nullptr, "Your Advertising ID: " + id);
    waitsForAdvertisingId = false;
}
