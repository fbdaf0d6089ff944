#pragma once

#include <filesystem>
#include <fstream>

#include "Harness.h"
#include "core/GameClient.h"
#include "platform/drawing/Picture.h"
#include "platform/drawing/Screen.h"
#include "platform/scene/Input.h"
#include "ui/framework/UIRoot.h"
#include "ui/framework/UISystem.h"

// The started client with its real layouts and texts, and a landscape in place of windows. What is on the
// screen can be saved for people to look at: build/kit-*.png.
class Kit : public Harness {
 protected:
  explicit Kit(std::string language = "en") {
    Screen::Open(1280, 720, true);
    Stage::SetPart(Stage::Part::Drawing, nullptr);  // but for the pictures
    GameClient::Instance().m_strLanguage = std::move(language);
    Object& root = Object::Create("UIRoot");
    root.Add<UIRoot>();
    camera = &Object::Create("Camera", &root);
    camera->Add<UICamera>();
    Object& view = Object::Create("view", camera);
    view.Add<UIPanel>();
    Object& picture = Object::Create("picture", &view);
    picture.Add<Texture>().path = "Imgs/Maps/evening";
    picture.SetScale({1138, 640, 1});
    StepFor(0.1);
  }
  ~Kit() override { Screen::Close(); }

  static void Save(std::string_view name) {
    StepFor(0.02);
    std::filesystem::create_directories("build");
    std::ofstream(fmt::format("build/kit-{}.png", name), std::ios::binary) << Screen::Capture()->EncodePng();
  }

  Object* camera;
};
