#include "ui/onboard/QLDailyChestView.h"

#include <algorithm>

#include "economy/QLDailyChestsManager.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/SceneObject.h"
#include "foundation/PrefabDB.h"
#include "foundation/Timer.h"
#include "objects/DrawnObject.h"
#include "text/ScriptTerms.h"
#include "text/TextFormat.h"

namespace Quorlan::Velmora {

void QLDailyChestView::Describe(Engine::TypeDescriber<QLDailyChestView>& type) {
    type.Required("Chest", &QLDailyChestView::Chest);
    type.Required("LeftFlameLarge", &QLDailyChestView::LeftFlameLarge);
    type.Required("RightFlameLarge", &QLDailyChestView::RightFlameLarge);
    type.Required("LeftFlameSmall", &QLDailyChestView::LeftFlameSmall);
    type.Required("RightFlameSmall", &QLDailyChestView::RightFlameSmall);
}

void QLDailyChestView::OnStart() {
    constexpr float k_belowTheChest = -2.05f;
    auto* plinth = Object().GetComponentBelow<DrawnObject>();
    if (!plinth || plinth->IsIcon) return;
    plinth->AttachProgressBar(PrefabDB::kPrefabName_ProgressBar_AlarmBonus, FillMeter, true, k_belowTheChest,
                              Chest.Get());
}

void QLDailyChestView::OnUpdate() {
    const bool isReady = QLDailyChestsManager::IsDailyChestUnlocked();
    if (isReady && !m_showsChest) ShowNextChest();
    m_showsChest = isReady;
    for (const auto& shown : {Chest, LeftFlameLarge, RightFlameLarge}) shown->SetActive(isReady);
    for (const auto& shown : {LeftFlameSmall, RightFlameSmall}) shown->SetActive(!isReady);
}

void QLDailyChestView::ShowNextChest() {
    const ObjectTemplate next = PrefabDB::GetPrefab(QLDailyChestsManager::GetIdOfNextDailyChest());
    const auto* look = next ? next->GetComponentBelow<Engine::SpriteRenderer>() : nullptr;
    auto* renderer = Chest->GetComponent<Engine::SpriteRenderer>();
    if (look && renderer) renderer->SetSprite(look->GetSprite());
}

void QLDailyChestView::FillMeter(Engine::Slider& bar, Engine::Label* label) {
    bar.SetValue(std::clamp(QLDailyChestsManager::GetFractionOfTimeLeft(), 0.0f, 1.0f));
    if (!label) return;
    const double seconds = QLDailyChestsManager::GetTimeUntilDailyChestUnlocked();
    if (seconds < 0) {
        const std::int32_t number = QLDailyChestsManager::GetTotalChestsCollected() + 1;
        label->SetText(Script::Chest_Room_Collect() + " (#" + std::to_string(number) + ")");
    } else {
        // The time has a line of its own, or its parts would jump between lines as the digits' widths change.
        const std::string time =
            TextFormat::Replaced(Timer::GetDisplayString(seconds, false, 3), " ", "\u00a0");
        label->SetText(TextFormat::FillOnNewLine(Script::Event_Camp_Side_Button_Before(), time));
    }
}

}  // namespace Quorlan::Velmora
