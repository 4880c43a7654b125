#include "engine/drive/ScriptPlaces.h"

#include <algorithm>
#include <utility>

#include "engine/drive/ScriptWords.h"

namespace Quorlan::Engine::ScriptPlaces {

namespace {

Finder s_finder;

std::size_t Length(const std::string& firstWord) {
    if (firstWord == "cell") return 3;
    return IsNumber(firstWord) ? 2 : 1;
}

bool IsInPixels(const Words& place) {
    return place.size() == 2;
}

ScriptPlace InPixels(const Words& place) {
    const Vec2 point{Number(place[0]), Number(place[1])};
    return {point, point, ""};
}

}  // namespace

void SetFinder(Finder finder) {
    s_finder = std::move(finder);
}

std::vector<Words> Split(const Words& step, std::size_t first) {
    std::vector<Words> places;
    while (first < step.size()) {
        const std::size_t length = Length(step[first]);
        if (first + length > step.size()) throw Error("a place lacks a number");
        const auto begin = step.begin() + static_cast<std::ptrdiff_t>(first);
        Words place(begin, begin + static_cast<std::ptrdiff_t>(length));
        if (length > 1 &&
            !std::all_of(place.end() - 2, place.end(), [](const auto& w) { return IsNumber(w); }))
            throw Error("a place lacks a number");
        places.push_back(std::move(place));
        first += length;
    }
    return places;
}

std::vector<ScriptPlace> Find(const std::vector<Words>& places) {
    std::vector<Words> named;
    std::copy_if(places.begin(), places.end(), std::back_inserter(named),
                 [](const Words& place) { return !IsInPixels(place); });
    if (!named.empty() && !s_finder) throw Error("this program knows places in pixels only");
    const std::vector<ScriptPlace> answers = named.empty() ? std::vector<ScriptPlace>() : s_finder(named);
    std::vector<ScriptPlace> found;
    auto next = answers.begin();
    for (const Words& place : places) found.push_back(IsInPixels(place) ? InPixels(place) : *next++);
    return found;
}

}  // namespace Quorlan::Engine::ScriptPlaces
