/*
 * Walks through the tabs of the album: cards, runes, relics and the warehouse. Taps change filters
 * or use items, and the tests then read labels and cells or count requests to see what was loaded
 * again. The item lists build objects for what is in view, so cells are read by their visible
 * index. What the player owns lives in AlbumData, which outlasts the window and is cleared when
 * the session ends.
 */
#include "features/album/AlbumInterface.h"

#include "core/Session.h"
#include "data/player/AlbumData.h"
#include "data/static/CardData.h"
#include "features/album/Menu_Cards.h"
#include "features/album/Menu_Halidom.h"
#include "features/album/Menu_Runes.h"
#include "features/album/WarehouseInterface.h"
#include "features/decks/DeckTour.h"
#include "platform/drawing/Screen.h"
#include "ui/kit/common/Common.h"

namespace {

constexpr const char *kAll = "prop.php?do=GetAllProp", *kOwned = "prop.php?do=GetUserProps";

class AlbumTour : public DeckTour {
 protected:
  static AlbumInterface& Open() {
    Tap("album");
    return Await<AlbumInterface>();
  }
  // Gives name, count, limit and colour in one text, such as "Harbour Bell Shard 2/5 7FC8FF". An
  // index out of view has no object and gives "none".
  static std::string Cell(ItemPage& page, int index) {
    const Object* item = page.m_virtualList->GetVisibleItem(index);
    if (!item) return "none";
    const auto& cell = *item->GetBelow<ShengwuElement>();
    return fmt::format("{} {}{} {}", *cell.m_labName->text, *cell.m_labCount->text, *cell.m_labCountMax->text,
                       Common::ShortColorString(cell.m_labCount->color));
  }
};

TEST_F(AlbumTour, CardsAreFilteredAndCounted) {
  Menu_Cards& cards = *Open().m_cards;
  Shoot("album-cards");
  const std::size_t all = cards.listed().size();
  // Fewer elements than cards means that the list reuses its elements rather than making one for
  // each card.
  EXPECT_LT(cards.object().AllBelow<CardElementSingle>().size(), all);

  Pick("race", 2, "Forest");
  ASSERT_FALSE(cards.listed().empty());
  for (const auto& card : cards.listed()) EXPECT_EQ(card.info->Race(), "2");
  Pick("race", -2, "All races");
  EXPECT_EQ(cards.listed().size(), all);

  // The search ignores case, and one card matches.
  Type("txt_card_filter", "dockSIDE");
  Tap("search");
  EXPECT_EQ(*cards.m_labCount->text, "1/1");
  Tap("m_itemCollider");
  Read("Dockside Cat");
  Back();
  EXPECT_FALSE(Seen("nothing to show"));
  Type("txt_card_filter", "nobody");
  Tap("search");
  Read("nothing to show");
  // Clears the text, or "nobody" would still be in force when the tag is applied.
  cards.txt_card_filter->text = "";

  Tap("tags");
  Tap("Owl");
  UISystem::TopWindow()->object().Call("OnClickButtonConfirm");
  Await<AlbumInterface>();
  EXPECT_EQ(*cards.m_labTags->text, "Owl");
  ASSERT_FALSE(cards.listed().empty());
  EXPECT_LT(cards.listed().size(), all / 4);
  Tap("close");
  ExpectTop("MainInterface");
}

TEST_F(AlbumTour, RunesAndRelics) {
  server.SetAnswer("rune.php?do=GetUserRuneIds", R"({"data": {"RuneIds": ["1", "2", "777"]}})");
  AlbumInterface& album = Open();
  Tap("runes");
  Settle();
  Shoot("album-runes");
  // The label is copied here because the element filter must shorten the list without changing the
  // count.
  const std::string count = *album.m_runes->m_labCount->text;
  EXPECT_TRUE(count.starts_with("3/")) << count;
  const auto shown = [&] { return album.m_runes->object().AllBelow<RuneElement>(true).size(); };
  const std::size_t all = shown();
  Pick("element", 2, Common::FillByKey("w_qua"));
  EXPECT_LT(shown(), all);
  EXPECT_EQ(*album.m_runes->m_labCount->text, count);

  Tap("relics");
  Shoot("album-relics");
  EXPECT_EQ(Cell(*album.m_relics, 0), "First Lamp's Wick 3/3 F08A7C");
  EXPECT_EQ(Cell(*album.m_relics, 1), "Harbour Bell Shard 2/5 7FC8FF");
  EXPECT_EQ(Cell(*album.m_relics, 2), "Admiral's Spoon 0/1 97D68F");
  // The relics are already filled in, so the new count shows after leaving the tab and coming
  // back.
  AlbumData::Instance().Spend("402", 1);
  for (const char* tab : {"warehouse", "relics"}) Tap(tab);
  EXPECT_EQ(Cell(*album.m_relics, 1), "Harbour Bell Shard 1/5 7FC8FF");
  Tap("Round 2");
  Tap("Bottled Tide");
  Read("Full twice a day.");
  Back();

  // This screen is narrower in proportion than a wide one, and one step is enough for the content
  // to be scaled to fit.
  Screen::Resize(1024, 768);
  Step();
  EXPECT_FLOAT_EQ(album.m_tsfContent->scale().x, 0.9f);
}

TEST_F(AlbumTour, ItemsAreUsedFromTheWarehouse) {
  WarehouseInterface& warehouse = *Open().m_warehouse;
  Tap("runes");
  Tap("warehouse");
  Read("2030-12-31 23:59:59");
  Tap("Gift bags");
  Shoot("album-warehouse");
  Tap("Sailor's Gift Bag");
  Shoot("album-use");
  Tap("Use");
  Settle();
  Tap("m_pobjBtnType");
  // Using the bag can leave several windows on top. The limit of six ends the loop even if the
  // album does not come up.
  for (int i = 0; i < 6 && UISystem::TopLayer() != UISystem::FindWindow<AlbumInterface>(); ++i) Back();
  Await<AlbumInterface>();
  EXPECT_EQ(Cell(warehouse, 2), "Sailor's Gift Bag 11/999 7FC8FF");
  // Runes were fetched before the bag was used and once more after it. Tapping that tab twice here
  // adds a single request, so an answer is kept until an item is used.
  for (const char* tab : {"runes", "cards", "runes", "warehouse"}) Tap(tab);
  EXPECT_EQ(Asked("rune.php?do=GetUserRuneIds"), 2) << "the bag can have held one";
  EXPECT_EQ(Asked("card.php?do=GetUserCardIds"), 2);

  Tap("Usable");
  Tap("Well-Thumbed Diary");
  Tap("Use");
  Settle();
  UISystem::TopMessageBox()->object().Call("OnClickAddNum");
  FailNext(kAll);  // what has been used is gone all the same
  // The catalogue is asked for first, and its failure stops the reload before the owned items are
  // requested. The count of 6 therefore comes from what the client took off itself.
  const int asked = Asked(kOwned);
  Tap("Use");
  StepFor(1);
  EXPECT_EQ(Asked(kOwned), asked);
  EXPECT_EQ(Cell(warehouse, 0), "Well-Thumbed Diary 6/999 7FC8FF");
}

TEST_F(AlbumTour, OpensAtTheWarehouseAndForgetsAtSignOut) {
  const int before = Asked(kOwned), cardsBefore = Asked("card.php?do=GetUserCardIds");
  // Opening straight at the warehouse fetches the items but leaves the cards alone until their tab
  // is needed.
  OpenWindow(&AlbumInterface::OnClickWarehouse);
  EXPECT_TRUE(Await<AlbumInterface>().m_warehouse->object().shown());
  EXPECT_EQ(Asked(kOwned), before + 1);
  EXPECT_EQ(Asked("card.php?do=GetUserCardIds"), cardsBefore);
  ASSERT_TRUE(AlbumData::Instance().FindPropDataByIdInUser("200"));
  Session::End();
  EXPECT_FALSE(AlbumData::Instance().FindPropDataByIdInUser("200"));
}

TEST_F(AlbumTour, ClosesWhenAnAnswerFailsAndKeepsWhatWasKnown) {
  Open();
  FailNext("rune.php?do=GetUserRuneIds");
  Tap("runes");
  // The failure read at the top of a round was set before that round: the runes first, then one
  // for each request made on opening. The round that reads the last failure stops without setting
  // another.
  for (const char* next : {kAll, kOwned, "card.php?do=GetUserCardIds", ""}) {
    Read(kRefusal);
    Back();
    ExpectTop("MainInterface");
    Settle();
    // A failed reload must not empty what earlier answers brought.
    EXPECT_TRUE(AlbumData::Instance().FindPropDataByIdInAll("200"));
    EXPECT_TRUE(AlbumData::Instance().FindPropDataByIdInUser("200"));
    if (!*next) break;
    FailNext(next);
    Tap("album");
  }
}

}  // namespace
