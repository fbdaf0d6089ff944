/*
 * Draws sheets of cards and runes in their different sizes and saves each sheet as a picture. The
 * fixture points the game client at a sample server and updates the static databases before a test
 * body runs, because the tests look up cards and runes by id. At then puts an empty object on a
 * shared table panel, and the card or rune created under it is filled by Init.
 */
#include "Kit.h"
#include "data/static/CardDataBase.h"
#include "data/static/DatabaseController.h"
#include "data/static/RuneDataBase.h"
#include "sample/Server.h"
#include "ui/kit/cards/CardObject.h"
#include "ui/kit/cards/RuneObject.h"

namespace {

class Cards : public Kit {
 protected:
  Cards() {
    GameClient::Instance().m_strHost = server.address();
    bool done = false;
    // The callback writes to a local variable, so the constructor has to stay here until it has
    // run.
    DatabaseController::UpdateAll(true, {Forever, [&](bool) { done = true; }});
    EXPECT_TRUE(StepUntil([&] { return done; }));
  }
  Object& At(Vec2 place) {
    Object& made = Object::Create("place", &table);
    made.SetPosition({place.x, place.y, 0});
    return made;
  }
  sample::Server server;
  Object& table = [this]() -> Object& {
    Object& made = Object::Create("table", camera);
    made.Add<UIPanel>().sortingOrder = 5;
    return made;
  }();
};

TEST_F(Cards, Table) {
  float x = -410;
  for (const char* id : {"1", "12"}) {
    // A second character makes an evolution: "1" has the closing 0 at id[1], while "12" has a 2
    // there.
    CardObject::Create(CardObject::Type::Big, &At({x, 80}))
        ->Init(CardDataBase::Instance().GetCardForID(id), {.isEvolution = id[1] != 0, .lv = 10});
    x += 300;
  }
  x = 180;
  for (const char* id : {"24", "30", "40", "50", "60"}) {
    CardObject::Create(CardObject::Type::Middle, &At({x, 170}))
        ->Init(CardDataBase::Instance().GetCardForID(id), {.isEvolution = id[0] > '3', .lv = 10});
    x += 180;
  }
  x = -520;
  for (int id = 1; id < 67; id += 6) {
    const CardData* card = CardDataBase::Instance().GetCardForID(std::to_string(id));
    CardObject::Create(CardObject::Type::Small, &At({x, -215}))
        ->Init(card, {.isEvolution = id % 4 == 0, .lv = 10});
    // The heads stand 90 apart instead of 100 and begin at 180, where x is -520.
    CardObject::Create(CardObject::Type::Head, &At({180 + (x + 520) * 0.9f, -20}))->Init(card, {.lv = 10});
    x += 100;
  }
  Save("cards");
}

TEST_F(Cards, Runes) {
  float x = -400;
  for (int id = 1; id < 9; id += 2) {
    const RuneData* rune = RuneDataBase::Instance().GetRuneForID(std::to_string(id));
    RuneObject::Create(RuneObject::Type::Big, &At({x, 80}))->Init(rune, 4);
    RuneObject::Create(RuneObject::Type::Middle, &At({x - 70, -200}))->Init(rune, 4);
    RuneObject::Create(RuneObject::Type::Small, &At({x + 60, -160}))->Init(rune, 4);
    RuneObject::Create(RuneObject::Type::Head, &At({x + 60, -260}))->Init(rune, 4);
    x += 280;
  }
  RuneObject::Create(RuneObject::Type::Small, &At({540, -160}))->InitBack();
  Save("runes");
}

}  // namespace
