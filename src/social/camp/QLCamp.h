#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Label.h"
#include "foundation/QLGrid.h"
#include "social/QLUserModel.h"
#include "social/camp/QLFriendCamp.h"
#include "social/camp/QLWanderer.h"

namespace Quorlan::Velmora {

class Cell;
class Component_NGUI_CampProfilePic;
class Menu_DragonBook;

/// The camp of a friend, to walk through and to look at. Nothing in it does anything: what stands there are
/// pictures, made from templates whose behaviour never wakes. So it doesn't matter what the friend has sent.
class QLCamp : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<QLCamp>& type);

    void LoadCamp(const QLUserModel& i_user, std::shared_ptr<const QLFriendCamp> i_campData);

    // --- the screen's buttons ---
    void OpenDragonBook();
    /// Back to the player's own camp.
    void QuitCamp();

    /// Somewhere on the visible land.
    QLDestination GetDragonDestination() const;
    const std::vector<QLIndex>& VisibleCells() const { return visibleIndices; }

    void OnLateUpdate() override;

  private:
    void ShowHeader();
    void StartMusic();
    void PlaceCamera() const;
    /// Each visit begins with the same view, and that is half sky.
    Engine::Task ShowLand() const;

    // --- _Pictures ---
    void CreateGround();
    void LinkGround();
    void CreateDeadLand();
    void CreateFog();
    void CreateThings();
    void CreateThing(const SaveData_DrawnObject& record);
    void CreateDragons();
    void CreateDragon(const SaveData_DrawnObject& record);
    FogGroupID FogAt(QLIndex cell) const;

    Engine::Handle<Menu_DragonBook> dragonBook;
    Engine::Handle<Component_NGUI_CampProfilePic> photoImage;
    Engine::Handle<Engine::Label> nameLabel;
    Engine::Handle<Engine::Label> scoreLabel;
    Engine::Handle<Engine::Label> starsLabel;
    Engine::Handle<Engine::Label> dragonPowerLabel;

    /// Empty where there is no land, or fog on it.
    QLGrid<Cell*> ground;
    std::vector<QLIndex> visibleIndices;
    QLUserModel user;
    std::shared_ptr<const QLFriendCamp> friendCampData;
};

}  // namespace Quorlan::Velmora
