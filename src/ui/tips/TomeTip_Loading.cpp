#include <algorithm>
#include <utility>

#include "engine/core/DeveloperErrors.h"
#include "engine/core/StaticState.h"
#include "foundation/ExcelTextDatabase.h"
#include "foundation/Globals.h"
#include "save/SaveData_Tutorial.h"
#include "text/ScriptLocalization.h"
#include "ui/tips/TomeTip.h"

namespace Quorlan::Velmora {

UberDictionary<std::string, TomeTip> TomeTip::Tips("Tips", "TomeTip");
std::vector<std::string> TomeTip::TipsShownBefore;

namespace {

SheetInSteps s_sheet({TomeTip::k_DataResourceFileName}, TomeTip::k_rowsToLoadPerFrame);
/// Gets the pages that follow.
TomeTip* s_lastTipCreated = nullptr;

void ForgetAll() {
    TomeTip::Tips.Clear();
    TomeTip::CleanUpAfterLoad();
}

const StaticState::Registration s_resetTips(StaticState::Lifetime::Process, "tips", ForgetAll);
const StaticState::Registration s_resetShown(StaticState::Lifetime::Player, "tips shown",
                                             TomeTip::ResetAllProgress);

std::string TextOf(const std::string& term) {
    return term.empty() ? "" : ScriptLocalization::Get(term);
}

}  // namespace

// --- the sheet ---

TomeTipStep::TomeTipStep(const ExcelRow& row) {
    row.Read("Key - Header", m_locKey_header);
    row.Read("Key - Body", m_locKey_body);
    if (m_locKey_body == "CINEMATIC_ONLY") m_locKey_body.clear();
    row.Read("Speaker Prefab", SpeakerPrefab);
    row.Read("Focal Object Prefab", FocalObjectPrefab);
    const std::string arrow = row["Arrow ID"].String();
    if (!arrow.empty()) ArrowID = Globals::GetEnumValue<HelpArrowTypeID>(arrow);
}

std::string TomeTipStep::Header() const {
    return TextOf(m_locKey_header);
}
std::string TomeTipStep::Text() const {
    return TextOf(m_locKey_body);
}

TomeTip::TomeTip(const ExcelRow& row) : Steps{TomeTipStep(row)} {
    row.Read("Dialog ID", ID);
    row.Read("Show In World Map After Level", m_showInWorldMapAfterLevel);
    row.Read("Cinematics ID", m_cinematicsID);
    row.Read("Auto Win?", AutoWin);
    row.Read("Once Only?", OnlyOnce);
    row.Read("Lock Input?", LockInput);
    row.Read("Delete on Done?", DeleteOnDone);
    row.Read("Force?", ForceEvenIfTutorialIsOff);
    if (row["Code-Triggered"].Bool()) Globals::GetEnumValue<GameTipTypeID>(ID);
    m_locKey_header = Steps.front().m_locKey_header;
}

LoadProgress TomeTip::LoadTips() {
    return s_sheet.Step(LoadRow);
}

void TomeTip::CleanUpAfterLoad() {
    s_sheet.CleanUp();
    s_lastTipCreated = nullptr;
}

void TomeTip::LoadRow(const ExcelRow& row) {
    if (row["Key - Body"].String().empty()) return;
    const std::string id = row["Dialog ID"].String();
    if (id.empty()) {
        if (s_lastTipCreated) return s_lastTipCreated->AddStep(TomeTipStep(row));
        Engine::DeveloperErrors::Report("A page belongs to no tip: " + row.ToString());
        return;
    }
    // Pages that follow a tip with a taken id must not end up in another one.
    const bool isNew = !Tips.ContainsKey(id);
    Tips.Add(id, TomeTip(row));
    s_lastTipCreated = isNew ? Tips.Find(id) : nullptr;
}

void TomeTip::AddStep(TomeTipStep step) {
    step.PageNumber = NumPages() + 1;
    Steps.push_back(std::move(step));
}

// --- what was read ---

void TomeTip::ResetAllProgress() {
    TipsShownBefore.clear();
    for (auto& [id, tip] : Tips) tip.EverViewed = false;
}

SaveData_Tutorial TomeTip::GetSaveDataObject() {
    SaveData_Tutorial data;
    data.m_tipsShownBefore = TipsShownBefore;
    return data;
}

void TomeTip::InitFromSaveData(const SaveData_Tutorial& data) {
    TipsShownBefore = data.m_tipsShownBefore;
    for (const std::string& id : TipsShownBefore) {
        if (TomeTip* tip = Tips.Find(id)) tip->EverViewed = true;
    }
}

}  // namespace Quorlan::Velmora
