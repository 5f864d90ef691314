#include "Common/BuildTools/Version/BuildVersion.h"

#include "Bindero/Core/IBean.h"
#include "Engine/Interface/Text.h"
#include "Engine/Objects/ComponentClass.h"

// Writes the game's version into a text of the menu.
class VersionDisplay final : public Component, public IPostResolved
{
public:
    void PostResolved() override
    {
        if (versionLabel)
            versionLabel->SetText(BuildVersion::Version());
    }

    void Describe(Fields& fields) override { fields("versionLabel", versionLabel); }

private:
    Ref<Text> versionLabel;
};
static const ComponentClass<VersionDisplay> componentClass{"VersionDisplay"};
