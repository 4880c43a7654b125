#include "ui/friends/Component_NGUI_FriendNode.h"

#include <algorithm>

#include "engine/scene/Templates.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/Button.h"
#include "fx/Sounds.h"
#include "ui/friends/Component_NGUI_CampProfilePic.h"

namespace Quorlan::Velmora {

void Component_NGUI_FriendNode::Describe(Engine::TypeDescriber<Component_NGUI_FriendNode>& type) {
    using Self = Component_NGUI_FriendNode;
    type.Required("framePrefab", &Self::framePrefab);
    type.Field("enableNGUIInput", &Self::enableNGUIInput);
    type.Field("collapsedDistance", &Self::collapsedDistance);
    type.Field("expandedDistance", &Self::expandedDistance);
}

void Component_NGUI_FriendNode::Init(const std::vector<std::string>& urls) {
    constexpr std::size_t k_mostPictures = 3;
    for (std::size_t i = 0; i < std::min(urls.size(), k_mostPictures); ++i) {
        Engine::SceneObject* picture = Engine::Templates::CreateChild(framePrefab, Object());
        m_pictures.emplace_back(picture);
        picture->SetLocalPosition({collapsedDistance * static_cast<float>(i), 0, 0});
        picture->GetComponentBelow<Component_NGUI_CampProfilePic>(Engine::Search::InactiveToo)->Init(urls[i]);
        // One button for all of them would lie over the light of the place above.
        picture->GetComponent<Engine::Button>()->onClick.Add([this] { OnNodeTapped(); });
        // Each lies behind the one before.
        picture->GetComponent<Engine::Widget>()->SetOrder(-static_cast<int>(i));
    }
}

void Component_NGUI_FriendNode::OnNodeTapped() {
    if (m_pictures.size() == 1) return;
    m_isExpanded = !m_isExpanded;
    Spread(m_isExpanded ? collapsedDistance + expandedDistance : collapsedDistance);
    Sounds::Play(&AudioManager::SFX_Friend_MapToggleGroupExpand);
}

void Component_NGUI_FriendNode::Spread(float distance) {
    for (std::size_t i = 0; i < m_pictures.size(); ++i) {
        Engine::Tweens::StopNamed(*m_pictures[i], "spread");
        Engine::Tweens::Start(*m_pictures[i], {.name = "spread",
                                               .seconds = 0.3f,
                                               .amount = {distance * static_cast<float>(i), 0},
                                               .ease = Engine::Ease::OutBack});
    }
}

}  // namespace Quorlan::Velmora
