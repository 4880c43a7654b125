#pragma once

#include <functional>
#include <memory>
#include <string>
#include <utility>
#include <variant>
#include <vector>

/// What phones offer to games. On this machine there is none of it, so each service only tells the log what
/// it was asked for. A port for a phone puts its own in place.
namespace Quorlan::Engine::Native {

class AppRating {
  public:
    enum class Failure {
        BundleIdDoesNotMatch,
        AppNotFound,
        NotTheLatestVersion,
        Network,
        StoreIdNotFound,
        Other
    };

    virtual ~AppRating() = default;
    virtual bool IsPromptDue() const { return false; }
    virtual void ShowPrompt();
    // --- what the player has answered, on this device ---
    virtual bool HasDeclinedAnyVersion() const { return false; }
    virtual bool HasRatedThisVersion() const { return false; }
    virtual bool IsWaitingByRemindLater() const { return false; }
    // --- the player's answer to a dialog of the game's own ---
    virtual void NoteWantsToRate() {}
    virtual void NoteDeclined() {}
    virtual void NoteRemindLater() {}
    /// As if the player had never been asked.
    virtual void Reset();

    std::function<void(Failure)> onFailure;
    /// Shows the game's own dialog in place of the platform's.
    std::function<void()> onPrompt;
};

class ShareSheet {
  public:
    virtual ~ShareSheet() = default;
    virtual bool IsThere() const { return false; }
    /// Without one, the text goes to the clipboard.
    virtual void Share(const std::string& title, const std::string& text);
};

class DeviceFacts {
  public:
    virtual ~DeviceFacts() = default;
    virtual std::string Model() const;
    virtual std::string System() const;
    /// No other device has the same, so it must not leave this one as it is. Empty when there is none.
    virtual std::string Identifier() const;
};

class PushTokens {
  public:
    virtual ~PushTokens() = default;
    /// Empty until the device has one.
    virtual std::string Token() const { return ""; }
};

/// Texts that the system shows while the game isn't running.
class Reminders {
  public:
    virtual ~Reminders() = default;
    virtual bool AreDelivered() const { return false; }
    /// At a moment in seconds since 1970, UTC.
    virtual void Schedule(const std::string& /*text*/, double /*when*/) {}
    virtual void ClearAll() {}
};

class CrashReports {
  public:
    virtual ~CrashReports() = default;
    /// An error that was caught, so that its makers hear of it.
    virtual void ReportHandled(const std::string& error);
};

class Attribution {
  public:
    virtual ~Attribution() = default;
    virtual void Track(const std::string& eventToken);
};

/// Counts named events in the cloud.
class CloudAnalytics {
  public:
    virtual ~CloudAnalytics() = default;
    /// What the device lacks is put right, then the answer comes, on the main thread: "available", or what is
    /// wrong.
    virtual void CheckDependencies(const std::function<void(const std::string& status)>& answer) {
        answer("available");
    }
    virtual void SwitchCollectionOn() {}
    virtual void SetSignUpMethod(const std::string& /*method*/) {}
    /// The parameter's name is empty for an event without one.
    virtual void Log(const std::string& event, const std::string& parameter, const std::string& value);
};

/// The engine's own analytics.
class CustomEvents {
  public:
    enum class Result { Ok, TooManyRequests, Other };
    using Parameters = std::vector<std::pair<std::string, std::variant<std::string, int>>>;

    virtual ~CustomEvents() = default;
    virtual Result Send(const std::string& event, const Parameters& parameters);
};

class SupportDesk {
  public:
    virtual ~SupportDesk() = default;
    virtual bool IsThere() const { return false; }
    /// What it is told about the player, as JSON.
    virtual void Open(const std::string& configuration);
};

struct Services {
    std::unique_ptr<AppRating> rating = std::make_unique<AppRating>();
    std::unique_ptr<ShareSheet> share = std::make_unique<ShareSheet>();
    std::unique_ptr<DeviceFacts> device = std::make_unique<DeviceFacts>();
    std::unique_ptr<PushTokens> push = std::make_unique<PushTokens>();
    std::unique_ptr<Reminders> reminders = std::make_unique<Reminders>();
    std::unique_ptr<CrashReports> crashes = std::make_unique<CrashReports>();
    std::unique_ptr<Attribution> attribution = std::make_unique<Attribution>();
    std::unique_ptr<CloudAnalytics> cloudAnalytics = std::make_unique<CloudAnalytics>();
    std::unique_ptr<CustomEvents> customEvents = std::make_unique<CustomEvents>();
    std::unique_ptr<SupportDesk> support = std::make_unique<SupportDesk>();
};

Services& TheServices();

}  // namespace Quorlan::Engine::Native
