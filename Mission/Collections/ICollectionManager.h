#pragma once

#include "Bindero/Core/IBean.h"

class CollectionInfo;
class CollectionPickup;
class PickupInfo;

// Pieces to find all over the city, or to take from enemies.
class ICollectionManager : public virtual IBean
{
public:
    virtual int GetCollectionsTypeCount() const = 0;

    // Of the pieces that lie in the city.
    virtual void GetCollectionsCountsByType(const CollectionInfo& collectionInfo, int& total, int& pickedUp) const = 0;

    // The player took a piece.
    virtual void CollectionPickup(const PickupInfo& info, int id) = 0;

    // False when the player has all pieces.
    virtual bool IsCollectableAndAvailable(const class CollectionPickup& info) const = 0;
};
