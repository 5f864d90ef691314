#pragma once

// A service that a context registers, injects and starts. Interfaces of services inherit it virtually:
// `class IStorageManager : public virtual IBean`.
class IBean
{
public:
    virtual ~IBean() = default;
};

class IPostResolved : public virtual IBean
{
public:
    // Once, after all beans of the context are injected. Runs after the beans in PostResolveDependency had theirs;
    // without that list, after the beans of the injected fields.
    virtual void PostResolved() = 0;
};
