#include "analytics/AnalyticsWords.h"
#include "creatures/Being.h"
#include "economy/Currencies.h"
#include "engine/core/DeveloperErrors.h"
#include "foundation/Globals.h"
#include "foundation/PrefabDB.h"
#include "fx/Sounds.h"
#include "objects/DrawnObject.h"
#include "objects/ObjectEvents.h"
#include "objects/SoldThings.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "objects/taps/CustomCalls.h"
#include "text/ScriptTerms.h"
#include "text/TextFormat.h"
#include "ui/books/Menu_DragonBook.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {

namespace {

bool SaysThatItMustStay(const SoldThings& things) {
    const MatchObjectDefinition* last = things.LastOfItsKind();
    if (!last) return false;
    GuiManager::ShowModal_1Button(TextFormat::Fill(Script::DialogCannotSellLast_Title(), {last->Name()}),
                                  Script::DialogCannotSellLast_Body());
    return true;
}

}  // namespace

void DrawnObject::TrySell(bool disableConfirm, bool ignoreSellable) {
    if (!IsInASellableState(ignoreSellable)) return;
    const SoldThings things(*this);
    if (SaysThatItMustStay(things)) return;
    if (disableConfirm || !things.AskFirst()) {
        Event_TrySellConfirmed();
        return;
    }
    // What the player reads and what the player gets come from the same value.
    const bool isTrash = SellValue() < 1;
    const std::string name = Definition->Name();
    const std::string title =
        isTrash ? Script::Dialog_TrashConfirm_Title() : Script::Dialog_SellConfirm_Title();
    std::string body = isTrash ? Script::Dialog_TrashConfirm_Body() : Script::Dialog_SellConfirm_Body();
    if (const std::string lost = CustomCalls::LostBySelling(*this); !lost.empty()) body += "\n" + lost;
    const Engine::Handle<DrawnObject> self(this);
    GuiManager::ShowModal_2Button(
        TextFormat::Fill(title, {name}),
        TextFormat::Replaced(TextFormat::Fill(body, {name}), "{AMOUNT}", std::to_string(SellValue())),
        isTrash ? Script::Button_Trash() : Script::Button_Sell(), Script::Button_Cancel(),
        [self] {
            if (self) self->Event_TrySellConfirmed();
        },
        nullptr, nullptr,
        ModalDialogOptions{
            .closeWithExternalTap = true, .obscureScreen = true, .focalObject = Definition->PrefabName});
}

void DrawnObject::Event_TrySellConfirmed() {
    // While the player was asked, the others may have gone.
    if (SaysThatItMustStay(SoldThings(*this))) return;
    const std::int32_t value = SellValue();
    // What a dragon carries is saved with it, and a sold one isn't any more.
    if (auto* carrier = dynamic_cast<Being*>(this)) carrier->TryForceDropCarriedItem(true);
    if (!TrySetToSetToDying(DeathReasonID::Sold)) return;
    if (value >= 1) {
        Currencies::Credit(CurrencyID::Emblems, value, EnumEconEarnType::SELL, this);
        ObjectEvents::Chest(AnalyticsWords::EVENT_DATA_VALUE__CHEST_SELL, *this);
    } else {
        ObjectEvents::Trashed(*this);
    }
    Sounds::PlayAt(value >= 1 ? &AudioManager::SFX_SellKaching : &AudioManager::SFX_ItemTrashed,
                   DrawnObjectPosition());
    Menu_DragonBook::TryUpdateDragonBookPIP(*this);
    Globals::CreateFromPrefabAt(PrefabDB::kPrefabName_Particles_SellOrTrash, DrawnObjectPosition());
}

}  // namespace Quorlan::Velmora
