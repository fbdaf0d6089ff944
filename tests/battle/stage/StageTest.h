#pragma once

#include "Tour.h"
#include "battle/Battle.h"
#include "battle/record/BattleRecordPlayer.h"
#include "battle/stage/Fighter.h"
#include "platform/system/Time.h"
#include "ui/kit/cards/CardObject.h"

// The real battle window, in the player's turn of a battle that is under way. Each side has the cards 1 to 3
// in its battle row, 4 to 6 waiting (6 is not ready), 7 in the cemetery and 8 in the stock; card 3 is a
// beast. Its rune "rune_1" fires three times.
class StageTest : public HubTour {
 protected:
  using Area = FighterBase::Area;

  void SetUp() override {
    HubTour::SetUp();
    window = battle::Open();
    const Json data = Json::Object(
        {{"BattleId", "7"}, {"Win", 0}, {"AttackPlayer", Side("atk")}, {"DefendPlayer", Side("def")}});
    window->PlayBattleRecord(GameServer::Response(Json::Object({{"status", 1}, {"data", data}})));
    window->RecordPlayer->IsAttackerRound = true;
    StepFor(2);
  }

  static Json Side(std::string_view prefix) {
    Json side =
        Json::Parse(Text::Replace(R"({"NickName": "Ada", "Level": 31, "Avatar": "7", "HP": 1000, "Cards": [],
      "season_buffs": [5], "Runes": [{"UUID": "X_rune_1", "RuneId": "2", "Level": 1}],
      "StageCards": [{"UUID": "X_1"}, {"UUID": "X_2"}, {"UUID": "X_3"}], "CemeteryCards": [{"UUID": "X_7"}],
      "PrepareCards": [{"UUID": "X_4"}, {"UUID": "X_5"}, {"UUID": "X_6"}]})",
                                  "X", prefix));
    for (int i = 1; i <= 8; ++i) {
      side["Cards"].push(Json::Object({{"UUID", fmt::format("{}_{}", prefix, i)},
                                       {"CardId", i == 3 ? 25 : i},
                                       {"Attack", 10},
                                       {"HP", 100},
                                       {"Wait", i == 6 ? 2 : 0}}));
    }
    return side;
  }
  // As when a live battle is rejoined.
  void BuildAnew() {
    Me().Init(Side("atk"));
    Him().Init(Side("def"));
  }

  // Actions are written as in a record, without the brackets around them and with ' for ".
  static Json Actions(std::string_view text) {
    return Json::Parse("[" + Text::Replace(text, "'", "\"") + "]");
  }
  void Start(const Json& actions, int round = 3) {
    window->RecordPlayer->Play(
        Json::Array({Json::Object({{"Round", round}, {"isAttack", true}, {"Opps", actions}})}));
  }
  void Finish() {
    StepUntil([&] { return window->RecordPlayer->Finished; });
  }
  double Play(std::string_view actions, int round = 3) {  // answers how long they took
    const double start = Time::Now();
    Start(Actions(actions), round);
    Finish();
    return Time::Now() - start;
  }

  Fighter& Me() const { return dynamic_cast<Fighter&>(*window->Myself); }
  Fighter& Him() const { return dynamic_cast<Fighter&>(*window->Opponent); }
  FighterBase::CardData& Card(std::string_view uuid) const {
    auto* card = (uuid.starts_with("atk") ? Me() : Him()).GetCard(uuid);
    if (!card) GiveUp(fmt::format("there is no card {}", uuid));
    return *card;
  }
  FightCard& View(std::string_view uuid) const { return *Card(uuid).FightCard; }

  // The effects at and below an object: "fx_buff_1104 fx_floatnumber_damage(-30)".
  static std::string EffectsOn(const Object& object) {
    std::vector<std::string> names;
    for (Effect* effect : object.AllBelow<Effect>(true)) {
      if (!effect->object().name().starts_with("fx_")) continue;
      const Label* label = effect->object().GetBelow<Label>();
      names.push_back(effect->object().name() + (label ? fmt::format("({})", *label->text) : ""));
    }
    return Text::Join(names, " ");
  }

  // Once all has come to rest: each card has its one view, in its slot and with its figures.
  static void ExpectShownAsItIs(Fighter& side) {
    const auto expect = [](const FighterBase::Row& row, CardRow& place) {
      std::size_t cards = 0;
      for (int slot = 0; slot < std::ssize(row); ++slot) {
        const FighterBase::CardData* card = row[static_cast<std::size_t>(slot)];
        if (!card) continue;
        ++cards;
        SCOPED_TRACE(card->UUID());
        ASSERT_TRUE(card->FightCard);
        EXPECT_EQ(card->FightCard->object().parent(), &place.object());
        EXPECT_LT((card->FightCard->object().position() - place.Slot(slot)).length(), 0.01f);
        const CardObject& view = *card->FightCard->cardObject;
        if (card->status() == Area::Waiting) {
          EXPECT_EQ(*view.label_wait->text, std::to_string(card->currWait));
        } else {
          EXPECT_EQ(*view.label_hp->text, std::to_string(card->currHP));
          EXPECT_EQ(*view.label_atk->text, std::to_string(card->currATK));
        }
      }
      EXPECT_EQ(place.object().AllBelow<FightCard>().size(), cards);
    };
    expect(side.WaitingCards(), *side.m_pobjWaitingList);
    expect(side.BattleCards(), *side.m_pobjBattleList);
    const auto dead = side.m_pobjTomb->AllBelow<FightCard>(true);
    ASSERT_EQ(dead.size(), side.LastDeadCard() ? 1u : 0u);
    if (!dead.empty()) EXPECT_EQ(dead[0]->Card, side.LastDeadCard());
    EXPECT_TRUE(side.m_pobjStock->AllBelow<FightCard>().empty());
    EXPECT_EQ(side.m_pobjLabelHP->CurrentValue(), side.HP);
  }

  Ref<BattleGroundBase> window;
};
