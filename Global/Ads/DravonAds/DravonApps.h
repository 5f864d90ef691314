#pragma once

#include "Engine/Data/Assets.h"

#include <string>
#include <vector>

class Sprite;

// One of our other games.
class AppInfo final : public Asset
{
public:
    const std::string& Name() const { return name; }
    int FeedbackCount() const { return feedbackCount; }
    float Rate() const { return rate; }
    Sprite* Icon() const { return icon; }
    Sprite* FullScreenSplash() const { return fullScreenSplash; }
    Sprite* BannerSplash() const { return bannerSplash; }
    const std::string& PackageName() const { return packageName; }

    void Describe(Fields& fields) override;

private:
    std::string name;
    int feedbackCount = 0; // players who wrote about it
    float rate = 0.0f;     // stars
    Sprite* icon = nullptr;
    Sprite* fullScreenSplash = nullptr;
    Sprite* bannerSplash = nullptr;
    std::string packageName; // its name in the store
};

class DravonApps final : public Asset
{
public:
    const std::vector<AppInfo*>& Apps() const { return apps; }
    void Describe(Fields& fields) override;

private:
    std::vector<AppInfo*> apps;
};
