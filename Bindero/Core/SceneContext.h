#pragma once

#include "Bindero/Core/BaseBinderoContext.h"

class Scene;
enum class SceneLoadMode;

// Holds the services of a scene. It finds the global ones too; when a scene is started on its own, the context first
// loads the scene that brings them, and its own scene waits meanwhile.
class SceneContext final : public BaseBinderoContext
{
public:
    ~SceneContext() override;

    // Fails with a BinderoException when there is none.
    static SceneContext& Instance();

    static bool Exists() { return instance; }

    // For those who outlive scenes: the service while there is one, else none.
    template <class T>
    static T* Find()
    {
        return instance ? instance->FindBean<T>() : nullptr;
    }

    void Describe(Fields& fields) override;
    void Created() override;

private:
    void OnSceneLoaded(Scene& scene, SceneLoadMode mode);

    // Set by designers
    std::string globalContextSceneName;

    static inline SceneContext* instance = nullptr;
};
