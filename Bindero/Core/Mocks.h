#pragma once

#include "Bindero/Core/MultiMap.h"
#include "Engine/Objects/TypeKey.h"

#include <memory>
#include <span>
#include <vector>

// Beans that do nothing. They stand in for what a test scene doesn't have: a test context answers with them for types
// that nobody provides.
class Mocks
{
public:
    template <class T>
    static void Add(T& bean)
    {
        mocks.Add(&KeyOf<T>(), &bean);
    }

    // The first substitute of a type. When there is none, it is made if a MockClass knows how; else none.
    static void* GetMock(const TypeKey& type);

    static std::span<void* const> GetMocksByKey(const TypeKey& type) { return mocks.ValuesByKey(&type); }

    // Only when no test scene uses them any more.
    static void ClearMocks();

private:
    template <class Interface, class Substitute>
    friend class MockClass;

    using Make = std::shared_ptr<void> (*)();
    static MultiMap<const TypeKey*, Make>& Makers();

    static inline MultiMap<const TypeKey*, void*> mocks;
    static inline std::vector<std::shared_ptr<void>> made;
};

// Makes the substitute of an interface known: `static const MockClass<IRadio, SilentRadio> mockClass;`
template <class Interface, class Substitute>
class MockClass
{
public:
    MockClass()
    {
        Mocks::Makers().Add(&KeyOf<Interface>(),
                            []() -> std::shared_ptr<void>
                            { return std::shared_ptr<Interface>(std::make_shared<Substitute>()); });
    }
};
