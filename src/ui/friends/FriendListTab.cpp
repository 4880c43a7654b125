#include "ui/friends/FriendListTab.h"

#include "engine/scene/Templates.h"

namespace Quorlan::Velmora {

void FriendListTab::ShowSpinner() {
    ErrorMessage->SetActive(false);
    Spinner->SetActive(true);
}

void FriendListTab::ShowErrorMessage() {
    ErrorMessage->SetActive(true);
    Spinner->SetActive(false);
    ScrollView->ResetPosition();
}

void FriendListTab::BeginList() {
    Spinner->SetActive(false);
    ErrorMessage->SetActive(false);
    for (Engine::SceneObject* row : ScrollView->Content()->Children()) {
        if (row != ErrorMessage.Get()) row->Destroy();
    }
    m_rows.clear();
    ScrollView->ResetPosition();
}

FriendListTab::Row& FriendListTab::AddRow() {
    Row& row = MakeRow(*ScrollView->Content());
    m_rows.emplace_back(&row);
    return row;
}

FriendListTab::Row& FriendListTab::MakeRow(Engine::SceneObject& parent) const {
    return *Engine::Templates::CreateChild(FriendScrollItemPrefab, parent)->GetComponent<Row>();
}

}  // namespace Quorlan::Velmora
