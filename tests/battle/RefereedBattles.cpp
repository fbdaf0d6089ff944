// Whole battles of the sample game's referee. A few of them here; BATTLES=1000 ./test RefereedBattles plays
// more.

#include <cstdlib>
#include <random>

#include "battle/BattleTest.h"
#include "battle/record/BattleAction.h"
#include "sample/battle/Decks.h"
#include "sample/battle/Referee.h"

namespace {

// BATTLES replaces the number in every test that calls this; unset, or not a whole number, it
// leaves the test its own.
unsigned Battles(unsigned usually) {
  const char* wanted = std::getenv("BATTLES");
  return static_cast<unsigned>(Text::Whole(wanted ? wanted : "").value_or(usually));
}

// "hero 900 | waiting: atk_3 hp 300 attack 30 shield 0 wait 2, | fighting: | dead: atk_1, "
std::string Told(const sample::Standing& side) {
  std::string text = fmt::format("hero {} | waiting: ", side.hp);
  // Waiting cards are told without attack or shield, fighting ones without their wait and dead
  // ones by UUID alone, so a difference in those does not fail a comparison.
  for (const auto& card : side.waiting)
    text += fmt::format("{} hp {} wait {}, ", card.uuid, card.hp, card.wait);
  text += "| fighting: ";
  for (const auto& card : side.fighting)
    text += fmt::format("{} hp {} attack {} shield {}, ", card.uuid, card.hp, card.attack, card.shield);
  text += "| dead: ";
  for (const auto& card : side.dead) text += card.uuid + ", ";
  return text;
}

std::string Told(const FighterBase& side) {
  // Turns the client's side into a sample::Standing, so that both texts come from the same code.
  // An empty place becomes "gap" and so shows as a difference from the referee's row.
  auto cards = [](const FighterBase::Row& row) {
    std::vector<sample::Standing::Card> all;
    for (const auto& card : row) {
      if (card)
        all.push_back({card->UUID(), card->currHP, card->currATK, card->currShield, card->currWait});
      else
        all.push_back({"gap", 0, 0, 0, 0});
    }
    return all;
  };
  return Told({side.HP, cards(side.WaitingCards()), cards(side.BattleCards()), cards(side.DeadCards())});
}

// Somewhere in an answer, something is missing or is what it should not be.
class Spoiler {
 public:
  // The same seed spoils the same answer in the same way, so a failure can be repeated.
  explicit Spoiler(unsigned seed) : dice_(seed) {}
  // Walks the whole tree and changes it in place, as a Json passed by value shares its data. A
  // value is hit once in 25 times and replaced, or else walked into; a replaced one is not spoiled
  // further.
  void Spoil(Json container) {
    for (std::int64_t i = 0; container.isArray() && i < std::ssize(container); ++i)
      Hits() ? container.set(i, Odd()) : Spoil(container[i]);
    // The keys are collected first, because set and erase would change the object during the walk
    // over its members.
    std::vector<std::string> keys;
    for (auto [key, value] : container.members()) keys.emplace_back(key);
    for (const std::string& key : keys) {
      // Two hits in three replace the value, the third removes the member altogether.
      if (!Hits())
        Spoil(container[key]);
      else
        dice_() % 3 ? container.set(key, Odd()) : container.erase(key);
    }
    // A further chance for the opcode alone, so that members meant for one action reach another.
    if (container.has("Opp") && Hits()) container.set("Opp", kOpcodes[dice_() % kOpcodes.size()]);
  }

 private:
  bool Hits() { return dice_() % 25 == 0; }
  // A clone, or the same array or object would sit in several places of the answer and in odd_
  // itself.
  Json Odd() { return odd_[dice_() % odd_.size()].clone(); }
  static constexpr std::array kOpcodes = {7,    1003, 1009, 1014, 1015, 1020, 1021, 1022,
                                          1023, 1024, 1025, 1030, 1040, 1050, 1060, 1107,
                                          2000, 2001, 5001, 5002, 5003, 9999, -1};
  const Json odd_ =
      Json::Parse(R"([null, true, 0, -1, 3, 2.5, 2147483647, -2147483648, 1e30, "", "x", "shield",
    "critical", "atk", "def_1", "atk_99", "def_rune_9", [], ["def", ["atk_1", 4]], {}, {"UUID": "def_77"}])");
  std::mt19937 dice_;
};

class RefereedBattles : public BattleTest {
 protected:
  void Compare(unsigned battles);
  void Spoil(unsigned battles);
  void Watch() {
    UseTheRealWindow();
    BattleRecordPlayer::speedRecord = BattleRecordPlayer::Speed::X32;
  }

 private:
  // The seed fixes both decks. Seed 3 seats the player's own deck against "Rival 7" with 1 + (21 +
  // 3) % 70 = 25; seed 1 seats "Rival 2" with 8 against "Rival 3" with 11. That last number stays
  // within 1 to 70.
  std::unique_ptr<sample::Referee> Seat(unsigned seed) {
    auto rival = [&](unsigned side) {
      return sample::Rival(game_, fmt::format("Rival {}", 2 * seed + side),
                           1 + static_cast<int>((seed * 7 + side * 3) % 70));
    };
    return std::make_unique<sample::Referee>(game_, seed % 3 ? rival(0) : sample::PlayersDeck(game_),
                                             rival(1), seed);
  }
  // Through text and back, as over a network, so that the window shares no data with the referee.
  static Json AsSent(const Json& answer) { return Json::Parse(answer.dump()); }
  // The test window notes its result; the real one leaves no notes and opens a box instead.
  static bool ResultIsShown() {
    return UnseenBattle::shown.ends_with("result, ") || UISystem::TopMessageBox();
  }

  // Plays on, and calls back between two rounds.
  bool PlayUntil(const std::function<bool()>& done, const std::function<void()>& betweenRounds) {
    // After this many frames PlayUntil gives up and returns false, so a battle that hangs fails
    // its test.
    constexpr int kMostFrames = 60'000;
    for (int frame = 0; frame < kMostFrames && !done(); ++frame) {
      const int round = window->RecordPlayer->currRound;
      Step();
      // At most one call a frame, and Compare moves on by one round with each, so it relies on no
      // frame passing over two rounds.
      if (window->RecordPlayer->currRound != round) betweenRounds();
    }
    return done();
  }
  void Leave() {
    actions_ += BattleAction::Counter;
    if (UIMessageBox* result = UISystem::TopMessageBox()) result->Confirm();
    Close();
    log.clear();
  }

  sample::Game game_{sample::Settings().answers};
  int actions_ = 0;
};

// Every other battle is manual.
void RefereedBattles::Compare(unsigned battles) {
  std::size_t rounds = 0;
  for (unsigned seed = 1; seed <= battles && !HasFailure(); ++seed) {
    SCOPED_TRACE(fmt::format("seed {}", seed));
    const auto referee = Seat(seed);
    seed % 2 ? referee->PlayOut() : referee->PlayUntilChoice();
    Begin(AsSent(referee->Answer("7")));

    std::size_t compared = 0;
    // Rounds are matched by their order, and at() throws if the client plays more of them than the
    // referee did.
    auto compare = [&] {
      const sample::Referee::Round& round = referee->rounds().at(compared++);
      EXPECT_EQ(Told(*window->Attacker), Told(round.attacker)) << "after round " << round.number;
      EXPECT_EQ(Told(*window->Defender), Told(round.defender)) << "after round " << round.number;
    };
    // The turns of a manual battle are played in here. Once the window calls the battle finished
    // there may still be rounds to show, which are played after the loop.
    while (!window->IsBattleFinished()) {
      ASSERT_TRUE(PlayUntil([&] { return window->InManualControlling; }, compare));
      FighterBase& mine = *window->Myself;
      // Walks a copy of the row, since entering a card may change the row itself.
      for (const auto& card : FighterBase::Row(mine.WaitingCards())) {  // now and then one is held back
        if (card && card->IsActive() && Random::Whole(0, 4) > 0) mine.CardSimulateEnter(card->UUID(), {});
      }
      // The list ends in a comma: "atk_1,atk_3," splits into three parts, of which the last is
      // empty and is dropped.
      std::vector<std::string> picks = Text::Split(mine.ManualBattleCards(), ",");
      picks.pop_back();
      referee->Play(picks);
      referee->PlayUntilChoice();
      const int round = window->RecordPlayer->currRound;
      window->OnBattleResult(Success(AsSent(referee->Answer("7"))));
      // PlayUntil looks for a new round only across its own steps, so a round begun by the answer
      // itself is compared here.
      if (window->RecordPlayer->currRound != round) compare();
    }
    ASSERT_TRUE(PlayUntil(ResultIsShown, compare));
    // No round follows the last one to set off its comparison.
    compare();
    EXPECT_EQ(compared, referee->rounds().size());
    EXPECT_EQ(window->m_n32BattleStatus, referee->win());
    rounds += compared;
    Leave();
  }
  if (!HasFailure()) fmt::print("{} battles, {} rounds, {} actions\n", battles, rounds, actions_);
}

void RefereedBattles::Spoil(unsigned battles) {
  int complaints = 0;
  // Listen returns the listener it replaces. The new one refers to the local `complaints`, so the
  // old one must be back before this function returns; an ASSERT in the loop below would leave
  // early and break that.
  const Log::Listener harness = Log::Listen([&](Log::Level level, std::string_view text) {
    if (level == Log::Level::Info) return;
    ++complaints;
    // Bad data is told of in words of its own, not by way of an exception or a completion too many.
    for (const char* accident :
         {"a battle action", "a battle record", "task:", "destroyed", "more than 1 times"})
      EXPECT_EQ(text.find(accident), text.npos) << text;
  });
  for (unsigned seed = 1; seed <= battles && !HasFailure(); ++seed) {
    SCOPED_TRACE(fmt::format("seed {}", seed));
    const auto referee = Seat(seed);
    referee->PlayOut();
    const Json answer = AsSent(referee->Answer("7"));
    Spoiler spoiler(seed);
    // The parts share their data with `answer`, so they are spoiled inside it, while what
    // surrounds them stays whole.
    for (const char* part : {"Battle", "AttackPlayer", "DefendPlayer"}) spoiler.Spoil(answer[part]);
    Begin(answer);
    // Nothing is compared between rounds, as a spoiled battle no longer matches the referee's; it
    // only has to reach its result.
    EXPECT_TRUE(PlayUntil(ResultIsShown, [] {}));
    Leave();
  }
  Log::Listen(harness);
  // Without a single complaint, the spoiling would have changed nothing that the client notices.
  EXPECT_GT(complaints, 0);
  if (!HasFailure()) fmt::print("{} battles, {} actions, {} complaints\n", battles, actions_, complaints);
}

TEST_F(RefereedBattles, StandAsTheRefereeSaysAfterEveryRound) {
  Compare(Battles(20));
}

TEST_F(RefereedBattles, ComeToTheirEndHoweverTheyAreSpoiled) {
  Spoil(Battles(20));
}

TEST_F(RefereedBattles, InTheRealWindowTheyStandTheSame) {
  Watch();
  // Seeds 1 and 2, so one automatic and one manual battle unless BATTLES says otherwise.
  Compare(Battles(2));
}

TEST_F(RefereedBattles, InTheRealWindowSpoiledOnesEndToo) {
  Watch();
  Spoil(Battles(3));
}

}  // namespace
