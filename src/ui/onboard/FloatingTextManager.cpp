#include "ui/onboard/FloatingTextManager.h"

#include "foundation/EnumText.h"
#include "foundation/PrefabDB.h"
#include "foundation/UberDictionary.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {

const UberDictionary<CurrencyID, std::string> FloatingTextManager::CurrencyFloatingTextPrefabNames = [] {
    UberDictionary<CurrencyID, std::string> names("CurrencyFloatingTextPrefabNames", "FloatingTextManager");
    names.Add(CurrencyID::Emblems, "FloatingTextPro_Emblems1");
    names.Add(CurrencyID::Stone, "FloatingTextPro_Stone1");
    names.Add(CurrencyID::Premium, "FloatingTextPro_Premium1");
    names.Add(CurrencyID::Energy, "FloatingTextPro_Energy1");
    return names;
}();

ObjectTemplate FloatingTextManager::GetCurrencyFloatingText(CurrencyID currency) const {
    if (const std::string* name = CurrencyFloatingTextPrefabNames.Find(currency))
        return PrefabDB::GetPrefab(*name);
    GuiManager::ErrorMessage("There is no floating text for the currency " + EnumText::Of(currency) + ".");
    return nullptr;
}

}  // namespace Quorlan::Velmora
