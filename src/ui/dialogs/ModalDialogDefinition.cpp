/*
 * Gathers what a modal dialog needs into a value and later turns that value into a dialog on the
 * screen. The GetNew functions fill in texts, callbacks and focal object, the shorter ones by
 * calling the longer ones. ShowModal picks the builder for m_type from a map and hands it the
 * definition. In child mode the purchase functions may give back a plain message in place of the
 * confirmation asked for.
 */
#include "ui/toolkit/ModalDialogDefinition.h"

#include <map>
#include <utility>

#include "game/Game.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "text/ScriptTerms.h"
#include "ui/dialogs/Component_NGUI_ModalConfirmPurchase.h"
#include "ui/dialogs/Component_NGUI_ModalConfirmStarterPackPurchase.h"
#include "ui/dialogs/Component_NGUI_ModalDialog1ButtonPlain.h"
#include "ui/dialogs/Component_NGUI_ModalDialog2ButtonPlain.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {

namespace {

// An empty name means no focal object and is no error. An unknown name is reported, but the dialog
// is still made, only without its focal object. A definition that is found is pointed to, not
// copied.
const MatchObjectDefinition* FocalDefinition(const std::string& name) {
    if (name.empty()) return nullptr;
    const MatchObjectDefinition* definition = MatchObjectDefinition::Find(name);
    if (!definition)
        GuiManager::ErrorMessage("A dialog wants to show \"" + name + "\", which has no definition.");
    return definition;
}

// Takes no callbacks, so those given for the refused purchase are dropped: neither confirmed nor
// cancelled is called.
ModalDialogDefinition ChildModeMessage() {
    return ModalDialogDefinition::GetNew_Simple1Button(Script::Dialog_PurchaseFail_ChildMode_Title(),
                                                       Script::Dialog_PurchaseFail_ChildMode_Body(),
                                                       Script::Button_Okay(), true);
}

/// How dialogs of a kind are built.
using Builder = Engine::SceneObject* (*)(const ModalDialogDefinition&);
const std::map<ModalDialogTypeID, Builder>& Builders() {
    // Built on first use and kept from then on. A new ModalDialogTypeID needs an entry here, or
    // ShowModal reports it as unhandled.
    static const std::map<ModalDialogTypeID, Builder> builders = {
        {ModalDialogTypeID::Simple_1Button, &Component_NGUI_ModalDialog1ButtonPlain::ShowNewModal},
        {ModalDialogTypeID::Simple_2Button, &Component_NGUI_ModalDialog2ButtonPlain::ShowNewModal},
        {ModalDialogTypeID::PurchaseConfirmation, &Component_NGUI_ModalConfirmPurchase::ShowNewModal},
        {ModalDialogTypeID::StarterPackPurchaseConfirmation,
         &Component_NGUI_ModalConfirmStarterPackPurchase::ShowNewModal}};
    return builders;
}

}  // namespace

ModalDialogDefinition ModalDialogDefinition::GetNew_Simple1Button(const std::string& header,
                                                                  const std::string& body) {
    // The shortest form has an Okay button and obscures the screen.
    return GetNew_Simple1Button(header, body, Script::Button_Okay(), true);
}

ModalDialogDefinition ModalDialogDefinition::GetNew_Simple1Button(const std::string& header,
                                                                  const std::string& body,
                                                                  const std::string& buttonText,
                                                                  bool obscureScreen, Callback closed) {
    // The callback goes in as closed, not as buttonPressed, so it belongs to the end of the dialog
    // and not to its button.
    return GetNew_Simple1Button(header, body, buttonText, obscureScreen, "", false, std::move(closed));
}

ModalDialogDefinition ModalDialogDefinition::GetNew_Simple1Button(
    const std::string& header, const std::string& body, const std::string& buttonText, bool obscureScreen,
    const std::string& focalObject, bool showRays, Callback closed, Callback buttonPressed,
    Callback cancelledOut) {
    // m_type is not set here; one-button dialogs rely on its default.
    ModalDialogDefinition dialog;
    dialog.m_header = header;
    dialog.m_body = body;
    dialog.m_button1 = buttonText;
    dialog.m_obscureScreen = obscureScreen;
    dialog.m_focalObjDef = FocalDefinition(focalObject);
    dialog.m_showRaysForFocalObj = showRays;
    // m_callback1 is for the button or the confirming answer, m_callback2 for the red or
    // cancelling one, and m_closedCallback for the end. The other GetNew functions keep to the
    // same order, so a builder can rely on it.
    dialog.m_callback1 = std::move(buttonPressed);
    dialog.m_callback2 = std::move(cancelledOut);
    dialog.m_closedCallback = std::move(closed);
    return dialog;
}

ModalDialogDefinition ModalDialogDefinition::GetNew_Simple2Button(const std::string& header,
                                                                  const std::string& body,
                                                                  const std::string& actionText,
                                                                  bool obscureScreen, Callback action) {
    // The empty braces stand for red and closed: only the action button gets a callback.
    return GetNew_Simple2Button(header, body, actionText, Script::Button_Cancel(), std::move(action), {}, {},
                                {.closeWithExternalTap = true, .obscureScreen = obscureScreen});
}

ModalDialogDefinition ModalDialogDefinition::GetNew_Simple2Button(const std::string& header,
                                                                  const std::string& body,
                                                                  const std::string& greenText,
                                                                  const std::string& redText, Callback green,
                                                                  Callback red, Callback closed,
                                                                  const ModalDialogOptions& options) {
    ModalDialogDefinition dialog;
    dialog.m_type = ModalDialogTypeID::Simple_2Button;
    dialog.m_header = header;
    dialog.m_body = body;
    dialog.m_button1 = greenText;
    dialog.m_button2 = redText;
    // Only this function sets m_closeWithExternalTap; definitions from the others keep its
    // default.
    dialog.m_closeWithExternalTap = options.closeWithExternalTap;
    dialog.m_obscureScreen = options.obscureScreen;
    dialog.m_focalObjDef = FocalDefinition(options.focalObject);
    dialog.m_showRaysForFocalObj = options.showSpinningRays;
    dialog.m_callback1 = std::move(green);
    dialog.m_callback2 = std::move(red);
    dialog.m_closedCallback = std::move(closed);
    return dialog;
}

ModalDialogDefinition ModalDialogDefinition::GetNew_PurchaseConfirmation(
    const std::string& header, const std::string& body, CurrencyID currency, std::int32_t cost,
    bool obscureScreen, Callback confirmed, Callback cancelled, const std::string& focalObject,
    bool showRays) {
    // Child mode refuses premium currency only; with another currency the confirmation is made as
    // usual.
    if (Game::ChildModeOn && currency == CurrencyID::Premium) return ChildModeMessage();
    ModalDialogDefinition dialog;
    dialog.m_type = ModalDialogTypeID::PurchaseConfirmation;
    dialog.m_header = header;
    dialog.m_body = body;
    dialog.m_currencyType = currency;
    dialog.m_cost = cost;
    dialog.m_obscureScreen = obscureScreen;
    dialog.m_focalObjDef = FocalDefinition(focalObject);
    dialog.m_showRaysForFocalObj = showRays;
    dialog.m_callback1 = std::move(confirmed);
    dialog.m_callback2 = std::move(cancelled);
    return dialog;
}

ModalDialogDefinition ModalDialogDefinition::GetNew_StarterPackPurchaseConfirmation(
    const std::string& header, const std::string& body, const std::string& priceText, bool obscureScreen,
    Callback confirmed, Callback cancelled, const std::string& focalObject, bool showRays) {
    // Tested here whatever the currency, because the call below passes CurrencyID::NONE, which the
    // test in GetNew_PurchaseConfirmation lets through.
    if (Game::ChildModeOn) return ChildModeMessage();
    ModalDialogDefinition dialog =
        GetNew_PurchaseConfirmation(header, body, CurrencyID::NONE, 0, obscureScreen, std::move(confirmed),
                                    std::move(cancelled), focalObject, showRays);
    // Must follow the call, which has set the type to PurchaseConfirmation; with that type
    // ShowModal would pick the other builder. The price travels as text in m_localizedCost, while
    // m_cost stays 0.
    dialog.m_type = ModalDialogTypeID::StarterPackPurchaseConfirmation;
    dialog.m_localizedCost = priceText;
    return dialog;
}

// Callers must expect null: for a type without a builder, which is reported, or when the builder
// itself returns null.
Engine::SceneObject* ModalDialogDefinition::ShowModal() const {
    const auto builder = Builders().find(m_type);
    if (builder != Builders().end()) return builder->second(*this);
    GuiManager::ErrorMessage("Unhandled Modal Definition Type: " +
                             std::to_string(static_cast<std::int32_t>(m_type)));
    return nullptr;
}

}  // namespace Quorlan::Velmora
