#include "Bindero/Core/Inject.h"
#include "Engine/Data/Fields.h"
#include "Engine/Objects/Scene.h"
#include "Engine/Physics/Collider.h"
#include "Global/LoadScene/ILoadSceneManager.h"
#include "Global/LoadScene/ScenesDatabase.h"
#include "Mission/StaticColliders/IStaticColliderManager.h"
#include "Mission/StaticColliders/StaticCollidersHelper.h"

static const ComponentClass<StaticCollidersHelper> helperClass{"StaticCollidersHelper"};

void StaticCollidersHelper::Describe(Fields& fields)
{
    fields("colliders", colliders);
}

bool StaticCollidersHelper::IsStaticCollider(const Collider& collider) const
{
    if (hashColliders.empty())
        for (const Ref<SceneObject>& object : colliders)
            if (object)
                for (const Collider* found : object->GetAllInChildren<Collider>(true))
                    hashColliders.insert(found);
    return !collider.Body() && hashColliders.contains(&collider);
}

// Asks the location. Without one, nothing is static.
class StaticColliderManager final : public Component, public IStaticColliderManager, public IPostResolved
{
public:
    using PostResolveDependency = Types<ILoadSceneManager>;

    void PostResolved() override
    {
        loadSceneManager->AddListener<LoadSceneEvent>(this, &StaticColliderManager::OnSceneLoad);
    }

    bool ColliderIsStatic(const Collider& collider) const override
    {
        return staticCollidersHelper && staticCollidersHelper->IsStaticCollider(collider);
    }

private:
    void OnSceneLoad(const SceneEventParametrs& event)
    {
        if (event.sceneContainer->sceneType != SceneType::Location)
            return;
        loadSceneManager->RemoveListener<LoadSceneEvent>(this, &StaticColliderManager::OnSceneLoad);
        for (const auto& root : event.scene->Roots())
            if (auto* helper = root->Get<StaticCollidersHelper>(); helper && !staticCollidersHelper)
                staticCollidersHelper = helper;
    }

    Inject<ILoadSceneManager> loadSceneManager;
    Ref<StaticCollidersHelper> staticCollidersHelper;
};
static const ComponentClass<StaticColliderManager> componentClass{"StaticColliderManager", Singleton};
