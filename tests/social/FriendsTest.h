#pragma once

#include <cstdlib>
#include <functional>
#include <vector>

#include "backend/AuthenticationModule.h"
#include "backend/GameBackend.h"
#include "backend/GameBackendService.h"
#include "backend/LocalVLSocialRemoteAdapter.h"
#include "backend/QLServices.h"
#include "backend/VLSocialGBSModule.h"
#include "engine/resources/Resources.h"
#include "social/ISocialModuleFriendService.h"
#include "tests/TestPaths.h"
#include "tests/backend/ServiceTest.h"

namespace Quorlan::Velmora {

/// When the made-up players answer.
enum class Answers { AtOnce, Later, Never };

/// The made-up players, but what happens in between can be looked at.
class SlowAdapter : public LocalVLSocialRemoteAdapter {
  public:
    static inline Answers s_answers = Answers::AtOnce;
    static inline std::vector<std::function<void()>> s_waiting;
    static inline int s_giftsAskedFor = 0;

    static void AnswerAll() {
        for (const auto& answer : std::exchange(s_waiting, {})) answer();
    }
    /// All services, with this one as the social backend, in which the player signs in.
    static void SignIn() {
        s_answers = Answers::AtOnce;
        s_waiting.clear();
        s_giftsAskedFor = 0;
        QLServices::Init();
        IGameBackendService& backend = QLServices::GetGameBackendService();
        backend.RemoveModule<VLSocialGBSModule>();
        backend.AddModule({typeid(VLSocialGBSModule), [] {
                               return std::make_shared<VLSocialGBSModule>(
                                   [](const std::string&) -> std::unique_ptr<IVLSocialRemoteAdapter> {
                                       return std::make_unique<SlowAdapter>();
                                   });
                           }});
        GameBackend::AuthenticationModule()->Authenticate([] {}, [](const GameBackendServiceException&) {});
    }

    void SendGift(const SendGiftRequest& request) override {
        ++s_giftsAskedFor;
        Answer([=, this] { LocalVLSocialRemoteAdapter::SendGift(request); });
    }
    void GetFriendLists(const GetFriendListsRequest& request) override {
        Answer([=, this] { LocalVLSocialRemoteAdapter::GetFriendLists(request); });
    }
    void RespondGiftRequest(const RespondGiftRequestRequest& request) override {
        Answer([=, this] { LocalVLSocialRemoteAdapter::RespondGiftRequest(request); });
    }
    void RespondFriendRequest(const RespondFriendRequestRequest& request) override {
        Answer([=, this] { LocalVLSocialRemoteAdapter::RespondFriendRequest(request); });
    }
    void SendFriendRequest(const SendFriendRequestRequest& request) override {
        Answer([=, this] { LocalVLSocialRemoteAdapter::SendFriendRequest(request); });
    }
    void GetFriendRequests(const GetFriendRequestsRequest& request) override {
        Answer([=, this] { LocalVLSocialRemoteAdapter::GetFriendRequests(request); });
    }
    void GetPlayerProfileByTag(const GetPlayerProfileByTagGBSRequest& request) override {
        Answer([=, this] { LocalVLSocialRemoteAdapter::GetPlayerProfileByTag(request); });
    }
    void GetPlayerCampData(const GetPlayerCampDataRequest& request) override {
        Answer([=, this] { LocalVLSocialRemoteAdapter::GetPlayerCampData(request); });
    }

  private:
    static void Answer(std::function<void()> answer) {
        if (s_answers == Answers::AtOnce) answer();
        if (s_answers == Answers::Later) s_waiting.push_back(std::move(answer));
    }
};

/// All services, with the made-up players as the social backend.
class FriendsTest : public ServiceTest {
  protected:
    using Users = ISocialModuleFriendService::Users;
    using Gifts = ISocialModuleFriendService::Gifts;

    FriendsTest() { StartProcess(); }

    /// A new process, in which the player signs in.
    void StartProcess() {
        Restart();
        Engine::Resources::SetRoot(TestPaths::Build() + "/content");
        SlowAdapter::SignIn();
    }
    static ISocialModuleFriendService& Service() { return QLServices::GetFriendService(); }
    static Users Friends() {
        Users friends;
        Service().GetFriendLists([&](const Users& active, const Users&, const Users&) { friends = active; },
                                 nullptr);
        return friends;
    }
    /// The received ones, or the sent ones.
    static Gifts GiftsOf(bool received) {
        Gifts gifts;
        Service().GetGiftRequestLists([&](const Gifts& in, const Gifts& out) { gifts = received ? in : out; },
                                      nullptr);
        return gifts;
    }
    static std::function<void()> Count(int& count) {
        return [&count] { ++count; };
    }
};

}  // namespace Quorlan::Velmora
