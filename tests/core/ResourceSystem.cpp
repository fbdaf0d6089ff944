/*
 * Checks how packages of assets are announced, fetched, kept and replaced. A test publishes
 * folders, the sample server offers them as packages with a registry, and Check brings the client
 * up to date; after that Load answers at once from what is loaded, while LoadAsync fetches a
 * package that is still missing. In these tests the poster and world_map packages come with the
 * check and the ui ones on demand, so the name of a published folder decides which path is taken.
 * The last tests go on to windows and boxes that come out of packages.
 */
#include "core/ResourceSystem.h"

#include <unistd.h>

#include <filesystem>
#include <fstream>

#include "Harness.h"
#include "TempAssets.h"
#include "app/Program.h"
#include "core/GameClient.h"
#include "platform/drawing/Screen.h"
#include "platform/files/Files.h"
#include "platform/files/PackageCache.h"
#include "platform/widgets/Widgets.h"
#include "sample/Server.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/GeneralBoxes.h"

using sample::Fault;
using Status = ResourceSystem::Status;
namespace fs = std::filesystem;

namespace {

constexpr std::string_view kRegistry = "/public/wp8/registry_android.patch9";

// A server with the packages that a test writes, and a client that has chosen it.
class Resources : public Harness {
 protected:
  Resources() {
    fs::create_directories(folder_);
    // The address ends in a slash, which is cut off here, and the update URL is given with a
    // backslash. The requests counted in Downloads show that it is still reached as /content/.
    GameClient::Instance().m_strHost = server.address().substr(0, server.address().size() - 1);
    resources().SetUpdateUrl(GameClient::Instance().m_strHost + "\\content");
  }
  ~Resources() override { fs::remove_all(folder_); }

  static ResourceSystem& resources() { return ResourceSystem::Instance(); }

  // "poster_a_1/Imgs/a.svg" is a picture in version 1 of the package poster_a.
  void Publish(const std::string& path, const std::string& content) {
    // The first folder is the package with its version, the rest the path of the asset. The file
    // is closed at the end of the statement below, so it is complete before the next request.
    fs::create_directories((folder_ / path).parent_path());
    std::ofstream(folder_ / path) << content;
  }
  void Withdraw(const std::string& package) { fs::remove_all(folder_ / package); }

  // As at a sign-in that finds new data.
  Status Check() {
    // A new version number is what makes the client ask for the registry again; CheckAgain leaves
    // it as it is.
    ++GameClient::Instance().HttpVersion;
    return CheckAgain();
  }
  Status CheckAgain() {
    int reports = 0;
    // The callback refers to a local counter, so it has to have run before this returns. The steps
    // after the first report would show a second one.
    resources().Check({Forever, [&] { ++reports; }});
    EXPECT_EQ(reports, 0) << "reported inside the call";
    EXPECT_TRUE(StepUntil([&] { return reports > 0; }));
    StepFor(0.1);
    EXPECT_EQ(reports, 1);
    return resources().status();
  }

  static std::string Text(std::string_view path) {
    auto asset = ResourceSystem::Load<TextAsset>(path);
    return asset ? asset->text : "";
  }
  std::size_t Downloads(const std::string& package) const {
    return server.Requests("/content/android/" + package + ".patch9").size();
  }

 private:
  // The process number keeps test programs that run side by side out of each other's packages.
  // This member has to stay above the server, which is built from it; members are built in the
  // order of their declaration.
  fs::path folder_ = fs::temp_directory_path() / fmt::format("cardbattle-packages-{}", getpid());
  static sample::Settings Serving(const fs::path& packages) {
    sample::Settings settings;
    settings.packages = packages;
    return settings;
  }

 protected:
  sample::Server server{Serving(folder_)};
};

std::string Square(int size) {
  return fmt::format("<svg xmlns='http://www.w3.org/2000/svg' width='{0}' height='{0}'/>", size);
}

TEST_F(Resources, WhatTheGameNeedsAtOnceComesWithTheCheck) {
  Publish("poster_a_1/Texts/a.txt", "poster");
  Publish("world_map_1_1/Texts/map.txt", "map");
  Publish("ui_b_1/Texts/b.txt", "window");
  EXPECT_EQ(resources().status(), Status::UnChecked);
  EXPECT_EQ(Check(), Status::UptoDate);
  EXPECT_EQ(resources().Progress(), 1);
  EXPECT_EQ(Text("Texts/a"), "poster");
  EXPECT_EQ(Text("Texts/map"), "map");
  EXPECT_EQ(Downloads("ui_b_1"), 0u);
  // Load cannot wait for a download: an asset whose package is not loaded gives nothing and a line
  // in the log.
  ExpectLogged("Texts/b is wanted at once, but ui_b_1.patch9 is not loaded");
  EXPECT_EQ(Text("Texts/b"), "");

  // With this type the check brings every package, ui_b too, and Release then does not drop it.
  GameClient::Instance().m_eUpgradeType = GameClient::UpgradeType::StaticUpgrading;
  EXPECT_EQ(Check(), Status::UptoDate);
  EXPECT_EQ(Text("Texts/b"), "window");
  ResourceSystem::Release();
  EXPECT_EQ(Text("Texts/b"), "window");
}

TEST_F(Resources, OtherPackagesComeWhenTheyAreNeeded) {
  Publish("ui_b_1/Texts/b.txt", "b");
  Publish("ui_b_1/Texts/c.txt", "c");
  Check();
  std::string got;
  const auto load = [&](std::string_view path) {
    ResourceSystem::LoadAsync<TextAsset>(path, {Forever, [&](auto text) { got += text ? text->text : "-"; }});
  };
  // Two assets of one package that is still missing share a single download. The third is in no
  // package, so its callback runs inside the call, before the other two.
  load("Texts/b");
  load("Texts/c");
  load("Texts/none");
  EXPECT_EQ(got, "-") << "what no package has is answered at once";
  ASSERT_TRUE(StepUntil([&] { return got.size() == 3; }));
  EXPECT_EQ(Downloads("ui_b_1"), 1u);
  EXPECT_EQ(Text("Texts/b"), "b");

  // Release drops the loaded package but not its file, so Load fails again while LoadAsync gets it
  // without the server.
  ResourceSystem::Release();
  ExpectLogged("Texts/b is wanted at once");
  EXPECT_EQ(Text("Texts/b"), "");
  load("Texts/b");
  ASSERT_TRUE(StepUntil([&] { return got.size() == 4; }));
  EXPECT_EQ(got.back(), 'b');
  EXPECT_EQ(Downloads("ui_b_1"), 1u) << "it was kept in a file";

  server.Next(Fault::Status500, "/content/android/ui_b_1.patch9");
  ResourceSystem::Release();
  // Without this the file would answer and the fault would never be met. Both waiting callbacks
  // get null, and the count of 2 shows one failed request for the two of them, with no second try.
  PackageCache::Clear();
  ExpectLogged("Error: downloading " + server.address() +
               "content/android/ui_b_1.patch9 failed with \"HTTP status 500\"");
  load("Texts/b");
  load("Texts/c");
  ASSERT_TRUE(StepUntil([&] { return got.size() == 6; }));
  EXPECT_EQ(got.substr(4), "--");
  EXPECT_EQ(Downloads("ui_b_1"), 2u);
}

TEST_F(Resources, OnlyWhatChangedIsFetchedAgain) {
  Publish("poster_a_1/Texts/a.txt", "a");
  Publish("poster_b_1/Texts/b.txt", "old");
  Publish("poster_c_1/Texts/c.txt", "c");
  Check();
  // The version is unchanged, so the registry is not even asked for.
  EXPECT_EQ(CheckAgain(), Status::UptoDate);
  EXPECT_EQ(server.Requests(kRegistry).size(), 1u);
  const auto filesBefore = Files::List("packages").size();

  Withdraw("poster_b_1");
  Withdraw("poster_c_1");
  Publish("poster_b_2/Texts/b.txt", "new");
  EXPECT_EQ(Check(), Status::UptoDate);
  EXPECT_EQ(Text("Texts/a"), "a");
  EXPECT_EQ(Text("Texts/b"), "new");
  EXPECT_EQ(Text("Texts/c"), "");
  EXPECT_EQ(Downloads("poster_a_1"), 1u);
  // poster_b_2 takes the place of poster_b_1, and poster_c_1 goes without a successor: one file
  // less.
  EXPECT_EQ(Files::List("packages").size(), filesBefore - 1) << "old files go";
}

TEST_F(Resources, BuiltInCopiesStayUntilAPackageIsNewer) {
  TempAssets assets;
  // The built-in registry says that the game already holds version 5 of poster_a. An equal version
  // is not fetched; 6 is, and then goes before the built-in copy.
  assets.Write("Texts/a.txt", "built in");
  assets.Write("registry.json", R"({"packages": [["poster_a", 5]],
                                    "assets": [["Assets/Resources/Texts/a", "TextAsset", "poster_a", true]]})");
  Publish("poster_a_5/Texts/a.txt", "from the package");
  EXPECT_EQ(Check(), Status::UptoDate);
  EXPECT_EQ(Text("Texts/a"), "built in");
  EXPECT_EQ(Downloads("poster_a_5"), 0u) << "nothing in it is newer";
  Withdraw("poster_a_5");
  Publish("poster_a_6/Texts/a.txt", "from the package");
  EXPECT_EQ(Check(), Status::UptoDate);
  EXPECT_EQ(Text("Texts/a"), "from the package");

  // Takes effect on the next Load, without a check. The check that follows reports success without
  // asking the server, so the registry requests stay at two.
  GameClient::Instance().m_eUpgradeType = GameClient::UpgradeType::DoNotUpgrading;
  EXPECT_EQ(Text("Texts/a"), "built in");
  ExpectLogged("Set to not upgrading");
  EXPECT_EQ(Check(), Status::UptoDate);
  EXPECT_EQ(server.Requests(kRegistry).size(), 2u);
}

TEST_F(Resources, AFailedCheckSaysWhyAndTheNextOneIsFresh) {
  Publish("poster_a_1/Texts/a.txt", "a");
  EXPECT_EQ(Check(), Status::UptoDate);
  const std::string registry(kRegistry), package = "/content/android/poster_b_1.patch9";
  Publish("poster_b_1/Texts/b.txt", "b");
  struct Case {
    Fault fault;
    std::string file, line;
  };
  // The registry and a package are each made to fail in three ways. For a connection that is cut,
  // the expected text stops before the reason.
  for (const Case& each : {
           Case{Fault::Status500, registry, registry + " Failed HTTP status 500"},
           Case{Fault::HangUp, registry, registry + " Failed "},
           Case{Fault::Garbage, registry, registry + " Failed The package is none"},
           Case{Fault::Status500, package, package + " failed with \"HTTP status 500\""},
           Case{Fault::HangUp, package, package + " failed with "},
           Case{Fault::Garbage, package, package + " failed with \"The package is none\""},
       }) {
    server.Next(each.fault, each.file);
    ExpectLogged(each.line);
    EXPECT_EQ(Check(), Status::Failure) << each.line;
    EXPECT_EQ(Text("Texts/a"), "a") << "what was there stays";
  }
  // A failed check does not count its version as done. Otherwise this one, which does not raise
  // the number, would find nothing to do and Texts/b would be missing.
  EXPECT_EQ(CheckAgain(), Status::UptoDate);
  EXPECT_EQ(Text("Texts/b"), "b");
}

TEST_F(Resources, ARegistryThatBreaksTheFormatChangesNothing) {
  const std::string good =
      R"({"packages": [["ui_a", 1]], "assets": [["Assets/Resources/a", "Layout", "ui_a", false]]})";
  resources().ParseRegistry(good);
  // In turn: no JSON, the wrong kind at the top, a list missing or of the wrong kind, a version
  // given as text, a package named twice, names that lead out of the folder or do not fit an
  // address, a version beyond 32 bits, a path that climbs, and a type that is a number.
  for (const char* text : {
           "",
           "[]",
           R"({"packages": []})",
           R"({"packages": {}, "assets": 1})",
           R"({"packages": [["a", "1"]], "assets": []})",
           R"({"packages": [["a", 1], ["a", 2]], "assets": []})",
           R"({"packages": [["../a", 1]], "assets": []})",
           R"({"packages": [["/a", 1]], "assets": []})",
           R"({"packages": [["a?b#", 1]], "assets": []})",
           R"({"packages": [["a", 9999999999]], "assets": []})",
           R"({"packages": [["a", 1]], "assets": [["../a", "Layout", "a", false]]})",
           R"({"packages": [["a", 1]], "assets": [["a", 7, "a", false]]})",
       }) {
    EXPECT_THROW(resources().ParseRegistry(text), std::runtime_error) << text;
  }
  // The line names ui_a_1, so the good registry from the start is still in force after all the
  // refused ones.
  ExpectLogged("a is wanted at once, but ui_a_1.patch9 is not loaded");
  ResourceSystem::Load<Layout>("a");

  // An asset that points to an unlisted package is only logged; the registry as a whole is
  // accepted.
  ExpectLogged("Asset Assets/Resources/b in package ui_b package not found!");
  resources().ParseRegistry(
      R"({"packages": [["ui_a", 1]], "assets": [["Assets/Resources/b", "Layout", "ui_b", false]]})");
}

TEST_F(Resources, ADamagedFileIsFetchedAnew) {
  Publish("ui_a_1/Texts/a.txt", "a");
  Publish("poster_b_1/Texts/b.txt", "b");
  Check();
  for (const std::string& file : Files::List("packages")) {
    // Cut to 60 bytes, the files are still there but no longer whole, which has to be noticed on
    // reading.
    Files::Write(file, Files::Read(file)->substr(0, 60));
    ExpectLogged(file + " is fetched anew");
  }
  // The systems are made anew, so host, version and URL have to be set again; the version by hand,
  // because CheckAgain does not raise it. This time the addresses end in slashes.
  Stage::Clear();  // as after a restart
  GameClient::Instance().m_strHost = server.address();
  GameClient::Instance().HttpVersion = 1;
  resources().SetUpdateUrl(server.address() + "content/");
  EXPECT_EQ(CheckAgain(), Status::UptoDate);
  EXPECT_EQ(Text("Texts/b"), "b");
  EXPECT_EQ(Downloads("poster_b_1"), 2u);
}

TEST_F(Resources, APictureHasAStandInAndOnlyTheNewestWins) {
  Publish("ui_a_1/Imgs/a.svg", Square(11));
  Publish("ui_b_1/Imgs/b.svg", Square(22));
  Check();
  std::string got;
  const auto show = [&](std::string_view path, LoadKey key) {
    // Notes the name of each picture handed over, so the text shows both which came and in what
    // order.
    ResourceSystem::LoadAsync<Picture>(path, {Forever, [&](auto picture) { got += picture->name() + " "; }},
                                       key);
  };
  const std::string standIn = "Imgs/Defaults/img_maxCard_default ";
  const LoadKey key{&resources(), "face"};
  show("Imgs/a", key);
  show("Imgs/b", key);
  // The default picture is given inside the call, so that something is shown while the package is
  // fetched.
  EXPECT_EQ(got, standIn + standIn);
  ASSERT_TRUE(StepUntil([&] { return got.ends_with("Imgs/b "); }));
  // Time for Imgs/a to come after all; its request was replaced by the second with the same key
  // and must stay silent.
  StepFor(0.2);
  EXPECT_EQ(got, standIn + standIn + "Imgs/b ");

  // Also when the newest is built in and comes first, and when others with that key came and went meanwhile.
  ResourceSystem::Release();
  got.clear();
  show("Imgs/a", key);
  show("Imgs/builtIn", key);
  // Another name makes another key, so this request neither replaces the one for the face nor lets
  // the outdated Imgs/a through.
  show("Imgs/b", {&resources(), "back"});
  EXPECT_TRUE(StepUntil([&] { return got.ends_with("Imgs/b "); }));
  StepFor(0.2);
  EXPECT_EQ(got, standIn + "Imgs/builtIn " + standIn + "Imgs/b ");

  ResourceSystem::Release();
  // Without a callback the load is a task to wait for. Its result is the real picture, 11 wide,
  // and not the default.
  auto awaited = ResourceSystem::LoadAsync<Picture>("Imgs/a");
  ASSERT_TRUE(StepUntil([&] { return awaited.done(); }));
  EXPECT_EQ(awaited.result()->width(), 11);
}

TEST_F(Resources, LayoutsInPackagesUseOthers) {
  // The two packages need each other: the window in poster_b uses the frame in poster_a, whose
  // picture is in poster_b again. Both come with the check, so the plain Load below can succeed.
  Publish("poster_a_1/GUI/Frame.xml", "<object><texture name='face' path='Imgs/face'/></object>");
  Publish("poster_b_1/GUI/Window.xml", "<object><object use='GUI/Frame'/></object>");
  Publish("poster_b_1/GUI/Circle.xml", "<object><object use='GUI/Circle'/></object>");
  Publish("poster_b_1/Imgs/face.svg", Square(33));
  Check();
  Object& window = ResourceSystem::Load<Layout>("GUI/Window")->Create(nullptr);
  EXPECT_EQ(window.Descendant("face")->Get<Texture>()->picture()->width(), 33);
  // A layout that contains itself has to be stopped while it is created, or it would never come to
  // an end.
  ExpectLogged("GUI/Circle uses itself");
  ResourceSystem::Load<Layout>("GUI/Circle")->Create(nullptr);
}

TEST_F(Resources, ACallbackThatFailsEndsNothingElse) {
  Publish("ui_a_1/Texts/a.txt", "a");
  Check();
  int calls = 0;
  // All three wait for the same package. The count goes up before each throw, so reaching 3 proves
  // that neither exception kept the next callback from running; the runtime_error is the one
  // expected in the log.
  ResourceSystem::LoadAsync<TextAsset>("Texts/a", {Forever, [&](auto) { ++calls, throw Gone("closed"); }});
  ResourceSystem::LoadAsync<TextAsset>("Texts/a",
                                       {Forever, [&](auto) { ++calls, throw std::runtime_error("odd"); }});
  ResourceSystem::LoadAsync<TextAsset>("Texts/a", {Forever, [&](auto) { ++calls; }});
  ExpectLogged("Texts/a: odd");
  EXPECT_TRUE(StepUntil([&] { return calls == 3; }));
}

// The layout below names this class, and its field attribute matches the FIELD declared here,
// which is how m_texPoster gets its texture.
struct PosterWindow : UIWindow {
  void OnLoad(Navigation&) override {}
  CALLS(PosterWindow)
  FIELD(Texture, m_texPoster);
};

TEST_F(Resources, AWindowFromAPackageIsShown) {
  Program::Start({.width = 1280, .height = 720, .offScreen = true, .server = server.address()});
  StepFor(0.1);
  Publish("poster_a_1/Imgs/face.svg", Square(44));
  Publish("poster_a_1/GUI/PosterWindow.xml",
          "<window class='PosterWindow'><texture field='m_texPoster' path='Imgs/face'/></window>");
  EXPECT_EQ(Check(), Status::UptoDate);
  // Creates the window at once, which works because poster_a was loaded by the check.
  auto* window = UISystem::CreateWindow<PosterWindow>("GUI/PosterWindow");
  ASSERT_TRUE(window);
  EXPECT_EQ(window->m_texPoster->pixelSize().x, 44);
  EXPECT_TRUE(UISystem::InWindow("PosterWindow"));
  Program::End();
}

TEST_F(Resources, ABoxOnItsWayEndsWithItsLayer) {
  Program::Start({.width = 1280, .height = 720, .offScreen = true, .server = server.address()});
  StepFor(0.1);
  // A ui package does not come with the check, so both boxes are still waiting for it when the
  // layer is closed between them.
  Publish("ui_a_1/GUI/LateBox.xml", "<box class='UIMessageBox' unbound='mask scaleRoot'/>");
  Check();
  const auto cancelled = UISystem::OpenBox<UIMessageBox>("GUI/LateBox");
  UISystem::CloseAllMessagebox(UILayer::Layer_MessageBox_Low);
  const auto wanted = UISystem::OpenBox<UIMessageBox>("GUI/LateBox");
  ASSERT_TRUE(StepUntil([&] { return !cancelled.running() && wanted.done(); }));
  // The first task has ended without a result, so nobody waiting for it is given a box, while the
  // one asked for after the closing opens as usual.
  EXPECT_FALSE(cancelled.done());
  Program::End();
}

// What the sample game publishes: a poster that comes with the check, and an invitation that shows it.
TEST_F(Harness, TheSampleGameInvitesToItsFestival) {
  const sample::Server server;
  Program::Start({.width = 1280, .height = 720, .offScreen = true, .server = server.address()});
  StepFor(0.1);
  // This test does without the Resources fixture, so the host and the update URL are set here,
  // after the start of the program.
  GameClient::Instance().m_strHost = server.address();
  ResourceSystem::Instance().SetUpdateUrl(server.address() + "content/");
  bool checked = false;
  ResourceSystem::Instance().Check({Forever, [&] { checked = true; }});
  ASSERT_TRUE(StepUntil([&] { return checked; }));
  UISystem::CreateMessageBox("GUI/Festival/SpringFestival",
                             {Forever, [](UIMessageBox* made) {
                                // The callback gets the general type; setInfoText belongs to
                                // AlphaBox, so any other kind of box is left without the text.
                                if (auto* box = dynamic_cast<AlphaBox*>(made))
                                  box->setInfoText("Seven nights of lanterns, cards and petals");
                              }});
  ASSERT_TRUE(StepUntil([] { return UISystem::TopMessageBox() != nullptr; }));
  StepFor(0.5);
  EXPECT_EQ(UISystem::TopMessageBox()->object().GetBelow<Texture>()->picture()->width(), 960);
  // The folder is relative to where the tests are run. It must exist first, since ofstream does
  // not create one.
  std::filesystem::create_directories("build/tour");
  std::ofstream("build/tour/festival.png", std::ios::binary) << Screen::Capture()->EncodePng();
  Program::End();
}

}  // namespace
