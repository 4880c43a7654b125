#pragma once

#include <algorithm>
#include <initializer_list>
#include <list>
#include <utility>

#include "foundation/DrawByWeight.h"

namespace Quorlan::Velmora {

template <typename T>
struct ChanceBagPair {
    T Item{};
    float Weight = 0;
};

/// Things to draw from, each as often as its weight says.
///
///     ChanceBag<State> next{{State::Idle, 3}, {State::Attack, 1}};
template <typename T>
class ChanceBag {
  public:
    ChanceBag() = default;
    ChanceBag(std::initializer_list<ChanceBagPair<T>> pairs) {
        for (const ChanceBagPair<T>& pair : pairs) Add(pair.Item, pair.Weight);
    }

    int Count() const { return static_cast<int>(m_items.size()); }
    bool HasElements() const { return !m_items.empty(); }

    void Add(T item, float weight) { m_items.push_back({std::move(item), weight}); }
    /// Takes a pair that RandomPair gave.
    void Remove(const ChanceBagPair<T>* pair) {
        const auto found =
            std::find_if(m_items.begin(), m_items.end(), [&](const auto& held) { return &held == pair; });
        if (found != m_items.end()) m_items.erase(found);
    }

    /// Null for an empty bag.
    const ChanceBagPair<T>* RandomPair() const {
        return DrawByWeight(m_items, &ChanceBagPair<T>::Weight).item;
    }
    /// The default value for an empty bag.
    T Random() const {
        const ChanceBagPair<T>* pair = RandomPair();
        return pair ? pair->Item : T{};
    }

  private:
    std::list<ChanceBagPair<T>> m_items;
};

}  // namespace Quorlan::Velmora
