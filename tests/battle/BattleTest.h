/*
 * Fixture for battle tests, in which layouts written to a temporary asset folder name UnseenBattle
 * and UnseenSide as the classes to create. The game's own code opens and runs the battle, but what
 * it would draw ends up as text in UnseenBattle::shown. A test calls Open or Begin, feeds the
 * window answers built by Answer and Success, waits with AwaitTurn or AwaitResult, reads Shown and
 * ends with Close.
 */
#pragma once

#include "TempAssets.h"
#include "battle/Battle.h"
#include "battle/model/FighterBase.h"
#include "battle/record/BattleRecordPlayer.h"
#include "data/player/UserData.h"
#include "data/static/TableTest.h"

// A battle window that draws nothing: it notes what a real one would show, "round 1 mine, result, ".
class UnseenBattle : public BattleGroundBase {
 public:
  // Static, so that the notes can still be read when the window has gone; the fixture has to clear
  // them for the next test. The ground is kept apart and leaves no entry in `shown`.
  static inline std::string shown, ground;
  static void Note(std::string_view what) { shown.append(what) += ", "; }

  void ShowRound(bool mine, int round) override {
    Note(fmt::format("round {} {}", round, mine ? "mine" : "his"));
  }
  void ShowCasts(CastBar bar, int used, int allowed) override {
    Note(fmt::format("{} {}/{}", std::array{"self", "oppo", "share"}[static_cast<int>(bar)], used, allowed));
  }
  void ShowGround(const std::string& letter) override { ground = letter; }
  void ShowBattleTip() override { Note("tip"); }
  void ShowStageGuide() override { Note("guide " + SkillName); }
  void ShowResult() override { Note("result"); }
  void ShowWinWithoutWar(int coins, int exp) override { Note(fmt::format("no war {} {}", coins, exp)); }
  CALLS(UnseenBattle)
};

// The same for a side. While it is `slow`, a change of its hero's hit points takes until `hit` is called.
class UnseenSide : public FighterBase {
 public:
  bool slow = false, broken = false;
  Callback<> hit;

  void TidyRune() override { ++runesTidied; }
  void Say(const std::string& words) override { UnseenBattle::Note(Nick() + ": " + words); }
  void ShowBuffStat(int effect, int stacks) override { stats[effect] = stacks; }
  void ShowHPChange(int change, bool critical, Callback<> onFinish) override {
    // Noted before anything can throw or wait. With `broken` the callback is never called, so
    // completion is left to whoever catches the exception.
    lastWasCritical = critical;
    if (broken) throw std::runtime_error("the view broke");
    if (slow)
      hit = std::move(onFinish);
    else
      onFinish();
  }
  int runesTidied = 0;
  bool lastWasCritical = false;
  std::map<int, int> stats;
  CALLS(UnseenSide)
};

// Stands behind three plain layouts, for tests that need windows under or over a battle.
class BelowBattle : public UIWindow {
 public:
  void OnLoad(Navigation&) override {}
  CALLS(BelowBattle)
};

// The player "1001" before the sample game, with such a window in the place of the real one.
class BattleTest : public TableTest {
 protected:
  using Area = FighterBase::Area;
  using Type = BattleGroundBase::BattleType;

  BattleTest() {
    // The layouts below name these classes as text, so the kinds have to be registered before a
    // window is created from them.
    ComponentKind::Register(ComponentKind::Of<UnseenBattle>());
    ComponentKind::Register(ComponentKind::Of<UnseenSide>());
    ComponentKind::Register(ComponentKind::Of<BelowBattle>());
    assets_->Write("GUI/Battle/BattleGround.xml", R"(<window class="UnseenBattle">
      <object class="UnseenSide"/><object class="UnseenSide" m_bIsControlSide="true"/></window>)");
    for (const char* name : {"Below", "Above", "Higher"})
      assets_->Write(fmt::format("GUI/{}.xml", name), "<window class='BelowBattle'/>");
    // The temporary folder takes the place of the real one, so what windows still need from there
    // is copied in.
    for (const char* folder : {"texts", "GUI/Common", "GUI/CommonWindows"})
      std::filesystem::copy(real_ / folder, assets_->folder() / folder,
                            std::filesystem::copy_options::recursive);
    const Json profile = Json::Object({{"Uid", "1001"}, {"NickName", "Ada"}, {"Level", 10}});
    UserData::Instance().OnAckUserinfo(profile);
    // The same profile is served as well, so a request for it during a test brings back Ada and
    // not somebody else.
    Serve("user.php?do=GetUserinfo", profile);
    UISystem::CreateWindow("GUI/Below");
    StepFor(1);
    UnseenBattle::shown.clear();
  }
  // The speed is static and would carry over into the next test.
  ~BattleTest() override { BattleRecordPlayer::speedRecord = BattleRecordPlayer::Speed::X1; }

  // A fight answer between Ada and Ben, of three cards each; `members` go on top.
  static Json Answer(std::string_view members = "{}") {
    auto side = [](std::string prefix, const char* uid, const char* name) {
      Json cards = Json::Array();
      // The attacker's third card, for example, is atk_3 with UserCardId 53, attack 30, 300 hit
      // points and a wait of 2; the first two have no wait.
      for (int i : {1, 2, 3}) {
        cards.push(Json::Object({{"UUID", fmt::format("{}_{}", prefix, i)},
                                 {"CardId", "1"},
                                 {"UserCardId", 50 + i},
                                 {"Attack", 10 * i},
                                 {"HP", 100 * i},
                                 {"Wait", i == 3 ? 2 : 0}}));
      }
      return Json::Object({{"Uid", uid}, {"NickName", name}, {"HP", 1000}, {"Cards", cards}});
    };
    Json data = Json::Object({{"BattleId", "7"},
                              {"Win", 0},
                              {"Battle", Json::Array()},
                              {"AttackPlayer", side("atk", "1001", "Ada")},
                              {"DefendPlayer", side("def", "1002", "Ben")}});
    Overlay(data, Json::Parse(members));
    return data;
  }
  static GameServer::Response Success(const Json& data) {
    return GameServer::Response(Json::Object({{"status", 1}, {"data", data}}));
  }
  void Serve(std::string_view operation, const Json& data) {
    server.SetAnswer(operation, Json::Object({{"data", data}}).dump());
  }

  // Drops the temporary folder, so it has to come before Open. The notes then stay empty, and Me
  // and Him would throw, since the real sides are no UnseenSide.
  void UseTheRealWindow() { assets_.reset(); }
  BattleGroundBase& Open() {
    reported.clear();
    UnseenBattle::shown.clear();
    window = battle::Open();
    return *window;
  }
  BattleGroundBase::BattleCallback Report() {
    // Appends, so that a second report of the same battle would show too.
    return {Forever, [this](bool won, const Json& result) {
              reported += fmt::format("{} {}", won ? "won" : "lost", result ? result.dump() : "nothing");
            }};
  }
  // A battle of that kind with this as its first answer.
  void Begin(const Json& data, Type type = Type::StageRecord) {
    // Kind and source are set before InitBattle, and the answer then goes straight to the window,
    // without a request to the server.
    Open().battleType = type;
    window->IsSource = true;
    window->InitBattle(Report());
    window->OnBattleResult(Success(data));
  }
  void Close() {
    if (window) window->OnClose();
    StepFor(1);
    // `window` turns false once the window is destroyed, which may take some frames after OnClose.
    ASSERT_FALSE(window);
  }
  bool AwaitTurn() {
    return StepUntil([&] { return window->InManualControlling; });
  }
  bool AwaitResult() {
    // Holds only while the result is the last note; anything shown after it makes this false
    // again.
    return StepUntil([] { return UnseenBattle::shown.ends_with("result, "); });
  }
  // Empties the notes as it returns them, so each call tells what was shown since the one before.
  static std::string Shown() { return std::exchange(UnseenBattle::shown, {}); }

  UnseenSide& Me() const { return dynamic_cast<UnseenSide&>(*window->Myself); }
  UnseenSide& Him() const { return dynamic_cast<UnseenSide&>(*window->Opponent); }
  void Pick(std::initializer_list<const char*> cards) {
    for (const char* uuid : cards) {
      // The card is first put among the waiting ones, whatever area it was in, and then entered as
      // if by the player's hand.
      Me().MoveCard(Me().GetCard(uuid), Area::Waiting, true, {});
      Me().CardSimulateEnter(uuid, {});
    }
  }

  Ref<BattleGroundBase> window;
  std::string reported;

 private:
  // A copied Json shares its data, so setting `onto` changes the caller's. Objects are merged
  // member by member and all else is replaced: {"AttackPlayer": {"HP": 5}} keeps Ada's cards,
  // while an array takes the place of the whole old one.
  static void Overlay(Json onto, const Json& members) {
    for (auto [key, value] : members.members()) {
      if (value.isObject() && onto[key].isObject())
        Overlay(onto[key], value);
      else
        onto.set(key, value);
    }
  }
  // Declared before assets_ and so initialised first: once TempAssets exists, Assets::Folder() no
  // longer names the real folder.
  const std::filesystem::path real_ = std::filesystem::absolute(Assets::Folder());
  std::optional<TempAssets> assets_{std::in_place};
};
