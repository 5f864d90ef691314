#pragma once

#include "Engine/Data/Assets.h"
#include "Engine/Data/NamedEnum.h"

#include <string>
#include <string_view>
#include <vector>

class SceneObject;
class Texture;

NAMED_ENUM(SceneType, Menu = 0, Shop = 10, Mission = 20, Location = 30)

// A picture of a location from above.
struct MapTexture
{
    Texture* texture = nullptr;
    Vector3 centerPosition; // the place in its middle
    Vector2 size;           // metres along x and z

    void Describe(Fields& fields);
};

// A scene of the game.
struct SceneContainer
{
    std::string sceneName;
    SceneType sceneType = SceneType::Menu;
    std::string bundleName; // empty for a scene that comes with the game

    // Of locations: what lies below the marks of the map. A model goes before a picture.
    MapTexture mapTexture;
    Ref<SceneObject> meshMapTemplate;

    void Describe(Fields& fields);
};

// The scenes of a game mode.
struct SceneLink
{
    std::string gameMode;
    std::string missionScene;
    std::string locationScene;
    bool isResumed = true; // whoever quits there comes back there, not to the city

    void Describe(Fields& fields);
};

// All scenes and game modes.
class ScenesDatabase final : public Asset
{
public:
    void Describe(Fields& fields) override;
    void Loaded() override;

    // None when there is no such scene.
    const SceneContainer* GetSceneContainerByName(std::string_view sceneName) const;

    // None when there is no such mode.
    const SceneLink* FindScenesForGameMode(std::string_view gameMode) const;

    const std::vector<SceneLink>& SceneLinks() const { return sceneLinks; }

    // Both fail when there is none.
    const SceneLink& GetScenesForGameMode(std::string_view gameMode) const;
    const std::string& GetGameModeForMissionScene(std::string_view missionSceneName) const;

    static inline std::vector<std::string> availableScenesNames;

private:
    std::vector<std::string> defaultSceneNames{"Menu"};
    std::vector<SceneContainer> scenes;
    std::vector<SceneLink> sceneLinks;
};
