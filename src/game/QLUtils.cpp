/*
 * Offers separate helpers: a frame rate counter, a comparison of version numbers, the store page,
 * random player names and the popup for a gift. They do not depend on one another. The only state
 * kept between calls is the counter's handle, which CreateFPSCounter sets and GetFramesPerSecond
 * reads. Version texts become arrays of equal length before they are compared, and malformed ones
 * end in an exception.
 */
#include "game/QLUtils.h"

#include <algorithm>
#include <array>
#include <stdexcept>

#include "engine/core/Log.h"
#include "engine/core/Utf8.h"
#include "engine/native/Links.h"
#include "engine/scene/SceneObject.h"
#include "events/DailyPass.h"
#include "foundation/Globals.h"
#include "foundation/Numbers.h"
#include "foundation/VLConsts.h"
#include "framework/Cryptography.h"
#include "framework/app/AppSettings.h"
#include "game/FPSCounterMB.h"
#include "text/ScriptTerms.h"
#include "text/TextFormat.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora::QLUtils {

namespace {

constexpr const char* k_dragonNameBaseLocKey = "DragonName/Name_";
constexpr std::int32_t k_maxDragonNameIndex = 277;
constexpr std::size_t k_longestPlayerName = 20;

Engine::Handle<Engine::SceneObject> fpsCounterGO;

/// Parts that aren't there are -1, which is lower than 0.
using Version = std::array<std::int32_t, 4>;

// Returns only if the text ends after its second, third or fourth number: "1.12.3" becomes {1, 12,
// 3, -1}. "7" stops at the break for a single number, and "1.2.3.4.5" leaves the loop with text to
// spare; both reach the throw.
Version ParseVersion(std::string_view text) {
    if (text.empty()) text = Framework::AppSettings::version;
    Version version{-1, -1, -1, -1};
    std::size_t count = 0;
    for (std::string_view rest = text; count < version.size(); ++count) {
        const std::size_t point = rest.find('.');
        const std::optional<std::int32_t> number = Numbers::ParseInt(rest.substr(0, point));
        // Negative numbers are refused because -1 already marks a missing part.
        if (!number || *number < 0) break;
        version[count] = *number;
        if (point == rest.npos && count > 0) return version;
        if (point == rest.npos) break;
        rest.remove_prefix(point + 1);
    }
    throw std::invalid_argument("\"" + std::string(text) + "\" is no version");
}

}  // namespace

void CreateFPSCounter() {
    Engine::SceneObject& counter = Engine::SceneObject::Create("_quorlan_fps_counter");
    // GetFramesPerSecond uses this component without testing for it, so the handle must only ever
    // point to an object that has one.
    counter.AddComponent<FPSCounterMB>();
    fpsCounterGO = &counter;
}

std::string GetFramesPerSecond() {
    return fpsCounterGO ? fpsCounterGO->GetComponent<FPSCounterMB>()->FramePerSecond() : "";
}

int CompareAppVersions(std::string_view versionNumberA, std::string_view versionNumberB) {
    const Version a = ParseVersion(versionNumberA);
    const Version b = ParseVersion(versionNumberB);
    // The arrays are compared number by number from the left, so "1.9" is lower than "1.10", which
    // a comparison of the texts would turn round.
    return a < b ? -1 : a > b ? 1 : 0;
}

void OpenVelmoraStorePage() {
    Engine::Log::Info("Opening app store page.");
    Engine::Links::Open(VLConsts::GOOGLE_PLAY_LINK());
}

std::string GenerateRandomPlayerName() {
    const std::int32_t number = Globals::RandomInt(0, k_maxDragonNameIndex);
    std::string name = ScriptLocalization::Get(k_dragonNameBaseLocKey + std::to_string(number));
    // Double quotes in the localized text are dropped before the digits are added, so they take up
    // none of the length.
    std::erase(name, '"');
    name += Framework::Guid::New().substr(0, 8);
    // The cut falls on the end, so a long name costs digits: after 15 letters, 5 of the 8 remain.
    return Engine::Utf8::Truncated(name, k_longestPlayerName);
}

// Opens one dialog at most, chosen in the order offer, gems, coins, stone. A gift of 50 gems and
// 200 coins outside the offer tells only of the gems, and with no offer and no amount above 0
// nothing appears. For the offer, the pass dialog is opened directly when there are no gems to
// tell of; otherwise it is handed to the gem popup as its callback.
void ShowGemsAwardedPopup(std::int32_t gemAmount, std::int32_t coinAmount, std::int32_t stoneAmount,
                          bool is30DayOffer) {
    const auto show = [](const std::string& header, const std::string& body, std::int32_t amount) {
        GuiManager::ShowModal_1Button(header, TextFormat::Fill(body, {TextFormat::Grouped(amount)}));
    };
    // A running pass may have given today's gems already; its dialog tells of the days to come.
    if (is30DayOffer && gemAmount == 0)
        DailyPass::ShowDailyGemsCollectedDialogAndTryGiveGems();
    else if (is30DayOffer)
        GuiManager::ShowModal_1Button(
            Script::GemCredit_Header(),
            TextFormat::Fill(Script::GemCredit_Friends_Body(), {TextFormat::Grouped(gemAmount)}),
            Script::Button_Okay(), true, DailyPass::ShowDailyGemsCollectedDialogAndTryGiveGems);
    else if (gemAmount > 0)
        show(Script::GemCredit_Header(), Script::GemCredit_Body(), gemAmount);
    else if (coinAmount > 0)
        show(ScriptLocalization::Get("Interface/Gift_Title"), ScriptLocalization::Get("Interface/Gift_Coins"),
             coinAmount);
    else if (stoneAmount > 0)
        show(ScriptLocalization::Get("Interface/Gift_Title"), ScriptLocalization::Get("Interface/Gift_Stone"),
             stoneAmount);
}

}  // namespace Quorlan::Velmora::QLUtils
