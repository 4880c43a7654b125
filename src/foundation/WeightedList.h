#pragma once

#include <cstddef>
#include <utility>
#include <vector>

#include "engine/core/DeveloperErrors.h"
#include "foundation/DrawByWeight.h"

namespace Quorlan::Velmora {

template <typename T>
struct ElementWeightPair {
    float Weight = 0;
    T Element{};
};

/// A list with weights that can also be read by position.
template <typename T>
class WeightedList {
  public:
    std::vector<ElementWeightPair<T>> Elements;
    float SumOfWeights = 0;

    void Add(T element, float weight) {
        Elements.push_back({weight, std::move(element)});
        SumOfWeights += weight;
    }

    /// A position past the end is reported and gives null.
    const ElementWeightPair<T>* operator[](std::size_t position) const {
        if (position < Elements.size()) return &Elements[position];
        Engine::DeveloperErrors::Report("Trying to access element in WeightedList that is out of bounds.");
        return nullptr;
    }

    /// The default value for an empty list.
    T GetRandomElementWeighted() const {
        const auto* drawn = DrawByWeight(Elements, &ElementWeightPair<T>::Weight).item;
        return drawn ? drawn->Element : T{};
    }
};

}  // namespace Quorlan::Velmora
