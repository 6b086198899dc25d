#pragma once
#include <concepts>
#include <functional>
#include <vector>

#include "engine/base/Random.h"

// Something that says itself how likely it is.
template <class T>
concept IWeightedItem = requires(const T& item) {
    { item.Weight() } -> std::convertible_to<float>;
};

class WeightedObjectsRandomizer {
public:
    // One of the items by their weights, leaving out those that the caller excludes; none when nothing is left.
    template <IWeightedItem Item>
    static Item* GetRandomItem(const std::vector<Item*>& items,
                               const std::function<bool(const Item&)>& isExcluded = {}) {
        std::vector<Item*> left;
        float sum = 0;
        for (Item* item : items) {
            if (isExcluded && isExcluded(*item)) continue;
            left.push_back(item);
            sum += item->Weight();
        }
        float rest = Random::Range(0.f, sum);
        for (Item* item : left)
            if ((rest -= item->Weight()) <= 0) return item;
        return left.empty() ? nullptr : left.back();  // what rounding left over
    }
};
