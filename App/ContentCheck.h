#pragma once

class World;

// Loads all content in the way the game does, so that the log names whatever is wrong with it: the file, the object and
// the field. Each fault is told once.
namespace ContentCheck
{
void Run(World& world);
}
