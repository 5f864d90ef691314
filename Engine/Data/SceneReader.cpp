/*
 * Builds trees of objects from parsed data. ReadObject makes an empty object or copies a template,
 * and Apply then sets what the entry names, going down into components and children; new children
 * come back to ReadObject. Mistakes are told to the one DataReader that is handed along, so
 * reading goes on after them. References are resolved once the whole tree stands, then the
 * required components are checked, and for a file Finish comes last, so that it reports the errors
 * of every step together.
 */
#include "Engine/Data/SceneReader.h"

#include "Engine/Data/DataWalk.h"
#include "Engine/Data/Fields.h"
#include "Engine/Data/Templates.h"
#include "Engine/Objects/Layers.h"
#include "Engine/Objects/Scene.h"
#include "Engine/Objects/SceneObject.h"
#include "Engine/Objects/TreeCopy.h"

#include <fmt/format.h>

std::unique_ptr<Scene> SceneReader::ReadScene(const std::string& name, const std::string& file)
{
    DataReader reader(file);
    const DataValue value = reader.Parse();
    auto scene = std::make_unique<Scene>(name);
    if (!value.IsObject() || !value.Has("objects") || !value["objects"].IsList())
        reader.Error("a scene must have a list of \"objects\"");
    else
    {
        DataWalk::LeaveOutWrongThings(file, value["objects"]);
        for (int i = 0; i < value["objects"].Size(); ++i)
            scene->AddRoot(ReadObject(value["objects"].At(i), fmt::format("objects[{}]", i), reader));
    }
    // Waits until all roots are there, since a component may refer to an object that stands
    // further down in the file.
    reader.ResolveReferences(scene->roots);
    for (const auto& root : scene->roots)
        CheckRequiredComponents(*root, reader);
    // When this throws, the scene is still owned here and goes with everything read into it.
    reader.Finish();
    return scene;
}

std::unique_ptr<SceneObject> SceneReader::ReadTemplate(const std::string& file, void (*known)(SceneObject&))
{
    DataReader reader(file);
    std::unique_ptr<SceneObject> object = ReadTemplate(reader.Parse(), reader, known);
    reader.Finish();
    return object;
}

std::unique_ptr<SceneObject> SceneReader::ReadTemplate(const DataValue& value, DataReader& reader,
                                                       void (*known)(SceneObject&))
{
    std::unique_ptr<SceneObject> object = ReadObject(value, SceneObject::Unnamed, reader);
    // The object is still owned by this function and by its caller after it. If a later step
    // throws, it is destroyed, whatever `known` has noted about it.
    if (known)
        known(*object);
    // The children stand where a scene passes its roots, so a component of the top object finds a
    // child by its bare name, such as "Second".
    reader.ResolveReferences(object->Children());
    CheckRequiredComponents(*object, reader);
    return object;
}

// `place` is for messages, when it has no name.
std::unique_ptr<SceneObject> SceneReader::ReadObject(const DataValue& value, const std::string& place,
                                                     DataReader& reader)
{
    const bool isNamed = value.Has("name") && value["name"].IsText();
    const std::string name = isNamed ? value["name"].Text() : SceneObject::Unnamed;
    // Stands before whatever is told until this function returns. An unnamed child of the unnamed
    // second root is told as "objects[1].children[0]".
    const DataReader::Place within(reader, isNamed ? name : place);

    // A template that can't be used leaves `source` null. The entry is then read into an empty
    // object, so that its other mistakes are told as well.
    const SceneObject* source = value.Has("template") ? FindTemplate(value["template"], reader) : nullptr;
    int count = 0;
    // The lambda's result is never 0, so it counts as true each time and the visit goes on through
    // the tree.
    if (source)
        source->Visit([&](SceneObject&) { return ++count; });
    // Counted before the copy is made, because templates within templates can multiply quickly. An
    // object without a template counts as one.
    reader.CountObjects(std::max(count, 1));

    std::unique_ptr<SceneObject> object;
    if (source)
        object = TreeCopy::MakeDetached(*source);
    else
        object.reset(new SceneObject(name));
    // A copy keeps the name of its template unless the entry has one of its own.
    if (value.Has("name"))
        object->SetName(name);
    Apply(value, *object, reader);
    return object;
}

const SceneObject* SceneReader::FindTemplate(const DataValue& value, DataReader& reader)
{
    const DataReader::Place place(reader, "template");
    std::string file;
    if (!ReadField(value, file, reader))
        return nullptr;
    try
    {
        // Templates are known without the leading slash: "/Kitten" is looked up as "Kitten".
        return &Templates::Get(file.substr(file.starts_with('/') ? 1 : 0));
    }
    catch (const DataError& error)
    {
        // The template's failure becomes an error of the file that names it, told at this place,
        // instead of ending the reading here.
        reader.Error(fmt::format("cannot be used:\n{}", error.what()));
        return nullptr;
    }
}

// Members take effect in the order of the file, on top of what the object has by then; what isn't
// named stays as it was. A single number as scale is used for all three axes: 2 gives (2, 2, 2). A
// key that is none of the fixed ones may be the name of a component class.
void SceneReader::Apply(const DataValue& value, SceneObject& object, DataReader& reader)
{
    if (!value.IsObject())
        return reader.Error("an object must be written in braces");

    for (int i = 0; i < value.Size(); ++i)
    {
        const std::string& key = value.KeyAt(i);
        const DataValue part = value.At(i);
        // Components and children are handled before a place is made for the key, so messages say
        // "A.TestPet.age" and not "A.components.TestPet.age".
        if (key == "components")
        {
            ReadComponents(part, object, reader);
            continue;
        }
        if (key == "children")
        {
            ReadChildren(part, object, reader);
            continue;
        }

        const DataReader::Place place(reader, key);
        // Whoever called Apply has dealt with these two already.
        if (key == "name" || key == "template")
            continue;
        else if (key == "active")
            ReadField(part, object.active, reader);
        else if (key == "tag")
            ReadField(part, object.tag, reader);
        else if (key == "layer")
        {
            // A value that isn't a text and a layer that isn't known both end up below 0 and share
            // one error. The object then gets layer 0, so that it holds a valid one while the rest
            // is read.
            object.layer = part.IsText() ? Layers::Find(part.Text()) : -1;
            if (object.layer < 0)
            {
                reader.Error("must be the name of a layer");
                object.layer = 0;
            }
        }
        else if (key == "position")
            ReadField(part, object.localPosition, reader);
        else if (key == "rotation")
            ReadField(part, object.localRotation, reader);
        else if (key == "scale" && part.IsNumber())
            object.localScale = Vector3::One * static_cast<float>(part.Number());
        else if (key == "scale")
            ReadField(part, object.localScale, reader);
        else if (const ComponentClassInfo* info = ComponentClassInfo::Find(key))
            ReadComponent(*info, part, object, reader);
        else
            reader.Error("objects have no such field");
    }
    // Comes after all members. If a default were added earlier, an entry in "components" further
    // down would add a second one beside it.
    AddMissingComponents(object);
}

// "Light": {"range": 5} changes the object's light or adds one.
void SceneReader::ReadComponent(const ComponentClassInfo& info, const DataValue& value, SceneObject& object,
                                DataReader& reader)
{
    Component* component = nullptr;
    // Runs to the end without stopping, so the last component of the class is changed when there
    // are several.
    for (const auto& known : object.Components())
        if (&known->Class() == &info)
            component = known.get();
    if (!component)
        component = &object.Add(info);
    // Must come before the fields, as references such as "." start from this object. It is set for
    // each component anew because reading children in between sets other owners.
    reader.SetOwner(&object);
    info.ReadFields(value, *component, reader);
}

void SceneReader::AddMissingComponents(SceneObject& object)
{
    // Goes by index up to a size that may grow: an added component is looked at in its turn, so
    // that what it needs is added too. A requirement without a default class is left for
    // CheckRequiredComponents to tell.
    for (size_t i = 0; i < object.Components().size(); ++i)
        for (const TypeKey* required : object.Components()[i]->Class().RequiredComponents())
            if (const ComponentClassInfo* info = ComponentClassInfo::FindDefault(*required);
                info && !object.GetComponent(*required))
                object.Add(*info);
}

void SceneReader::ReadComponents(const DataValue& value, SceneObject& object, DataReader& reader)
{
    if (!value.IsList())
        return reader.Error("\"components\" must be a list");

    // Entries change the components that a template brought along, in order, before they add new ones.
    const size_t inherited = object.Components().size();
    // With two inherited components of a class, the first entry of that class changes the first,
    // the second entry the second, and a third adds one. The search stops at `inherited`, so no
    // entry changes what an earlier entry has added.
    std::vector<bool> isTaken(inherited);
    for (int i = 0; i < value.Size(); ++i)
    {
        const DataValue entry = value.At(i);
        const bool isNameOnly = entry.IsText();
        if (!isNameOnly && !(entry.Has("class") && entry["class"].IsText()))
        {
            reader.Error(fmt::format("components[{}] must name its \"class\"", i));
            continue;
        }
        const std::string& className = isNameOnly ? entry.Text() : entry["class"].Text();
        const DataReader::Place place(reader, className);
        const ComponentClassInfo* info = ComponentClassInfo::Find(className);
        if (!info)
        {
            reader.Error("there is no such component class");
            continue;
        }

        Component* component = nullptr;
        for (size_t k = 0; k < inherited && !component; ++k)
            if (!isTaken[k] && &object.Components()[k]->Class() == info)
            {
                isTaken[k] = true;
                component = object.Components()[k].get();
            }
        if (!component)
            component = &object.Add(*info);
        // A bare name has no fields to read, but it has used up an inherited component.
        // ["TestPet", {"class": "TestPet", "age": 2}] thus changes the second of two inherited
        // ones.
        if (isNameOnly)
            continue;
        reader.SetOwner(&object);
        info->ReadFields(entry, *component, reader);
    }
}

void SceneReader::ReadChildren(const DataValue& value, SceneObject& object, DataReader& reader)
{
    if (!value.IsList())
        return reader.Error("\"children\" must be a list");
    const size_t inherited = object.Children().size();
    std::vector<bool> isTaken(inherited);
    for (int i = 0; i < value.Size(); ++i)
    {
        // Children that the template brought along are changed, in order, not added again.
        const DataValue entry = value.At(i);
        SceneObject* known = nullptr;
        // An entry with a template of its own makes a new child, even when an inherited one has
        // the same name.
        if (entry.Has("name") && entry["name"].IsText() && !entry.Has("template"))
            for (size_t k = 0; k < inherited && !known; ++k)
                if (!isTaken[k] && object.Child(static_cast<int>(k)).Name() == entry["name"].Text())
                {
                    isTaken[k] = true;
                    known = &object.Child(static_cast<int>(k));
                }
        if (known)
        {
            const DataReader::Place place(reader, known->Name());
            // Applied to the child in place, so that it keeps its own components and children. It
            // was counted with its template already.
            Apply(entry, *known, reader);
        }
        else
            object.Attach(ReadObject(entry, fmt::format("children[{}]", i), reader));
    }
}

void SceneReader::CheckRequiredComponents(const SceneObject& top, DataReader& reader)
{
    // Looks at the finished tree, copied objects included, and tells every lack, not just the
    // first.
    top.Visit(
        [&](SceneObject& object)
        {
            for (const auto& component : object.Components())
                for (const TypeKey* required : component->Class().RequiredComponents())
                    if (!object.GetComponent(*required))
                    {
                        const DataReader::Place place(reader, object.PlaceName());
                        reader.Error(
                            fmt::format("{} needs a {} beside it", component->Class().Name(), required->Name()));
                    }
            return true;
        });
}
