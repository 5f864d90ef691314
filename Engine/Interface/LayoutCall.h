#pragma once

#include "Engine/Data/Fields.h"
#include "Engine/Objects/Component.h"

#include <vector>

// What a layout wants to happen when a widget tells something: operations of components, named by text.
//
//     "Buy"                 the operation Buy of the nearest component that has one: on this object or above it
//     "Select(2)"           with an argument: true, 2, 0.5, a text, or the path of an object
//     "../Tabs:Select(2)"   of a component on that object
//     ["Buy", "Close"]      one after the other
//
// An operation named without an argument gets the widget's own value when it takes one of that kind.
class LayoutCalls
{
public:
    void Make(const OperationValue& value) const;

    // `value` is an example of what the widget will pass.
    void Read(const DataValue& data, const OperationValue& value, DataReader& reader);
    void CopyFrom(const LayoutCalls& other);

private:
    struct Call
    {
        Ref<Component> receiver;
        const Operation* operation = nullptr;
        OperationValue argument;
        bool passesValue = false;
    };
    void ReadCall(const std::string& text, const OperationValue& value, DataReader& reader);

    std::vector<Call> calls;
};
