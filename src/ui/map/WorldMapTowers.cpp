#include "ui/map/WorldMapTowers.h"

#include <algorithm>

#include "analytics/QLAnalyticsHelper.h"
#include "engine/core/DeveloperErrors.h"
#include "engine/core/Time.h"
#include "foundation/Globals.h"
#include "foundation/PrefabDB.h"
#include "fx/Sounds.h"
#include "game/InputManager.h"
#include "levels/LevelDataManager.h"
#include "objects/motion/Tween.h"
#include "save/SaveData_DrawnObject.h"
#include "save/SaveLoad.h"
#include "text/ScriptTerms.h"
#include "text/TextFormat.h"
#include "ui/dialogs/Component_VictoryPopup.h"
#include "ui/friends/Component_NGUI_FriendNode.h"
#include "ui/levels/Component_NGUI_LevelLootWorldButton.h"
#include "ui/map/WorldMapLocation.h"
#include "ui/map/WorldMap_UIEventHandler.h"
#include "ui/tips/QLCinematicController.h"
#include "ui/tips/QLRiruHud.h"
#include "ui/tips/TomeTip.h"
#include "ui/toolkit/InterfaceParts.h"

namespace Quorlan::Velmora {

using Engine::Vec3;

namespace {

constexpr std::int32_t k_tapsToDestroy = 3;
constexpr const char* k_hitEffect = PrefabDB::kPrefabName_ParticlesLevelNewlyCompleted_Mapv2;

struct Quest {
    const char* towers;
    std::string (*text)();
    const char* icon;
};
/// In the order in which the player meets them.
const Quest k_quests[] = {{"camp", +[] { return Script::ToUnlockCampV2(); }, "Icon - Home"},
                          {"levelrewards", +[] { return Script::ToUnlockRewards(); }, "Icon - Chest"},
                          {"star", +[] { return Script::ToUnlockLevelQuests(); }, "Icon - Star - Full"},
                          {"duze", +[] { return Script::ToSaveDuze(); }, "RewardObjectDuze"}};
constexpr const char* k_levelThatTellsOfDuze = "Level_Outskirts_1";

/// A curve that leaves and arrives in an arc.
Vec3 PointOfPulse(Vec3 from, Vec3 to, float part) {
    const float side = to.x < from.x ? -1.0f : 1.0f;
    const Vec3 first = from + Vec3{side, 1.5f, 0};
    const Vec3 second = to + Vec3{-side, 1.5f, 0};
    const float rest = 1 - part;
    return from * (rest * rest * rest) + first * (3 * rest * rest * part) +
           second * (3 * rest * part * part) + to * (part * part * part);
}

/// The towers' part of a new player's way, one number after the other.
void TellTowerFell(const std::string& type, std::int32_t number) {
    std::string id = type + "_tower_";
    std::int32_t step = number;
    if (type == "camp") step += number <= 2 ? 1 : 2;
    if (type == "star") id = "level_quests_tower_", step += 11;
    if (type == "levelrewards") id = "level_rewards_tower_", step = 10;
    if (type == "duze") step += 15;
    QLAnalyticsHelper::SendFirstStepsEvent("world_map", id + std::to_string(number), std::to_string(step));
}

}  // namespace

std::vector<WorldMapTowers::Tower> WorldMapTowers::OfType(const std::string& type) const {
    std::vector<Tower> towers;
    std::ranges::copy_if(m_towers, std::back_inserter(towers),
                         [&type](const Tower& tower) { return tower->type == type; });
    return towers;
}

std::int32_t WorldMapTowers::GetRemainingTowers(const std::string& type) const {
    return static_cast<std::int32_t>(OfType(type).size()) - DazurevTowers::Destroyed(type);
}

std::string WorldMapTowers::GetTowersDestroyedProgress(const std::string& type) const {
    return std::to_string(DazurevTowers::Destroyed(type)) + "/" + std::to_string(OfType(type).size());
}

void WorldMapTowers::InitDazurevTowers() {
    for (const Tower& tower : m_towers) {
        const std::vector<Tower> row = OfType(tower->type);
        const auto index = static_cast<std::int32_t>(std::ranges::find(row, tower) - row.begin());
        if (index < DazurevTowers::Destroyed(tower->type)) {
            tower->Object().SetActive(false);
        } else if (index < DazurevTowers::Active(tower->type)) {
            tower->isActive = true;
            ShowArrowOnTower(*tower);
        }
    }
}

void WorldMapTowers::ShowArrowOnTower(Component_DazurevTower& tower) const {
    tower.arrow = Globals::CreateFromPrefabAt("MapTower_Arrow", tower.Object().Position() + Vec3{0, 1.2f, 0});
    tower.CycleTapText();
}

void WorldMapTowers::ShowWhatTowersGuard() const {
    const bool isChestFree = AreAllTowersDestroyed("levelrewards");
    if (levelLootChest) levelLootChest->Object().SetActive(!isChestFree);
    if (!isChestFree) InterfaceParts::Show<Component_NGUI_LevelLootWorldButton>(false);
    if (zudivShip) zudivShip->SetActive(!AreAllTowersDestroyed("duze"));
}

// --- the guide ---

void WorldMapTowers::OnRiruHudTap() {
    auto* guide = InterfaceParts::Find<QLRiruHud>();
    if (!guide) return;
    if (guide->IsGenericBubbleShowing()) {
        guide->HideGenericBubble();
    } else {
        ShowRiruQuestBubble();
    }
    guide->PlayRandomSound(QLRiruHud::Expression::Happy);
}

void WorldMapTowers::ShowRiruQuestBubble() const {
    auto* guide = InterfaceParts::Find<QLRiruHud>();
    if (!guide) return;
    guide->HideGenericBubble();
    const auto* quest = std::ranges::find_if(
        k_quests, [this](const Quest& candidate) { return !AreAllTowersDestroyed(candidate.towers); });
    if (quest == std::end(k_quests)) return;
    const std::string towers = quest->towers;
    const auto* teller = LevelDataManager::LevelData.Find(k_levelThatTellsOfDuze);
    if (towers == "duze" && !(teller && (*teller)->EverCompleted())) return;
    guide->ShowGenericBubble(quest->icon,
                             TextFormat::Fill(quest->text(), {std::to_string(GetRemainingTowers(towers))}),
                             GetTowersDestroyedProgress(towers));
}

// --- a win reaches the next tower ---

void WorldMapTowers::ShootDazurevTowerPulse(const std::string& type) {
    const std::vector<Tower> row = OfType(type);
    const std::int32_t index = DazurevTowers::Active(type);
    const LevelData* level = LevelDataManager::GetLevelThatDestroysDazurevTowerOfTypeAtIndex(type, index);
    const WorldMapLocation* from = level ? GetLocationForLevelID(level->LevelID) : nullptr;
    if (!from || index >= static_cast<std::int32_t>(row.size())) {
        Engine::DeveloperErrors::Report("There is no tower number " + std::to_string(index + 1) +
                                        " of type " + type +
                                        " on the world map, or no level that reaches it.");
        return;
    }
    const Tower& tower = row[static_cast<std::size_t>(index)];
    StartSequence("pulse", PlayDazurevTowerPulseSequence(from->Object().Position(), tower));
}

Engine::Task WorldMapTowers::PlayDazurevTowerPulseSequence(Vec3 from, Tower tower) {
    constexpr float k_seconds = 2;
    ++DazurevTowers::Active(tower->type);
    tower->isActive = true;
    const Vec3 to = tower->Object().Position();
    const Engine::Handle<Engine::SceneObject> pulse = Globals::CreateFromPrefabAt("MapTower_Pulse", from);
    Sounds::Play(&AudioManager::SFX_DazurevTowerHitByEnergyFull);
    for (float time = 0; time < k_seconds; time += Engine::Time::Delta()) {
        if (pulse) pulse->SetPosition(PointOfPulse(from, to, time / k_seconds));
        co_await Engine::NextFrame();
    }
    if (pulse) pulse->Destroy();
    Globals::CreateFromPrefabAt(k_hitEffect, to);
    co_await Engine::Seconds(1);
    // A quick player has tapped it down already.
    if (tower->isActive) ShowArrowOnTower(*tower);
}

// --- the player taps it down ---

void WorldMapTowers::CheckForDazurevTowerTap() {
    if (!InputManager::InputJustPressed(KeyInputID::MainAction) || InputManager::NGUI_HasPriority()) return;
    const Engine::SceneObject* object = InputManager::GameObjectUnderCursor();
    auto* tower = object ? object->GetComponent<Component_DazurevTower>() : nullptr;
    if (tower && tower->isActive) OnDazurevTowerTap(*tower);
    auto* friends = object ? object->GetComponent<Component_NGUI_FriendNode>() : nullptr;
    if (friends && !friends->enableNGUIInput) friends->OnNodeTapped();
}

void WorldMapTowers::OnDazurevTowerTap(Component_DazurevTower& tower) {
    ++tower.tapCount;
    if (tower.tapCount > k_tapsToDestroy) return;
    Tween::ShakeCamera(0.05f, 0.5f);
    if (tower.tapCount == k_tapsToDestroy) {
        if (tower.arrow) tower.arrow->Destroy();
        tower.HideTapText();
        StartSequence("tower falls", PlayDazurevTowerDestroySequence(&tower));
        return;
    }
    Sounds::Play(&AudioManager::SFX_Bundle_DazurevTowerDamaged, BundlePlayTypeID::Random);
    Sounds::Play(&AudioManager::SFX_DazurevTowerTappedByPlayer_Overlay1);
    tower.CycleTapText();
    tower.animation->PlayTapAnim();
}

Engine::Task WorldMapTowers::PlayDazurevTowerDestroySequence(Tower tower) {
    const std::string type = tower->type;
    TellTowerFell(type, ++DazurevTowers::Destroyed(type));
    // Now: another one may fall while this one does.
    const bool isLast = AreAllTowersDestroyed(type);
    const bool isFirstOfCamp = DazurevTowers::Destroyed("camp") == 1;
    // Whoever leaves the map or closes the game now has it all the same.
    if (isLast && type == "levelrewards") SaveLoad::AddItemToSavedBringHomeRewards("Treasure_Chest");
    tower->isActive = false;
    tower->animation->PlayDestroyAnim();
    co_await Engine::Seconds(3);
    tower->Object().SetActive(false);
    // It has something to tell before the way leads on.
    if (isFirstOfCamp) TomeTip::ShowDialog("TESSEL_CampTower1_Destroyed");
    if (isLast) {
        if (type == "camp") co_await UnlockCamp();
        if (type == "levelrewards") co_await FlyChestHome();
        if (type == "duze") co_await RescueDuze(tower->Object().Position().XY());
        Celebrate(type);
        if (type != "star") co_return;
        co_await Engine::Seconds(5);
        if (WorldMapLocation* level = GetLocationForLevelID(WorldMapLocation::k_levelBehindStarTowers))
            level->UpdateElementVisibility();
    } else if (!isFirstOfCamp && !AreAllTowersDestroyed(type)) {
        co_await Engine::Seconds(0.4f);
        JumpToHighestUnlockedLevel();
    }
}

Engine::Task WorldMapTowers::UnlockCamp() {
    const Engine::Handle<WorldMapLocation> camp = GetLocationForLevelID(Globals::k_homeLevelID);
    if (!camp) co_return;
    IsCampHealing = true;
    Sounds::Play(&AudioManager::SFX_CampNodeHeal);
    camp->Object().SetActive(true);
    camp->AddNewlyCompletedParticles();
    camp->ToggleLockedState(false);
    co_await Engine::Seconds(3.7f);
    IsCampHealing = false;
    WorldMap_UIEventHandler::Instance()->CampLevelArrow->SetActive(true);
}

Engine::Task WorldMapTowers::FlyChestHome() {
    constexpr float k_seconds = 0.3f;
    constexpr float k_sizeOfButton = 0.29f;
    if (levelLootChest) {
        Engine::SceneObject& chest = levelLootChest->Object();
        Globals::CreateFromPrefabAt(k_hitEffect, chest.Position());
        if (levelLootChest->fx) levelLootChest->fx->Destroy();
        co_await Engine::Seconds(1);
        if (const auto* button = InterfaceParts::Find<Component_NGUI_LevelLootWorldButton>()) {
            const Vec3 place = GuiManager::GetWorldPositionOfGUI(button->Object());
            Tween::MoveTo(chest, "Fly home", false, k_seconds, place.x, place.y - 0.1f);
        }
        Tween::ScaleTo(chest, "Shrink", k_seconds, k_sizeOfButton, k_sizeOfButton);
        Globals::SetSortingLayerOnAll(chest, "Flying Objects", false);
        co_await Engine::Seconds(k_seconds);
        chest.SetActive(false);
    }
    Component_NGUI_LevelLootWorldButton::ShowIfHidden();
}

Engine::Task WorldMapTowers::RescueDuze(Engine::Vec2 tower) {
    auto* cinematic = InterfaceParts::Find<QLCinematicController>();
    if (cinematic) cinematic->TryStartCinematic(tower - Engine::Vec2{4, 0}, nullptr, true, 1, 0);
    Engine::Handle<Engine::SceneObject> rescue;
    if (zudivShip) {
        rescue = Globals::CreateFromPrefabAt("MapTower_Rescue", zudivShip->Position());
        zudivShip->SetActive(false);
    }
    co_await Engine::Seconds(4);
    if (rescue) rescue->Destroy();
    if (cinematic) cinematic->EndCinematic(0);
    WorldMap_UIEventHandler::Instance()->CampLevelArrow->SetActive(true);
    MoveCameraTo(Globals::k_homeLevelID);
}

void WorldMapTowers::Celebrate(const std::string& type) {
    struct Feature {
        const char* type;
        const char* event;
        const char* step;
        const Engine::AudioClip* AudioManager::*sound;
        std::string (*title)();
        std::string (*text)();
        bool leadsOn;
    };
    static constexpr auto k_noText = +[]() -> std::string { return ""; };
    static const Feature k_features[] = {
        {"camp", "camp_unlocked", "8", &AudioManager::SFX_Celebrate_CampUnlocked,
         +[] { return Script::Celebration_CampUnlocked_Header(); }, k_noText, false},
        {"levelrewards", "level_rewards_unlocked", "11", &AudioManager::SFX_Celebrate_LevelRewardsUnlocked,
         +[] { return Script::Celebration_RewardsUnlocked_Header(); },
         +[] { return Script::Celebration_RewardsUnlocked_Bullets(); }, true},
        {"duze", "duze_saved", "19", &AudioManager::SFX_Celebrate_DuzeSaved,
         +[] { return Script::Celebration_DuzeUnlocked_Header(); },
         +[] { return Script::Celebration_DuzeUnlocked_Bullets(); }, false},
        {"star", "level_quests_unlocked", "15", &AudioManager::SFX_Celebrate_QuestsUnlocked,
         +[] { return Script::Celebration_QuestsUnlocked_Header(); },
         +[] { return Script::Celebration_QuestsUnlocked_Bullets(); }, true}};
    const auto feature = std::ranges::find(k_features, type, &Feature::type);
    if (feature == std::end(k_features)) return;
    QLAnalyticsHelper::SendFirstStepsEvent("world_map", feature->event, feature->step);
    Sounds::Play(feature->sound);
    if (auto* popup = InterfaceParts::Find<Component_VictoryPopup>()) {
        popup->Show(feature->title(), feature->text(), [this, leadsOn = feature->leadsOn] {
            if (leadsOn) JumpToHighestUnlockedLevel();
        });
    }
}

}  // namespace Quorlan::Velmora
