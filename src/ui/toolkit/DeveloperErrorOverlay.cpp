#include "ui/toolkit/DeveloperErrorOverlay.h"

#include <map>

#include "engine/core/DebugSwitches.h"
#include "engine/core/DeveloperErrors.h"
#include "engine/core/Log.h"
#include "engine/core/StaticState.h"
#include "engine/input/Input.h"
#include "engine/scene/Templates.h"
#include "engine/scene/World.h"
#include "engine/widgets/InterfaceRoot.h"
#include "foundation/DevMessage.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {

namespace {

constexpr const char* k_template = "DeveloperErrorOverlay";
// In pixels of the screen.
constexpr int k_width = 500;
constexpr int k_height = 400;

Engine::Handle<DeveloperErrorOverlay> s_overlay;

/// Each report as it was made, with the calls that led to it.
std::map<std::string, DevMessage> s_messages;
const StaticState::Registration s_resetDeveloperMessages(StaticState::Lifetime::Process, "developer messages",
                                                         [] { s_messages.clear(); });

}  // namespace

void DeveloperErrorOverlay::Describe(Engine::TypeDescriber<DeveloperErrorOverlay>& type) {
    type.Required("m_frame", &DeveloperErrorOverlay::m_frame);
    type.Required("m_text", &DeveloperErrorOverlay::m_text);
    type.Method("OkayPressed", &DeveloperErrorOverlay::OkayPressed);
    type.Method("DisableErrorsPressed", &DeveloperErrorOverlay::DisableErrorsPressed);
}

void DeveloperErrorOverlay::NoteCallers() {
    if (!Engine::DebugSwitches::k_isDebugBuild) return;
    Engine::DeveloperErrors::SetListener([](const std::string& text) {
        const DevMessage& message = s_messages.insert_or_assign(text, DevMessage(text, true)).first->second;
        Engine::Log::Info(message.Message().substr(text.size()));
    });
}

void DeveloperErrorOverlay::Refresh(bool isNeeded) {
    if (!isNeeded) {
        if (s_overlay) s_overlay->Object().Destroy();
        return;
    }
    const auto* root = s_overlay ? nullptr : Engine::World::Find<Engine::InterfaceRoot>();
    // A broken overlay would only report itself for ever.
    if (root && Engine::Templates::Exists(k_template)) {
        const Engine::SceneObject* object = Engine::Templates::CreateChild(k_template, root->Object());
        s_overlay = object ? object->GetComponent<DeveloperErrorOverlay>() : nullptr;
    }
    if (s_overlay) s_overlay->ShowFirstMessage();
}

void DeveloperErrorOverlay::ShowFirstMessage() {
    const Engine::Vec2 screen = Engine::Input::ScreenSize();
    const float pointsPerPixel = Engine::InterfaceRoot::SizeOn(screen).y / screen.y;
    if (m_frame) m_frame->SetSize(Engine::Vec2{k_width, k_height} * pointsPerPixel);
    const std::string& text = Engine::DeveloperErrors::Pending().front();
    const auto message = s_messages.find(text);
    if (m_text) m_text->SetPlainText(message == s_messages.end() ? text : message->second.Message());
}

void DeveloperErrorOverlay::OkayPressed() {
    Engine::DeveloperErrors::DismissFirst();
}

void DeveloperErrorOverlay::DisableErrorsPressed() {
    GuiManager::DisableErrors();
}

}  // namespace Quorlan::Velmora
