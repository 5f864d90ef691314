#include "Global/Achievements/UI/AchievementViewPanel.h"

#include "Engine/Text/LetterCase.h"
#include "Global/Achievements/UI/AchievementItemInfo.h"
#include "Global/Achievements/UI/IAchievementsView.h"

#include <fmt/format.h>

static const ComponentClass<AchievementViewPanel> componentClass{"AchievementViewPanel"};

void AchievementViewPanel::Describe(Fields& fields)
{
    fields("icon", icon)("rateSlider", rateSlider)("baseColor", baseColor)("fullColor", fullColor);
    fields("achievementNameText", achievementNameText)("rateText", rateText)("stars", stars);
    fields("levelStar", levelStar)("emptyStar", emptyStar)("backgroundImage", backgroundImage);
    fields("normalColor", normalColor)("highlightedColor", highlightedColor)("selectedColor", selectedColor);
    fields.Operation("Click", &AchievementViewPanel::Click);
}

void AchievementViewPanel::Init(const AchievementItemInfo& newInfo, IAchievementsView& newView)
{
    info = &newInfo;
    view = &newView;
    icon->SetSprite(info->data->Icon());
    UpdateInfo();
    Refresh(false);
}

void AchievementViewPanel::UpdateInfo()
{
    achievementNameText->SetText(ToUpperCase(info->title));
    const int rate = info->MaxAchievementRate();
    rateText->SetText(fmt::format("{}/{}", rate, info->nextLevelRate));
    const float part = info->nextLevelRate > 0 ? static_cast<float>(rate) / info->nextLevelRate : 0.0f;
    rateSlider->SetValue(part);
    rateSlider->FillImage()->SetColour(part < 1.0f ? baseColor : fullColor);
    for (int i = 0; i < std::ssize(stars); ++i)
    {
        stars[i]->Object().SetActive(i < std::ssize(info->data->levels));
        stars[i]->SetColour(i < info->currentLevel ? levelStar : emptyStar);
    }
}

void AchievementViewPanel::Refresh(bool isSelected)
{
    backgroundImage->SetColour(isSelected ? selectedColor : info->HasReward() ? highlightedColor : normalColor);
}

void AchievementViewPanel::Click()
{
    view->ViewAchievement(info->data->type);
}
