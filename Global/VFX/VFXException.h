#pragma once

#include "Engine/Objects/TypeName.h"
#include "Global/VFX/VFXParameters.h"

#include <stdexcept>

class VFXException : public std::runtime_error
{
public:
    using std::runtime_error::runtime_error;
};

class WrongVFXParametersException final : public VFXException
{
public:
    explicit WrongVFXParametersException(std::string_view rejecting)
        : VFXException("Wrong parameters for VFX: " + std::string(rejecting))
    {
    }
};

// The parameters as the class that an effect needs. Fails with a WrongVFXParametersException that names the effect.
template <class Parameters, class Rejecting>
const Parameters& Expect(const VFXParameters& parameters, const Rejecting&)
{
    if (const auto* expected = dynamic_cast<const Parameters*>(&parameters))
        return *expected;
    throw WrongVFXParametersException(TypeName<Rejecting>());
}
