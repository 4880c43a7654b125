/*
 * Turns a JSON text into MadeUpPlayer records. LoadAll reads the text and has nlohmann::json call
 * from_json for each entry; an exception in one entry leaves no players at all.
 */
#include "backend/MadeUpPlayers.h"

#include <nlohmann/json.hpp>

#include "engine/core/DeveloperErrors.h"
#include "engine/core/JsonText.h"
#include "engine/resources/Resources.h"

namespace Quorlan::Velmora {

// The library finds this function by its name and the namespace of MadeUpPlayer, so both must
// stay.
void from_json(const nlohmann::json& json, MadeUpPlayer& player) {
    PlayerProfileRO& profile = player.profile;
    json.at("id").get_to(profile.QLClientID);
    json.at("tag").get_to(profile.PlayerTag);
    json.at("name").get_to(profile.PlayerName);
    json.at("camp").get_to(profile.CampName);
    json.at("picture").get_to(profile.ProfilePictureURL);
    profile.MetaProfile = PlayerMetaProfileRO{json.at("stars"), json.at("power"), json.at("score"),
                                              json.at("dragons"), json.at("level")};
    json.at("is").get_to(player.is);
    // Only the gift may be missing: at() throws for the other names.
    player.gift = json.value("gift", "");
}

std::vector<MadeUpPlayer> MadeUpPlayer::LoadAll() {
    try {
        // No text counts as an empty list, which isn't reported as an error.
        const std::string text = Engine::Resources::ReadText("friends", "friends").value_or("[]");
        return Engine::ReadJson<nlohmann::json>(text).get<std::vector<MadeUpPlayer>>();
    } catch (const std::exception& error) {
        Engine::DeveloperErrors::Report(std::string("friends/friends.json: ") + error.what());
        return {};
    }
}

}  // namespace Quorlan::Velmora
