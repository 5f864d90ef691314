#pragma once

#include <string>

class Fields;

// The program as Config/Application.json describes it.
struct Application
{
    std::string name;
    std::string identifier; // such as "org.example.game"
    std::string website;    // "https://..." without a closing slash
    std::string feedbackAddress;
    std::string storeLinkPrefix = "market://details?id="; // before the identifier
    std::string storeWebsite;                             // of other games; written like the website

    std::string PrivacyPolicyLink() const { return website + "/privacy-policy/"; }

    void Describe(Fields& fields);

    static const Application& Get();
    static bool IsDevelopmentBuild();

    // The player leaves. From Android 8 on the game only goes into the background, as players expect there.
    static void Quit();

    // Where the game may keep files. Unless a folder is set it is an empty one that vanishes at the end.
    static const std::string& DataFolder();
    static void SetDataFolder(std::string folder);

    // Where files lie that can be made again at any time; all runs share them. None when empty.
    static const std::string& CacheFolder() { return cacheFolder; }
    static void SetCacheFolder(std::string folder) { cacheFolder = std::move(folder); }

private:
    static inline std::string cacheFolder = ".cache";
};
