#pragma once

#include <stdexcept>
#include <utility>
#include <vector>

// Gives back the smallest of its items first. They are compared by <.
template <class Item>
class BinaryMinHeap
{
public:
    BinaryMinHeap() { itemsArray.reserve(StartArrayLength); }

    void AddItem(Item item)
    {
        itemsArray.push_back(std::move(item));
        BubbleUp(itemsArray.size() - 1);
    }

    // Both fail on an empty heap.
    const Item& GetRootItem() const
    {
        if (IsEmpty())
            throw std::logic_error("The heap is empty");
        return itemsArray.front();
    }
    Item ExtractRootItem()
    {
        Item root = GetRootItem();
        std::swap(itemsArray.front(), itemsArray.back());
        itemsArray.pop_back();
        TrickleDown(0);
        return root;
    }

    // Of all these items at once.
    void BuildHeap(std::vector<Item> items)
    {
        itemsArray = std::move(items);
        for (size_t i = itemsArray.size() / 2; i-- > 0;)
            TrickleDown(i);
    }

    void Clear() { itemsArray.clear(); }
    int Count() const { return static_cast<int>(itemsArray.size()); }
    bool IsEmpty() const { return itemsArray.empty(); }

private:
    static constexpr size_t StartArrayLength = 15;

    void BubbleUp(size_t index)
    {
        for (; index > 0 && itemsArray[index] < itemsArray[(index - 1) / 2]; index = (index - 1) / 2)
            std::swap(itemsArray[index], itemsArray[(index - 1) / 2]);
    }

    void TrickleDown(size_t index)
    {
        for (size_t child = 2 * index + 1; child < itemsArray.size(); child = 2 * index + 1)
        {
            if (child + 1 < itemsArray.size() && !(itemsArray[child] < itemsArray[child + 1]))
                ++child;
            if (!(itemsArray[child] < itemsArray[index]))
                return;
            std::swap(itemsArray[index], itemsArray[child]);
            index = child;
        }
    }

    std::vector<Item> itemsArray; // an item is never larger than those at twice its index + 1 and + 2
};
