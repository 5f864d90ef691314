#include "Bindero/Core/GlobalContext.h"
#include "Common/Clothes/ClothesInfo.h"
#include "Common/Database/IDatabaseManager.h"
#include "Common/Database/ShopItemInfo.h"
#include "Common/Texts/Texts.h"
#include "Engine/Interface/Button.h"
#include "Engine/Testing/LayoutCheck.h"
#include "Engine/Testing/WorldTest.h"
#include "Engine/Window/Screen.h"
#include "Global/CanvasManager/ICanvasManager.h"
#include "Global/ExchangeUIPanel/IExchangeView.h"
#include "Global/IAP/IIAPView.h"
#include "Global/Localization/ILocalizationManager.h"
#include "Global/RequestManager/IRequestManager.h"
#include "Global/Shop/DailyDiscounts.h"
#include "Global/Shop/IShopUIController.h"
#include "Global/Shop/ShopItemInfoView.h"
#include "Global/SlotsManager/ISlotsManager.h"
#include "Global/Stats/IStatsManager.h"
#include "Global/Storage/IStorageManager.h"

#include <set>

namespace
{
constexpr const char* Shirt = "Clothes/Body/Shirt/Shirt4";
constexpr const char* Medkit = "Item/SmallMedkit";
constexpr const char* Grenade = "Weapon/Grenade/Usual";
constexpr const char* Rifle = "Weapon/Rifle/MA";

// A time service that always answers.
class ShopClock final : public Component, public IRequestManager
{
public:
    void GetServerTimeRequest(std::function<void(const GetTimeResponse&)> callback, EventContextType) override
    {
        GetTimeResponse response;
        response.httpCode = 200;
        response.message = DateTime(2040, 1, 1).ToUnixMilliseconds();
        callback(response);
    }
    bool IsInitialized() const override { return true; }
    void AddListener(int, const Listener&, EventContextType) override {}
    void RemoveListener(int, const Listener&, EventContextType) override {}
};
const ComponentClass<ShopClock> clockClass{"TestShopClock"};

// The game's own menu with the shop open, and a player who may buy everything.
class ShopTest : public WorldTest
{
protected:
    ShopTest()
    {
        std::string menu = ContentFiles::Read("Scenes/Menu");
        constexpr std::string_view requests = R"("class": "RequestManager", "retryTimeouts": [5000, 10000])";
        menu.replace(menu.find(requests), requests.size(), R"("class": "TestShopClock")");
        ContentFiles::Define("Scenes/Menu", menu);
        world.LoadScene("Menu");
        world.Run(0.2f);
        Storage().SetLvl(50);
        Storage().SetGems(0);
        Bean<ICanvasManager>().OpenGlobalView(GlobalView::Shop);
    }

    template <class T>
    T& Bean()
    {
        return GlobalContext::Instance().GetBean<T>();
    }
    IStorageManager& Storage() { return Bean<IStorageManager>(); }
    IShopUIController& Shop() { return Bean<IShopUIController>(); }
    int Price(const char* item) { return Shop().GetItemInfo(item).currencyPrice; }
    int Count(std::string_view item) { return Storage().GetItemCount(item); }

    ShopItemInfoView& Select(const char* item)
    {
        Shop().OnCategorySelect(Shop().GetItemInfo(item).shopCategory);
        Shop().OnItemSelect(item);
        return *Shop().GetEquipedItems(item).back();
    }
};
}

TEST_F(ShopTest, APurchaseIsPaidForOnceHoweverOftenItIsTapped)
{
    Storage().SetMoney(Price(Shirt) * 3);
    ShopItemInfoView& shirt = Select(Shirt);
    Shop().OnBuyItem(shirt);
    Shop().OnBuyItem(shirt);
    EXPECT_EQ(Count(Shirt), 1);
    EXPECT_EQ(Storage().Money(), Price(Shirt) * 2);
    EXPECT_TRUE(Bean<ISlotsManager>().IsItemEquipped(Shirt));
}

TEST_F(ShopTest, OneFillsUpAsFarAsTheMoneyGoes)
{
    Storage().SetItemCount(Medkit, 1);
    Storage().SetMoney(Price(Medkit) * 2 + 1);
    ShopItemInfoView& medkit = Select(Medkit);
    Shop().OnBuyMaxCount(medkit);
    EXPECT_EQ(Count(Medkit), 3);
    EXPECT_EQ(Storage().Money(), 1);
    const SceneObject& question = *Scenes::FindObject("Dialogs/YesNo");
    EXPECT_FALSE(question.IsActive()) << "he got something for his money";
    Shop().OnBuyMaxCount(medkit);
    EXPECT_TRUE(question.IsActive());

    Storage().SetMoney(100000);
    Shop().OnBuyMaxCount(medkit);
    Shop().OnBuyItem(medkit);
    EXPECT_EQ(Count(Medkit), medkit.maxCount);
    EXPECT_EQ(Storage().Money(), 100000 - (medkit.maxCount - 3) * Price(Medkit));
}

TEST_F(ShopTest, FillingUpCostsWhatItsButtonSays)
{
    const SceneObject& button = *Scenes::FindObject("Screens/Shop/Safe/Info/Actions/FillUp");
    Storage().SetLvl(1);
    Select(Grenade);
    EXPECT_FALSE(button.IsActive()) << "it would be a way round the level";

    Storage().SetLvl(50);
    Storage().SetItemCount(Medkit, Select(Medkit).maxCount - 1);
    for (const char* name : {Medkit, Grenade}) // one is missing; it isn't owned yet
    {
        Storage().SetMoney(100000);
        const ShopItemInfoView& item = Select(name);
        ASSERT_TRUE(button.IsActive()) << name;
        const std::string price = button.Find("Price")->Get<Text>()->GetText();
        button.Get<Button>()->Click();
        EXPECT_EQ(FormatNumber(100000 - Storage().Money()), price);
        EXPECT_EQ(item.count, item.maxCount);
        EXPECT_FALSE(button.IsActive());
    }

    Storage().SetItemCount(Medkit, 0);
    Shop().SetFreePrice(Medkit);
    const ShopItemInfoView& medkit = Select(Medkit);
    const Text& price = *button.Find("Price")->Get<Text>();
    EXPECT_EQ(price.GetText(), "0");
    Shop().SetFreePrice("");
    world.RunFrame(0.02f);
    EXPECT_EQ(price.GetText(), FormatNumber(medkit.maxCount * Price(Medkit)));
}

TEST_F(ShopTest, ButtonsSayWhatTheyTakeWhateverHappensMeanwhile)
{
    const SceneObject& button = *Scenes::FindObject("Screens/Shop/Safe/Info/Actions/FillUp");
    const int most = Select(Medkit).maxCount;
    for (const int change : {-1, 2}) // one is used up, others are given
    {
        Storage().SetItemCount(Medkit, most - 3);
        Select(Medkit);
        Storage().ChangeItemCount(Medkit, change);
        Storage().SetMoney(100000);
        world.RunFrame(0.02f);
        EXPECT_EQ(button.Find("Price")->Get<Text>()->GetText(), FormatNumber((3 - change) * Price(Medkit)));
        button.Get<Button>()->Click();
        EXPECT_EQ(Storage().Money(), 100000 - (3 - change) * Price(Medkit));
        EXPECT_EQ(Count(Medkit), most);
        world.Run(0.5f); // else it would be a double tap
    }
}

TEST_F(ShopTest, EachLevelLetsThePlayerCarryMore)
{
    for (const auto& [item, skill] :
         {std::pair{Medkit, "Stat/MaxMedKits/lvl"}, {"Item/Armor", "Stat/MaxArmorItems/lvl"}})
    {
        const int bare = Select(item).maxCount;
        for (int level = 1; level <= 5; ++level)
        {
            Bean<ICanvasManager>().OpenSceneView();
            Shop().Own(item); // sold by somebody else
            Bean<ISlotsManager>().EquipItem(skill + std::to_string(level));
            Bean<ICanvasManager>().OpenGlobalView(GlobalView::Shop);
            EXPECT_EQ(Select(item).maxCount, bare + level) << item;
        }
    }
}

TEST_F(ShopTest, ClothesGiveTheHealthThatTheyPromise)
{
    const auto health = [this] { return Bean<IStatsManager>().GetStatValue(StatTypes::MaxHP); };
    auto& slots = Bean<ISlotsManager>();
    for (const bool isSkilled : {false, true})
    {
        for (int level = 1; isSkilled && level <= 5; ++level)
            slots.EquipItem("Stat/MaxHP/lvl" + std::to_string(level));
        const float bare = health();
        EXPECT_EQ(bare, isSkilled ? 100.0f : 0.0f);
        for (const ClothesInfo* clothes : Bean<IDatabaseManager>().GetAllInfoByType<ClothesInfo>())
            for (const StatsUpgrade& upgrade : clothes->statsUpgrade)
                if (upgrade.statName == StatTypes::MaxHP)
                {
                    slots.EquipItem(clothes->GetName());
                    EXPECT_NEAR(health() - bare, upgrade.modifier, 0.01f) << clothes->GetName();
                    slots.UnequipItem(clothes->GetName());
                }
    }
}

TEST_F(ShopTest, OnlyADescriptionAboveStatsCanBeFoldedAway)
{
    const SceneObject& words = *Scenes::FindObject("Screens/Shop/Safe/Info/Words");
    const auto isShown = [&](const char* part) { return words.Find(part)->IsActiveInHierarchy(); };
    Select(Rifle);
    EXPECT_TRUE(isShown("Head/About") && isShown("Description/Fold/Main"));
    EXPECT_FALSE(isShown("Description/Alone"));
    words.Find("Head/About")->Get<Button>()->Click();
    EXPECT_FALSE(isShown("Description/Fold/Main"));

    Select(Medkit);
    EXPECT_FALSE(isShown("Head/About"));
    EXPECT_TRUE(isShown("Description/Alone"));
}

TEST_F(ShopTest, AmmunitionIsNeverTakenAway)
{
    Storage().SetMoney(Price(Rifle));
    ShopItemInfoView& rifle = Select(Rifle);
    Shop().OnBuyItem(rifle);
    ASSERT_EQ(Storage().Money(), 0);
    EXPECT_EQ(Count(Storage().GetAmmoTypeCartridge(Rifle)), rifle.ammoClipSize);

    Storage().SetMoney(100000);
    Storage().SetItemCount(rifle.ammoName, rifle.maxAmmo + 7);
    Shop().OnBuyAmmoForItem(rifle, true);
    EXPECT_EQ(Count(rifle.ammoName), rifle.maxAmmo + 7);
    EXPECT_EQ(Storage().Money(), 100000);

    Storage().SetItemCount(rifle.ammoName, rifle.maxAmmo - 10);
    Shop().OnBuyAmmoForItem(rifle, true);
    EXPECT_EQ(Count(rifle.ammoName), rifle.maxAmmo);
    EXPECT_EQ(Storage().Money(), 100000 - 10 * rifle.ammoPrice);
}

TEST_F(ShopTest, WhoHasRoundsAlreadyCanStillBuyTheGrenade)
{
    Storage().SetMoney(100000);
    ShopItemInfoView& grenade = Select(Grenade);
    Storage().SetItemCount(grenade.ammoName, grenade.maxAmmo); // from daily rewards
    Shop().OnBuyItem(grenade);
    Shop().OnBuyItem(grenade);
    EXPECT_EQ(Count(Grenade), 1);
    EXPECT_EQ(Count(grenade.ammoName), grenade.maxAmmo + 1);
    EXPECT_EQ(Storage().Money(), 100000 - Price(Grenade));
}

TEST_F(ShopTest, GemsHelpOutWhenMoneyIsShort)
{
    const int rate = Bean<IExchangeUIController>().GetExchangeValue();
    Storage().SetMoney(Price(Shirt) - 1);
    Storage().SetGems(5);
    Shop().OnBuyItem(Select(Shirt));
    ASSERT_TRUE(Bean<IExchangeView>().IsActive());
    EXPECT_EQ(Count(Shirt), 0);

    // A reward arrives while the player thinks about it.
    Storage().ChangeItemCount("Currency/Money", 500);
    Bean<IExchangeUIController>().Exchange();
    Bean<IExchangeUIController>().Exchange();
    EXPECT_EQ(Count(Shirt), 1);
    EXPECT_EQ(Storage().Gems(), 4);
    EXPECT_EQ(Storage().Money(), 500 - 1 + rate);
    EXPECT_FALSE(Bean<IExchangeView>().IsActive());
}

TEST_F(ShopTest, NothingIsLostWhenTheShopClosesBeforeTheExchange)
{
    Storage().SetMoney(0);
    Storage().SetGems(50);
    Shop().OnBuyItem(Select(Shirt));
    Bean<ICanvasManager>().OpenSceneView();
    Bean<IExchangeView>().Close();
    EXPECT_EQ(Storage().Gems(), 50);
    EXPECT_EQ(Count(Shirt), 0);
}

TEST_F(ShopTest, NobodyAsksWhereToPutWhatIsNoLongerSelected)
{
    Shop().OnEquipItem(Select("Kick"));
    const SceneObject& slots = *Scenes::FindObject("Screens/Shop/Safe/Abilities");
    EXPECT_TRUE(slots.IsActive());
    Shop().EquipAbilityInSlot(1);
    EXPECT_TRUE(slots.IsActive()) << "it may go on to another slot";
    Select(Rifle);
    EXPECT_FALSE(slots.IsActive());
}

TEST_F(ShopTest, SalesBeginWhenTheServerTellsTheDay)
{
    EXPECT_TRUE(Shop().GetDiscountedItems(true).empty());
    world.Run(5.0f);
    const std::vector<DiscountedItem> items = Shop().GetDiscountedItems(true);
    ASSERT_GE(items.size(), 3u);
    EXPECT_TRUE(Scenes::FindObject("Screens/Main/Safe/Middle/Left/Shop/Sale")->IsActive()) << "the menu tells of them";
    const std::string name = items[0].item->GetName();

    Storage().SetMoney(1000000);
    Storage().SetGems(1000);
    const std::string& currency = items[0].item->currencyName;
    const int before = Count(currency);
    Shop().OnCategorySelect(ShopCategory::Discount);
    ShopItemInfoView& item = *Shop().GetEquipedItems(name).back();
    EXPECT_LT(item.discountPrice, item.price);
    Shop().OnBuyItem(item);
    EXPECT_EQ(Count(currency), before - DailyDiscounts::Price(items[0].item->currencyPrice, items[0].discount));
    EXPECT_EQ(Shop().GetDiscountedItems(true).size(), items.size() - (item.hasCount ? 0 : 1));
}

TEST(DailyDiscountsTest, PricesKeepThreeDigitsAndPercentsTellThem)
{
    const struct
    {
        int price;
        float discount;
        int expected;
        int percent;
    } cases[] = {{12345, 0.5f, 6170, 50}, {999, 0.5f, 499, 50}, {1000, 0.25f, 750, 25},
                 {11, 0.41f, 6, 45},      {500, 1.0f, 0, 100},  {0, 0.5f, 0, 0}};
    for (const auto& [price, discount, expected, percent] : cases)
    {
        EXPECT_EQ(DailyDiscounts::Price(price, discount), expected) << price;
        EXPECT_EQ(DailyDiscounts::Percent(price, expected), percent) << price;
    }
}

TEST_F(ShopTest, EachDayHasItsOwnDiscounts)
{
    const std::vector<const ShopItemInfo*> list{&Shop().GetItemInfo(Shirt), &Shop().GetItemInfo(Medkit)};
    const std::vector lists{list, {&Shop().GetItemInfo(Rifle)}, {}};
    DailyDiscounts discounts;
    std::set<std::string> seen;
    for (int day = 0; day < 20; ++day)
    {
        discounts.Draw(day, lists);
        ASSERT_EQ(discounts.All().size(), 3u); // all there is
        seen.insert(std::to_string(discounts.Of(*list[0])));
        for (const DiscountedItem& item : discounts.All())
            EXPECT_TRUE(item.discount >= 0.1f && item.discount < 0.6f) << item.discount;
    }
    EXPECT_EQ(seen.size(), 20u);
    discounts.Draw(1, {});
    EXPECT_TRUE(discounts.All().empty());
}

TEST_F(ShopTest, AllWordsHaveRoomInAllLanguages)
{
    constexpr Vector2 screens[] = {{2400, 1080}, {720, 1280}, {1024, 768}};
    Storage().SetMoney(1234567);
    Storage().SetGems(1234);
    Storage().SetItemCount(Rifle, 1);
    std::set<std::string> faults;
    const auto check = [&](const char* screen, Vector2 size)
    {
        world.RunFrame(0.02f);
        world.RunFrame(0.02f);
        for (const std::string& fault : LayoutCheck::FaultsOf(*Scenes::FindObject(screen), size))
            if (fault.find("/Slider/") == std::string::npos &&
                fault.find("/Sale") == std::string::npos) // lie on others
                faults.insert(fmt::format("{} x {}: {}", size.x, size.y, fault));
    };
    for (const LanguageType language : Bean<ILocalizationManager>().GetAvaibleLanguages())
    {
        Bean<ICanvasManager>().OpenSceneView();
        Bean<ILocalizationManager>().ChangeLanguage(language);
        Bean<ICanvasManager>().OpenGlobalView(GlobalView::Shop);
        for (const Vector2 size : screens)
        {
            Screen::SetSize(static_cast<int>(size.x), static_cast<int>(size.y));
            for (const char* item : {Rifle, Shirt, Medkit})
            {
                Select(item);
                check("Screens/Shop", size);
            }
            Bean<IIAPView>().Open(IAPViewTab::Gems);
            check("Screens/Currency", size);
            Bean<IIAPView>().Close();
            Bean<IExchangeView>().Open(3);
            check("Screens/Exchange", size);
            Bean<IExchangeView>().Close();
        }
    }
    for (const std::string& fault : faults)
        ADD_FAILURE() << fault;
}
