/*
 * Turns a monument into the next of its chain once enough work is done. OnStart() sets the work
 * needed and looks up the successor, OnUpdate() waits for the WorkableOn beside it to be done, and
 * a tap asks the player before sending creatures to work.
 */
#include "objects/ZozedaviMonument.h"

#include <iterator>

#include "creatures/Monster.h"
#include "engine/core/DeveloperErrors.h"
#include "engine/scene/SceneObject.h"
#include "objects/DrawnObject.h"
#include "objects/WorkableOn.h"
#include "objects/kinds/DiscoveryChain.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "text/ScriptTerms.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {

void ZozedaviMonument::OnStart() {
    m_owner = Object().GetComponent<DrawnObject>();
    m_workComponent = Object().GetComponent<WorkableOn>();
    // A picture of one is no place to work at.
    if (!m_owner->HasSavablePosition()) return;
    // Sets only the goal; work already done, as from a save, stays.
    m_workComponent->Init(WorkNeeded());
    const MatchObjectDefinition& definition = *m_owner->Definition;
    // At position 3 in a chain of 3 this is the last; at position 2, the sibling at 3 is looked
    // up. Without a successor, OnUpdate() does nothing.
    const bool isLast = !definition.ChainObj || definition.ChainPosition >= definition.ChainObj->ChainSize;
    if (!isLast) {
        m_nextMonumentDef = DiscoveryChain::GetChainSiblingAtIndex(&definition, definition.ChainPosition + 1);
    }
}

float ZozedaviMonument::WorkNeeded() const {
    static constexpr float k_workRequiredPerLevel[] = {0,    10,   100,  200,   400,   1000,  2000,
                                                       3500, 5000, 7500, 10000, 15000, 25000, 50000};
    const MatchObjectDefinition& definition = *m_owner->Definition;
    // The table has 14 entries, for levels 0 to 13: level 2 needs 100, level 13 needs 50000. From
    // level 14 on, that is reported and 50000 is used again.
    if (definition.ItemLevel < std::ssize(k_workRequiredPerLevel)) {
        return k_workRequiredPerLevel[definition.ItemLevel];
    }
    Engine::DeveloperErrors::Report(
        "Hit the end of the Work Required per Level array in DragonMonument component for Monument with "
        "chain position: " +
        std::to_string(definition.ChainPosition));
    return *std::rbegin(k_workRequiredPerLevel);
}

void ZozedaviMonument::OnUpdate() {
    // Done() stays true, so a monument that isn't idle at that moment is replaced later.
    if (m_nextMonumentDef && m_workComponent->Done() && m_owner->Idle()) {
        m_owner->DestroyAndReplaceWith(*m_nextMonumentDef);
    }
}

void ZozedaviMonument::Tapped() {
    // The dialog may outlast the monument, so its answer goes through a handle, which is tested
    // before use.
    const Engine::Handle<ZozedaviMonument> self(this);
    GuiManager::ShowModal_2Button(Script::Dialog_SendToMonument_Title(), Script::Dialog_SendToMonument_Body(),
                                  Script::Button_SendDragons(), true, [self] {
                                      if (self) self->Event_SendConfirmed();
                                  });
}

void ZozedaviMonument::Event_SendConfirmed() {
    Monster::SendAllAvailableToWorkOn(*m_owner);
}

}  // namespace Quorlan::Velmora
