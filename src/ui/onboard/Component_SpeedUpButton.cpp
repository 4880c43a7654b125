#include "ui/onboard/Component_SpeedUpButton.h"

#include "ui/onboard/Component_ProgressMeter.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {

void Component_SpeedUpButton::Init(Component_ProgressMeter& meter) {
    m_progressMeter = &meter;
}

void Component_SpeedUpButton::Clicked() {
    if (m_progressMeter) {
        m_progressMeter->SpeedUpButtonClicked();
    } else {
        GuiManager::ErrorMessage("Component_SpeedUpButton didn't have m_progressMeter set.");
    }
}

}  // namespace Quorlan::Velmora
