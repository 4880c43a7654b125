#pragma once

#include <string>

#include "creatures/Monster.h"
#include "engine/widgets/TextEntry.h"
#include "ui/toolkit/Component_NGUI_DrawnObjectIcon.h"
#include "ui/toolkit/Component_NGUI_UITransition.h"

namespace Quorlan::Velmora {

class ScrollItem_DragonBookDragon;

/// Asks for the name of a dragon.
class DragonNameDialog : public Engine::Component {
  public:
    /// Stands where the name of a dragon without one would be.
    static std::string k_NO_NAME_FLAG();

    virtual void Event_OkayPressed();
    virtual void Event_ClosePressed() { m_transitioner->Hide(); }

  protected:
    template <class T>
    static void DescribeDialog(Engine::TypeDescriber<T>& type) {
        type.Required("m_input", &DragonNameDialog::m_input);
        type.Required("m_transitioner", &DragonNameDialog::m_transitioner);
        type.Required("m_dragonIconObj", &DragonNameDialog::m_dragonIconObj);
        type.Method("Event_OkayPressed", &T::Event_OkayPressed);
        type.Method("Event_ClosePressed", &T::Event_ClosePressed);
    }

    /// False, with a report, for a dragon that is gone.
    bool Ask(Monster* dragon);
    static void ReportMissingDragon();
    void ResetInputDefaults();
    virtual void Named(const Monster& /*dragon*/) {}

  private:
    Engine::Handle<Engine::TextEntry> m_input;
    Engine::Handle<Component_NGUI_UITransition> m_transitioner;
    Engine::Handle<Component_NGUI_DrawnObjectIcon> m_dragonIconObj;
    Engine::Handle<Monster> m_currentDragon;
    /// What the entry came with.
    std::string m_proposal;
};

/// From the dragon book, which waits behind the dialog.
class Modal_SetDragonName : public DragonNameDialog {
  public:
    static void Describe(Engine::TypeDescriber<Modal_SetDragonName>& type) { DescribeDialog(type); }

    void ShowFor(Monster* dragon, ScrollItem_DragonBookDragon* itemInDragonBook);
    void Event_OkayPressed() override;
    void Event_ClosePressed() override;

  protected:
    void Named(const Monster& dragon) override;

  private:
    Engine::Handle<ScrollItem_DragonBookDragon> m_dragonsItemInDragonBook;
};

/// The first dragon has just hatched.
class Modal_SetFirstDragonName : public DragonNameDialog {
  public:
    static void Describe(Engine::TypeDescriber<Modal_SetFirstDragonName>& type) { DescribeDialog(type); }

    void ShowFor(Monster* dragon) { Ask(dragon); }
};

}  // namespace Quorlan::Velmora
