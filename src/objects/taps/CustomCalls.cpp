#include "objects/taps/CustomCalls.h"

#include <map>

#include "creatures/Component_MonsterHome.h"
#include "creatures/EnemySpawnNexus.h"
#include "creatures/Monster.h"
#include "creatures/OwnedMonsterManager.h"
#include "creatures/QLDragonSleepingController.h"
#include "economy/Currencies.h"
#include "engine/core/DeveloperErrors.h"
#include "engine/scene/SceneObject.h"
#include "foundation/EnumText.h"
#include "foundation/PrefabDB.h"
#include "foundation/VelmoraAppConfig.h"
#include "game/Game.h"
#include "levels/Level.h"
#include "levels/LevelData.h"
#include "objects/Component_NeighborHealer.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "objects/motion/ObjectAnim.h"
#include "objects/taps/OfferChests.h"
#include "objects/taps/ProgressionDupe.h"
#include "text/ScriptTerms.h"
#include "text/TextFormat.h"
#include "ui/onboard/FloatingText.h"
#include "ui/tips/QLRiruHud.h"
#include "ui/tips/TomeTip.h"

namespace Quorlan::Velmora {

namespace {

template <class Function>
using Names = std::map<std::string_view, Function>;

template <class Function>
Function Find(const Names<Function>& names, std::string_view name) {
    const auto found = names.find(name);
    return found == names.end() ? nullptr : found->second;
}

std::int32_t HeldBy(const DrawnObject& storage) {
    return static_cast<std::int32_t>(storage.Strength());
}

/// As it reads when it goes.
std::string RoomOf(const DrawnObject& storage) {
    return "- " + TextFormat::Grouped(HeldBy(storage)) + " " +
           (storage.Definition->CurrencyTypeStored == CurrencyID::Emblems
                ? ScriptLocalization::Script::CoinStorage()
                : ScriptLocalization::Script::StoneStorage());
}

void ShowText(const DrawnObject& storage, const std::string& text) {
    FloatingText::CreateCurrencyFloatingText(text, storage.Definition->CurrencyTypeStored,
                                             storage.DrawnObjectPosition(), storage.Definition->ItemLevel);
}

Component_NeighborHealer* HealerOf(const DrawnObject& object) {
    auto* healer = object.Object().GetComponent<Component_NeighborHealer>();
    if (!healer) {
        Engine::DeveloperErrors::Report(
            "Neighbor Healer had a meta didn't have a Component_NeighborHealer. " + object.ToString());
    }
    return healer;
}

}  // namespace

CustomCalls::Hook CustomCalls::FindHook(std::string_view name) {
    static const Names<Hook> k_hooks{
        {"Created_CurrencyStorage", Created_CurrencyStorage},
        {"Created_DragonGrass_1_Root", Created_DragonGrass_1_Root},
        {"Created_GoldChest_SetCustomLootContents", OfferChests::Created_GoldChest_SetCustomLootContents},
        {"Created_GoldVault_SetCustomLootContents", OfferChests::Created_GoldVault_SetCustomLootContents},
        {"Created_Home", Created_Home},
        {"Created_DragonPortal_Builder", Created_DragonPortal<MonsterTypeID::Builder>},
        {"Created_DragonPortal_Defender", Created_DragonPortal<MonsterTypeID::Defender>},
        {"Created_DragonPortal_Harvester", Created_DragonPortal<MonsterTypeID::Harvester>},
        {"Created_DragonPortal_Random", Created_DragonPortal<MonsterTypeID::RANDOM>},
        {"Created_DragonPortal_Zoomer", Created_DragonPortal<MonsterTypeID::Zoomer>},
        {"Created_ProgressionDupe_Case", ProgressionDupe::OnProgressionDupeCaseCreation},
        {"Created_ProgressionDupe_Case_Purchased", ProgressionDupe::OnProgressionDupeCasePurchasedCreation},
        {"Created_TimeBundleChest", OfferChests::Created_TimeBundleChest},
        {"Created_EnemyNexus_Dazurev1", Created_EnemyNexus<1>},
        {"Created_EnemyNexus_Dazurev2", Created_EnemyNexus<2>},
        {"Created_EnemyNexus_Dazurev3", Created_EnemyNexus<3>},
        {"Created_EnemyNexus_Dazurev4", Created_EnemyNexus<4>},
        {"NeighborHealerActivate", NeighborHealerActivate},
        {"NeighborHealerActivate_Tapped", NeighborHealerActivate_Tapped},
    };
    return Find(k_hooks, name);
}

CustomCalls::DestroyedHook CustomCalls::FindDestroyedHook(std::string_view name) {
    static const Names<DestroyedHook> k_hooks{
        {"Destroyed_CurrencyStorage", Destroyed_CurrencyStorage},
        {"Destroyed_MonsterHome", Destroyed_MonsterHome},
    };
    return Find(k_hooks, name);
}

void CustomCalls::SummonDragonFromPortal(DrawnObject& portal, MonsterTypeID type, bool isBackupSummon) {
    if (!portal.CreatedByMatch) return;
    const SaveData_DrawnObject* record = OwnedMonsterManager::GetMonsterOfTypeFromHomeArea(type, false);
    if (!record && type != MonsterTypeID::RANDOM) {
        SummonDragonFromPortal(portal, MonsterTypeID::RANDOM, true);
        return;
    }
    if (!record) {
        FloatingText::CreateInfoText(ScriptLocalization::Script::NoDragonsToSummon(), InfoTextColorID::Red,
                                     portal);
        return;
    }
    // Its coming changes the record.
    const SaveData_DrawnObject asItWas = *record;
    auto* dragon = dynamic_cast<Monster*>(DrawnObject::LoadFromSave_Entity(asItWas));
    if (!dragon) return;
    dragon->SetRootPosition(portal.Position2D());
    dragon->InitLevelIDs();
    ObjectAnim::PlayNewObjectAppear(*dragon);
    DrawnObject::CreateMatchParticlesFor(*dragon);
    if (isBackupSummon) return;
    FloatingText::CreateInfoText(ScriptLocalization::Script::SummonedFromCamp(), InfoTextColorID::Green,
                                 *dragon);
}

void CustomCalls::Created_CurrencyStorage(DrawnObject& storageCreated) {
    // One that was here before the player came is in the cap already; one out of an orb had left it.
    const bool isCounted = storageCreated.LoadedFromSave && !storageCreated.DroppedFromInstanceLoot;
    if (isCounted || HeldBy(storageCreated) == 0) return;
    if (storageCreated.CreatedByMatch || storageCreated.m_justBuilt)
        ShowText(storageCreated, storageCreated.Definition->Text2());
    Currencies::UpdateCurrencyCap(storageCreated.Definition->CurrencyTypeStored, HeldBy(storageCreated),
                                  false);
}

std::string CustomCalls::LostBySelling(const DrawnObject& thing) {
    const CurrencyID currency = thing.Definition->CurrencyTypeStored;
    if (currency == CurrencyID::NONE) return "";
    const std::int32_t newCap = Currencies::CurrencyCaps.Item(currency) - HeldBy(thing);
    const std::int32_t overflow = Currencies::GetCurrencyAmount(currency) - newCap;
    if (overflow <= 0) return RoomOf(thing);
    const std::string lost = currency == CurrencyID::Emblems
                                 ? ScriptLocalization::Script::Dialog_SellStorage_CoinsLost()
                                 : ScriptLocalization::Script::Dialog_SellStorage_StoneLost();
    return RoomOf(thing) + "\n" + TextFormat::Replaced(lost, "{AMOUNT}", TextFormat::Grouped(overflow));
}

void CustomCalls::Destroyed_CurrencyStorage(DrawnObject& storageDestroyed, DeathReasonID deathReason) {
    const std::int32_t held = HeldBy(storageDestroyed);
    if (held == 0) return;
    // One that merges, or waits in an orb, comes back: the player must not lose what it held.
    const bool isLost = deathReason == DeathReasonID::SoldOrTrashed || deathReason == DeathReasonID::Sold ||
                        deathReason == DeathReasonID::NoHPLeft;
    const CurrencyID currency = storageDestroyed.Definition->CurrencyTypeStored;
    Currencies::UpdateCurrencyCap(currency, -held, isLost);
    if (isLost) ShowText(storageDestroyed, RoomOf(storageDestroyed));
}

void CustomCalls::Created_DragonGrass_1_Root(DrawnObject& dragon) {
    if (!Game::InAwayLevel() || Game::CurrentLevel->ID() != "Level_Grasslands_1") return;
    const auto isThere = [](const char* flower) {
        const MatchObjectDefinition* definition = MatchObjectDefinition::Find(flower);
        return definition && DrawnObject::GetObjectCountOfType(*definition) > 0;
    };
    if (isThere(PrefabDB::kPrefabName_LifeFlower2) || isThere(PrefabDB::kPrefabName_LifeFlower3)) {
        dragon.StartTask("lesson", TomeTip::ShowOnceSeen(EnumText::Of(GameTipTypeID::Tip_DoubleTap), dragon));
    }
}

void CustomCalls::Created_Home(DrawnObject& home) {
    const bool isNewHere = Game::InAHomeArea() && home.HasSavablePosition() && !home.LoadedFromSave;
    if (!isNewHere || !VelmoraAppConfig::IS_NEW_DRAGON_SLEEPING_ACTIVE()) return;
    const auto discount = [](const MatchObjectDefinition& kind) {
        return static_cast<std::int32_t>(kind.FloatRegister3);
    };
    const auto* best = MatchObjectDefinition::Find(Game::CurrentLevel->Data().HomeStats.m_bestHomeId);
    if (best && discount(*best) < discount(*home.Definition)) {
        QLDragonSleepingController::RefreshBestHomeSaveData();
    }
}

void CustomCalls::Destroyed_MonsterHome(DrawnObject& home, DeathReasonID /*deathReason*/) {
    if (auto* component = home.Object().GetComponent<Component_MonsterHome>()) {
        component->EjectAllMonstersWithoutRest();
        return;
    }
    Engine::DeveloperErrors::Report(
        "Could not find Component_MonsterHome on what is supposed to be a Monster Home in the custom "
        "Destroyed_MonsterHome method. " +
        home.ToString());
}

void CustomCalls::InitEnemyNexus(DrawnObject& object, int level) {
    const std::string dazurev = "Dazurev_" + std::to_string(level) + "_Root";
    if (auto* nexus = object.Object().GetComponent<EnemySpawnNexus>()) {
        nexus->InitDazurevType_NoPositionChange(dazurev);
        QLRiruHud::React(QLRiruHud::Expression::Worried, 1);
        return;
    }
    Engine::DeveloperErrors::Report("Enemy Spawn Nexus is null on an object that should have one: " +
                                    object.ToString() + " -- a nexus for " + dazurev);
}

void CustomCalls::NeighborHealerActivate(DrawnObject& neighborHealer) {
    if (neighborHealer.IsDying()) return;
    if (auto* healer = HealerOf(neighborHealer)) healer->NeighborWasHealed();
}

void CustomCalls::NeighborHealerActivate_Tapped(DrawnObject& neighborHealer) {
    if (neighborHealer.IsDying()) return;
    if (auto* healer = HealerOf(neighborHealer)) healer->Tapped();
}

}  // namespace Quorlan::Velmora
