#include "Engine/Interface/LayoutCall.h"

#include "Engine/Objects/SceneObject.h"

#include <fmt/format.h>

#include <charconv>

void LayoutCalls::Make(const OperationValue& value) const
{
    // A handler may destroy the widget and with it these calls.
    const std::vector<Call> copy = calls;
    for (const Call& call : copy)
        if (call.receiver)
            call.operation->Call(*call.receiver, call.passesValue ? value : call.argument);
}

void LayoutCalls::CopyFrom(const LayoutCalls& other)
{
    calls = other.calls;
    for (Call& call : calls)
    {
        call.receiver = call.receiver.Twin();
        if (auto* object = std::get_if<Ref<SceneObject>>(&call.argument))
            *object = object->Twin();
        else if (auto* component = std::get_if<Ref<Component>>(&call.argument))
            *component = component->Twin();
    }
}

void LayoutCalls::Read(const DataValue& data, const OperationValue& value, DataReader& reader)
{
    calls.clear();
    if (data.IsText())
        return ReadCall(data.Text(), value, reader);
    if (!data.IsList())
        return reader.Error("must name an operation, such as \"Buy\" or \"Select(2)\"");
    for (int i = 0; i < data.Size(); ++i)
        if (data.At(i).IsText())
            ReadCall(data.At(i).Text(), value, reader);
        else
            reader.Error("must be a list of operations");
}

namespace
{
struct LayoutCallReceiver
{
    Component* component = nullptr;
    const Operation* operation = nullptr;
};

LayoutCallReceiver FindReceiver(const SceneObject& object, std::string_view operation)
{
    for (const auto& component : object.Components())
        if (const Operation* found = component->Class().FindOperation(operation))
            return {component.get(), found};
    return {};
}

LayoutCallReceiver FindReceiverAbove(const SceneObject* owner, std::string_view operation)
{
    for (const SceneObject* object = owner; object; object = object->Parent())
        if (const LayoutCallReceiver found = FindReceiver(*object, operation); found.component)
            return found;
    return {};
}

template <class Number>
bool ReadNumber(std::string_view text, Number& number)
{
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc{} && end == text.data() + text.size();
}

// Reads the text as a value of the kind that the argument has.
bool ReadArgument(std::string_view text, const TypeKey* type, OperationValue& argument, SceneObject* owner,
                  const DataReader& reader)
{
    if (bool* flag = std::get_if<bool>(&argument))
        return *flag = text == "true", *flag || text == "false";
    if (int* number = std::get_if<int>(&argument))
        return ReadNumber(text, *number);
    if (float* number = std::get_if<float>(&argument))
        return ReadNumber(text, *number);
    if (std::string* word = std::get_if<std::string>(&argument))
        return *word = text, true;

    SceneObject* object = reader.FindObject(text, owner);
    if (auto* reference = std::get_if<Ref<SceneObject>>(&argument))
        return *reference = object, object != nullptr;
    if (auto* reference = std::get_if<Ref<Component>>(&argument); reference && object)
        for (const auto& component : object->Components())
            if (component->Class().Cast(*component, *type))
                return *reference = component.get(), true;
    return false;
}
}

void LayoutCalls::ReadCall(const std::string& text, const OperationValue& value, DataReader& reader)
{
    reader.ReadLater(
        [this, text, kind = value.index(), &reader](SceneObject* owner)
        {
            const size_t bracket = text.find('(');
            const bool hasArgument = bracket != std::string::npos;
            if (hasArgument && !text.ends_with(')'))
                return reader.Error(fmt::format("'{}' lacks its closing bracket", text));
            const std::string target = text.substr(0, bracket);
            const size_t colon = target.rfind(':');

            LayoutCallReceiver receiver;
            if (colon == std::string::npos)
                receiver = FindReceiverAbove(owner, target);
            else if (const SceneObject* object = reader.FindObject(std::string_view(target).substr(0, colon), owner))
                receiver = FindReceiver(*object, std::string_view(target).substr(colon + 1));
            if (!receiver.component)
                return reader.Error(fmt::format("no component has the operation '{}'", target));

            Call call{receiver.component, receiver.operation, receiver.operation->Argument()};
            if (hasArgument)
            {
                const std::string_view argument = std::string_view(text).substr(bracket + 1, text.size() - bracket - 2);
                if (!ReadArgument(argument, call.operation->ArgumentType(), call.argument, owner, reader))
                    return reader.Error(fmt::format("'{}' has an argument of the wrong kind", text));
            }
            else if (call.argument.index() != 0)
            {
                if (call.argument.index() != kind)
                    return reader.Error(fmt::format("'{}' needs an argument, as in \"{}(1)\"", text, text));
                call.passesValue = true;
            }
            calls.push_back(std::move(call));
        });
}
