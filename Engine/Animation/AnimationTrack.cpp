#include "Engine/Animation/AnimationTrack.h"

#include "Engine/Animation/SmoothCurve.h"
#include "Engine/Objects/ComponentClass.h"

#include <fmt/format.h>

AnimatedValue AnimationTrack::Evaluate(float time) const
{
    AnimatedValue value;
    for (size_t i = 0; i < curves.size(); ++i)
        value.numbers[i] = curves[i].Evaluate(time);
    if (curves.empty())
    {
        value = steps.front().value;
        for (const Step& step : steps)
            if (step.time <= time)
                value = step.value;
    }
    return value;
}

const FieldType& AnimationTrack::Type() const
{
    if (target == Target::Component)
        return *field->type;
    return target == Target::Active ? FieldTypeOf<bool>() : FieldTypeOf<Vector3>();
}

bool AnimationTrack::ReadTarget(const std::string& text, DataReader& reader)
{
    constexpr std::pair<std::string_view, Target> own[] = {{"position", Target::Position},
                                                           {"rotation", Target::Rotation},
                                                           {"scale", Target::Scale},
                                                           {"active", Target::Active}};
    for (const auto& [name, value] : own)
        if (text == name)
        {
            target = value;
            return true;
        }

    target = Target::Component;
    const size_t dot = text.find('.');
    component = dot == std::string::npos ? nullptr : ComponentClassInfo::Find(text.substr(0, dot));
    field = component ? component->DescribedFields().Find(text.substr(dot + 1)) : nullptr;
    if (!field)
        reader.Error(fmt::format("'{}' is neither position, rotation, scale or active nor the field of a component, "
                                 "such as \"Image.colour\"",
                                 text));
    else if (const size_t size = field->type->PlainSize(); size == 0 || size > sizeof(AnimatedValue))
        reader.Error(fmt::format("'{}' is of a type that cannot be animated", text));
    else
        return true;
    return false;
}

bool AnimationTrack::ReadKeys(const DataValue& value, DataReader& reader)
{
    const FieldType& type = Type();
    std::array<std::vector<Curve::Key>, 4> numbers;
    float lastTime = -INFINITY;
    for (int i = 0; i < value.Size(); ++i)
    {
        const DataReader::Place place(reader, "[" + std::to_string(i) + "]");
        const DataValue entry = value.At(i);
        float time = 0.0f;
        if (!entry.IsList() || entry.Size() != 2 || !ReadField(entry.At(0), time, reader) || time < lastTime)
        {
            reader.Error("must be [time, value], not before the last one");
            return false;
        }
        lastTime = time;
        AnimatedValue read;
        type.Read(entry.At(1), &read, reader);
        for (int k = 0; k < type.FloatCount(); ++k)
            numbers[k].push_back({time, read.numbers[k]});
        if (type.FloatCount() == 0)
            steps.push_back({time, read});
    }
    for (int k = 0; k < type.FloatCount(); ++k)
        curves.push_back(SmoothCurve(std::move(numbers[k]), false));
    return true;
}

bool ReadField(const DataValue& value, AnimationTrack& track, DataReader& reader)
{
    std::string field;
    for (int i = 0; value.IsObject() && i < value.Size(); ++i)
    {
        const std::string& key = value.KeyAt(i);
        const DataReader::Place place(reader, key);
        if (key == "object")
            ReadField(value.At(i), track.object, reader);
        else if (key == "field")
            ReadField(value.At(i), field, reader);
        else if (key != "keys")
            reader.Error("tracks have no such field");
    }
    if (!value.Has("keys") || !value["keys"].IsList() || value["keys"].Size() == 0)
    {
        reader.Error("a track must have a \"field\" and a list of \"keys\"");
        return false;
    }
    const DataReader::Place place(reader, field);
    return track.ReadTarget(field, reader) && track.ReadKeys(value["keys"], reader);
}
