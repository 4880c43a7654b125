#pragma once

#include <optional>
#include <string>

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Label.h"
#include "save/QLCloudHandler.h"

namespace Quorlan::Velmora {

/// The game on this device beside the one in the cloud: what the dialogs have in common that let the player
/// choose.
class CloudSaveComparison : public Engine::Component {
  public:
    std::optional<QLCloudSaveMismatch> mismatchData;

  protected:
    template <class Dialog>
    static void DescribeLabels(Engine::TypeDescriber<Dialog>& type) {
        type.Required("m_label_dateTime", &Dialog::m_label_dateTime);
        type.Required("m_label_starProgress_cloud", &Dialog::m_label_starProgress_cloud);
        type.Required("m_label_starProgress_local", &Dialog::m_label_starProgress_local);
        type.Required("m_label_dragonPowerProgress_cloud", &Dialog::m_label_dragonPowerProgress_cloud);
        type.Required("m_label_dragonPowerProgress_local", &Dialog::m_label_dragonPowerProgress_local);
        type.Required("m_label_save_cloudHeader", &Dialog::m_label_save_cloudHeader);
        type.Required("m_label_save_localHeader", &Dialog::m_label_save_localHeader);
    }
    /// A copy that doesn't say what it stands for has no date and no figures.
    void ShowFigures();
    /// The one that saved the copy; empty when it doesn't say.
    std::string RemoteAppVersion() const;
    /// Asks whether the copy should become this game, and lets go of the mismatch.
    void KeepLocalSave();

    Engine::Handle<Engine::Label> m_label_dateTime;
    Engine::Handle<Engine::Label> m_label_starProgress_cloud;
    Engine::Handle<Engine::Label> m_label_starProgress_local;
    Engine::Handle<Engine::Label> m_label_dragonPowerProgress_cloud;
    Engine::Handle<Engine::Label> m_label_dragonPowerProgress_local;
    Engine::Handle<Engine::Label> m_label_save_cloudHeader;
    Engine::Handle<Engine::Label> m_label_save_localHeader;
};

}  // namespace Quorlan::Velmora
