#include "Bindero/Core/Inject.h"
#include "Common/Map/IBaseMapInfo.h"
#include "Common/Map/IMapManager.h"
#include "Engine/Log/Log.h"
#include "Engine/Objects/Scene.h"
#include "Engine/Picture/Sprite.h"
#include "Global/LoadScene/ILoadSceneManager.h"
#include "Global/Localization/ILocalizationManager.h"
#include "Global/Map/IMapUIController.h"
#include "Global/Preference/IPreferenceManager.h"
#include "Global/Storage/IStorageManager.h"
#include "Global/TimeManager/ITimeManager.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/Property/IPropertyManager.h"
#include "Mission/Property/Property.h"
#include "Mission/RuntimeID/IRuntimeGeneratorID.h"

#include <algorithm>

static const ComponentClass<Property> propertyClass{"Property"};
static const ComponentClass<PropertyHelper> helperClass{"PropertyHelper"};

void Property::Describe(Fields& fields)
{
    fields("id", id)("propertyTitle", propertyTitle)("description", description)("previewSprite", previewSprite);
    fields("income", income)("period", period)("price", price)("entranceTransform", entranceTransform);
}

namespace
{
constexpr std::string_view BoughtKey = "BoughtProperties";
constexpr std::string_view RushKey = "LastTimeOfRushPropertyTimer";
constexpr std::string_view Money = "Currency/Money";

class PropertyManager final : public Component, public IPropertyManager, public IPostResolved
{
public:
    using PostResolveDependency = Types<ILoadSceneManager, IPreferenceManager>;

    void PostResolved() override
    {
        boughtProperties = preferenceManager->LoadValue(BoughtKey, std::map<std::string, DateTime>{});
        lastTimeAdsWatching = preferenceManager->LoadValue(RushKey, DateTime{});
        loadSceneManager->AddListener<LoadSceneEvent>(this, &PropertyManager::OnSceneLoad);
        mapUiController->SetPropertyManager(*this);
    }

    void Frame() override
    {
        for (const auto& [id, property] : properties)
            if (property)
                mapManager->SetMapIcon(
                    id, LastCollection(*property) ? MapIconType::MyProperty : MapIconType::NotBoughtProperty,
                    property->Object().Position(), {});
    }

    const IBaseMapInfo* GetPropertyInfoForMap(int propertyId) override
    {
        const Property* property = Find(propertyId);
        if (!property)
            return nullptr;
        const DateTime* collected = LastCollection(*property);
        mapInfo.name = localizationManager->Translate(property->propertyTitle);
        mapInfo.iconSprite = property->previewSprite ? property->previewSprite : prewSprite;
        mapInfo.description = localizationManager->Translate(property->description);
        mapInfo.income = property->income;
        mapInfo.period = property->period;
        mapInfo.isBought = collected;
        mapInfo.price = property->price;
        mapInfo.lastCollectTime = collected ? *collected : DateTime{};
        return &mapInfo;
    }

    bool BuyProperty(int propertyId) override
    {
        const Property* property = Find(propertyId);
        if (!property)
            return false;
        if (LastCollection(*property))
        {
            Log::Error("u try buy this property at second time");
            return false;
        }
        if (storageManager->GetItemCount(Money) < property->price)
            return false;
        storageManager->ChangeItemCount(Money, -property->price);
        SetCollection(*property, timeManager->GetCurrentDateTime());
        return true;
    }

    // One income, however long ago the last one was.
    void GetIncome(int propertyId) override
    {
        const Property* property = Find(propertyId);
        const DateTime* collected = property ? LastCollection(*property) : nullptr;
        const DateTime now = timeManager->GetCurrentDateTime();
        if (!collected || now - *collected < TimeSpan::FromHours(property->period))
            return;
        storageManager->ChangeItemCount(Money, property->income);
        SetCollection(*property, now);
    }

    void RushPropertyIncomeTimer(int propertyId) override
    {
        const DateTime now = timeManager->GetCurrentDateTime();
        if (const Property* property = Find(propertyId); property && LastCollection(*property))
            SetCollection(*property, now - TimeSpan::FromHours(property->period));
        if (!timeManager->GetServerTime(lastTimeAdsWatching))
            lastTimeAdsWatching = now;
        preferenceManager->SaveValue(RushKey, lastTimeAdsWatching);
    }

    bool TeleportPlayerToProperty(int propertyId) override
    {
        const Property* property = Find(propertyId);
        return property && LastCollection(*property) && property->entranceTransform &&
               playerManager->TeleportPlayer(property->entranceTransform->Position(),
                                             property->entranceTransform->Rotation(), false);
    }

    bool AbleToWatchAds() const override
    {
        DateTime now;
        return timeManager->GetServerTime(now) &&
               (now < lastTimeAdsWatching ||
                (now - lastTimeAdsWatching).TotalSeconds() >= static_cast<double>(periodOfAdsShowHolding));
    }

    void Describe(Fields& fields) override
    {
        fields("prewSprite", prewSprite)("periodOfAdsShowHolding", periodOfAdsShowHolding);
    }

private:
    struct Offer
    {
        int id; // of its mark on the map
        Ref<Property> property;
    };

    void OnSceneLoad(const SceneEventParametrs&)
    {
        const auto* helper = Scenes::FindComponent<PropertyHelper>();
        if (!helper)
            return;
        for (size_t i = 0; i < helper->PropertyList().size(); ++i)
        {
            const Ref<Property>& property = helper->PropertyList()[i];
            if (!property)
                Log::Warning("null object in propertyList: #{}", i);
            else if (std::ranges::find(properties, property, &Offer::property) == properties.end())
                properties.push_back({generatorID->GetUniqueID(), property});
        }
    }

    Property* Find(int propertyId) const
    {
        const auto found = std::ranges::find(properties, propertyId, &Offer::id);
        return found == properties.end() ? nullptr : found->property.Get();
    }

    // Of its purchase before the first one; none when it isn't the player's. A clock that once ran ahead doesn't hold
    // the next one back until then.
    const DateTime* LastCollection(const Property& property)
    {
        const auto found = boughtProperties.find(property.id);
        if (found == boughtProperties.end())
            return nullptr;
        if (const DateTime now = timeManager->GetCurrentDateTime(); found->second > now)
            SetCollection(property, now);
        return &found->second;
    }

    void SetCollection(const Property& property, DateTime time)
    {
        boughtProperties[property.id] = time;
        preferenceManager->SaveValue(BoughtKey, boughtProperties);
    }

    // Set by designers
    Sprite* prewSprite = nullptr;       // for houses without a picture
    int periodOfAdsShowHolding = 86400; // seconds between two ads

    Inject<IPreferenceManager> preferenceManager;
    Inject<ILoadSceneManager> loadSceneManager;
    Inject<IRuntimeGeneratorID> generatorID;
    Inject<IMapUIController> mapUiController;
    Inject<IMapManager> mapManager;
    Inject<ITimeManager> timeManager;
    Inject<IStorageManager> storageManager;
    Inject<IPlayerManager> playerManager;
    Inject<ILocalizationManager> localizationManager;

    std::vector<Offer> properties;
    std::map<std::string, DateTime> boughtProperties; // with the local time of the last collection
    DateTime lastTimeAdsWatching;                     // of the server, if it is known
    PropertyMapInfo mapInfo;
};
const ComponentClass<PropertyManager> componentClass{"PropertyManager", Singleton};
}
