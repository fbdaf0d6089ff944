#pragma once

#include "Harness.h"
#include "core/GameClient.h"
#include "net/Features.h"
#include "net/GameServer.h"
#include "platform/Json.h"
#include "sample/Server.h"
#include "ui/framework/UIRoot.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/GeneralBoxes.h"

// A signed-in client of the sample game, with an empty screen that can show boxes.
class NetTest : public Harness {
 protected:
  NetTest() {
    client.m_strHost = server.address();
    Features::Instance() = {};
    Object& root = Object::Create("UIRoot");
    root.Add<UIRoot>();
    Object::Create("Camera", &root).Add<UICamera>();
    UISystem::Init();
  }
  ~NetTest() override {
    EXPECT_FALSE(UISystem::inLoading());
    EXPECT_EQ(server.Complaints(), std::vector<std::string>());
  }

  // The outcome of a task, once it has one.
  template <class T>
  static T Wait(Task<T> task) {
    EXPECT_TRUE(StepUntil([&] { return !task.running(); })) << "it never came back";
    return task.result();
  }

  // Presses the button of the box on screen and gives its text.
  static std::string CloseBox() {
    EXPECT_TRUE(StepUntil([] { return UISystem::TopMessageBox(); })) << "there is no box";
    AlphaBox* box = dynamic_cast<AlphaBox*>(UISystem::TopMessageBox());
    std::string text = box ? box->info->text() : "";
    if (box) box->Confirm();
    StepFor(0.5);
    return text;
  }

  static sample::Settings Quiet() {
    sample::Settings settings;
    settings.serverTime = "2024-3-5-17-4-9";
    return settings;
  }

  sample::Server server{Quiet()};
  GameClient& client = GameClient::Instance();
};
