/*
 * Turns the things that a view sees into few draw calls. Add checks each part and gives it a sort
 * key; Finish sorts the keys, joins like neighbours into commands and writes the values of each
 * object into one shared array. Upload sends that array to a texture, from which the shaders read,
 * and Draw tells each command where its first object lies. Clear empties the array for all lists
 * at once, so it has to come before the poses and lists of a new round, and Upload after the last
 * Finish.
 */
#include "Engine/Picture/DrawList.h"

#include "Engine/Picture/Mesh.h"
#include "Engine/Picture/PoseHistory.h"
#include "Engine/Picture/Shader.h"
#include "Engine/Picture/Texture.h"

#include <GLES3/gl3.h>

#include <algorithm>
#include <bit>
#include <cmath>

namespace
{
// What lies in it for an object is told in Shader.cpp.
constexpr int DataWidth = 1024;
// The highest bit, so everything transparent sorts behind everything opaque.
constexpr uint64_t TransparentBit = uint64_t(1) << 63;
constexpr int SimpleMesh = 150; // triangles

// Shared by all lists. Places in it are kept as indices, not pointers, since it grows while lists
// are filled.
std::vector<Vector4> data;
std::unique_ptr<Texture> dataTexture;

void WriteRows(const float (&rows)[12])
{
    for (int i = 0; i < 12; i += 4)
        data.push_back({rows[i], rows[i + 1], rows[i + 2], rows[i + 3]});
}

void ToRows(const Matrix4& matrix, float (&rows)[12])
{
    // Matrices are stored by columns. The fourth row is dropped, as it is the same for every pose,
    // which makes three entries of the array per pose.
    for (int row = 0; row < 3; ++row)
        for (int column = 0; column < 4; ++column)
            rows[row * 4 + column] = matrix.m[column][row];
}
}

void DrawList::Close()
{
    dataTexture.reset();
}

void DrawList::Clear()
{
    ++generation;
    calls = triangles = 0;
    // Elsewhere poses > 0 means that a thing is skinned.
    data.assign(1, {}); // so that no pose lies at 0
}

int DrawList::AddPoses(const std::vector<Matrix4>& poses)
{
    // The caller passes this index on as the poses of a part; bone i begins 3 * i entries behind
    // it.
    const int first = static_cast<int>(data.size());
    for (const Matrix4& pose : poses)
    {
        float rows[12];
        ToRows(pose, rows);
        WriteRows(rows);
    }
    return first;
}

void DrawList::Begin(const View& newView)
{
    // The shared array isn't touched, so poses added before stay valid.
    view = newView;
    limits.clear();
    items.clear();
    ownValues.clear();
    order.clear();
    commands.clear();
}

bool DrawList::Sees(const Bounds& bounds) const
{
    // The square of the box's diagonal; comparing squares spares the roots. With a sharpness of
    // 0.004, a box 100 metres away is left out when its diagonal is below 0.4 metres. Without
    // limits only the size decides.
    const float size = 4.0f * bounds.extents.SquaredLength();
    return size >= view.smallest * view.smallest &&
           size >= view.sharpness * view.sharpness * (bounds.centre - view.eye).SquaredLength() &&
           std::ranges::all_of(limits, [&](const Frustum& space) { return Intersects(space, bounds); });
}

void DrawList::Add(Mesh& mesh, const std::vector<Material*>& materials, const Matrix4& toWorld,
                   const ShaderValues& values, int poses)
{
    // Never 0, since the allowed difference is divided by it below.
    const float scale = std::max(toWorld.TransformDirection(Vector3::Up).Length(), 1e-6f);
    // Reduced by the size of the mesh, so that the nearest part of a large thing sets how coarse
    // it may be.
    const float distance = DistanceTo(toWorld.Position()) - scale * mesh.GetBounds().Size().Length();
    // Like things share a call while they have the same mesh. That spares more than a few triangles cost, but hardly a
    // call in shadows.
    const bool isSimple = !view.isShadow && mesh.TriangleCount() < SimpleMesh;
    // From metres into the units of the mesh: at scale 2, a difference of 0.2 metres is 0.1 in the
    // mesh.
    const float difference = isSimple ? 0.0f : CoarsenessAt(distance) / scale;
    Mesh& seen = view.isShadow ? mesh.CoarseShadow(difference) : mesh.Coarse(difference);
    const int parts = seen.PartCount();
    // With more materials than parts the last part is drawn again with each extra one: 2 parts and
    // 3 materials draw part 1 twice. Parts without a material get none here and the standard one
    // in the other Add. A mesh without parts adds nothing.
    const int count = std::max(parts, static_cast<int>(materials.size()));
    const int posesBefore = view.history ? AddPosesBefore(&values, mesh, toWorld, poses) : 0;
    for (int i = 0; i < count && parts > 0; ++i)
        Add({.mesh = &seen,
             .index = std::min(i, parts - 1),
             .material = i < static_cast<int>(materials.size()) ? materials[i] : nullptr,
             .toWorld = toWorld,
             .values = &values,
             .poses = poses,
             .posesBefore = posesBefore});
}

// Writes the poses of now, and lets the history exchange them for those that it has.
int DrawList::AddPosesBefore(const void* renderer, const Mesh& mesh, const Matrix4& toWorld, int poses) const
{
    const size_t first = data.size();
    if (poses > 0)
        for (size_t i = 0; i < 3 * mesh.GetSkin().bones.size(); ++i)
            data.push_back(data[poses + i]);
    else
    {
        float rows[12];
        ToRows(toWorld, rows);
        WriteRows(rows);
    }
    // Exactly the entries written above. The span is good only until the array grows again.
    view.history->Exchange(renderer, std::span(data).subspan(first));
    return static_cast<int>(first);
}

void DrawList::Add(const Part& part, std::initializer_list<OwnValue> own)
{
    // From here on an item's material is never null, which sorting and drawing rely on.
    Material* material = part.material ? part.material : &Material::Standard();
    if (!material->GetShader() || (view.isShadow && !material->CastsShadows()) ||
        (view.history && material->IsTransparent()) || part.mesh->Triangles(part.index).empty())
        return;
    // Empty values count as none, so that they don't keep the item from sharing a call. Others are
    // kept as a pointer and must live until the list is drawn.
    const ShaderValues* values = part.values && !part.values->IsEmpty() ? part.values : nullptr;
    Item item{part.mesh,
              material,
              values,
              part.texture,
              {},
              part.index,
              part.poses,
              part.posesBefore,
              static_cast<int>(ownValues.size()),
              static_cast<int>(own.size())};
    ToRows(part.toWorld, item.rows);
    // Copied, while the item remembers only where they begin and how many there are.
    ownValues.insert(ownValues.end(), own);
    const bool tellsDistance = part.distance >= 0.0f;
    // A negative distance means that none was told; it is then measured to the origin of the pose.
    const float distance = tellsDistance ? part.distance : DistanceTo(part.toWorld.Position());
    order.emplace_back(KeyOf(item, distance, tellsDistance), static_cast<uint32_t>(items.size()));
    items.push_back(item);
}

// On a map what lies higher is nearer, however far to the side.
float DrawList::DistanceTo(const Vector3& point) const
{
    // Not below 0, because the key for transparent things counts on positive floats.
    return view.isFlat ? std::max(0.0f, Dot(point - view.eye, view.rotation.Forward())) : Distance(point, view.eye);
}

uint64_t DrawList::KeyOf(const Item& item, float distance, bool tellsDistance) const
{
    // Twenty bits: 16 for the mesh and 4 for the part. Cut-off numbers may coincide, but Joins
    // compares the things themselves, so that costs at most a shared call.
    const auto place = static_cast<uint64_t>(item.mesh->SortId() & 0xffff) << 4 | static_cast<uint64_t>(item.part & 15);
    // Here one shader draws everything, so materials play no part in the order, but skinned things
    // need a program of their own.
    if (view.IsPlain())
        return place << 1 | (item.poses > 0);
    const uint64_t look = static_cast<uint64_t>(item.material->SortId() & 0xfff) << 20 | place;
    // From the bottom: 32 bits for the look, 22 for the distance, then 8 for the material's order,
    // which therefore outweighs the distance.
    const uint64_t late = static_cast<uint64_t>(item.material->Order() & 0xff) << 54;

    // Like things together. What tells its distance is large, and comes with the near ones first, in a few steps, since
    // what they hide costs less then.
    if (!item.material->IsTransparent())
        return late | static_cast<uint64_t>(tellsDistance ? 1.0f + std::log2(1.0f + distance / 16.0f) : 0.0f) << 32 |
               look;

    if (!item.material->IsSorted())
        return TransparentBit | late | look;

    // Positive floats are in order as integers, too.
    const uint64_t far = (0x7fffffffu - std::bit_cast<uint32_t>(distance)) >> 9;
    return TransparentBit | late | far << 32 | look;
}

// Whether the renderer gives values that the shader doesn't read for each object.
bool DrawList::NeedsOwnCall(const Item& item) const
{
    if (!item.values || view.IsPlain())
        return false;
    // Values that the shader reads for each object go into the array. Just one other has to be set
    // for the whole call, and so rules out sharing it.
    const auto& known = item.material->GetShader()->ObjectValues();
    for (const auto& value : item.values->values)
        if (std::none_of(known.begin(), known.end(), [&](const auto& other) { return other.id == value.id; }))
            return true;
    return false;
}

bool DrawList::Joins(const Command& command, const Item& item) const
{
    // All objects of a command are drawn with the same mesh, program and settings, so whatever
    // differs between them must be in the array.
    return command.mesh == item.mesh && command.part == item.part && command.isSkinned == (item.poses > 0) &&
           (view.IsPlain() || (command.material == item.material && command.texture == item.texture)) &&
           !command.values && !NeedsOwnCall(item);
}

void DrawList::Finish()
{
    // Equal keys are decided by the index, which keeps the order of adding.
    std::sort(order.begin(), order.end());
    firstTransparent = SIZE_MAX;
    for (const auto& [key, index] : order)
    {
        const Item& item = items[index];
        const bool isFirstTransparent = key & TransparentBit && firstTransparent == SIZE_MAX;
        // A command of its own begins here, even if the item could join, so that the list can be
        // split between opaque and transparent.
        if (isFirstTransparent)
            firstTransparent = commands.size();
        if (!commands.empty() && !isFirstTransparent && Joins(commands.back(), item))
            ++commands.back().count;
        else
            commands.push_back({item.mesh, item.material, NeedsOwnCall(item) ? item.values : nullptr, item.texture,
                                item.part, static_cast<int>(data.size()), 1, item.poses > 0});
        // Follows at once, since the objects of a command must lie one behind the other: Draw
        // passes on only the place of the first.
        Write(item);
    }
    // Without anything transparent this becomes the end of the commands.
    firstTransparent = std::min(firstTransparent, commands.size());
}

void DrawList::Write(const Item& item) const
{
    WriteRows(item.rows);
    // Indices survive as floats without loss up to 2^24.
    data.push_back({static_cast<float>(item.poses), static_cast<float>(item.posesBefore), 0.0f, 0.0f});
    if (view.IsPlain())
        return;
    const Shader& shader = *item.material->GetShader();
    const size_t start = data.size() - 4;
    // The size counts the four entries above. It is the same for all objects of a shader, so that
    // the shader can step from one to the next.
    data.resize(start + shader.ObjectSize());
    for (const Shader::ObjectValue& wanted : shader.ObjectValues())
    {
        // Later finds win: the shader's normal value, then the material's, the renderer's, and
        // last the part's own.
        const Vector4* value = &wanted.normal;
        if (const auto* common = item.material->Values().Find(wanted.id))
            value = &common->vector;
        if (const auto* own = item.values ? item.values->Find(wanted.id) : nullptr)
            value = &own->vector;
        for (int i = 0; i < item.ownCount; ++i)
            if (ownValues[item.firstOwn + i].first == wanted.id)
                value = &ownValues[item.firstOwn + i].second;
        // A negative number means that the value fills a whole entry; otherwise it is a single
        // float in that component, so up to four share one.
        if (wanted.number < 0)
            data[start + wanted.four] = *value;
        else
            (&data[start + wanted.four].x)[wanted.number] = value->x;
    }
}

void DrawList::Upload()
{
    static const int objects = ShaderValues::IdOf("_Objects");
    if (data.empty())
        return;
    // Rounded up, so 1500 entries take 2 rows. The array is then filled up to whole rows, since
    // that many are read from it.
    const int rows = (static_cast<int>(data.size()) + DataWidth - 1) / DataWidth;
    data.resize(size_t(rows) * DataWidth);
    // Made with room to spare, so that slow growth doesn't need a new texture each time: 40 rows
    // get a texture of 80.
    if (!dataTexture || dataTexture->Height() < rows)
        dataTexture = std::make_unique<Texture>(DataWidth, std::max(64, rows * 2), Texture::Format::Numbers);
    dataTexture->SetNumbers(data.data(), rows);
    ShaderValues::Global().SetTexture(objects, dataTexture.get());
}

void DrawList::Draw(size_t from, size_t to) const
{
    static const int firstObject = ShaderValues::IdOf("_FirstObject"), mainTexture = ShaderValues::IdOf("_MainTex");
    static ShaderValues ownTexture;
    Shader* const plain = view.isShadow ? &Shader::Get("Shadow") : view.history ? &Shader::Get("Geometry") : nullptr;
    const Command* last = nullptr;
    for (size_t i = from; i < to; ++i)
    {
        const Command& command = commands[i];
        Shader& shader = plain ? *plain : *command.material->GetShader();
        ShaderProgram& program = shader.Program({.isSkinned = command.isSkinned});
        // Settings stay in place while nothing about them changes. After a command with values of
        // its own they are set anew, or those would leak into the next one.
        const bool isSame = last && !last->values && !command.values && last->isSkinned == command.isSkinned &&
                            (plain || (last->material == command.material && last->texture == command.texture));
        if (!isSame)
        {
            ownTexture.Clear();
            if (command.texture)
                ownTexture.SetTexture(mainTexture, command.texture);
            program.Use({&ownTexture, command.values, &command.material->Values(), &ShaderValues::Global()});
            if (!plain)
                command.material->ApplyState();
        }
        // Differs for every command, even where the settings are the same.
        program.SetInteger(firstObject, command.first);
        command.mesh->Draw(command.part, command.count);
        ++calls;
        triangles += static_cast<int>(command.mesh->Triangles(command.part).size() / 3) * command.count;
        last = &command;
    }
}
