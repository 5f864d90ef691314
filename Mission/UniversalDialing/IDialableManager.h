#pragma once

#include "Bindero/Core/IBean.h"

#include <vector>

// Tells which entities a manager owns. Children of an entity are, for instance, the passengers of a vehicle.
class ICheckID
{
public:
    virtual ~ICheckID() = default;

    virtual bool IsContainsParentId(int id) const = 0;

    // Fills the list with the children of an owned entity. False and an empty list when there are none.
    virtual bool GetChildrensIds(int, std::vector<int>& ids) const
    {
        ids.clear();
        return false;
    }

    virtual bool IsContainsChildId(int id) const = 0;
};

// A manager of entities that the dialer can reach. The receiver interfaces derive from it.
class IDialableManager : public virtual IBean, public virtual ICheckID
{
};
