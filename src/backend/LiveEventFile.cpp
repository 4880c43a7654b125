/*
 * Reads a live event from a JSON file in content/events and answers live event requests with it.
 * ReadLiveEventFile parses the text through the ReadField overloads, turns hours into timestamps
 * if the file gives them, and then derives the status from the current time. The file is read
 * again for each request, so the status follows the clock. A FieldError raised on the way ends up
 * at the developer report and the request's error callback.
 */
#include "backend/LiveEventFile.h"

#include <cstdlib>
#include <nlohmann/json.hpp>
#include <optional>

#include "backend/LiveEventRecords.h"
#include "backend/QLServices.h"
#include "engine/core/DeveloperErrors.h"
#include "engine/core/Time.h"
#include "engine/resources/Resources.h"
#include "foundation/JsonFields.h"
#include "framework/storage/IPersistencyService.h"

namespace Quorlan::Velmora {

using Engine::FieldError;
using Engine::FieldReader;
using Engine::Json;

namespace {

// Puts a space before each name, so that the result can follow "There are:" directly.
std::string AllNames() {
    std::string all;
    for (const std::string& name : Engine::Resources::Names("events")) all += " " + name;
    return all;
}

// The moment is stored under the file's name at the first call and only read afterwards. Without
// that the event would move along with the clock at each reading and never come nearer.
std::int64_t FirstStart(const std::string& name) {
    const std::string key = "liveevent/firststart/" + name;
    Framework::IPersistencyService& store = QLServices::GetDB();
    if (!store.HasKey(key)) store.SetLong(key, static_cast<std::int64_t>(Engine::Time::Utc()), true);
    return store.GetLong(key);
}

/// Times that count from the player's first start with the file: then the event comes and ends for everybody.
void ReadHours(LiveEventRO& event, const Json& json, std::int64_t firstStart) {
    JsonFields fields(json);
    // Hours may be fractions: 1.5 adds 5400 seconds to the first start. What is left below a whole
    // second is cut off.
    const auto read = [&](const char* name, std::int64_t& moment) {
        double hours = 0;
        fields.Required(name, hours);
        moment = firstStart + static_cast<std::int64_t>(hours * 3600);
    };
    read("Teaser", event.TeaserStartDateTimestamp);
    read("Start", event.StartDateTimestamp);
    read("End", event.EndDateTimestamp);
    fields.RefuseOthers();
}

// Asks for the latest phase first, so the first match is the right one. The bounds belong to the
// later phase: with a start at 1000 and an end at 2000, 1000 is STARTED, 1999 too, and 2000 is
// ENDED. Times left out are 0, so a file without an end counts as ended.
EnumLiveEventStatus StatusOf(const LiveEventRO& event) {
    const auto now = static_cast<std::int64_t>(Engine::Time::Utc());
    if (now >= event.EndDateTimestamp) return EnumLiveEventStatus::ENDED;
    if (now >= event.StartDateTimestamp) return EnumLiveEventStatus::STARTED;
    return now >= event.TeaserStartDateTimestamp ? EnumLiveEventStatus::TEASER
                                                 : EnumLiveEventStatus::NOT_STARTED;
}

// The keys are amounts written as text. Words, "0" and negative numbers come out of atoi below 1
// and are refused. With int as the map's key the amounts are in numeric order, 5 before 10, which
// text would reverse.
std::map<int, std::string> ReadCurrency(const Json& json) {
    std::map<int, std::string> templates;
    for (const auto& [amount, name] : json.items()) {
        if (std::atoi(amount.c_str()) < 1) throw FieldError("\"" + amount + "\" is no amount of currency");
        if (!name.is_string()) throw FieldError("\"" + amount + "\" needs the name of a thing");
        templates[std::atoi(amount.c_str())] = name.get<std::string>();
    }
    return templates;
}

}  // namespace

void ReadField(LiveEventRewardTierRO& tier, const Json& json, FieldReader&) {
    JsonFields fields(json);
    fields.Required("Tier", tier.Tier).Required("RewardObjectID", tier.RewardObjectID);
    fields.RefuseOthers();
}

// ID may be left out and then stays empty; Tiers may not.
void ReadField(LiveEventRewardRO& reward, const Json& json, FieldReader&) {
    JsonFields fields(json);
    fields.Optional("ID", reward.ID).Required("Tiers", reward.Tiers).RefuseOthers();
}

void ReadField(LiveEventGachaEntryRO& entry, const Json& json, FieldReader&) {
    JsonFields fields(json);
    fields.Required("RewardId", entry.RewardId).Required("Weight", entry.Weight);
    fields.Required("Quantity", entry.Quantity).RefuseOthers();
}

void ReadField(LiveEventGachaTierRO& tier, const Json& json, FieldReader&) {
    JsonFields fields(json);
    fields.Required("PrefabName", tier.PrefabName).Required("Cost", tier.Cost);
    fields.Required("MinResource", tier.MinResource).Required("MaxResource", tier.MaxResource);
    fields.Required("MinRewards", tier.MinRewards).Required("MaxRewards", tier.MaxRewards);
    fields.Required("Items", tier.Items).RefuseOthers();
}

void ReadField(LiveEventGachaRO& gacha, const Json& json, FieldReader&) {
    JsonFields fields(json);
    // The index operator creates an entry for each of the three sizes, even for one that the file
    // leaves out. Such a tier has a cost of 0 and no items, so finding a key in the map doesn't
    // mean that the file has it.
    for (const char* size : {"small", "medium", "large"}) fields.Optional(size, gacha.GachaTierMap[size]);
    fields.RefuseOthers();
}

namespace {

/// What the file has beside the event's own fields.
struct EventFile {
    LiveEventRO event;
    // Stays null if the file doesn't have the field; ReadLiveEventFile tests for that.
    Json hoursAfterFirstStart;
};

void ReadField(EventFile& file, const Json& json, FieldReader&) {
    LiveEventRO& event = file.event;
    // An object from the start, so that a file without currency gives an empty map.
    Json currency = Json::object();
    Json customData;
    JsonFields fields(json);
    fields.Required("ID", event.ID).Required("Name", event.Name).Optional("Description", event.Description);
    fields.Optional("ResourceIcon", event.ResourceIcon).Optional("RewardData", event.RewardData);
    fields.Optional("GachaData", event.GachaData).Optional("CurrencyToPrefabNameDict", currency);
    fields.Optional("HoursAfterFirstStart", file.hoursAfterFirstStart);
    fields.Optional("TeaserStartDateTimestamp", event.TeaserStartDateTimestamp);
    fields.Optional("StartDateTimestamp", event.StartDateTimestamp);
    fields.Optional("EndDateTimestamp", event.EndDateTimestamp);
    fields.Required("CustomData", customData).RefuseOthers();
    event.CurrencyToPrefabNameDict = ReadCurrency(currency);
    // Kept as text, since its content depends on the kind of event. Whoever needs it parses it
    // again, as the local leaderboard does for "leaderboard_key".
    event.CustomData = customData.dump();
}

}  // namespace

LiveEventRO ReadLiveEventFile(const std::string& name) {
    const std::string place = "content/events/" + name + ".json";
    const std::optional<std::string> text = Engine::Resources::ReadText("events", name);
    // Thrown outside the try block, so this message doesn't get the "cannot be read" prefix.
    if (!text) throw FieldError("There is no " + place + ". There are:" + AllNames());
    try {
        EventFile file;
        FieldReader plain;
        ReadField(file, ParseJson(*text), plain);
        // Hours replace timestamps that the file may also give. FirstStart is called only here, so
        // a file with fixed timestamps leaves nothing in the store.
        if (!file.hoursAfterFirstStart.is_null())
            ReadHours(file.event, file.hoursAfterFirstStart, FirstStart(name));
        // Has to wait until the times are final, because ReadHours may just have changed them.
        file.event.Status = StatusOf(file.event);
        // Only the end makes an event inactive: it counts as active during the teaser and even
        // before that.
        file.event.IsActive = file.event.Status != EnumLiveEventStatus::ENDED;
        // The event is a member of a local variable, which the language would copy here without
        // the move.
        return std::move(file.event);
    } catch (const FieldError& error) {
        throw FieldError(place + " cannot be read: " + error.what());
    }
}

void LiveEventRemoteAdapterFileImpl::GetLiveEvent(const std::string& id, LiveEventHandler onSuccess,
                                                  GameBackendErrorHandler onError) {
    // Declared outside the try block so that onSuccess runs after it. A FieldError thrown by the
    // callback is then not mistaken for a broken file.
    std::optional<LiveEventRO> event;
    try {
        event = ReadLiveEventFile(m_name);
    } catch (const FieldError& error) {
        Engine::DeveloperErrors::Report(error.what());
        onError(GameBackendServiceException(error.what()));
        return;
    }
    // An empty id accepts whatever event the file holds.
    if (id.empty() || event->ID == id)
        onSuccess(*event);
    else
        onError(GameBackendServiceException("There is no live event \"" + id + "\"."));
}

// Gives the file's event whatever its status, even when it has ended. Callers who care have to
// look at Status or IsActive.
void LiveEventRemoteAdapterFileImpl::GetActiveLiveEvent(LiveEventHandler onSuccess,
                                                        GameBackendErrorHandler onError) {
    GetLiveEvent("", std::move(onSuccess), std::move(onError));
}

// An id that the file doesn't have leads to onError, not to false. The adapter without events
// answers false instead.
void LiveEventRemoteAdapterFileImpl::IsLiveEventActive(const std::string& id,
                                                       std::function<void(bool)> onSuccess,
                                                       GameBackendErrorHandler onError) {
    GetLiveEvent(
        id, [onSuccess](const LiveEventRO& event) { onSuccess(event.IsActive); }, std::move(onError));
}

}  // namespace Quorlan::Velmora
