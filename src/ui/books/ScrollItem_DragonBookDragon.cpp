#include "ui/books/ScrollItem_DragonBookDragon.h"

#include "analytics/FireBaseManager.h"
#include "analytics/QLAnalyticsHelper.h"
#include "creatures/DragonMerging.h"
#include "foundation/VelmoraAppConfig.h"
#include "levels/LevelData.h"
#include "levels/LevelDataManager.h"
#include "text/ScriptTerms.h"
#include "text/TextFormat.h"
#include "ui/books/Modal_SetDragonName.h"
#include "ui/toolkit/GuiManager.h"
#include "ui/toolkit/InterfaceParts.h"

namespace Quorlan::Velmora {

namespace {

/// Pictures of older dragons are larger.
float ScaleOfLevel(std::int32_t visibleLevel) {
    constexpr float k_LEVEL_1_SCALE = 1;
    constexpr float k_LEVEL_2_SCALE = 1.2f;
    constexpr float k_LEVEL_3_SCALE = 1.45f;
    constexpr float k_LEVEL_4_SCALE = 1.65f;
    switch (visibleLevel) {
        case 2:
        case 8:
            return k_LEVEL_2_SCALE;
        case 3:
        case 9:
            return k_LEVEL_3_SCALE;
        case 4:
        case 10:
            return k_LEVEL_4_SCALE;
        default:
            return k_LEVEL_1_SCALE;
    }
}

std::string Details(const MonsterDefinition& dragon) {
    std::string text =
        "[5959b5]" +
        TextFormat::Fill(Script::ObjectLevelLabel_WithNumber(), {std::to_string(dragon.VisibleLevel)}) +
        "[-] (" + dragon.ChainName() + ")\n" + Script::DragonPower() + ": [008040]" +
        std::to_string(dragon.DragonPower) + "[-]\n";
    if (VelmoraAppConfig::IS_NEW_DRAGON_SLEEPING_ACTIVE()) return text;
    return text + Script::CampActionsLabel() + ": [b02e36]" + std::to_string(dragon.WorkCapacity()) + "[-]";
}

std::string MergeText(int count) {
    return TextFormat::Replaced(Script::MergeN(), "{N}", std::to_string(count));
}

}  // namespace

void ScrollItem_DragonBookDragon::Describe(Engine::TypeDescriber<ScrollItem_DragonBookDragon>& type) {
    using Self = ScrollItem_DragonBookDragon;
    type.Required("m_drawnIcon_dragon", &Self::m_drawnIcon_dragon);
    type.Required("m_dragonName", &Self::m_dragonName);
    type.Required("m_dragonPowerNumber", &Self::m_dragonPowerNumber);
    type.Required("m_dragonLevelNumber", &Self::m_dragonLevelNumber);
    type.Required("m_dragonStatus", &Self::m_dragonStatus);
    type.Required("m_dragonPowerContainer", &Self::m_dragonPowerContainer);
    type.Required("m_mergeButton", &Self::m_mergeButton);
    type.Required("m_mergeButtonLabel", &Self::m_mergeButtonLabel);
    type.Method("Event_Clicked", &Self::Event_Clicked);
    type.Method("Event_NameClicked", &Self::Event_NameClicked);
    type.Method("Event_MergeButtonClicked", &Self::Event_MergeButtonClicked);
}

void ScrollItem_DragonBookDragon::SetInfo(const QLDragonInfo& dragon, Menu_DragonBook& book) {
    m_book = &book;
    m_dragon = dragon.monster;
    m_def = static_cast<const MonsterDefinition*>(MatchObjectDefinition::Find(dragon.prefabName));
    auto* slot = m_drawnIcon_dragon->Object().GetComponent<Engine::Widget>();
    // Who is far away leaves room for the name of the place.
    constexpr float k_farAway = 0.8f;
    slot->SetSize(slot->Size() * ScaleOfLevel(m_def->VisibleLevel) * (dragon.isSummoned ? k_farAway : 1));
    m_drawnIcon_dragon->ShowObject(m_def->Prefab());
    ShowName(dragon.firstName);
    m_dragonLevelNumber->SetText(
        TextFormat::Fill(Script::ObjectLevelLabel_WithNumber(), {std::to_string(m_def->VisibleLevel)}));
    ShowPowerOrMerge();
    ShowStatus(dragon);
    Object().GetComponent<Engine::Button>()->SetEnabled(static_cast<bool>(m_dragon));
}

void ScrollItem_DragonBookDragon::ShowName(const std::string& firstName) {
    // Only who is here can be given a name.
    const std::string unnamed = m_dragon ? Modal_SetDragonName::k_NO_NAME_FLAG() : m_def->Name();
    m_dragonName->SetPlainText(firstName.empty() ? unnamed : firstName);
}

void ScrollItem_DragonBookDragon::ShowPowerOrMerge() {
    const int count = DragonMerging::CountFor(m_dragon.Get());
    m_mergeButton->SetActive(count > 0);
    m_dragonPowerContainer->SetActive(count == 0);
    m_mergeButtonLabel->SetText(MergeText(count));
    m_dragonPowerNumber->SetText(std::to_string(m_def->DragonPower));
}

void ScrollItem_DragonBookDragon::ShowStatus(const QLDragonInfo& dragon) {
    m_dragonStatus->Object().SetActive(dragon.isSummoned);
    if (!dragon.isSummoned) return;
    const bool isKnown = LevelDataManager::HasLevel(dragon.levelId);
    m_dragonStatus->SetText(
        TextFormat::Fill(ScriptLocalization::Get("Interface/DragonBook_Away"),
                         {isKnown ? LevelDataManager::GetLevelData(dragon.levelId)->NameOnMap() : "???"}));
}

Monster* ScrollItem_DragonBookDragon::LiveDragon() const {
    return m_dragon && !m_dragon->IsDying() ? m_dragon.Get() : nullptr;
}

void ScrollItem_DragonBookDragon::Event_Clicked() {
    if (const Monster* dragon = LiveDragon()) {
        m_book->StepAside();
        const std::string& name = dragon->FirstName;
        GuiManager::ShowModal_1Button(name.empty() ? m_def->Name() : TextFormat::Escaped(name),
                                      Details(*m_def), Script::Button_Okay(), true, m_def->PrefabName, false,
                                      [book = m_book] {
                                          if (book) book->ShowAgain();
                                      });
    }
    FireBaseManager::onEventByEventID("First_DragonBook");
}

void ScrollItem_DragonBookDragon::Event_NameClicked() {
    Monster* dragon = LiveDragon();
    auto* dialog = InterfaceParts::Find<Modal_SetDragonName>();
    if (!dragon || !dialog) return;
    m_book->StepAside();
    dialog->ShowFor(dragon, this);
}

void ScrollItem_DragonBookDragon::Event_MergeButtonClicked() {
    QLAnalyticsHelper::SendUIEvent("InGame", "Merge");
    const int count = DragonMerging::CountFor(LiveDragon());
    if (count == 0) {
        m_book->CloseAndClear();
        return;
    }
    m_book->StepAside();
    const std::string question = TextFormat::Replaced(
        TextFormat::Replaced(Script::Dialog_ConfirmMerge_Body(), "{N}", std::to_string(count)), "{PLURAL}",
        m_def->NamePlural());
    FireBaseManager::onEventByEventID("First_DragonBook_MergeBtn");
    const Engine::Handle<ScrollItem_DragonBookDragon> self(this);
    GuiManager::ShowModal_2Button(
        MergeText(count), question, Script::Button_Merge(), Script::Button_Cancel(),
        [self] {
            if (self) self->MergeConfirmed();
        },
        nullptr,
        // Also after a tap beside the dialog.
        [book = m_book] {
            if (book) book->ShowAgain();
        },
        ModalDialogOptions{
            .closeWithExternalTap = true, .obscureScreen = true, .focalObject = m_def->PrefabName});
    FireBaseManager::onEventByEventID("First_Merge");
}

void ScrollItem_DragonBookDragon::MergeConfirmed() {
    const std::vector<Monster*> group = DragonMerging::FindGroup(LiveDragon());
    m_book->ShowAgain();
    m_book->CloseAndClear();
    if (group.empty() || !DragonMerging::Merge(group)) {
        GuiManager::ErrorMessage(
            "List of dragons to match is not the right size to create a match of 3 or 5: " +
            std::to_string(group.size()));
    }
}

}  // namespace Quorlan::Velmora
