#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "foundation/CurrencyID.h"

namespace Quorlan::Engine {
class SceneObject;
}

namespace Quorlan::Velmora {

class MatchObjectDefinition;

enum class ModalDialogTypeID : std::int32_t {
    Simple_1Button,
    Simple_2Button,
    PurchaseConfirmation,
    StarterPackPurchaseConfirmation,
};

struct ModalDialogOptions {
    bool closeWithExternalTap = false;
    /// Darkens the screen behind the dialog.
    bool obscureScreen = false;
    /// Shown large in the dialog; empty for none.
    std::string focalObject = {};
    bool showSpinningRays = false;
};

/// A dialog that waits for its turn.
struct ModalDialogDefinition {
    using Callback = std::function<void()>;

    ModalDialogTypeID m_type = ModalDialogTypeID::Simple_1Button;
    std::string m_header;
    std::string m_body;
    /// The only button, or the green one of two.
    std::string m_button1;
    /// The red one.
    std::string m_button2;
    bool m_closeWithExternalTap = true;
    /// Shown large in the dialog.
    const MatchObjectDefinition* m_focalObjDef = nullptr;
    bool m_showRaysForFocalObj = false;
    CurrencyID m_currencyType = CurrencyID::NONE;
    std::int32_t m_cost = 0;
    /// A price as the store writes it.
    std::string m_localizedCost;
    /// Darkens the screen behind the dialog.
    bool m_obscureScreen = false;
    /// The button, the green button, or: confirmed.
    Callback m_callback1;
    /// Cancelled out, the red button, or: cancelled.
    Callback m_callback2;
    /// Once, whatever closed the dialog; purchases have none.
    Callback m_closedCallback;

    static ModalDialogDefinition GetNew_Simple1Button(const std::string& header, const std::string& body);
    static ModalDialogDefinition GetNew_Simple1Button(const std::string& header, const std::string& body,
                                                      const std::string& buttonText,
                                                      bool obscureScreen = true, Callback closed = {});
    /// An empty focal object name is none.
    static ModalDialogDefinition GetNew_Simple1Button(const std::string& header, const std::string& body,
                                                      const std::string& buttonText, bool obscureScreen,
                                                      const std::string& focalObject, bool showRays,
                                                      Callback closed, Callback buttonPressed = {},
                                                      Callback cancelledOut = {});
    static ModalDialogDefinition GetNew_Simple2Button(const std::string& header, const std::string& body,
                                                      const std::string& actionText, bool obscureScreen,
                                                      Callback action);
    static ModalDialogDefinition GetNew_Simple2Button(const std::string& header, const std::string& body,
                                                      const std::string& greenText,
                                                      const std::string& redText, Callback green,
                                                      Callback red, Callback closed,
                                                      const ModalDialogOptions& options);
    /// For gems in child mode: a message that nothing can be bought.
    static ModalDialogDefinition GetNew_PurchaseConfirmation(const std::string& header,
                                                             const std::string& body, CurrencyID currency,
                                                             std::int32_t cost, bool obscureScreen,
                                                             Callback confirmed, Callback cancelled,
                                                             const std::string& focalObject, bool showRays);
    static ModalDialogDefinition GetNew_StarterPackPurchaseConfirmation(
        const std::string& header, const std::string& body, const std::string& priceText, bool obscureScreen,
        Callback confirmed, Callback cancelled, const std::string& focalObject, bool showRays);

    /// Builds the dialog; null if that fails.
    Engine::SceneObject* ShowModal() const;
};

}  // namespace Quorlan::Velmora
