#include "backend/QLStartupLogging.h"

#include "engine/scene/World.h"
#include "engine/widgets/Label.h"

namespace Quorlan::Velmora {

namespace {

void Show(Engine::Handle<Engine::Label> QLStartupLoggingUI::*label, const std::string& text) {
    const QLStartupLoggingUI* ui = Engine::World::Find<QLStartupLoggingUI>();
    if (ui && ui->*label) (ui->*label)->SetText(text);
}

}  // namespace

void QLStartupLoggingUI::Describe(Engine::TypeDescriber<QLStartupLoggingUI>& type) {
    type.Required("UserIdLabel", &QLStartupLoggingUI::UserIdLabel);
    type.Required("VersionLabel", &QLStartupLoggingUI::VersionLabel);
    type.Required("LogLabel", &QLStartupLoggingUI::LogLabel);
}

void QLStartupLoggingUI::OnCreate() {
    for (Engine::Handle<Engine::Label> label : {UserIdLabel, VersionLabel, LogLabel}) {
        if (label) label->SetText("");
    }
}

void QLStartupLogging::DisplayUserId(const std::string& userId) {
    Show(&QLStartupLoggingUI::UserIdLabel, userId);
}
void QLStartupLogging::DisplayAppVersion(const std::string& version) {
    Show(&QLStartupLoggingUI::VersionLabel, version);
}
void QLStartupLogging::Log(const std::string& message) {
    Show(&QLStartupLoggingUI::LogLabel, message);
}

}  // namespace Quorlan::Velmora
