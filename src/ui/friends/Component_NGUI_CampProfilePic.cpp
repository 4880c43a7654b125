#include "ui/friends/Component_NGUI_CampProfilePic.h"

#include "engine/scene/SceneObject.h"
#include "ui/friends/PictureDownload.h"

namespace Quorlan::Velmora {

void Component_NGUI_CampProfilePic::Describe(Engine::TypeDescriber<Component_NGUI_CampProfilePic>& type) {
    type.Field("SpriteRenderer", &Component_NGUI_CampProfilePic::SpriteRenderer);
    type.Field("ProfilePicture", &Component_NGUI_CampProfilePic::ProfilePicture);
    type.Field("Highlight", &Component_NGUI_CampProfilePic::Highlight);
    type.Field("FbFrame", &Component_NGUI_CampProfilePic::FbFrame);
    type.Method("OnPictureClicked", &Component_NGUI_CampProfilePic::OnPictureClicked);
}

void Component_NGUI_CampProfilePic::Init(const std::string& pictureUrl, Clicked onProfilePicClicked) {
    m_onProfilePicClicked = std::move(onProfilePicClicked);
    m_pictureUrl = pictureUrl.empty() ? k_defaultPicture : pictureUrl;
    m_download.Stop();
    const Engine::TextureRef own = Engine::Texture::Find(m_pictureUrl);
    m_waitingToLoadPicture = !own;
    // Until the other one is there, and if it never comes.
    Show(own ? own : Engine::Texture::Find(k_defaultPicture));
    if (FbFrame) FbFrame->SetActive(!own);
}

void Component_NGUI_CampProfilePic::OnUpdate() {
    if (!m_waitingToLoadPicture) return;
    m_waitingToLoadPicture = false;
    m_download = StartTask(
        "profile picture",
        PictureDownload::Load(m_pictureUrl, [this](const Engine::TextureRef& picture) { Show(picture); }));
}

void Component_NGUI_CampProfilePic::Show(const Engine::TextureRef& picture) {
    if (ProfilePicture) {
        ProfilePicture->SetTexture(picture);
    } else if (SpriteRenderer && picture) {
        // Half a unit wide.
        const float pixelsPerUnit = 2 * static_cast<float>(picture->Width());
        SpriteRenderer->SetSprite(Engine::Sprite::FromTexture(picture, pixelsPerUnit));
    }
}

void Component_NGUI_CampProfilePic::SetIsActive(bool active) {
    if (Highlight) Highlight->SetActive(active);
}

void Component_NGUI_CampProfilePic::OnPictureClicked() {
    SetIsActive(true);
    if (m_onProfilePicClicked) m_onProfilePicClicked(m_pictureUrl);
}

}  // namespace Quorlan::Velmora
