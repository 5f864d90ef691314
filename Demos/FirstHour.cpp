// Keeps the diary of a new player, with pictures.

#include "Bindero/Core/SceneContext.h"
#include "Common/Clothes/ClothesInfo.h"
#include "Demos/Bean.h"
#include "Engine/Input/Input.h"
#include "Engine/Interface/LayoutRect.h"
#include "Engine/Interface/Text.h"
#include "Engine/Log/Log.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/Scene.h"
#include "Engine/Picture/Picture.h"
#include "Engine/Picture/Sky.h"
#include "Engine/Time/Time.h"
#include "Global/SlotsManager/ISlotsManager.h"
#include "Global/Storage/IStorageManager.h"
#include "Global/Tutorial/ITutorialManager.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/Police/IPoliceManager.h"
#include "Mission/QuestManager/IQuestManager.h"

#include <array>
#include <filesystem>
#include <utility>

namespace
{
class Diary final : public Component
{
public:
    void Describe(Fields& fields) override
    {
        fields("secondsPerPicture", secondsPerPicture)("dailyReward", dailyReward);
    }

    void Frame() override
    {
        const double now = Time::UnscaledNow();
        if (now >= nextPicture)
            TakePicture("");
        if (!SceneContext::Find<IQuestManager>())
            return;
        Learn();
        Compare();
        const std::string entry = Entry();
        if (entry == last)
            return;
        last = entry;
        Log::Info("Diary {:.1f}, {:.1f} h: {}", now, Sky::Instance() ? Sky::Instance()->Hour() : 0.0f, entry);
    }

private:
    // What the lessons want in the menus, each a moment after they show it.
    void Learn()
    {
        if (Time::UnscaledNow() > touchEnd && std::exchange(isTouching, false))
            Input::Release(0);
        constexpr std::array controls = {"Hud/Game/Safe/Vitals/Map",
                                         "Screens/Toolbar/Safe/Navigation/Continue",
                                         "Hud/Game/Safe/Shop",
                                         "Screens/Shop/Safe/Categories/Column/Shoes",
                                         "Screens/Shop/Safe/Info/Actions/Buy",
                                         "Screens/Toolbar/Safe/Navigation/Continue"};
        if (!Bean<ITutorialManager>().IsTutorialShowing() || Bean<IQuestManager>().HasQuest() ||
            lesson == controls.size())
            lessonTime = Time::UnscaledNow();
        else if (Time::UnscaledNow() > lessonTime + 2.0)
        {
            TakePicture("Lesson");
            lessonTime = Time::UnscaledNow();
            const auto corners = Scenes::FindObject(controls[lesson++])->Get<LayoutRect>()->WorldCorners();
            const Vector3 centre = (corners[0] + corners[2]) * 0.5f;
            Input::Press(0, {centre.x, centre.y});
            isTouching = true;
            touchEnd = Time::UnscaledNow() + 0.1;
        }
    }

    static std::string Entry()
    {
        const SceneObject* task = Scenes::FindObject("Hud/Game/Safe/Centre/Task");
        const auto& storage = Bean<IStorageManager>();
        return fmt::format(
            "{} money, {} gems, level {}, {} stars, {}, quest '{}', '{}'", storage.Money(),
            storage.GetItemCount("Currency/Gems"), storage.Lvl(), Bean<IPoliceManager>().CurrentCriminalStars(),
            Bean<IPlayerManager>().IsAlive() ? "alive" : "dead", Bean<IQuestManager>().GetQuestInfo().questId,
            task && task->IsActive() ? task->Find("Words")->Get<Text>()->GetText() : "");
    }

    // With what was there when the last run of the game ended.
    void Compare()
    {
        const std::string now = Belongings();
        if (!std::exchange(hasCompared, true) && !belongings.empty())
            now == belongings ? Log::Info("All is as it was left: {}", now)
                              : Log::Error("There was: {}. There is: {}", belongings, now);
        belongings = now;
    }

    std::string Belongings() const
    {
        const auto& storage = Bean<IStorageManager>();
        std::string text = fmt::format("{} money, {} gems, level {}", storage.Money() - dailyReward,
                                       storage.GetItemCount("Currency/Gems"), storage.Lvl());
        if (storage.IsItemBought("Vehicle/Car/BeachCar"))
            text += ", a car";
        std::vector<const ClothesInfo*> clothes;
        Bean<ISlotsManager>().GetAllEquippedClothes(clothes);
        for (const ClothesInfo* piece : clothes)
            text += ", " + piece->GetName();
        for (const char* quest : {"Main/1", "Ola/Foot", "Main/2", "Rosa/Lunch", "Simon/Hat", "Simon/Taxi", "Ola/Rules",
                                  "Rosa/Race", "Rosa/Rounds", "Main/3", "Rosa/Books"})
            if (Bean<IQuestManager>().IsQuestFinished(quest))
                text += fmt::format(", {} done", quest);
        return text;
    }

    void TakePicture(std::string_view name)
    {
        const double now = Time::UnscaledNow();
        nextPicture = now + secondsPerPicture;
        std::filesystem::create_directories(".build/screenshots");
        Picture::SaveScreenshot(fmt::format(".build/screenshots/FirstHour-{:04.0f}{}.png", now, name));
    }

    static inline std::string belongings; // outlive a run
    bool hasCompared = false;

    float secondsPerPicture = 60.0f;
    int dailyReward = 0; // money that was taken in the menu of this run
    double nextPicture = 1.0;
    std::string last;
    size_t lesson = 0;
    bool isTouching = false;
    double touchEnd = 0.0;
    double lessonTime = 0.0;
};
const ComponentClass<Diary> componentClass{"Diary"};
}
