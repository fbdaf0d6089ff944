/*
 * Shows cards, runes and skins with the tables of a sample server. The fixture points the client
 * to that server and waits for the tables, so each test can look up cards by id. A view is created
 * below a place on the table and then filled by Init, which may be called again for another card;
 * several tests are about what must not survive that. Others only save pictures for people, and
 * those about skins first tell the server which requests to refuse or how to answer.
 */
#include "core/ResourceSystem.h"
#include "data/player/UserData.h"
#include "data/static/CardDataBase.h"
#include "data/static/DatabaseController.h"
#include "data/static/RuneDataBase.h"
#include "data/static/SkinDataBase.h"
#include "platform/files/Files.h"
#include "sample/Server.h"
#include "ui/kit/Kit.h"
#include "ui/kit/cards/CardObject.h"
#include "ui/kit/cards/CardShowObject.h"
#include "ui/kit/cards/CardSkinManager.h"
#include "ui/kit/cards/RuneObject.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"

namespace {

class Cards : public Kit {
 protected:
  Cards() {
    GameClient::Instance().m_strHost = server.address();
    bool done = false;
    // The tables arrive while time is stepped. The callback writes to a local variable, so the
    // constructor must not end before it was called; done only says that loading is over, not that
    // it went well.
    DatabaseController::UpdateAll(true, {Forever, [&](bool) { done = true; }});
    EXPECT_TRUE(StepUntil([&] { return done; }));
  }
  Object& At(Vec2 place) {
    Object& made = Object::Create("place", &table);
    made.SetPosition({place.x, place.y, 0});
    return made;
  }
  sample::Server server;
  // Runs after the constructor of Kit, which has set the camera, and before the body of the
  // constructor above.
  Object& table = [this]() -> Object& {
    Object& made = Object::Create("table", camera);
    made.Add<UIPanel>().sortingOrder = 5;
    return made;
  }();
};

// For people to look at: build/kit-cards*.png.
TEST_F(Cards, AllSizesSideBySide) {
  const auto card = [](int id) { return CardDataBase::Instance().GetCardForID(std::to_string(id)); };
  CardObject::Create(CardObject::Type::Big, &At({-410, 100}))->Init(card(1), {.lv = 10});
  CardObject::Create(CardObject::Type::Big, &At({-105, 100}))
      ->Init(card(12), {.isEvolution = true, .lv = 15});
  CardObject* marked = CardObject::Create(CardObject::Type::Middle, &At({145, 170}));
  marked->Init(UserCardInfo(
      {.userCardId = "1", .baseCardId = "30", .level = 9, .addatk = 40, .addhp = 90, .GodGraceCamp = 2}));
  marked->locked = true;
  marked->showHalo = true;
  // Marks, shield and buffs come after Init, since Init clears at least the check mark of a view.
  marked->SetShield(250);
  marked->obj_buffs->SetBuff({.buffId = 1, .stack = 3, .vfx = 4, .primary = true});
  marked->obj_buffs->SetBuff({.buffId = 2, .stack = 1, .vfx = 5, .primary = true});
  // The only one of the three that is not primary, so that the picture shows both kinds.
  marked->obj_buffs->SetBuff({.buffId = 3, .stack = 1, .vfx = 6});
  CardObject* chosen = CardObject::Create(CardObject::Type::Middle, &At({330, 170}));
  chosen->Init(card(40), {.isFrag = true});
  chosen->SetHp(30);
  CardObject* checked = CardObject::Create(CardObject::Type::Middle, &At({510, 170}));
  checked->Init(card(50), {.isEvolution = true, .lv = 10});
  checked->check = true;
  CardShowObject::Create(&At({145, -170}))
      ->Init(UserCardInfo({.baseCardId = "7", .level = 15, .newSkill = "103"}));
  float x = -530;
  // Those with an even id are drawn evolved. Six cards, 97 apart, reach from -530 to -45.
  for (int id : {1, 24, 30, 40, 49, 52}) {
    CardObject::Create(CardObject::Type::Small, &At({x, -215}))
        ->Init(card(id), {.isEvolution = id % 2 == 0, .lv = 10});
    x += 97;
  }
  x = 290;
  for (int id : {54, 8001, 10002}) {
    CardObject::Create(CardObject::Type::Small, &At({x, -70}))->Init(card(id), {.lv = 10});
    CardObject::Create(CardObject::Type::Head, &At({x, -230}))->Init(card(id));
    x += 100;
  }
  Save("cards");
  // The views of the first picture are used again: one loses its colours and another is turned to
  // its back.
  marked->SetMonochrome(true);
  chosen->InitBack();
  Save("cards-2");
}

TEST_F(Cards, AContractOfThePlayerIsEvolvedByItsSkillAndNotByItsLevel) {
  CardObject* card = CardObject::Create(CardObject::Type::Big, &At({}));
  for (const char* skill : {"", "103"}) {
    card->Init(UserCardInfo({.baseCardId = "10002", .level = 15, .newSkill = skill}));
    // The level is 15 both times and only the skill differs. An empty skill begins with the
    // terminating zero, so the frame expected for it is the one that is not evolved.
    EXPECT_EQ(card->tex_frame->picture()->name(), Common::GetCardLargeFramePath("10000", *skill != 0, true));
  }
}

TEST_F(Cards, RunesOfAllSizes) {
  float x = -400;
  // Takes the runes 1, 3, 5 and 7, each in all four sizes, in columns 280 apart from -400 to 440.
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

TEST_F(Cards, RareOnesShimmerUntilAnotherIsShown) {
  const CardData rare(Json::Parse(R"({"CardId": "12", "Race": "1", "Shimmer": 5})"));
  CardObject* card = CardObject::Create(CardObject::Type::Middle, &At({}));
  card->Init(&rare);
  // Showing the same card again must not add a second shimmer on top of the first.
  card->Init(&rare);
  EXPECT_EQ(card->object().childCount(), 2u);  // its face, and one shimmer
  StepFor(0.8);
  Save("shimmer");
  card->InitBack();
  // Turning the card over takes the shimmer away, not just out of sight, so only the face is left
  // as a child.
  EXPECT_EQ(card->object().childCount(), 1u);

  Object& head = At({});
  Common::LoadCardSkinHeadFliker(&rare, 0, head, 0.9f);
  EXPECT_EQ(head.children().at(0)->scale(), Vec3(0.37f, 0.25f, 0.37f));
}

// Where the box with all about a card would be.
class Above : public Component {
 public:
  // Called by its name from the panel below it. Each skin leaves its number and a space, so both
  // order and repetition can be read.
  void RefreshCardSkin(int skin) { shown += fmt::format("{} ", skin); }
  CALLS(Above, RefreshCardSkin)
  std::string shown;
};

TEST_F(Cards, AnyNumberOfBuffsStaysOnTheCard) {
  CardObject* view = CardObject::Create(CardObject::Type::Middle, &At({0, 0}));
  view->Init(CardDataBase::Instance().GetCardForID("1"), {});
  // Measured before there are buffs, so that they cannot widen the limit they are held to.
  const Rect card = BoundsOf(view->object(), table);
  for (int buff = 1; buff <= 12; ++buff)
    view->obj_buffs->SetBuff({.buffId = buff, .stack = 2, .vfx = buff, .primary = true});
  // None is dropped to make room, so the row itself has to fit twelve into the width of the card.
  EXPECT_EQ(view->obj_buffs->listPrimary->object().childCount(), 12u);
  EXPECT_LE(BoundsOf(view->obj_buffs->object(), table).right, card.right);
  Step();
}

TEST_F(Cards, LongNumbersAreShortened) {
  struct Case {
    CardObject::Type size;
    int number;
    std::string_view atk, hp;
  };
  for (const auto& [size, number, atk, hp] : {
           // The small size writes five digits in full and shortens from 100,000 on; the middle
           // size still writes 999,999 in full.
           Case{CardObject::Type::Small, 99'999, "99999", "99999"},
           Case{CardObject::Type::Small, 100'000, "100.0K", "100K"},
           Case{CardObject::Type::Small, 100'001, "100.0K", "101K"},
           Case{CardObject::Type::Middle, 999'999, "999999", "999999"},
           Case{CardObject::Type::Middle, 1'234'567, "1.2M", "2M"},
           Case{CardObject::Type::Middle, 2'000'000'000, "2000.0M", "2000M"},
       }) {
    CardObject* card = CardObject::Create(size, &At({}));
    card->SetAtk(number);
    card->SetHp(number);
    EXPECT_EQ(*card->label_atk->text, atk);
    EXPECT_EQ(*card->label_hp->text, hp);
  }
}

TEST_F(Cards, AViewThatIsUsedAgainShowsNothingOfTheCardBefore) {
  const CardDataBase& cards = CardDataBase::Instance();
  CardObject* view = CardObject::Create(CardObject::Type::Middle, &At({}));
  // An id that the table lacks gives a card without data that shows its back. The same view must
  // recover from this with the next Init.
  view->Init(UserCardInfo({.userCardId = "7", .baseCardId = "777", .level = 3}));
  EXPECT_FALSE(view->baseCardData());  // the table lacks it
  EXPECT_TRUE(view->backface);

  view->Init(UserCardInfo(
      {.userCardId = "5", .baseCardId = "2", .level = 99, .addatk = 4, .GodGraceCamp = 2, .SkinId = 1}));
  view->check = true;
  // The skin is part of the picture's name: card 2 with skin 1 ends in "2-1", and a card without a
  // skin, as below, in its id alone.
  EXPECT_EQ(view->tex_main->picture()->name(), "Imgs/Cards/Img/img_maxCard_2-1");
  EXPECT_EQ(*view->label_atk->text, "190");  // the last level that the table knows
  EXPECT_TRUE(view->obj_Camp->shown());

  // A card of the table belongs to no player, so everything that came from the player's card has
  // to go: the check mark, the camp, the skin and the pointer to the player's record.
  view->Init(cards.GetCardForID("3"));
  EXPECT_FALSE(view->backface);
  EXPECT_FALSE(view->check);
  EXPECT_FALSE(view->userCardInfo());
  EXPECT_FALSE(view->obj_Camp->shown());
  EXPECT_EQ(view->tex_main->picture()->name(), "Imgs/Cards/Img/img_maxCard_3");
  EXPECT_EQ(*view->label_name->text, "Rope-Maker Odda");
}

TEST_F(Cards, StarsStandInTheMiddle) {
  CardObject* card = CardObject::Create(CardObject::Type::Big, &At({}));
  card->Init(CardDataBase::Instance().GetCardForID("7"));  // three stars of five
  const auto& stars = card->obj_stars->m_objStars;
  // Three stars stand 28 apart around zero, at -28, 0 and 28. The hidden ones must not count, or
  // the row would be off centre.
  EXPECT_EQ(stars[0]->position().x, -28);
  EXPECT_EQ(stars[2]->position().x, 28);
  EXPECT_FALSE(stars[3]->shown());
}

TEST_F(Cards, OnlyTheNewestPictureOfTheWebIsShown) {
  sample::Server server;
  const std::string address = server.address() + "public/images/activity/voyage.svg";
  Texture& texture = At({}).Add<Texture>();
  // The download is still on its way when the local picture is asked for. Half a second later its
  // answer must not have replaced the newer picture.
  ImgLoader::ShowRemote(&texture, address);
  ImgLoader::Show(&texture, "Imgs/props/ICON1");
  StepFor(0.5);
  EXPECT_EQ(texture.picture()->name(), "Imgs/props/ICON1");

  Task<> loading = ImgLoader::ShowRemote(&texture, address);
  ASSERT_TRUE(StepUntil([&] { return loading.done(); }));
  const int width = texture.picture()->width();
  // The download has left one file on the device. That copy is what lets the next request show its
  // picture without any step of time.
  EXPECT_EQ(Files::List("LoginRegisterBG").size(), 1u);

  texture.SetPicture(nullptr);  // from now on it comes from this device, at once
  ImgLoader::ShowRemote(&texture, address);
  ASSERT_TRUE(texture.picture());
  EXPECT_EQ(texture.picture()->width(), width);
  // An empty address leaves the picture that is there, whereas an empty local path below removes
  // it.
  ImgLoader::ShowRemote(&texture, "");
  EXPECT_TRUE(texture.picture());
  ImgLoader::Show(&texture, "");
  EXPECT_FALSE(texture.picture());
}

TEST_F(Cards, SkinsAreThoseOfTheCardThatIsShownNow) {
  Object& box = At({});
  Above& above = box.Add<Above>();
  // Created below the box, because the panel tells the object above it which skin is chosen.
  auto& panel = *ResourceSystem::Load<Layout>("GUI/Common/CardRuneObject/CardSkins")
                     ->Create(&box)
                     .Get<CardSkinManager>();
  const auto skins = [](const char* card) { return SkinDataBase::Instance().GetSkinDatasForCardID(card); };
  const auto listed = [&] { return panel.object().AllBelow<CardSkinItem>(); };
  // Meant for the first question about skins. While that is unanswered the list stays empty, and
  // opening the panel asks once more.
  server.Next(sample::Fault::Refusal, "userCardSkins.php?do=GetUserCardSkinsById");
  panel.InitCardSkinData(skins("11"));
  StepFor(1);
  EXPECT_TRUE(listed().empty()) << "nobody knows which of them are locked";
  panel.OpenCardSkin();
  ASSERT_TRUE(StepUntil([&] { return !listed().empty(); }));
  above.shown.clear();
  panel.InitCardSkinData(skins("23"));
  ASSERT_TRUE(StepUntil([&] { return !listed().empty(); }));
  EXPECT_TRUE(listed().at(0)->m_wear) << "without a record it has its own look";
  // Two cards follow each other without a step of time, so the answer for the first may come late.
  // Only the two skins of card 11 may be in the grid at the end.
  panel.InitCardSkinData(skins("2"));
  panel.InitCardSkinData(skins("11"));
  panel.OpenCardSkin();  // before the server has told anything
  ASSERT_TRUE(StepUntil([&] { return panel.m_skins_grid->object().childCount() > 0; }));
  StepFor(0.6);
  Save("skins");
  EXPECT_EQ(panel.m_skins_grid->object().childCount(), 2u);
  EXPECT_EQ(*panel.m_label_skin_name->text, "Shore Leave");

  auto items = panel.object().AllBelow<CardSkinItem>();
  // Equipping the skin that is already worn sends nothing, which the count of a single request
  // further down confirms.
  panel.EquipCardSkin();  // it is worn
  items.at(0)->Select();
  items.at(0)->Select();
  // The second Select of the same skin tells nothing, so there is only one 0.
  EXPECT_EQ(above.shown, "1 0 ");
  panel.EquipCardSkin();
  // The mark moves once the server has answered: the chosen skin gets it and the other loses it,
  // so that never two are worn.
  ASSERT_TRUE(StepUntil([&]() -> bool { return items.at(0)->m_wear; }));
  EXPECT_FALSE(items.at(1)->m_wear);
  EXPECT_EQ(server.Requests("userCardSkins.php?do=EquipCardSkin").size(), 1u);

  Task<bool> all = CardSkinManager::GetUserCardSkins();
  ASSERT_TRUE(StepUntil([&] { return all.done(); }));
  EXPECT_EQ(CardSkinManager::GetCardDefaultSkin(11), 0);  // the server remembers
  EXPECT_EQ(CardSkinManager::GetCardDefaultSkin(2), 1);
  EXPECT_EQ(CardSkinManager::GetCardDefaultSkin(12), 0);

  // Lists learn of a new skin also when the panel has gone.
  ASSERT_TRUE(StepUntil([] { return bool(UserData::Cards()); }));
  // The cards were loaded before and are emptied here, so finding them again below proves a new
  // load.
  UserData::Clear();
  items.at(1)->Select();
  panel.EquipCardSkin();
  // Destroyed before any time has passed, so the answer to the request finds no panel. The reload
  // must not depend on it.
  box.DestroyNow();
  EXPECT_TRUE(StepUntil([] { return bool(UserData::Cards()); }));
}

TEST_F(Cards, SkinsAreReadWhateverTheCaseOfTheirKeys) {
  // The keys are in unusual case and the numbers are written as strings; both must still lead to
  // skin 3 for card 12.
  server.SetAnswer("userCardSkins.php?do=GetUserCardSkins",
                   R"({"data": [{"cardid": "12", "DEFAULT": "3"}]})");
  const Task<bool> all = CardSkinManager::GetUserCardSkins();
  ASSERT_TRUE(StepUntil([&] { return all.done(); }));
  EXPECT_EQ(CardSkinManager::GetCardDefaultSkin(12), 3);
}

}  // namespace
