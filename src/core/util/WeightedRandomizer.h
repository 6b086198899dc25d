#pragma once
#include <optional>
#include <utility>
#include <vector>

#include "engine/base/Random.h"

// A bag from which items are drawn by chance, each in proportion to its weight.
template <class Item>
class WeightedRandomizer {
public:
    using Weights = std::vector<std::pair<Item, int>>;

    WeightedRandomizer() = default;
    explicit WeightedRandomizer(Weights weights) : m_Weights(std::move(weights)), m_Sum(SumSpawnRates()) {}

    int Count() const { return int(m_Weights.size()); }

    void AddElement(const Item& item, int weight) {  // or gives it another weight
        const auto found = Find(item);
        if (found == m_Weights.end())
            m_Weights.emplace_back(item, weight);
        else
            found->second = weight;
        m_Sum = SumSpawnRates();
    }
    void RemoveElement(const Item& item) {
        if (const auto found = Find(item); found != m_Weights.end()) m_Weights.erase(found);
        m_Sum = SumSpawnRates();
    }
    void ClearWeigths() { m_Weights.clear(); }

    // None when there is nothing that weighs anything.
    std::optional<Item> TakeOne() const {
        int rest = Random::Range(1, m_Sum + 1);
        for (const auto& [item, weight] : m_Weights)
            if ((rest -= weight) <= 0) return item;
        return std::nullopt;
    }
    std::optional<Item> TakeAnRemoveOne() {
        std::optional<Item> taken = TakeOne();
        if (taken) RemoveElement(*taken);
        return taken;
    }

    int SumSpawnRates() const {
        int sum = 0;
        for (const auto& [item, weight] : m_Weights) sum += weight;
        return sum;
    }

private:
    auto Find(const Item& item) { return std::ranges::find(m_Weights, item, &std::pair<Item, int>::first); }

    Weights m_Weights;  // in the order in which they were added
    int m_Sum = 0;
};
