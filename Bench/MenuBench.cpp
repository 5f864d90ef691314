/*
 * Measures the menu in two ways: how long it takes to open screens, and what a frame costs once a
 * screen is open. OpenMenu first brings up a menu that counts the tutorial as passed; its Open
 * fetches a view from the GlobalContext, opens it and runs one frame. The benchmarks either time
 * Open itself or call it beforehand and time only the frames after it.
 */
#include "Bench/Benchmark.h"

#include "Bindero/Core/GlobalContext.h"
#include "Engine/World.h"
#include "Global/LoadScene/IGameModeManager.h"
#include "Global/MainUIPanel/IMainUIView.h"
#include "Global/MenuUI/Options/IOptionsUIView.h"
#include "Global/Preference/IPreferenceManager.h"
#include "Global/Shop/IShopUIController.h"
#include "Global/Shop/IShopView.h"
#include "Global/Shop/ShopItemInfoView.h"
#include "Global/Statistics/UI/IGameStatisticsView.h"
#include "Mission/SkillUIPanel/ISkillView.h"

#include <optional>

namespace
{
struct OpenMenu
{
    OpenMenu()
    {
        // This first world only serves to store the preference. It is saved before the world goes,
        // so that the second load can start with it.
        world.emplace();
        world->LoadScene("Menu");
        auto& preferences = GlobalContext::Instance().GetBean<IPreferenceManager>();
        preferences.SaveValue(TutorialIsPassedKey, true); // the first start goes straight into play
        preferences.EmergencySave();

        world.reset();
        world.emplace();
        world->LoadScene("Menu");
        world->Run(1.0f);
    }

    // The frame is part of the measured time, so work that opening puts off until then is counted
    // too.
    template <class T>
    void Open()
    {
        GlobalContext::Instance().GetBean<T>().Open();
        world->RunFrame(0.016f);
    }

    // Optional, so that the constructor can end one world and build the next in the same place.
    std::optional<World> world;
};

void OpenEachScreen(benchmark::State& state)
{
    OpenMenu menu;
    for (auto _ : state)
    {
        menu.Open<IOptionsUIView>();
        menu.Open<IGameStatisticsView>();
        menu.Open<ISkillView>();
        // Returns to the main view, so that the next round opens the other three anew.
        menu.Open<IMainUIView>();
    }
}

// The longest list, and the figure beside it.
void LongestScreen(benchmark::State& state)
{
    OpenMenu menu;
    menu.Open<IGameStatisticsView>();
    // Lets a second pass, to keep the opening out of the measured frames.
    menu.world->Run(1.0f);
    for (auto _ : state)
        menu.world->RunFrame(0.016f);
}

void OpenShop(benchmark::State& state)
{
    OpenMenu menu;
    for (auto _ : state)
    {
        menu.Open<IShopView>();
        menu.Open<IMainUIView>();
    }
}

// More than any category has now.
void FullShop(benchmark::State& state)
{
    OpenMenu menu;
    menu.Open<IShopView>();
    auto& shop = GlobalContext::Instance().GetBean<IShopUIController>();
    // Fills the list with 100 copies of one shirt. The call to back() needs at least one equipped
    // item there.
    std::vector<ShopItemInfoView> items(100, *shop.GetEquipedItems("Clothes/Body/Shirt/Shirt4").back());
    // Points into items, which has its full size by now; growing it later would leave these
    // pointers dangling.
    std::vector<ShopItemInfoView*> list;
    for (ShopItemInfoView& item : items)
        list.push_back(&item);
    GlobalContext::Instance().GetBean<IShopView>().UpdateItemList(list, false);
    menu.world->Run(1.0f);
    for (auto _ : state)
        menu.world->RunFrame(0.016f);
}

const Benchmark openingShop{"Opening the shop, and the main menu again", OpenShop, nullptr, Goal::Milliseconds(100.0)};
const Benchmark fullShop{"Frame of the shop with 100 items", FullShop, nullptr, Goal::Microseconds(100.0)};
const Benchmark openingScreens{"Opening four screens of the menu", OpenEachScreen, nullptr, Goal::Milliseconds(100.0)};
const Benchmark longestScreen{"Frame of the menu's longest screen", LongestScreen, nullptr, Goal::Microseconds(100.0)};
}
