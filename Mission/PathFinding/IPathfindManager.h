#pragma once

#include "Bindero/Core/IBean.h"
#include "Engine/Data/NamedEnum.h"
#include "Engine/Maths/Vector.h"

#include <vector>

NAMED_ENUM(RequestAgent, Car = 0)

// Finds ways over some frames. Each owner has one request, under its ID.
class IPathfindManager : public virtual IPostResolved
{
public:
    // When the owner has a request already, that one is dropped, and no new one is made.
    virtual bool CreatePathRequest(int id, const Vector3& from, const Vector3& toPoint, RequestAgent agent) = 0;

    // False while there is no way yet. A request that nobody asks for is dropped after a while.
    virtual bool GetPointsFromPathRequest(int id, std::vector<Vector3>& points) = 0;
    virtual bool RemovePathRequest(int id) = 0;
};
