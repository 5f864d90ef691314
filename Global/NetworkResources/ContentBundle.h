#pragma once

#include <string>
#include <vector>

class Fields;

// An archive of data files that is downloaded.
struct ContentBundle
{
    std::string BundleName; // also the name of its file on the device
    std::string BundleURL;  // https
    std::string Digest;     // SHA-256 of the file, in small hexadecimal digits

    void Describe(Fields& fields);
};

// One that holds a scene.
struct SceneBundle : ContentBundle
{
    std::vector<std::string> ContentBundlesNames; // what the scene needs besides

    void Describe(Fields& fields);
};
