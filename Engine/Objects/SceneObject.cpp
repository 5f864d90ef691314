/*
 * Keeps the tree of objects with their activation, components and poses. Activation runs in two
 * passes: flags go down the tree, then components are synchronised and may call back. Only the
 * local pose is set directly; world setters convert through the parent, and the world matrix and
 * rotation are cached until a move marks them as outdated. An object changes its place by Detach,
 * then Attach or Scene::AddRoot, then UpdateActivation. Changes to the tree or its components
 * raise treeVersion.
 */
#include "Engine/Objects/SceneObject.h"

#include "Engine/Objects/CallbackLists.h"
#include "Engine/Objects/ErrorBoundary.h"
#include "Engine/Objects/Gliding.h"
#include "Engine/Objects/Scene.h"
#include "Engine/Objects/TreeCopy.h"
#include "Engine/Time/Time.h"

#include <algorithm>

namespace
{
int lastInstanceId = 0;

// The inverse of the upper 3 x 3 part; zero scales give zeros.
Vector3 Unscale(const Matrix4& matrix, const Vector3& offset)
{
    // The rows are the scaled axes, and each result is the share of one axis in the offset. With
    // scales 2, 4 and 5 and no rotation, the determinant is 40 and the offset (2, 4, 10) gives (1,
    // 1, 2).
    const Vector3 x{matrix.m[0][0], matrix.m[0][1], matrix.m[0][2]};
    const Vector3 y{matrix.m[1][0], matrix.m[1][1], matrix.m[1][2]};
    const Vector3 z{matrix.m[2][0], matrix.m[2][1], matrix.m[2][2]};
    const Vector3 yz = Cross(y, z);
    const float determinant = Dot(x, yz);
    if (determinant == 0.0f)
        return Vector3::Zero;
    return Vector3{Dot(offset, yz), Dot(offset, Cross(z, x)), Dot(offset, Cross(x, y))} / determinant;
}
}

SceneObject::SceneObject(std::string name) : instanceId(++lastInstanceId), name(std::move(name)) {}

SceneObject::~SceneObject()
{
    ++treeVersion;
    // What is below goes first, as long as this object is whole.
    children.clear();
    // Cleared here and not with the members, so that components can still use the object as they
    // go.
    components.clear();
}

SceneObject& SceneObject::Create(std::string name, SceneObject* parent)
{
    std::unique_ptr<SceneObject> object(new SceneObject(std::move(name)));
    SceneObject& result = *object;
    if (parent)
        parent->Attach(std::move(object));
    else
        Scenes::Active().AddRoot(std::move(object));
    // Comes after attaching, since the flags depend on the parent or scene.
    result.UpdateActivation();
    return result;
}

SceneObject& SceneObject::Copy(const SceneObject& source, SceneObject* parent)
{
    return TreeCopy::Make(source, parent, nullptr, nullptr);
}

SceneObject& SceneObject::Copy(const SceneObject& source, const Vector3& position, const Quaternion& rotation,
                               SceneObject* parent)
{
    return TreeCopy::Make(source, parent, &position, &rotation);
}

std::string SceneObject::PlaceName() const
{
    // An unnamed third child of "Hud" gives "Hud/children[2]", an unnamed first root "objects[0]".
    // Without parent or scene there are no siblings to count.
    if (name != Unnamed || !(parent || scene))
        return name;
    const std::string index = "[" + std::to_string(SiblingIndex()) + "]";
    return parent ? parent->PlaceName() + "/children" + index : "objects" + index;
}

void SceneObject::SetLayer(int newLayer)
{
    // The move list carries layer changes too, without a check whether the object is on it
    // already.
    layer = newLayer;
    if (moveList)
        moveList->push_back(this);
}

// Destruction

void SceneObject::Destroy()
{
    if (destroyed)
        return;
    // Keeps a second call from queuing the object again. It stays in the tree until
    // Scenes::FinishFrame.
    destroyed = true;
    Scenes::DestroyLater(*this);
}

void SceneObject::DestroyNow()
{
    // Switched off while still in its place, so that callbacks can reach the parent and the scene.
    active = false;
    UpdateActivation();
    // The returned pointer is dropped, which deletes this object and all below it; nothing may
    // touch members after this.
    Detach();
}

// Activation

void SceneObject::SetActive(bool newActive)
{
    if (active == newActive)
        return;
    active = newActive;
    UpdateActivation();
}

void SceneObject::UpdateActivation()
{
    // A root follows its scene, and an object with neither parent nor scene is inactive.
    UpdateFlags(parent ? parent->activeInHierarchy : scene && scene->IsRunning());
    SynchroniseComponents();
}

void SceneObject::UpdateFlags(bool parentActive)
{
    const bool now = active && parentActive;
    // Below an object that stays inactive everything is inactive already. One that stays active is
    // still walked, to reach newly added objects whose flags are old.
    if (now == activeInHierarchy && !now)
        return;
    if (!activeInHierarchy)
        placedIn = Gliding::step;
    activeInHierarchy = now;
    for (const auto& child : children)
        child->UpdateFlags(now);
}

void SceneObject::SynchroniseComponents()
{
    // Callbacks may add components and children, or turn the object off again.
    for (size_t i = 0; i < components.size(); ++i)
        components[i]->Synchronise();
    SynchroniseAll(children);
}

void SceneObject::SynchroniseAll(const std::vector<std::unique_ptr<SceneObject>>& objects)
{
    // With A, B, C, D and C at index 2, a callback that takes A away leaves D at 2. Going on to 3
    // would miss D, so the loop starts again at 0.
    for (size_t i = 0; i < objects.size();)
    {
        SceneObject* object = objects[i].get();
        object->SynchroniseComponents();
        // When a callback has moved objects elsewhere, others may stand at the places already passed.
        i = i < objects.size() && objects[i].get() == object ? i + 1 : 0;
    }
}

// Tree

SceneObject& SceneObject::Root()
{
    SceneObject* root = this;
    while (root->parent)
        root = root->parent;
    return *root;
}

// Leaves the active flags as they are; Create and SetParent call UpdateActivation afterwards.
void SceneObject::Attach(std::unique_ptr<SceneObject> child)
{
    ++treeVersion;
    child->parent = this;
    child->placedIn = Gliding::step;
    child->EnterScene(scene);
    // The cached world pose was worked out for the old place.
    child->MarkMoved();
    children.push_back(std::move(child));
    children.back()->TellRearranged();
}

std::unique_ptr<SceneObject> SceneObject::Detach()
{
    // Hands the object to the caller. The scene pointer stays, so that EnterScene can tell whether
    // the object really changes scenes.
    auto& siblings = Siblings();
    const auto place =
        std::find_if(siblings.begin(), siblings.end(), [this](const auto& o) { return o.get() == this; });
    if (place == siblings.end())
        return nullptr; // its scene is ending
    // Moved out first, as the erase would delete the object otherwise.
    std::unique_ptr<SceneObject> self = std::move(*place);
    siblings.erase(place);
    ++treeVersion;
    parent = nullptr;
    return self;
}

void SceneObject::EnterScene(Scene* newScene)
{
    if (scene == newScene)
        return;
    const auto isHeld = [](const Scene* scene) { return scene && scene->AreCallbacksHeld(); };
    // Callback lists change only between a held scene and one that is not; no scene counts as not
    // held.
    if (isHeld(scene) != isHeld(newScene))
        for (const auto& component : components)
            if (component->switchedOn)
                isHeld(newScene) ? CallbackLists::Remove(*component) : CallbackLists::Add(*component);
    scene = newScene;
    for (const auto& child : children)
        child->EnterScene(newScene);
}

void SceneObject::SetParent(SceneObject* newParent, bool keepWorldPose)
{
    if (newParent == parent)
        return;
    // IsBelow is also true for the object itself, so it cannot become its own parent.
    if (newParent && newParent->IsBelow(*this))
        throw std::invalid_argument("Object '" + name + "' cannot be put below itself");

    // Copied before detaching, while the old parent still counts.
    const Vector3 position = Position();
    const Quaternion rotation = Rotation();
    const Vector3 scale = WorldScale();
    Scene* oldScene = scene;
    std::unique_ptr<SceneObject> self = Detach();
    if (newParent)
        newParent->Attach(std::move(self));
    else
    {
        // Attach does these two steps itself, AddRoot does not.
        placedIn = Gliding::step;
        MarkMoved();
        oldScene->AddRoot(std::move(self));
    }
    if (keepWorldPose)
    {
        // Divided axis by axis: a world scale of 6 below a parent of 2 becomes 3, and a parent
        // scale of 0 gives 0.
        const Vector3 around = newParent ? newParent->WorldScale() : Vector3::One;
        const auto divide = [](float a, float b) { return b == 0.0f ? 0.0f : a / b; };
        SetLocalScale({divide(scale.x, around.x), divide(scale.y, around.y), divide(scale.z, around.z)});
        SetPose(position, rotation);
    }
    UpdateActivation();
}

bool SceneObject::IsBelow(const SceneObject& other) const
{
    for (const SceneObject* object = this; object; object = object->parent)
        if (object == &other)
            return true;
    return false;
}

std::vector<std::unique_ptr<SceneObject>>& SceneObject::Siblings() const
{
    // Needs a parent or a scene, which PlaceName checks before it asks for the index.
    return parent ? parent->children : scene->roots;
}

int SceneObject::SiblingIndex() const
{
    const auto& siblings = Siblings();
    for (size_t i = 0; i < siblings.size(); ++i)
        if (siblings[i].get() == this)
            return static_cast<int>(i);
    return -1;
}

void SceneObject::SetSiblingIndex(int index)
{
    auto& siblings = Siblings();
    const int from = SiblingIndex();
    const int to = std::clamp(index, 0, static_cast<int>(siblings.size()) - 1);
    const auto begin = siblings.begin();
    // The objects between shift by one and keep their order. In A, B, C, D, moving 0 to 2 gives B,
    // C, A, D, and moving 3 to 1 gives A, D, B, C.
    if (from < to)
        std::rotate(begin + from, begin + from + 1, begin + to + 1);
    else
        std::rotate(begin + to, begin + from, begin + from + 1);
    if (from != to)
        TellRearranged();
}

void SceneObject::TellRearranged()
{
    // Only this object's own components are told, not those of siblings that shifted.
    for (const auto& component : components)
        if (component->Class().Has(Callback::Rearranged))
            Guarded(*component, "Rearranged", [&] { component->Rearranged(); });
}

SceneObject* SceneObject::Find(std::string_view path) const
{
    const size_t slash = path.find('/');
    const std::string_view first = path.substr(0, slash);
    // Each part of the path is sought among direct children; only a slash leads deeper.
    for (const auto& child : children)
        if (child->name == first)
            return slash == std::string_view::npos ? child.get() : child->Find(path.substr(slash + 1));
    return nullptr;
}

// Components

Component& SceneObject::Add(const ComponentClassInfo& info)
{
    components.push_back(info.Create());
    ++treeVersion;
    // Refers to the component itself and not to its place in the vector, so it holds when
    // callbacks add more.
    Component& component = *components.back();
    component.object = this;
    if (info.Has(Callback::Rearranged))
        Guarded(component, "Rearranged", [&] { component.Rearranged(); });
    // On an inactive object this is left to a later UpdateActivation.
    if (activeInHierarchy)
        component.Synchronise();
    return component;
}

void SceneObject::Remove(Component& component)
{
    // Switched off while still attached; the erase then deletes it, and the caller's reference is
    // dead.
    component.SwitchOff();
    ++treeVersion;
    std::erase_if(components, [&](const auto& other) { return other.get() == &component; });
}

void* SceneObject::GetComponent(const TypeKey& key) const
{
    // If several fit, the one added first is returned.
    for (const auto& component : components)
        if (void* found = component->Class().Cast(*component, key))
            return found;
    return nullptr;
}

// Pose

void SceneObject::NoteMove()
{
    // Setters call this before they change anything, while the old pose is still there.
    if (Time::InPhysicsStep())
        Gliding::Note(*this);
}

void SceneObject::MarkMoved()
{
    // If this object is marked, so is everything below, because a child is cleaned only together
    // with its parents. The walk can end here.
    if (moved)
        return;
    moved = turned = true;
    if (moveList)
        moveList->push_back(this);
    for (const auto& child : children)
        child->MarkMoved();
}

void SceneObject::UpdateWorldPose() const
{
    moved = false;
    const Matrix4 local = Matrix4::FromPose(localPosition, localRotation, localScale);
    // Asking the parent for its matrix brings the whole line above up to date.
    world = parent ? MultiplyPose(parent->WorldMatrix(), local) : local;
}

const Quaternion& SceneObject::Rotation() const
{
    // Must come before turned is cleared: with moved still set, MarkMoved would return early and
    // the next turn would go unnoticed.
    Clean();
    if (turned)
        worldRotation = parent ? parent->Rotation() * localRotation : localRotation;
    turned = false;
    return worldRotation;
}

void SceneObject::SetLocalPosition(const Vector3& position)
{
    NoteMove();
    localPosition = position;
    MarkMoved();
}

void SceneObject::SetLocalRotation(const Quaternion& rotation)
{
    NoteMove();
    // Keeps rounding errors from building up over repeated turns, as in Rotate.
    localRotation = rotation.Normalised();
    MarkMoved();
}

void SceneObject::SetLocalPose(const Vector3& position, const Quaternion& rotation)
{
    SetLocalPosition(position);
    SetLocalRotation(rotation);
}

void SceneObject::SetLocalScale(const Vector3& scale)
{
    NoteMove();
    localScale = scale;
    MarkMoved();
}

Vector3 SceneObject::LocalEulerAngles() const
{
    // Worked out from the quaternion, so other angles than those set may come back for the same
    // rotation.
    return localRotation.EulerAngles();
}

void SceneObject::SetLocalEulerAngles(const Vector3& angles)
{
    SetLocalRotation(Quaternion::Euler(angles));
}

void SceneObject::SetPosition(const Vector3& position)
{
    SetLocalPosition(parent ? parent->ToLocalPoint(position) : position);
}

void SceneObject::SetRotation(const Quaternion& rotation)
{
    // World is parent times local, so the parent's turn is taken off: 120 degrees below a parent
    // at 90 about the same axis stores 30.
    SetLocalRotation(parent ? parent->Rotation().Inverse() * rotation : rotation);
}

void SceneObject::SetPose(const Vector3& position, const Quaternion& rotation)
{
    SetPosition(position);
    SetRotation(rotation);
}

void SceneObject::SetForward(const Vector3& direction)
{
    if (!direction.IsZero())
        SetRotation(Quaternion::LookRotation(direction));
}

void SceneObject::SetUp(const Vector3& direction)
{
    // Starts from the world's up and not from the current rotation, so the old heading is not
    // kept.
    if (!direction.IsZero())
        SetRotation(Quaternion::FromTo(Vector3::Up, direction));
}

Vector3 SceneObject::WorldScale() const
{
    // Measured along the object's own axes, so that a mirrored axis keeps its sign.
    const Matrix4& scaled = WorldMatrix();
    const Matrix4 axes = Matrix4::FromPose(Vector3::Zero, Rotation(), Vector3::One);
    // The dot product with the unrotated-scale axis keeps the sign: (-2, 0, 0) along (1, 0, 0)
    // gives -2, where a length would give 2.
    const auto along = [&](int column)
    {
        const auto& a = scaled.m[column];
        const auto& b = axes.m[column];
        return a[0] * b[0] + a[1] * b[1] + a[2] * b[2];
    };
    return {along(0), along(1), along(2)};
}

Vector3 SceneObject::ToLocalPoint(const Vector3& point) const
{
    const Matrix4& matrix = WorldMatrix();
    return Unscale(matrix, point - matrix.Position());
}

void SceneObject::Rotate(float degrees, const Vector3& ownAxis)
{
    // Multiplied on the right, the turn is about the object's own axis; on the left it would be
    // about the parent's.
    SetLocalRotation(localRotation * Quaternion::AngleAxis(degrees, ownAxis));
}

void SceneObject::RotateAround(const Vector3& point, const Vector3& worldAxis, float degrees)
{
    const Quaternion turn = Quaternion::AngleAxis(degrees, worldAxis);
    // Turns the offset from the point: at (3, 0, 0), 180 degrees about the up axis through (1, 0,
    // 0) lead to (-1, 0, 0).
    SetPose(point + turn * (Position() - point), turn * Rotation());
}

void SceneObject::ReportMoves(MoveList* list)
{
    // An object still marked would leave MarkMoved early, and its next move would not reach the
    // new list.
    Clean();
    moveList = list;
}
