#pragma once

#include "Engine/Data/NamedEnum.h"
#include "Engine/Maths/Scalar.h"
#include "Mission/SmartCars/Behaviour/CarDecision.h"

NAMED_ENUM(CheckOperation, LessThan = 0, GreaterThan = 1, Equal = 2)

// Compares a number of the car or of the game with one that designers set.
template <class Number>
class CheckValueCarDecision : public CarDecision
{
public:
    bool GetDecision(BinderoContext& context, CarBehaviourController& controller) const final
    {
        const Number current = GetCheckValue(context, controller);
        if (operationsFunc == CheckOperation::Equal)
            return NearlyEqual(static_cast<float>(current), static_cast<float>(value));
        return operationsFunc == CheckOperation::LessThan ? current < value : current > value;
    }

    void Describe(Fields& fields) override { fields("operationsFunc", operationsFunc)("value", value); }

protected:
    virtual Number GetCheckValue(BinderoContext& context, CarBehaviourController& controller) const = 0;

private:
    CheckOperation operationsFunc = CheckOperation::GreaterThan;
    Number value = 0;
};

using CheckFloatValueCarDecision = CheckValueCarDecision<float>;
using CheckIntValueCarDecision = CheckValueCarDecision<int>;
