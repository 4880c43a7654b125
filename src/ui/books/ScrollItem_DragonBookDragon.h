#pragma once

#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "ui/books/Menu_DragonBook.h"
#include "ui/toolkit/Component_NGUI_DrawnObjectIcon.h"

namespace Quorlan::Velmora {

/// One dragon in the dragon book.
class ScrollItem_DragonBookDragon : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<ScrollItem_DragonBookDragon>& type);

    void SetInfo(const QLDragonInfo& dragon, Menu_DragonBook& book);
    void ShowName(const std::string& firstName);
    /// A picture that nobody sees needn't move.
    void ShowIcon(bool isShown) { m_drawnIcon_dragon->Object().SetActive(isShown); }

    void Event_Clicked();
    void Event_NameClicked();
    void Event_MergeButtonClicked();

    const MonsterDefinition& Kind() const { return *m_def; }
    /// Null once it is gone.
    Monster* LiveDragon() const;
    bool OffersMerge() const { return m_mergeButton->IsActive(); }

  private:
    void ShowPowerOrMerge();
    void ShowStatus(const QLDragonInfo& dragon);
    void MergeConfirmed();

    Engine::Handle<Component_NGUI_DrawnObjectIcon> m_drawnIcon_dragon;
    Engine::Handle<Engine::Label> m_dragonName;
    Engine::Handle<Engine::Label> m_dragonPowerNumber;
    Engine::Handle<Engine::Label> m_dragonLevelNumber;
    Engine::Handle<Engine::Label> m_dragonStatus;
    Engine::Handle<Engine::SceneObject> m_dragonPowerContainer;
    Engine::Handle<Engine::SceneObject> m_mergeButton;
    Engine::Handle<Engine::Label> m_mergeButtonLabel;

    Engine::Handle<Menu_DragonBook> m_book;
    Engine::Handle<Monster> m_dragon;
    const MonsterDefinition* m_def = nullptr;
};

}  // namespace Quorlan::Velmora
