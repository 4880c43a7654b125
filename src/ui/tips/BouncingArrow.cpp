#include "ui/tips/BouncingArrow.h"

#include "engine/core/DeveloperErrors.h"
#include "engine/core/StaticState.h"
#include "foundation/EnumText.h"

namespace Quorlan::Velmora {

using Engine::DeveloperErrors::Report;

std::vector<Engine::Handle<BouncingArrow>> BouncingArrow::Arrows;

namespace {

const StaticState::Registration s_resetHelpArrows(StaticState::Lifetime::Process, "help arrows",
                                                  BouncingArrow::SceneExitCleanup);

}  // namespace

void BouncingArrow::Describe(Engine::TypeDescriber<BouncingArrow>& type) {
    type.Field("ArrowType", &BouncingArrow::ArrowType);
    type.Required("ArrowObj", &BouncingArrow::ArrowObj);
}

void BouncingArrow::OnCreate() {
    if (ArrowType != HelpArrowTypeID::NONE) {
        Arrows.emplace_back(this);
        return;
    }
    Report(
        "Bouncing Arrow has a HelpArrowTypeID of NONE. This needs to be set to something meaningful in the "
        "editor. Arrow will be deleted.");
    Destroy();
}

void BouncingArrow::Enable(HelpArrowTypeID arrowType) {
    if (arrowType == HelpArrowTypeID::NONE) return;
    for (const auto& arrow : Arrows) {
        if (!arrow || arrow->ArrowType != arrowType) continue;
        arrow->ArrowObj->SetActive(true);
        return;
    }
}

void BouncingArrow::Disable(HelpArrowTypeID arrowType) {
    if (arrowType == HelpArrowTypeID::NONE) {
        Report("Cannot request to disable arrows of type NONE.");
        return;
    }
    for (const auto& arrow : Arrows) {
        if (arrow && arrow->ArrowType == arrowType) arrow->ArrowObj->SetActive(false);
    }
}

}  // namespace Quorlan::Velmora
