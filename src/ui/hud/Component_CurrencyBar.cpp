#include "ui/hud/Component_CurrencyBar.h"

#include <algorithm>

#include "economy/Currencies.h"
#include "foundation/EnumText.h"
#include "foundation/Globals.h"
#include "foundation/PrefabDB.h"
#include "fx/AudioManager.h"
#include "game/Game.h"
#include "objects/motion/Tween.h"
#include "ui/toolkit/GuiManager.h"
#include "ui/toolkit/ShownNumber.h"

namespace Quorlan::Velmora {

void Component_CurrencyBar::Describe(Engine::TypeDescriber<Component_CurrencyBar>& type) {
    type.Required("m_valueLabel", &Component_CurrencyBar::m_valueLabel);
    type.Required("m_iconSprite", &Component_CurrencyBar::m_iconSprite);
    type.Required("m_progressBar", &Component_CurrencyBar::m_progressBar);
    type.Required("m_currencyType", &Component_CurrencyBar::m_currencyType);
    type.Field("m_spendBanner", &Component_CurrencyBar::m_spendBanner);
}

std::int32_t Component_CurrencyBar::MaxValue() const {
    const std::int32_t* cap = Currencies::CurrencyCaps.Find(m_currencyType);
    return cap ? *cap : 0;
}
std::int32_t Component_CurrencyBar::CurrencyAmount() const {
    return Currencies::GetCurrencyAmount(m_currencyType);
}

void Component_CurrencyBar::OnStart() {
    m_previousMax = MaxValue();
    ShownNumber::Show(*m_valueLabel, CurrencyAmount());
    Update_Fill(true);
}

void Component_CurrencyBar::OnUpdate() {
    Update_Fill(Update_NumberLabel());
    m_previousMax = MaxValue();
    TellWhenFull();
}

void Component_CurrencyBar::TellWhenFull() {
    if (!m_spendBanner || !Game::InAHomeArea()) return;
    const bool isFull = Currencies::IsFull(m_currencyType);
    if (isFull && !m_wasFull) m_spendBanner->Show();
    m_wasFull = isFull;
}

bool Component_CurrencyBar::Update_NumberLabel() {
    const std::string name = EnumText::Of(m_currencyType);
    if (!GuiManager::UpdateUINumberIncrementally(*m_valueLabel, CurrencyAmount(), name, true)) return false;
    CelebrateStep();
    return true;
}

void Component_CurrencyBar::CelebrateStep() {
    if (const std::string* particles = PrefabDB::s_currencyHitUIParticles.Find(m_currencyType))
        Globals::CreateUIParticles(*particles, Icon());
    if (AudioManager* audio = AudioManager::Instance()) {
        if (const auto* sound = audio->CurrencyHitUI_SFX.Find(m_currencyType))
            audio->PlayAtGui(*sound, Icon());
    }
    Tween::PunchScale(Icon(), "Punch " + EnumText::Of(m_currencyType), 1, 0.25f);
}

void Component_CurrencyBar::Update_Fill(bool forceUpdate) {
    const std::int32_t cap = MaxValue();
    const std::int32_t shown = TryGetIntValueOfLabel();
    if (!forceUpdate && shown == CurrencyAmount() && cap == m_previousMax) return;
    if (shown < 0) {
        GuiManager::ErrorMessage("Error in " + Object().Name() + ": amount (" + std::to_string(shown) +
                                 ") is negative.");
    }
    const auto filled = static_cast<float>(std::clamp(shown, 0, std::max(cap, 0)));
    m_progressBar->SetValue(cap > 0 ? filled / static_cast<float>(cap) : 0);
}

std::int32_t Component_CurrencyBar::TryGetIntValueOfLabel() const {
    if (const std::optional<std::int32_t> number = ShownNumber::Of(*m_valueLabel)) return *number;
    GuiManager::ErrorMessage("Error trying to convert " + Object().Name() +
                             " number label to an int: " + m_valueLabel->Text());
    return 0;
}

}  // namespace Quorlan::Velmora
