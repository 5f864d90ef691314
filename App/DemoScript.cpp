#include "App/DemoScript.h"

#include "Engine/Data/Fields.h"

void DemoInput::Describe(Fields& fields)
{
    fields("at", at)("seconds", seconds)("control", control)("touch", touch);
    fields("finger", finger)("key", key)("text", text);
}

void DemoScreenshot::Describe(Fields& fields)
{
    fields("at", at)("name", name);
}

void DemoSight::Describe(Fields& fields)
{
    fields("at", at)("texts", texts)("objects", objects);
}

void DemoScript::Describe(Fields& fields)
{
    fields("scene", scene)("after", after)("seconds", seconds)("size", size)("input", input);
    fields("log", log)("sights", sights)("screenshots", screenshots);
}

DemoScript DemoScript::Read(const std::string& name)
{
    return ReadRecord<DemoScript>("Demos/" + name);
}
