#include "economy/QLIAPStoreHelper.h"

#include <algorithm>

#include "backend/ABTestService.h"
#include "foundation/VLConsts.h"
#include "framework/services/ServiceLocator.h"

namespace Quorlan::Velmora {

namespace {

/// Joined by commas; nothing when the player's test, if there is one, doesn't choose.
std::optional<std::string> TagsOfRegisteredTest() {
    const Framework::ServiceLocator& services = Framework::ServiceLocator::Instance();
    if (!services.HasService<IABTestService>()) return std::nullopt;
    const ABTestInstanceData* test = services.GetService<IABTestService>().GetRegisteredTest();
    if (!test) return std::nullopt;
    const auto variables = test->VariandDataAsDict();
    const auto found = variables.find(VLConsts::IAP_AB_TEST_DATA_KEY);
    return found == variables.end() ? std::nullopt : found->second;
}

}  // namespace

bool QLIAPStoreHelper::IsValidTag(const std::optional<std::vector<std::string>>& tags) {
    if (!tags || tags->empty()) return true;
    const std::string wanted = "," + TagsOfRegisteredTest().value_or(VLConsts::TAG_FIELD_DEFAULT) + ",";
    return std::any_of(tags->begin(), tags->end(), [&](const std::string& tag) {
        return wanted.find("," + tag + ",") != std::string::npos;
    });
}

}  // namespace Quorlan::Velmora
