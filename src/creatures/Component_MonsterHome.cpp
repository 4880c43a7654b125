#include "creatures/Component_MonsterHome.h"

#include <algorithm>
#include <cmath>

#include "creatures/Monster.h"
#include "creatures/Shouts.h"
#include "engine/core/DeveloperErrors.h"
#include "engine/core/Time.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Templates.h"
#include "foundation/Globals.h"
#include "foundation/PrefabDB.h"
#include "foundation/VelmoraAppConfig.h"
#include "fx/MusicManager.h"
#include "fx/Sounds.h"
#include "game/Game.h"
#include "levels/Level.h"
#include "levels/LevelData.h"
#include "objects/motion/ObjectAnim.h"
#include "objects/motion/Tween.h"
#include "save/SaveData_DrawnObject.h"
#include "ui/dragons/Headline_DragonsAsleep.h"
#include "ui/tips/TomeTip.h"
#include "ui/toolkit/InterfaceParts.h"

/// The house itself: who is in it, who comes and goes, and its record. Its sleepers are in _Sleep.
namespace Quorlan::Velmora {

using Engine::DeveloperErrors::Report;

void Component_MonsterHome::Describe(Engine::TypeDescriber<Component_MonsterHome>& type) {
    type.Required("m_doorLocator", &Component_MonsterHome::m_doorLocator);
    type.Required("m_chimneyLocator", &Component_MonsterHome::m_chimneyLocator);
    type.Field("m_speedUpCostPerMinute", &Component_MonsterHome::m_speedUpCostPerMinute);
}

void Component_MonsterHome::OnCreate() {
    m_drawnObject = Object().GetComponent<DrawnObject>();
}

void Component_MonsterHome::OnStart() {
    // It may have its appointment from a save.
    UnSuspended();
}

// --- all homes of the board ---

std::optional<std::vector<Component_MonsterHome*>> Component_MonsterHome::GetAllMonsterHomes() {
    const DrawnObject::List* houses = DrawnObject::CategoryObjects.Find(CategoryID::MonsterHouse);
    if (!houses) return std::nullopt;
    std::vector<Component_MonsterHome*> homes;
    for (const DrawnObject* house : *houses) {
        if (auto* home = house->Object().GetComponent<Component_MonsterHome>()) homes.push_back(home);
    }
    return homes;
}

void Component_MonsterHome::AwakeAllDragons() {
    const auto homes = GetAllMonsterHomes();
    if (!homes) return;
    for (Component_MonsterHome* home : *homes) home->ForceWakeAllDragons();
}

void Component_MonsterHome::Application_UnSuspended() {
    const DrawnObject::List* houses = DrawnObject::CategoryObjects.Find(CategoryID::MonsterHouse);
    if (!houses) return;
    for (const DrawnObject* house : DrawnObject::List(*houses)) {
        if (auto* home = house->Object().GetComponent<Component_MonsterHome>()) {
            home->UnSuspended();
        } else {
            Report("Monster Home Component is NULL when it should not be.");
        }
    }
}

// --- coming ---

void Component_MonsterHome::EnterHome(Monster& dragon, HomeEnterReasonID reason, bool loadedFromSave) {
    if (reason == HomeEnterReasonID::Relax) {
        Relaxers.emplace_back(&dragon);
        TomeTip::TellInTurn(GameTipTypeID::Tip_DragonsChill, *m_drawnObject);
    } else {
        Sleepers.emplace_back(&dragon);
        // The appointment from the record goes on for the first who is back.
        if (loadedFromSave && NumSleepers() == 1)
            m_hasCurrentSleeper = m_sleepAppointmentFinishTime.has_value();
    }
    dragon.HomeCurrentlyInside = m_drawnObject;
    dragon.SetActiveState(false);
    if (!Game::CurrentLevel || !Game::CurrentLevel->LoadComplete) return;
    PlayDoorSound(&AudioManager::SFX_MonsterEnterHome);
    if (loadedFromSave) return;
    Tween::StopTweensOn(dragon);
    ShowSleepGameTips();
}

void Component_MonsterHome::ShowSleepGameTips() const {
    constexpr float k_musicFadeSeconds = 5;
    if (!Monster::ActiveMonsters.empty()) return;
    if (NumSleepers() >= 2 && TomeTip::TellInTurn(GameTipTypeID::Tip_AllAsleep, *m_drawnObject)) return;
    if (NumSleepers() >= 5 && TomeTip::TellInTurn(GameTipTypeID::Tip_ManySleep, *m_drawnObject)) return;
    if (auto* headline = InterfaceParts::Find<Headline_DragonsAsleep>()) headline->Show();
    Component_PlayingAudio* music = MusicManager::Exists() ? MusicManager::AudioPlayer() : nullptr;
    if (music) music->FadeOut(k_musicFadeSeconds, 0, true);
    if (auto& wind = Game::CurrentLevel->Data().WindLootData) wind->AllCampMonstersAsleep();
}

/// Of all who pass the door in one frame only the first is heard.
void Component_MonsterHome::PlayDoorSound(const Engine::AudioClip* AudioManager::*sound) {
    if (std::exchange(m_playedEnterExitSoundThisFrame, true)) return;
    Sounds::PlayAt(sound, m_drawnObject->Object());
}

// --- going ---

void Component_MonsterHome::ExitHome(Monster& dragon, bool spreadOut, bool setToWander) {
    ObjectAnim::PlaySpawnedSomething(*m_drawnObject);
    PlayDoorSound(&AudioManager::SFX_MonsterExitHome);
    dragon.SetActiveState(true);
    const Engine::Vec3 door = m_doorLocator->Position();
    dragon.SetRootPosition(door.x, door.y, dragon.Z());
    ObjectAnim::PlayNewObjectAppear(dragon);
    dragon.ExitedHome(setToWander, *m_drawnObject);
    dragon.HomeCurrentlyInside = nullptr;
    if (spreadOut) Globals::SwoopDropToFreeMetaCell(dragon);
    if (MusicManager::Exists()) MusicManager::Instance()->TryStartOrContinueTrack();
}

void Component_MonsterHome::LetOut(Guests& guests, std::optional<std::int32_t> bonusEnergy,
                                   bool setToWander) {
    for (const Engine::Handle<Monster>& dragon : std::exchange(guests, {})) {
        if (bonusEnergy) dragon->RefreshWorkCapacity(*bonusEnergy);
        ExitHome(*dragon, true, setToWander);
    }
}

void Component_MonsterHome::EjectARelaxer() {
    if (Relaxers.empty()) return;
    Monster& dragon = *Relaxers.front();
    Relaxers.erase(Relaxers.begin());
    ExitHome(dragon, /* spreadOut */ true, /* setToWander */ true);
    if (!Globals::CoinFlip()) return;
    Shouts::Shout(ShoutCategoryID::Hi, ShoutPrefabID::FloatingTextPro_ShoutYelloPurple, dragon);
}

void Component_MonsterHome::EjectAllMonstersWithoutRest() {
    m_hasCurrentSleeper = false;
    LetOut(Sleepers, std::nullopt, false);
    LetOut(Relaxers, std::nullopt, true);
}

void Component_MonsterHome::ForceDragonOutOfHome(Monster& dragon, bool spreadOut, bool setToWander) {
    const bool isCurrent = !Sleepers.empty() && Sleepers.front() == &dragon;
    const auto isDragon = [&dragon](const Engine::Handle<Monster>& guest) { return guest == &dragon; };
    if (std::erase_if(Relaxers, isDragon) + std::erase_if(Sleepers, isDragon) == 0) {
        Report("Trying to force a dragon out of a home that it's not in.");
        return;
    }
    if (dragon.HomeCurrentlyInside != m_drawnObject) {
        Report(
            "Trying to force a dragon out of a home that the Monster.HomeCurrentlyInside doesn't think it's "
            "in.");
    }
    if (isCurrent) m_hasCurrentSleeper = false;
    ExitHome(dragon, spreadOut, setToWander);
}

// --- each frame ---

void Component_MonsterHome::OnUpdate() {
    m_playedEnterExitSoundThisFrame = false;
    if (!VelmoraAppConfig::IS_NEW_DRAGON_SLEEPING_ACTIVE()) {
        if (!Sleepers.empty()) Update_Sleepers();
        if (!Relaxers.empty()) Update_Relaxers();
    }
    UpdateProgressMeterPresence();
    UpdateParticles();
}

void Component_MonsterHome::Update_Relaxers() {
    // As if drawn sixty times a second, at any frame rate.
    constexpr float k_chanceToStay = 0.95f;
    constexpr float k_drawsPerSecond = 60;
    if (Monster::WouldBoardBeTooFullOfActiveMonstersWithNMore(1)) return;
    if (Globals::Chance(1 - std::pow(k_chanceToStay, k_drawsPerSecond * Engine::Time::Delta()))) {
        EjectARelaxer();
    }
}

namespace {

void ShowParticles(bool isShown, Engine::Handle<Engine::ParticleSystem>& particles, const char* name,
                   const Engine::Handle<Engine::SceneObject>& place) {
    if (particles && particles->IsPlaying() == isShown) return;
    if (!isShown) {
        if (particles) particles->Stop();
        return;
    }
    if (particles) {
        particles->Clear();
        particles->Play();
        return;
    }
    if (const Engine::SceneObject* made = Engine::Templates::CreateChild(name, *place)) {
        particles = made->GetComponentBelow<Engine::ParticleSystem>();
    }
}

}  // namespace

void Component_MonsterHome::UpdateParticles() {
    ShowParticles(!Sleepers.empty(), m_zzzParticles, PrefabDB::kPrefabName_Particles_Zzz, m_doorLocator);
    ShowParticles(!Relaxers.empty(), m_chimneySmoke, PrefabDB::kPrefabName_Particles_ChimneySmoke,
                  m_chimneyLocator);
}

// --- its record ---

void Component_MonsterHome::WriteTo(SaveData_DrawnObject& record) const {
    const auto ids = [](const Guests& guests) {
        std::vector<std::uint64_t> guids;
        for (const Engine::Handle<Monster>& dragon : guests) guids.push_back(dragon->GUID());
        return guids;
    };
    SaveData_MonsterHome home;
    home.m_sleeperGuids = ids(Sleepers);
    home.m_relaxerGuids = ids(Relaxers);
    if (m_sleepAppointmentFinishTime && !Sleepers.empty()) {
        home.m_sleepTimeAppointment = m_sleepAppointmentFinishTime->GetSaveDataObject();
    }
    record.m_monsterHomeComponent = home;
}

bool Component_MonsterHome::ReadFrom(const SaveData_DrawnObject& record) {
    if (!record.m_monsterHomeComponent) return true;
    const SaveData_MonsterHome& home = *record.m_monsterHomeComponent;
    // The dragons look for their beds as they come back.
    for (const std::uint64_t dragon : home.m_sleeperGuids) {
        Monster::LoadingSleeperToHomeGuidMap.Item(dragon, m_drawnObject->GUID());
    }
    for (const std::uint64_t dragon : home.m_relaxerGuids) {
        Monster::LoadingRelaxerToHomeGuidMap.Item(dragon, m_drawnObject->GUID());
    }
    if (home.m_sleepTimeAppointment) m_sleepAppointmentFinishTime = TimeStamp(*home.m_sleepTimeAppointment);
    return true;
}

}  // namespace Quorlan::Velmora
