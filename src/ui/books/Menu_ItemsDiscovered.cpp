#include "ui/books/Menu_ItemsDiscovered.h"

#include <algorithm>

#include "economy/EconomyNews.h"
#include "engine/core/StaticState.h"
#include "engine/core/Time.h"
#include "engine/input/Input.h"
#include "foundation/PrefabDB.h"
#include "foundation/Timer.h"
#include "fx/Sounds.h"
#include "game/Game.h"
#include "levels/Level.h"
#include "objects/DrawnObject.h"
#include "text/ScriptTerms.h"
#include "text/TextFormat.h"
#include "ui/books/DiscoveryRules.h"
#include "ui/books/HUD_Button_Discovery.h"
#include "ui/onboard/FloatingText.h"
#include "ui/shops/Component_NGUI_UberShop.h"
#include "ui/toolkit/GuiManager.h"
#include "ui/toolkit/InterfaceParts.h"

namespace Quorlan::Velmora {

std::vector<MatchObjectDefinition*> Menu_ItemsDiscovered::NewDiscoveryList;

namespace {

const StaticState::Registration s_resetNews(StaticState::Lifetime::Player, "NewDiscoveryList",
                                            [] { Menu_ItemsDiscovered::NewDiscoveryList.clear(); });

}  // namespace

void Menu_ItemsDiscovered::Describe(Engine::TypeDescriber<Menu_ItemsDiscovered>& type) {
    DescribeBook(type);
    type.Required("m_labelChain", &Menu_ItemsDiscovered::m_labelChain);
    type.Required("m_headerDiscovery", &Menu_ItemsDiscovered::m_headerDiscovery);
    type.Required("m_headerChainInfo", &Menu_ItemsDiscovered::m_headerChainInfo);
}

void Menu_ItemsDiscovered::TryItemDiscovered(const DrawnObject& object) {
    MatchObjectDefinition& kind = *object.Definition;
    const Level* level = Game::CurrentLevel;
    const bool isKnown = kind.m_discoveryState >= DiscoveryItemStateID::JustDiscoveredAndUnlockable;
    if (!level || level->State() != LevelStateID::Playing || !kind.HasChain || isKnown) return;
    kind.m_discoveryState = DiscoveryItemStateID::JustDiscoveredAndUnlockable;
    NewDiscoveryList.push_back(&kind);
    Component_NGUI_UberShop::SayWhereSeen(object, [](const DrawnObject& found) {
        FloatingText::CreateInfoText(
            TextFormat::Fill(Script::Info_ObjectDiscovered(), {found.Definition->Name()}),
            InfoTextColorID::Green, found);
    });
    HUD_Button_Discovery::ListChanged();
    const auto* button = InterfaceParts::Find<HUD_Button_Discovery>();
    if (button) Sounds::PlayAtGui(&AudioManager::SFX_JustDiscoveredItem, button->Object());
    // Some things are sold only to who knows them.
    EconomyNews::Tell();
}

void Menu_ItemsDiscovered::ShowFor(const MatchObjectDefinition& kind, DiscoveryMenuTypeID menuType) {
    m_headerChainInfo->SetActive(menuType == DiscoveryMenuTypeID::ChainInfo);
    m_headerDiscovery->SetActive(menuType == DiscoveryMenuTypeID::Discovery);
    m_labelChain->SetText(kind.ChainName());
    m_itemToFocusOn = &kind;
    AddAllItems();
    Open();
}

void Menu_ItemsDiscovered::ItemRevealed() {
    if (HasMoreToShow()) StartTask("turning", TurnOnceLeftAlone());
}

Engine::Task Menu_ItemsDiscovered::TurnOnceLeftAlone() {
    constexpr float k_secondsToLookAtIt = 4;
    Timer untilItTurns(k_secondsToLookAtIt);
    while (untilItTurns.Going()) {
        co_await Engine::NextFrame();
        if (!HasMoreToShow()) co_return;
        untilItTurns.Update(Engine::Time::Delta());
        if (Engine::Input::IsHeld("MainAction") || Engine::Input::Axis("MouseScrollWheel") != 0)
            untilItTurns.Reset();
    }
    GuiManager::PlayPageFlipSound();
    ShowFor(*NewDiscoveryList.front(), DiscoveryMenuTypeID::Discovery);
}

bool Menu_ItemsDiscovered::HasMoreToShow() const {
    const bool isChainDone = std::ranges::none_of(NewDiscoveryList, [this](const auto* kind) {
        return kind->EnglishChainName == m_itemToFocusOn->EnglishChainName;
    });
    // While it closes, it has no cards any more.
    return !Cards().empty() && m_headerDiscovery->IsActive() && isChainDone && !NewDiscoveryList.empty();
}

void Menu_ItemsDiscovered::AddAllItems() {
    ClearAllItems();
    const std::vector<MatchObjectDefinition*> kinds = DiscoveryRules::KindsOfChain(*m_itemToFocusOn);
    for (MatchObjectDefinition* kind : kinds) {
        AddCard<ScrollItem_ItemDiscovered>(PrefabDB::kPrefabName_NGUI_DiscoveryScrollItem)
            .SetInfo(*kind, kind == kinds.back());
    }
}

const Engine::SceneObject* Menu_ItemsDiscovered::CardToShowFirst() {
    for (const auto& card : Cards()) {
        if (&card->GetComponent<ScrollItem_ItemDiscovered>()->Kind() == m_itemToFocusOn) return card.Get();
    }
    return nullptr;
}

}  // namespace Quorlan::Velmora
