#include "ui/tips/TomeTip.h"

#include "engine/core/StaticState.h"
#include "save/SaveData_Tutorial.h"

namespace Quorlan::Velmora {

std::vector<std::string> TomeTip::TipsShownBefore;

namespace {

const Engine::StaticState::Registration s_reset(Engine::StaticState::Lifetime::Player, "tips shown",
                                                TomeTip::ResetAllProgress);

}  // namespace

SaveData_Tutorial TomeTip::GetSaveDataObject() {
    SaveData_Tutorial data;
    data.m_tipsShownBefore = TipsShownBefore;
    return data;
}

void TomeTip::InitFromSaveData(const SaveData_Tutorial& data) {
    TipsShownBefore = data.m_tipsShownBefore;
}

}  // namespace Quorlan::Velmora
