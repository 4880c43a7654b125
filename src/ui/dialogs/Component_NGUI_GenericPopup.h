#pragma once

#include <functional>

#include "engine/scene/ComponentType.h"

namespace Quorlan::Velmora {

/// Asks for a yes or a no, and leaves the rest to its owner.
class Component_NGUI_GenericPopup : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Component_NGUI_GenericPopup>& type) { DescribePopup(type); }

    void Init(std::function<void()> onConfirm_, std::function<void()> onCancel_) {
        onConfirm = std::move(onConfirm_);
        onCancel = std::move(onCancel_);
    }
    virtual void OnConfirmClicked() {
        if (onConfirm) onConfirm();
    }
    void OnCancelClicked() {
        if (onCancel) onCancel();
    }

  protected:
    template <class T>
    static void DescribePopup(Engine::TypeDescriber<T>& type) {
        type.Method("OnConfirmClicked", &Component_NGUI_GenericPopup::OnConfirmClicked);
        type.Method("OnCancelClicked", &Component_NGUI_GenericPopup::OnCancelClicked);
    }

    std::function<void()> onConfirm;
    std::function<void()> onCancel;
};

}  // namespace Quorlan::Velmora
