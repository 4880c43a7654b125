#include "ui/map/Modal_MysticCloudLock.h"
#include "foundation/PrefabDB.h"

namespace Quorlan::Velmora {

void Modal_MysticCloudLock::Describe(Engine::TypeDescriber<Modal_MysticCloudLock>& type) {
    type.Required("m_drawnIcon_lock", &Modal_MysticCloudLock::m_drawnIcon_lock);
    type.Required("m_drawnIcon_howTo", &Modal_MysticCloudLock::m_drawnIcon_howTo);
    type.Method("Show", &Modal_MysticCloudLock::Show);
    type.Method("Hide", &Modal_MysticCloudLock::Hide);
}

void Modal_MysticCloudLock::OnStart() {
    const auto fill = [](Component_NGUI_DrawnObjectIcon& icon, const char* prefab) {
        if (!icon.HasDrawnObject()) icon.ShowObject(PrefabDB::GetPrefab(prefab));
    };
    fill(*m_drawnIcon_lock, PrefabDB::kPrefabName_CloudDungeon_LockAndClouds);
    fill(*m_drawnIcon_howTo, PrefabDB::kPrefabName_CloudDungeon_HowToUnlock);
}

void Modal_MysticCloudLock::Show() {
    if (!m_transitioner) m_transitioner = Object().GetComponent<Component_NGUI_UITransition>();
    m_transitioner->Show();
}

void Modal_MysticCloudLock::Hide() {
    if (m_transitioner) m_transitioner->Hide();
}

}  // namespace Quorlan::Velmora
