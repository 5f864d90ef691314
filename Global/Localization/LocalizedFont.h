#pragma once

#include "Bindero/Core/Inject.h"
#include "Engine/Interface/Text.h"
#include "Global/Localization/ILocalizationManager.h"

// Keeps the Text on its object in the font of the language.
class LocalizedFont : public Component, public IPostResolved
{
public:
    using PostResolveDependency = Types<ILocalizationManager>;
    using RequiredComponents = Types<Text>;

    void PostResolved() override;

    void Describe(Fields& fields) override;

protected:
    virtual void Refresh();

    Text& UiText() const { return *Object().Get<Text>(); }

    Inject<ILocalizationManager> localizationManager;

private:
    void OnLanguageChanged(const LanguageChangedEventParametrs&) { Refresh(); }

    bool inGlobalContext = false; // set by designers: it outlives the scene
};
