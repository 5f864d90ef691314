#pragma once

#include "Engine/Maths/Matrix4.h"
#include "Engine/Objects/Component.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/TypeKey.h"

#include <memory>
#include <string>
#include <vector>

class Scene;
class SceneObject;

// Collects the objects that moved, for whoever must know of them.
using MoveList = std::vector<Ref<SceneObject>>;

// A thing in a scene: a place in the tree, a pose, and components that say what it does.
class SceneObject final : public Tracked
{
public:
    // Objects are made as roots of the active scene, or below a parent.
    static SceneObject& Create(std::string name, SceneObject* parent = nullptr);

    // A copy of an object or template with all below it. References inside the tree point to the copy's own parts.
    // The copy is named after its source with "(Clone)" and is active when the source is.
    static SceneObject& Copy(const SceneObject& source, SceneObject* parent = nullptr);
    static SceneObject& Copy(const SceneObject& source, const Vector3& position, const Quaternion& rotation,
                             SceneObject* parent = nullptr);

    // The copy's twin of a component.
    template <class T>
    static T& Copy(const T& source, const Vector3& position, const Quaternion& rotation, SceneObject* parent = nullptr);

    ~SceneObject() override;

    const std::string& Name() const { return name; }

    // For messages: the name or, when its file gave it none, where it lies, such as "Hud/children[2]".
    std::string PlaceName() const;
    static constexpr const char* Unnamed = "Object";
    void SetName(std::string newName) { name = std::move(newName); }

    // Unique among all objects of a run.
    int InstanceId() const { return instanceId; }

    const std::string& Tag() const { return tag; }
    void SetTag(std::string newTag) { tag = std::move(newTag); }

    // 0..31, see Layers.
    int Layer() const { return layer; }
    void SetLayer(int newLayer);

    // None for templates.
    Scene* GetScene() const { return scene; }
    bool IsTemplate() const { return scene == nullptr; }

    // Goes, with all below it, at the end of the frame. Until then it can still be used, but searches pass it over.
    void Destroy();
    bool IsDestroyed() const { return destroyed; }

    // At once; not from its own callbacks.
    void DestroyNow();

    // Activation

    bool IsActive() const { return active; }
    void SetActive(bool active);

    // Active with all its parents.
    bool IsActiveInHierarchy() const { return activeInHierarchy; }

    // Tree

    SceneObject* Parent() const { return parent; }
    SceneObject& Root();
    void SetParent(SceneObject* newParent, bool keepWorldPose = true);

    int ChildCount() const { return static_cast<int>(children.size()); }
    SceneObject& Child(int index) const { return *children[index]; }
    const std::vector<std::unique_ptr<SceneObject>>& Children() const { return children; }

    // Changes with every change of parents and components anywhere: what was found in the tree may be kept until then.
    static uint64_t TreeVersion() { return treeVersion; }

    // This object itself counts as below it.
    bool IsBelow(const SceneObject& other) const;

    int SiblingIndex() const;
    void SetSiblingIndex(int index);
    void SetAsLastSibling() { SetSiblingIndex(INT32_MAX); }

    // The object at a path of names such as "Body/Wheels/Left", or none.
    SceneObject* Find(std::string_view path) const;

    // Components

    const std::vector<std::unique_ptr<Component>>& Components() const { return components; }

    Component& Add(const ComponentClassInfo& info);
    template <class T>
    T& Add()
    {
        return static_cast<T&>(Add(ComponentClass<T>::Get()));
    }

    // At once.
    void Remove(Component& component);

    // The first component that is a T, a class or an interface; none when there isn't one.
    template <class T>
    T* Get() const
    {
        return static_cast<T*>(GetComponent(KeyOf<T>()));
    }
    template <class T>
    std::vector<T*> GetAll() const;

    // Of this object and all below it, parents first. Inactive objects are passed over unless asked for.
    template <class T>
    T* GetInChildren(bool includeInactive = false) const;
    template <class T>
    std::vector<T*> GetAllInChildren(bool includeInactive = false) const;

    // Of this object or its nearest parent that has one.
    template <class T>
    T* GetInParents() const;

    void* GetComponent(const TypeKey& key) const;

    // Calls visit(object) for this object and all below it, parents first; it returns false to leave out what is below.
    template <class Visitor>
    void Visit(Visitor&& visit) const;

    // Pose. Local values are relative to the parent.

    const Vector3& LocalPosition() const { return localPosition; }
    const Quaternion& LocalRotation() const { return localRotation; }
    const Vector3& LocalScale() const { return localScale; }
    Vector3 LocalEulerAngles() const;
    void SetLocalPosition(const Vector3& position);
    void SetLocalRotation(const Quaternion& rotation);
    void SetLocalEulerAngles(const Vector3& angles);
    void SetLocalScale(const Vector3& scale);
    void SetLocalPose(const Vector3& position, const Quaternion& rotation);

    Vector3 Position() const { return WorldMatrix().Position(); }
    const Quaternion& Rotation() const;
    Vector3 EulerAngles() const { return Rotation().EulerAngles(); }
    void SetPosition(const Vector3& position);
    void SetRotation(const Quaternion& rotation);
    void SetPose(const Vector3& position, const Quaternion& rotation);

    const Matrix4& WorldMatrix() const { return Clean(), world; }
    Vector3 Right() const { return Rotation().Right(); }
    Vector3 Up() const { return Rotation().Up(); }
    Vector3 Forward() const { return Rotation().Forward(); }

    // Zero leaves the rotation unchanged.
    void SetForward(const Vector3& direction);
    void SetUp(const Vector3& direction);

    // The size of one local unit along each axis.
    Vector3 WorldScale() const;

    // Points follow the scale, directions don't.
    Vector3 ToWorldPoint(const Vector3& local) const { return WorldMatrix().TransformPoint(local); }
    Vector3 ToLocalPoint(const Vector3& point) const;
    Vector3 ToWorldDirection(const Vector3& local) const { return Rotation() * local; }
    Vector3 ToLocalDirection(const Vector3& direction) const { return Rotation().Inverse() * direction; }

    // About own axes.
    void Rotate(float degrees, const Vector3& ownAxis);
    void RotateAround(const Vector3& point, const Vector3& worldAxis, float degrees);

    // Adds this object to the list each time that it moves after its pose was last read. None ends it.
    void ReportMoves(MoveList* list);

private:
    friend class Component;
    friend class Gliding;
    friend class Scene;
    friend class Scenes;
    friend class SceneReader;
    friend class TreeCopy;

    explicit SceneObject(std::string name);

    void Attach(std::unique_ptr<SceneObject> child);
    std::unique_ptr<SceneObject> Detach();
    void EnterScene(Scene* newScene);

    // The flags of the whole tree first, then the callbacks, so that each callback sees the final state.
    void UpdateActivation();
    void UpdateFlags(bool parentActive);
    void SynchroniseComponents();
    static void SynchroniseAll(const std::vector<std::unique_ptr<SceneObject>>& objects);
    std::vector<std::unique_ptr<SceneObject>>& Siblings() const;
    void TellRearranged();

    void NoteMove();
    void MarkMoved();
    void Clean() const
    {
        if (moved)
            UpdateWorldPose();
    }
    void UpdateWorldPose() const;

    static inline uint64_t treeVersion = 1;

    // What moving a tree touches lies together.

    // A moved object has only moved ones below it, so that marking can stop at the first.
    mutable bool moved = true;
    mutable bool turned = true; // the rotation is worked out when it is asked for
    bool active = true;
    bool activeInHierarchy = false;
    bool destroyed = false;
    int layer = 0;
    int movedIn = 0;  // the last physics step that moved it
    int placedIn = 0; // and the one in which it came into view or to its parent
    std::vector<std::unique_ptr<SceneObject>> children;
    MoveList* moveList = nullptr;
    SceneObject* parent = nullptr;

    Vector3 localPosition;
    Vector3 localScale = Vector3::One;
    Quaternion localRotation;
    mutable Quaternion worldRotation;
    mutable Matrix4 world;

    std::vector<std::unique_ptr<Component>> components;
    Scene* scene = nullptr;
    int instanceId;
    std::string name;
    std::string tag;
};

template <class T>
std::vector<T*> SceneObject::GetAll() const
{
    std::vector<T*> result;
    for (const auto& component : components)
        if (void* found = component->Class().Cast(*component, KeyOf<T>()))
            result.push_back(static_cast<T*>(found));
    return result;
}

template <class Visitor>
void SceneObject::Visit(Visitor&& visit) const
{
    if (!visit(const_cast<SceneObject&>(*this)))
        return;
    for (const auto& child : children)
        child->Visit(visit);
}

template <class T>
T* SceneObject::GetInChildren(bool includeInactive) const
{
    // Templates are inactive as a whole: there an object's own flag counts.
    if (destroyed || !(includeInactive || (IsTemplate() ? active : activeInHierarchy)))
        return nullptr;
    if (T* found = Get<T>())
        return found;
    for (const auto& child : children)
        if (T* found = child->GetInChildren<T>(includeInactive))
            return found;
    return nullptr;
}

template <class T>
std::vector<T*> SceneObject::GetAllInChildren(bool includeInactive) const
{
    std::vector<T*> result;
    Visit(
        [&](SceneObject& object)
        {
            if (object.destroyed || !(includeInactive || (IsTemplate() ? object.active : object.activeInHierarchy)))
                return false;
            for (const auto& component : object.components)
                if (void* found = component->Class().Cast(*component, KeyOf<T>()))
                    result.push_back(static_cast<T*>(found));
            return true;
        });
    return result;
}

template <class T>
T* SceneObject::GetInParents() const
{
    for (const SceneObject* object = this; object; object = object->parent)
        if (T* found = object->Get<T>())
            return found;
    return nullptr;
}

template <class T>
T& SceneObject::Copy(const T& source, const Vector3& position, const Quaternion& rotation, SceneObject* parent)
{
    const auto& components = source.Object().Components();
    const auto index =
        std::find_if(components.begin(), components.end(), [&](const auto& c) { return c.get() == &source; }) -
        components.begin();
    return static_cast<T&>(*Copy(source.Object(), position, rotation, parent).Components()[index]);
}
