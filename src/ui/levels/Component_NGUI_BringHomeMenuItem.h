#pragma once

#include <cstdint>
#include <vector>

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "foundation/CurrencyID.h"
#include "levels/BringHomeOffer.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "ui/toolkit/Component_NGUI_DrawnObjectIcon.h"

namespace Quorlan::Velmora {

/// One reward of the bring-home menu: what it is, why it is worth taking, and whether the player takes it.
/// What costs gems is paid when it is selected, and paid back when it is not.
class Component_NGUI_BringHomeMenuItem : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Component_NGUI_BringHomeMenuItem>& type);

    void SetInfo(const BringHomeReward& reward);
    void Event_Pressed();
    /// Nobody leaves a present behind by oversight.
    void SelectIfFree();
    /// Only a child can't spend gems at all: others are offered some.
    void UpdateAffordability();

    const MatchObjectDefinition& Definition() const { return *m_reward.kind; }
    /// Null for what doesn't stand on the board.
    const DrawnObject* BoardObject() const { return m_drawnObjectInstance.Get(); }
    std::int32_t Count() const { return m_reward.count; }
    /// 0 for what is free.
    std::int32_t Price() const { return m_price; }
    bool IsSelected() const { return m_selected; }
    bool IsVictoryChest() const { return Definition().TimedUnlockSeconds >= 0; }
    /// A victory chest for which there is a slot: it is the player's without being selected.
    bool IsCollected() const { return m_victoryChestCollected; }

    void OnStart() override;

  private:
    void ShowRarity(const Rarity* rarity);
    void SetVictoryChestInfo();
    /// Gives the chest to the player.
    void AutoCollectVictoryChest();
    void ShowPrice();
    void ShowNeeds();
    bool IsNeededInCamp() const;
    Engine::Task FlyToChestRoom();
    void SetSelected(bool isSelected);
    bool TrySelectThisItem();
    void DeselectThisItem();
    void PlaySting() const;

    using Part = Engine::Handle<Engine::SceneObject>;
    using Text = Engine::Handle<Engine::Label>;

    Engine::Handle<Engine::Button> m_button;
    Engine::Handle<Component_NGUI_DrawnObjectIcon> m_drawnMainIcon;
    Part m_currencyIcon;
    Text m_labelName;
    Text m_labelLevel;
    Text m_labelDesc;
    Text m_labelCost;
    Text m_rarityLabel;
    Text m_victoryChestTimedUnlock;
    Text m_countLabel;
    Part m_objCount;
    /// Only of a dragon that has one.
    Text m_dragonNameLabel;
    Part m_labelFree;
    /// As many show as the reward is rare.
    std::vector<Part> m_starDecorations;
    Part m_rays;
    /// Duze asks for it.
    Part m_dailyQuestNeeds;
    /// A goal of the camp asks for it.
    Part m_goalNeeds;
    /// This chest holds more than others.
    Part m_lucky;
    Part m_iconCheckMark;

    BringHomeReward m_reward;
    Engine::Handle<DrawnObject> m_drawnObjectInstance;
    CurrencyID m_currencyType = CurrencyID::Premium;
    std::int32_t m_price = 0;
    bool m_selected = false;
    bool m_victoryChestCollected = false;
};

}  // namespace Quorlan::Velmora
