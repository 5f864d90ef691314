#pragma once

#include "Engine/Data/ContentFiles.h"
#include "Engine/Device/Device.h"
#include "Engine/Log/Log.h"
#include "Engine/Maths/Random.h"
#include "Engine/Objects/Scene.h"
#include "Engine/Storage/KeyValueStore.h"
#include "Engine/World.h"

#include <gtest/gtest.h>

#include <ostream>
#include <string>
#include <vector>

// For messages of failed tests.
inline void PrintTo(const Vector3& v, std::ostream* stream)
{
    *stream << v.x << ", " << v.y << ", " << v.z;
}
inline void PrintTo(const Quaternion& q, std::ostream* stream)
{
    PrintTo(q.EulerAngles(), stream);
}

// A test with a running engine. It fails on every error in the log that it did not expect.
class WorldTest : public testing::Test
{
protected:
    WorldTest()
    {
        Random::Shared().SetSeed(1);
        Device::SetFacts({});
        Log::SetListener(
            [this](Log::Level level, std::string_view text)
            {
                lines.emplace_back(text);
                if (level == Log::Level::Error)
                    errors.emplace_back(text);
                return level != Log::Level::Error;
            });
    }

    ~WorldTest() override
    {
        Log::SetListener(nullptr);
        ContentFiles::ForgetDefined();
    }

    void TearDown() override
    {
        for (const std::string& error : errors)
            ADD_FAILURE() << "Unexpected error in the log: " << error;
    }

    // Loads a scene from its text, such as R"({"objects": [{"name": "Door"}]})".
    Scene& LoadScene(const std::string& text, const std::string& name = "Test")
    {
        ContentFiles::Define("Scenes/" + name, text);
        world.LoadScene(name);
        return *Scenes::Find(name);
    }

    // The next error in the log must contain this text.
    void ExpectError(const std::string& part)
    {
        ASSERT_FALSE(errors.empty()) << "No error in the log; expected: " << part;
        EXPECT_NE(errors.front().find(part), std::string::npos) << errors.front();
        errors.erase(errors.begin());
    }

    // After the world, which may save at its end.
    struct StoreCloser
    {
        ~StoreCloser() { KeyValueStore::Main().Close(); }
    } storeCloser;

    World world;
    std::vector<std::string> lines;  // all of the log
    std::vector<std::string> errors; // not expected yet
};
