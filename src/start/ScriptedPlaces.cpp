#include "start/ScriptedPlaces.h"

#include <algorithm>
#include <limits>
#include <string>
#include <tuple>
#include <vector>

#include "board/Board.h"
#include "board/Cell.h"
#include "engine/draw/Camera.h"
#include "engine/drive/ScriptPlaces.h"
#include "engine/drive/ScriptWords.h"
#include "engine/input/Input.h"
#include "engine/scene/World.h"
#include "game/CameraManager.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"

namespace Quorlan::Velmora {

namespace {

using Engine::ScriptPlace;
using Engine::Vec2;
using Engine::Vec3;
using Engine::ScriptPlaces::Error;
using Engine::ScriptPlaces::Words;

/// In the world.
struct Spot {
    Vec2 touch;
    Vec2 stand;
    std::string occupant;
};

Spot SpotOf(const DrawnObject& thing) {
    return {thing.DrawnCenter().XY(), thing.Position2D(), thing.Definition->PrefabName};
}

Spot SpotOfCell(const Words& words) {
    const Board* board = Board::Instance();
    if (!board) throw Error("there is no board");
    const int x = static_cast<int>(Engine::Number(words[1]));
    const int y = static_cast<int>(Engine::Number(words[2]));
    const Cell* cell = board->GetCell(x, y);
    if (!cell) throw Error("the board has no cell " + words[1] + " " + words[2]);
    if (cell->Occupant()) return SpotOf(*cell->Occupant());
    const Vec2 middle = Board::MapGridToWorld(static_cast<float>(x) + 0.5f, static_cast<float>(y) + 0.5f);
    return {middle, middle, ""};
}

/// Those that fly come after those in cells.
std::tuple<int, int> Order(const DrawnObject* thing) {
    if (!thing->m_metaCell) return {std::numeric_limits<int>::max(), 0};
    return {thing->m_metaCell.CellIndex_Left(), thing->m_metaCell.CellIndex_Bottom()};
}

const DrawnObject* FirstOfKind(const std::string& kind) {
    const MatchObjectDefinition* definition = nullptr;
    if (MatchObjectDefinition::Definitions.ContainsKey(kind)) definition = MatchObjectDefinition::Find(kind);
    if (!definition || !DrawnObject::DrawnObjectLists.ContainsKey(definition)) return nullptr;
    DrawnObject::List things = DrawnObject::DrawnObjectLists.Item(definition);
    std::erase_if(things, [](const DrawnObject* thing) { return thing->IsDying(); });
    const auto first = std::min_element(things.begin(), things.end(),
                                        [](const auto* a, const auto* b) { return Order(a) < Order(b); });
    return first == things.end() ? nullptr : *first;
}

Spot SpotNamed(const std::string& name) {
    if (const DrawnObject* thing = FirstOfKind(name)) return SpotOf(*thing);
    const Engine::SceneObject* object = Engine::World::FindObject(name);
    if (!object) throw Error("there is no " + name);
    return {object->Position().XY(), object->Position().XY(), name};
}

bool IsInView(const Engine::Camera& camera, Vec2 point) {
    const Vec2 screen = Engine::Input::ScreenSize();
    const Vec2 pixel = camera.WorldToScreen({point.x, point.y, 0}).XY();
    constexpr float k_rim = 0.1f;
    return pixel.x > screen.x * k_rim && pixel.x < screen.x * (1 - k_rim) && pixel.y > screen.y * k_rim &&
           pixel.y < screen.y * (1 - k_rim);
}

/// As a player would before he reaches for them: moved there, and zoomed out if they lie far apart.
void BringIntoView(const Engine::Camera& camera, const std::vector<Spot>& spots) {
    CameraManager* manager = CameraManager::Instance();
    const bool allInView = std::all_of(spots.begin(), spots.end(), [&camera](const Spot& spot) {
        return IsInView(camera, spot.touch) && IsInView(camera, spot.stand);
    });
    if (allInView || !manager || manager->isLocked) return;
    Vec2 low = spots[0].touch;
    Vec2 high = low;
    for (const Spot& spot : spots) {
        low = {std::min(low.x, spot.touch.x), std::min(low.y, spot.touch.y)};
        high = {std::max(high.x, spot.touch.x), std::max(high.y, spot.touch.y)};
    }
    constexpr float k_air = 1.5f;
    const float halfHeight = std::max((high.y - low.y) / 2, (high.x - low.x) / 2 / camera.Aspect()) * k_air;
    const float needed = halfHeight * camera.Size() / camera.HalfHeight();
    if (needed > manager->Zoom()) manager->SetZoom(std::min(needed, manager->zoomMax));
    const Vec3 lowest = manager->bounds.Min();
    const Vec3 highest = manager->bounds.Max();
    const Vec2 middle = (low + high) * 0.5f;
    manager->Object().SetPosition(
        {std::clamp(middle.x, lowest.x, highest.x), std::clamp(middle.y, lowest.y, highest.y), manager->Z()});
}

std::vector<ScriptPlace> FindPlaces(const std::vector<Words>& places) {
    const Engine::Camera* camera = CameraManager::Camera();
    if (!camera) throw Error("nothing is shown yet");
    std::vector<Spot> spots;
    for (const Words& place : places)
        spots.push_back(place[0] == "cell" ? SpotOfCell(place) : SpotNamed(place[0]));
    BringIntoView(*camera, spots);
    std::vector<ScriptPlace> found;
    const auto toScreen = [camera](Vec2 point) { return camera->WorldToScreen({point.x, point.y, 0}).XY(); };
    for (const Spot& spot : spots)
        found.push_back({toScreen(spot.touch), toScreen(spot.stand), spot.occupant});
    return found;
}

}  // namespace

void LetScriptsNamePlaces() {
    Engine::ScriptPlaces::SetFinder(FindPlaces);
}

}  // namespace Quorlan::Velmora
