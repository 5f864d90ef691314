#pragma once

#include "Bindero/Core/IBean.h"
#include "Engine/Objects/SceneObject.h"

#include <stdexcept>
#include <vector>

class BinderoException : public std::runtime_error
{
public:
    using std::runtime_error::runtime_error;
};

class NoSuchBeanException : public BinderoException
{
public:
    using BinderoException::BinderoException;
};

class NotInitializedException : public BinderoException
{
public:
    using BinderoException::BinderoException;
};

class PrototypeBeans;

// Finds beans by their class or any interface. Beans get it by injection: their own scene's context, or the global one.
// Other code asks `SceneContext::Instance()` or `GlobalContext::Instance()`.
//
// A prototype bean has an own object, the pooled copy that it is part of. A search that starts there finds the beans of
// that object first, then those of its master and so on, and those of the context last.
class BinderoContext : public virtual IBean
{
public:
    // The first bean of the type: this context's own before the global one's. Fails with a NoSuchBeanException.
    template <class T>
    T& GetBean(const SceneObject* ownObject = nullptr)
    {
        return *static_cast<T*>(GetBean(KeyOf<T>(), ownObject));
    }

    // The same, but none when there isn't one.
    template <class T>
    T* FindBean(const SceneObject* ownObject = nullptr)
    {
        return static_cast<T*>(FindBean(KeyOf<T>(), ownObject));
    }

    // All beans of the type, this context's own before the global one's.
    template <class T>
    std::vector<T*> GetBeans(const SceneObject* ownObject = nullptr)
    {
        std::vector<T*> result;
        for (void* bean : GetBeans(KeyOf<T>(), ownObject))
            result.push_back(static_cast<T*>(bean));
        return result;
    }

    // None for all but prototype beans.
    virtual SceneObject* GetOwnSceneObject(const IBean& bean) const = 0;

    // Lends objects that bring beans of their own.
    virtual PrototypeBeans& Prototypes() = 0;

    // Whether types that nobody provides are answered with substitutes, see Mocks.
    virtual bool IsTest() const = 0;

    virtual void* GetBean(const TypeKey& type, const SceneObject* ownObject) = 0;
    virtual void* FindBean(const TypeKey& type, const SceneObject* ownObject) = 0;
    virtual std::vector<void*> GetBeans(const TypeKey& type, const SceneObject* ownObject) = 0;
};
