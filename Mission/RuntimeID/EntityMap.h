#pragma once

#include <climits>
#include <cstddef>
#include <utility>
#include <vector>

// Values by entity ID. Asking is what managers do for every hit and contact, mostly for IDs that they don't own; since
// IDs are handed out one after another, they lie in the table almost without collisions.
template <class T>
class EntityMap
{
public:
    // None when the ID is not there. Valid until the next change.
    T* Find(int id) { return const_cast<T*>(std::as_const(*this).Find(id)); }
    const T* Find(int id) const
    {
        const size_t place = PlaceOf(id);
        return ids[place] == id ? &values[place] : nullptr;
    }
    bool Contains(int id) const { return ids[PlaceOf(id)] == id; }

    // The value of the ID, new when there was none.
    T& operator[](int id)
    {
        if ((count + 1) * 4 > ids.size())
            Grow();
        const size_t place = PlaceOf(id);
        if (ids[place] != id)
        {
            ids[place] = id;
            ++count;
        }
        return values[place];
    }

    bool Remove(int id)
    {
        size_t gap = PlaceOf(id);
        if (ids[gap] != id)
            return false;

        // Whatever was pushed behind the gap moves up, so that it is still found.
        for (size_t next = Next(gap); ids[next] != NoId; next = Next(next))
        {
            const size_t home = Home(ids[next]);
            const bool isHomeBetween = gap < next ? gap < home && home <= next : gap < home || home <= next;
            if (isHomeBetween)
                continue;
            ids[gap] = ids[next];
            values[gap] = std::move(values[next]);
            gap = next;
        }
        ids[gap] = NoId;
        values[gap] = {};
        --count;
        return true;
    }

    // Calls visit(value) for every value, in no particular order.
    template <class Visit>
    void ForEach(Visit visit)
    {
        for (size_t i = 0; i < ids.size(); ++i)
            if (ids[i] != NoId)
                visit(values[i]);
    }

    int Size() const { return static_cast<int>(count); }
    void Clear() { *this = {}; }

private:
    static constexpr int NoId = INT_MIN;

    size_t Home(int id) const { return static_cast<unsigned>(id) & mask; }
    size_t Next(size_t place) const { return (place + 1) & mask; }

    // Where the ID is, or would go.
    size_t PlaceOf(int id) const
    {
        size_t place = Home(id);
        while (ids[place] != id && ids[place] != NoId)
            place = Next(place);
        return place;
    }

    void Grow()
    {
        const std::vector<int> oldIds = std::exchange(ids, std::vector<int>(ids.size() * 2, NoId));
        std::vector<T> oldValues = std::exchange(values, std::vector<T>(ids.size()));
        mask = ids.size() - 1;
        for (size_t i = 0; i < oldIds.size(); ++i)
            if (oldIds[i] != NoId)
            {
                const size_t place = PlaceOf(oldIds[i]);
                ids[place] = oldIds[i];
                values[place] = std::move(oldValues[i]);
            }
    }

    // A power of two. At most a quarter is used, so that most questions end at the first look.
    std::vector<int> ids = std::vector<int>(8, NoId);
    std::vector<T> values = std::vector<T>(8);
    size_t mask = 7;
    size_t count = 0;
};
