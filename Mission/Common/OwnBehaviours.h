#pragma once

#include "Engine/Data/Assets.h"

#include <algorithm>
#include <string>
#include <vector>

// Behaviours that have no name in their enum. Data files name the file of their graph instead, and that gets a number.
template <class Type, class Graph>
class OwnBehaviours
{
public:
    // False when the value names no file.
    static bool Read(const DataValue& value, Type& type, DataReader& reader)
    {
        if (!value.IsText() || !value.Text().starts_with('/'))
            return false;
        Graph* graph = nullptr;
        FieldTypeOf<Graph*>().Read(value, &graph, reader);
        if (!graph)
            return true;
        const auto known = std::ranges::find(files, graph->FileName());
        type = static_cast<Type>(FirstNumber + (known - files.begin()));
        if (known == files.end())
            files.push_back(graph->FileName());
        return true;
    }

    // None when the type is one of the enum.
    static const Graph* Find(Type type)
    {
        const int index = static_cast<int>(type) - FirstNumber;
        return index < 0 ? nullptr : &Assets::Get<Graph>(files.at(index));
    }

private:
    static constexpr int FirstNumber = 1000;
    static inline std::vector<std::string> files;
};
