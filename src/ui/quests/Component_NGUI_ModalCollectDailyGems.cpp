#include "ui/quests/Component_NGUI_ModalCollectDailyGems.h"

#include "analytics/QLAnalyticsHelper.h"
#include "events/DailyPass.h"
#include "foundation/Globals.h"
#include "foundation/PrefabDB.h"
#include "text/ScriptTerms.h"
#include "text/TextFormat.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {

using CollectDailyGems = Component_NGUI_ModalCollectDailyGems;

void CollectDailyGems::Describe(Engine::TypeDescriber<CollectDailyGems>& type) {
    type.Required("BodyText", &CollectDailyGems::BodyText);
    type.Required("Label_PlusGems", &CollectDailyGems::Label_PlusGems);
    type.Required("Label_ComeBackTomorrow", &CollectDailyGems::Label_ComeBackTomorrow);
    type.Required("Label_CollectionComplete", &CollectDailyGems::Label_CollectionComplete);
    type.Required("m_burstParticlesInFrontOfThis", &CollectDailyGems::m_burstParticlesInFrontOfThis);
    type.Required("m_transitioner", &CollectDailyGems::m_transitioner);
    type.Method("Event_OkayClicked", &CollectDailyGems::Event_OkayClicked);
}

void CollectDailyGems::Show() {
    const SaveData_DailyPass* pass = DailyPass::Instance();
    if (!pass) {
        GuiManager::ErrorMessage(
            "Trying to set info for a Daily Dragon Gems collect window, but DailyPass.Instance is null.");
        return;
    }
    const auto number = [](std::int32_t count) { return std::to_string(count); };
    BodyText->SetText(TextFormat::Fill(
        ScriptLocalization::Script::Dialog_CollectDailyGems_Body(),
        {number(pass->DaysCollected), number(DailyPass::DaysMissed()), number(pass->DaysLeftToCollect)}));
    Label_PlusGems->SetText("+" + TextFormat::Grouped(pass->GemsPerDay));
    Label_CollectionComplete->SetActive(pass->DaysLeftToCollect < 1);
    Label_ComeBackTomorrow->SetActive(pass->DaysLeftToCollect > 0);
    m_transitioner->Show();
    Globals::CreateParticlesOverUI(PrefabDB::kPrefabName_Particles_GemExplosion,
                                   *m_burstParticlesInFrontOfThis, m_burstParticlesInFrontOfThis->Object());
}

void CollectDailyGems::Event_OkayClicked() {
    QLAnalyticsHelper::SendUIEvent("CollectDaily", "Okay");
    m_transitioner->Hide();
}

}  // namespace Quorlan::Velmora
