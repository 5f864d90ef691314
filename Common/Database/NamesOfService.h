/*
 * Checks names by asking a global service through a pointer to one of its methods. The service is
 * looked up anew at each question, so the object can be made before the global context starts.
 */
#pragma once

#include "Bindero/Core/GlobalContext.h"
#include "Engine/Data/NameKind.h"

#include <string>

// Names that a global service knows: `NamesOfService names("effect", &VFXManager::HasEffect);`
template <class Service>
class NamesOfService final : public NameKind
{
public:
    using Question = bool (Service::*)(std::string_view name) const;

    NamesOfService(std::string title, Question has) : title(std::move(title)), has(has) {}

    bool IsKnown() const override { return GlobalContext::HasStarted() && Find(); }
    // Only "None" is answered without the service; for other names IsKnown() has to be true first.
    bool Has(std::string_view name) const override { return name == "None" || (Find()->*has)(name); }
    std::string Title() const override { return title; }

private:
    static const Service* Find() { return GlobalContext::Instance().FindBean<Service>(); }

    std::string title;
    Question has;
};
