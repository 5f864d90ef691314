#pragma once

#include "Engine/Time/Time.h"
#include "Mission/RuntimeID/EntityMap.h"

#include <iterator>
#include <memory>
#include <stdexcept>
#include <string>
#include <utility>
#include <vector>

// Owns the entities of a manager, such as its people or its cars, and finds them by ID.
//
//     struct Dog
//     {
//         int ID() const;             // the same for life
//         bool isRemoved = false;     // set by the list
//     };
//
//     EntityList<Dog> dogs;
//     Dog& dog = dogs.Add(std::make_unique<Dog>(...));
//     if (Dog* dog = dogs.Find(id))                           // a look into a small table
//         dogs.Remove(*dog);
//     for (Dog& dog : dogs)                                   // may add and remove any of them, this one too
//         Walk(dog);
//     std::ranges::count_if(dogs, &Dog::IsAsleep);            // algorithms that go once from the first to the last
//
// A loop meets, in the order of their arrival, those who were there when it began and are still there at their turn.
// Loops within loops are fine.
//
// What was removed stays in memory until the next frame, for those up the call stack who still work on it: a shot that
// destroys the gunner's own car returns into that car's code. Whoever calls something that may end his entity looks at
// `isRemoved` before he goes on with it.
template <class T>
class EntityList
{
public:
    EntityList() = default;
    EntityList(const EntityList&) = delete;
    EntityList& operator=(const EntityList&) = delete;

    // Fails when there is one with this ID already.
    T& Add(std::unique_ptr<T> entity)
    {
        T& added = *entity;
        if (Find(added.ID()))
            throw std::invalid_argument("There is an entity with the ID " + std::to_string(added.ID()) + " already");
        entities.push_back(std::move(entity));
        byId[added.ID()] = &added;
        return added;
    }

    // Nothing when it isn't here any more.
    void Remove(T& entity)
    {
        if (std::exchange(entity.isRemoved, true))
            return;
        byId.Remove(entity.ID());
        FreeOfEarlierFrames();
        for (std::unique_ptr<T>& place : entities)
            if (place.get() == &entity)
                removed.push_back(std::move(place));
        hasGaps = true;
        CloseGaps();
    }

    // None when nobody here has the ID.
    T* Find(int id) const
    {
        T* const* found = byId.Find(id);
        return found ? *found : nullptr;
    }

    bool Contains(int id) const { return byId.Contains(id); }
    int Size() const { return byId.Size(); }
    bool IsEmpty() const { return Size() == 0; }

    class Iterator
    {
    public:
        using iterator_concept = std::input_iterator_tag;
        using value_type = T;
        using difference_type = std::ptrdiff_t;

        explicit Iterator(const EntityList& entityList) : list(&entityList), end(entityList.entities.size())
        {
            ++list->loops;
            SkipGaps();
        }
        Iterator(const Iterator& other) : list(other.list), next(other.next), end(other.end) { ++list->loops; }
        Iterator& operator=(Iterator other)
        {
            std::swap(list, other.list);
            next = other.next;
            end = other.end;
            return *this;
        }
        ~Iterator()
        {
            --list->loops;
            list->CloseGaps();
        }

        T& operator*() const { return *list->entities[next]; }
        Iterator& operator++()
        {
            ++next;
            SkipGaps();
            return *this;
        }
        void operator++(int) { ++*this; }
        bool operator==(std::default_sentinel_t) const { return next == end; }

    private:
        void SkipGaps()
        {
            while (next < end && !list->entities[next])
                ++next;
        }

        const EntityList* list;
        size_t next = 0;
        size_t end; // who comes later has to wait for the next loop
    };

    Iterator begin() const { return Iterator(*this); }
    std::default_sentinel_t end() const { return {}; }

private:
    // While a loop runs, everybody keeps his place.
    void CloseGaps() const
    {
        if (loops == 0 && std::exchange(hasGaps, false))
            std::erase(entities, nullptr);
    }

    void FreeOfEarlierFrames()
    {
        if (std::exchange(frameOfRemoval, Time::FrameCount()) != Time::FrameCount())
            std::exchange(removed, {}).clear(); // their ends may remove others
    }

    mutable std::vector<std::unique_ptr<T>> entities; // in the order of their arrival, gaps where some went in a loop
    EntityMap<T*> byId;
    mutable int loops = 0; // that run at the moment
    mutable bool hasGaps = false;

    std::vector<std::unique_ptr<T>> removed; // all in the same frame
    int64_t frameOfRemoval = 0;
};
