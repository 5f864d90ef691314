#pragma once

#include "Engine/Data/DataValue.h"

#include <functional>
#include <string>

// Passes over a parsed file as a whole, before its fields are read.
namespace DataWalk
{
// For messages: an entry of a list is best known by its own name, which its first text is.
std::string EntryPlace(const DataValue& entry, int index);

// Each object of a file, the outer ones first. A place reads "entities.Fist." and is empty at the top.
using VisitObject = std::function<void(const DataValue& object, const std::string& place)>;
void VisitObjects(const DataValue& value, const VisitObject& visit, const std::string& place = "");

// Tells each null in a list and takes it out, so that nobody meets an empty entry.
void LeaveOutEmptyEntries(const std::string& file, const DataValue& value);

// The same for the things in a scene whose template is wrong, and for their entries in the lists of the objects above
// them. The objects at its top are what a scene can't do without: they stay.
void LeaveOutWrongThings(const std::string& file, const DataValue& objects);
}
