/*
 * Checks that update listeners are called once a frame and that values set without a flush are
 * stored when the app pauses or quits. The second test calls boot between setting a value and
 * reading it. What it reads must therefore have been stored before the restart.
 */
#include "framework/http/SceneAttachment.h"

#include "framework/app/QLApp.h"
#include "framework/context/Context.h"
#include "framework/services/ServiceLocator.h"
#include "framework/storage/IPersistencyService.h"
#include "tests/framework/FrameworkTest.h"

using namespace Quorlan::Framework;

using SceneAttachmentTest = FrameworkTest;

TEST_F(SceneAttachmentTest, CallsEachListenerOnceAFrame) {
    SceneAttachment& attachment = SceneAttachment::GetInstance();
    EXPECT_EQ(&attachment, &SceneAttachment::GetInstance());
    std::string heard;
    const Callback<> second([&] { heard += "b"; });
    const Callback<> first([&] {
        heard += "a";
        attachment.RemoveUpdateListener(second);
    });
    attachment.AddUpdateListener(first);
    attachment.AddUpdateListener(first);
    attachment.AddUpdateListener(second);
    Step(3);
    // Frame one gives "ab", as second is removed but still called; the two further frames give "a"
    // each. Adding first twice does not make it run twice.
    EXPECT_EQ(heard, "abaa") << "who is removed during a frame is still called in it";
}

TEST_F(SceneAttachmentTest, WhatWasSetWithoutAFlushSurvivesPauseAndQuit) {
    using Quorlan::Engine::World;
    const auto store = []() -> IPersistencyService& {
        return ServiceLocator::Instance().GetService<IPersistencyService>();
    };
    const auto boot = [] {
        Restart();
        Context::GetInstance().CreateContext("AnalyticsService");
        QLApp::Init({"bell", std::nullopt, nullptr});
    };
    boot();
    store().SetInt("at pause", 1);
    World::Pause(true);
    boot();
    EXPECT_EQ(store().GetInt("at pause"), 1);
    store().SetInt("at quit", 2);
    World::Quit();
    boot();
    EXPECT_EQ(store().GetInt("at quit"), 2);
}
