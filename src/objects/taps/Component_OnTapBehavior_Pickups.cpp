#include "economy/Currencies.h"
#include "economy/EconTypes.h"
#include "engine/core/DeveloperErrors.h"
#include "engine/scene/SceneObject.h"
#include "events/QLEventManager.h"
#include "foundation/Numbers.h"
#include "foundation/PrefabDB.h"
#include "fx/Flasher.h"
#include "game/Game.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "objects/taps/Component_OnTapBehavior.h"
#include "objects/taps/CurrencyPickups.h"
#include "text/ScriptTerms.h"
#include "ui/events/Component_NGUI_EventBar.h"
#include "ui/hud/InLevel_UIEventHandler.h"
#include "ui/onboard/FloatingText.h"
#include "ui/onboard/FloatingTextManager.h"
#include "ui/tips/TomeTip.h"
#include "ui/toolkit/GuiManager.h"
#include "ui/toolkit/InterfaceParts.h"

namespace Quorlan::Velmora {

namespace {

std::string WholeStrength(const DrawnObject& object) {
    return std::to_string(static_cast<std::int32_t>(object.Strength()));
}

void ShowRefusal(const std::string& text, GameTipTypeID tip, const DrawnObject& object) {
    FloatingText::CreateInfoText(text, InfoTextColorID::Red, object);
    TomeTip::ShowGameTip(tip);
}

/// A kind without its marker is worth nothing: it stays, so that nobody loses by a wrong template.
template <class Marker>
bool Collect(const DrawnObject& object, void (Marker::*credit)() const) {
    const Marker* marker = object.Object().GetComponent<Marker>();
    if (marker) {
        (marker->*credit)();
    } else {
        Engine::DeveloperErrors::Report(object.ToString() + " lacks the component that says what it gives.");
    }
    return marker;
}

}  // namespace

void Component_OnTapBehavior::CustomCall_EmblemTapped() {
    if (RefuseIfCoinsFull()) return;
    if (!Collect(*m_owner, &Component_MagicEmblem::Event_EmblemHitUI)) return;
    FlyToCounterOf(CurrencyID::Emblems, "+$" + WholeStrength(*m_owner));
}

void Component_OnTapBehavior::CustomCall_StoneTapped() {
    if (RefuseIfStoneFull()) return;
    if (!Collect(*m_owner, &Component_Stone::Event_StoneHitUI)) return;
    FlyToCounterOf(CurrencyID::Stone, "+" + WholeStrength(*m_owner));
    TomeTip::ShowGameTip(GameTipTypeID::Tip_StoneCollected);
}

void Component_OnTapBehavior::CustomCall_PremiumTapped() {
    if (!Collect(*m_owner, &Component_PremiumCurrency::Event_PremiumCurrencyHitUI)) return;
    FlyToCounterOf(CurrencyID::Premium, "+" + WholeStrength(*m_owner) + "!");
}

void Component_OnTapBehavior::CustomCall_EnergyTapped() {
    if (!Collect(*m_owner, &Component_Energy::Event_EnergyHitUI)) return;
    FlyToCounterOf(CurrencyID::Energy, "+" + Numbers::ToText(m_owner->Strength()));
}

void Component_OnTapBehavior::CustomCall_PointsTapped() {
    if (!Collect(*m_owner, &Component_PointsObject::Event_PointsHitUI)) return;
    if (FloatingTextManager::Exists()) {
        const std::string& look = FloatingTextManager::Instance()->PointsAmountPrefabs.front();
        FloatingText::CreateBonusPointsText("+" + Numbers::ToText(m_owner->Strength()),
                                            static_cast<std::int32_t>(m_owner->Strength()),
                                            PrefabDB::GetPrefab(look), m_owner->Position());
    }
    FlyTo(GuiManager::ScoreFlyTarget());
}

void Component_OnTapBehavior::CustomCall_EventCurrencyTapped() {
    if (Game::InAHomeArea()) {
        AwardSingleCoin();
        return;
    }
    QLEventManager::RecieveEventCurrency(static_cast<std::int32_t>(m_owner->Strength()));
    FloatingText::CreateCurrencyFloatingText("+" + WholeStrength(*m_owner), CurrencyID::Emblems,
                                             m_owner->Position(), m_owner->Definition->ItemLevel);
    const auto* bar = InterfaceParts::Find<Component_NGUI_EventBar>();
    FlyTo(bar ? &bar->Icon() : nullptr);
}

void Component_OnTapBehavior::AwardSingleCoin() {
    if (RefuseIfCoinsFull()) return;
    Currencies::Credit(CurrencyID::Emblems, 1, EnumEconEarnType::COLLECT, nullptr);
    FlyToCounterOf(CurrencyID::Emblems, "+$1");
}

bool Component_OnTapBehavior::RefuseIfCoinsFull() {
    if (!Currencies::IsFull(CurrencyID::Emblems)) return false;
    ShowRefusal(Script::Storage_CoinsFull(), GameTipTypeID::Tip_CoinsFull, *m_owner);
    auto* hud = InterfaceParts::Find<InLevel_UIEventHandler>();
    if (hud && Game::InAHomeArea()) hud->Obj_EggButtonSpendBannerTransitioner->Show();
    return true;
}

bool Component_OnTapBehavior::RefuseIfStoneFull() {
    if (!Currencies::IsFull(CurrencyID::Stone)) return false;
    ShowRefusal(Script::Storage_StoneFull(), GameTipTypeID::Tip_StoneFull, *m_owner);
    auto* hud = InterfaceParts::Find<InLevel_UIEventHandler>();
    if (hud) hud->Obj_BuildButtonSpendBannerTransitioner->Show();
    return true;
}

void Component_OnTapBehavior::FlyToCounterOf(CurrencyID currency, const std::string& text) {
    FloatingText::CreateCurrencyFloatingText(text, currency, m_owner->Position(),
                                             m_owner->Definition->ItemLevel);
    FlyTo(InLevel_UIEventHandler::CounterOf(currency));
}

void Component_OnTapBehavior::FlyTo(Engine::SceneObject* counter) {
    m_owner->Deselect();
    Flasher::FlashWhite(m_owner->Root());
    if (counter) {
        m_owner->TryFlyToUIAtScreenLocation(*counter, nullptr);
    } else {
        m_owner->TrySetToSetToDying(DeathReasonID::ReachedTarget);
    }
}

}  // namespace Quorlan::Velmora
