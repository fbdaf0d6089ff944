/*
 * Checks how the static tables are refreshed together, kept as copies in storage and replaced by
 * new answers. The fixture's constructor has already loaded every table, so a test starts from
 * full ones and counts only its own requests. Most tests change an answer or plan a fault, run
 * Update or Refresh, and compare the records in memory, the IsLoaded state and the stored copy. A
 * table constructed on the spot plays the part of the next start, since it fills itself from the
 * copies.
 */
#include "data/static/DatabaseController.h"

#include "Limit.h"
#include "data/static/CardDataBase.h"
#include "data/static/DataBaseStorage.h"
#include "data/static/LegionSetting.h"
#include "data/static/MapDataBase.h"
#include "data/static/PropDataBase.h"
#include "data/static/RuneDataBase.h"
#include "data/static/SkillKeywordDatabase.h"
#include "data/static/TableTest.h"
#include "platform/files/Files.h"

namespace {

using sample::Fault;

class DatabaseControllerTest : public TableTest {
 protected:
  // How many operations are asked while `action` runs.
  std::size_t Asked(const std::function<void()>& action) {
    // The constructor's update is already in the server's list, so only the difference counts. The
    // action must step until its requests are out, or they are missed.
    const std::size_t before = server.Requests().size();
    action();
    return server.Requests().size() - before;
  }
  // A further request in a full update has to be added here, or the tests that compare with this
  // number fail.
  static constexpr std::size_t kAll = 9 + 2;  // the story's table asks for season and DLC maps, too
};

TEST_F(DatabaseControllerTest, AsksOnlyForWhatIsMissing) {
  bool told = false;
  // Nothing is stepped between this call and the check of `told`, so the callback has to run
  // inside UpdateAll when all tables are loaded.
  EXPECT_EQ(
      Asked([&] { DatabaseController::UpdateAll(false, {Forever, [&](bool success) { told = success; }}); }),
      0u);
  EXPECT_TRUE(told) << "there was nothing to wait for";
  EXPECT_EQ(Asked([] { EXPECT_TRUE(Update(true)); }), kAll);

  int refused = 0;
  EXPECT_EQ(Asked([&] {
              DatabaseController::UpdateAll(true, nullptr);
              // The second call is turned down at once through its callback and sends nothing, so
              // the total stays at one full update and not two.
              DatabaseController::UpdateAll(true, {Forever, [&](bool success) { refused += !success; }});
              EXPECT_EQ(refused, 1) << "one update is running";
              // The first call passed no callback, so the flag is the only sign of its end.
              // Leaving earlier would miss requests and let the update run on into the next test.
              EXPECT_TRUE(StepUntil([] { return !DatabaseController::Updating; }));
            }),
            kAll);
}

TEST_F(DatabaseControllerTest, AFailedTableIsAskedForAgain) {
  server.Next(Fault::Failure3, "rune.php?do=GetAllRune");
  EXPECT_FALSE(Update(true, Asker::Player));
  // The failed rune request opened a box for the player. It has to go, since the last check of
  // this test expects none on top.
  CloseBox();
  EXPECT_FALSE(RuneDataBase::Instance().IsLoaded());
  EXPECT_FALSE(RuneDataBase::Instance().GetAllRunes());
  EXPECT_TRUE(RuneDataBase::Instance().GetRuneForID("1")) << "what was there before goes on working";
  EXPECT_TRUE(CardDataBase::Instance().IsLoaded());
  // Only the rune table lost its loaded state, so an update without force asks for that one alone.
  EXPECT_EQ(Asked([] { EXPECT_TRUE(Update(false)); }), 1u);

  server.Next(Fault::Failure3, "skillkey.php?do=Default");
  EXPECT_FALSE(Update(true, Asker::Player));
  // A box would need a moment to appear; without these steps the check for none could pass too
  // early.
  StepFor(0.2);
  EXPECT_EQ(UISystem::TopMessageBox(), nullptr) << "the player need not know of skills";
}

TEST_F(DatabaseControllerTest, AnotherLanguageHasItsOwnTables) {
  client.SetCachedHttpVersion(9);
  client.m_strLanguage = "ru";
  // The version belongs to a language: the 9 was set under the former one, so the new one reads
  // -1.
  EXPECT_EQ(client.CachedHttpVersion(), -1);
  // Even without force everything is fetched, because what is loaded belongs to the former
  // language. The second update below then finds nothing missing.
  EXPECT_EQ(Asked([] { EXPECT_TRUE(Update(false)); }), kAll);
  EXPECT_NE(log.find("scope changed to " + DataBaseStorage::GetCurrentStorageScope()), log.npos);
  EXPECT_EQ(Asked([] { EXPECT_TRUE(Update(false)); }), 0u);
}

// An answer that cannot be used must neither stop the sign-in for good nor cost the copy that can.
TEST_F(DatabaseControllerTest, ABadAnswerChangesNothing) {
  const auto copy = DataBaseStorage::GetString("AllCards");
  // The pointer is kept to show later that the very same record is still there, not merely an
  // equal one.
  const CardData* card = CardDataBase::Instance().GetCardForID("2");
  // In order: an id that occurs twice, a record without an id, a null record, an object in place
  // of the list, no list, and no data.
  for (const char* data : {
           R"({"Cards": [{"CardId": "1"}, {"CardId": "1"}]})",
           R"({"Cards": [{"CardId": "1"}, {"CardName": "Nobody"}]})",
           R"({"Cards": [{"CardId": "1"}, null]})",
           R"({"Cards": {"CardId": "1"}})",
           R"({})",
           "null",
       }) {
    SCOPED_TRACE(data);
    server.SetAnswer("card.php?do=GetAllCard", fmt::format(R"({{"data": {}}})", data));
    ExpectLogged("card.php?do=GetAllCard");
    EXPECT_FALSE(Refresh(CardDataBase::Instance()));
    EXPECT_FALSE(CardDataBase::Instance().IsLoaded());
    EXPECT_EQ(CardDataBase::Instance().GetCardForID("2"), card);
    EXPECT_EQ(DataBaseStorage::GetString("AllCards"), copy);
  }
  // The last bad answer is still set and the table is still not loaded, so an update without force
  // asks once more, logs once more and fails.
  ExpectLogged("card.php?do=GetAllCard");
  EXPECT_FALSE(Update(false));
}

// A server that has none of these yet writes null for them, nothing, or an empty list.
TEST_F(DatabaseControllerTest, AMissingTableIsAnEmptyOne) {
  const std::string maps = *DataBaseStorage::GetString("AllMapStage");
  for (const char* none : {R"({"data": null})", "{}", R"({"data": []})"}) {
    SCOPED_TRACE(none);
    // This runs at the start of each pass and so judges the answer of the pass before. The empty
    // list comes last, after the other two have been shown to leave the copy alone.
    EXPECT_EQ(DataBaseStorage::GetString("AllMapStage"), maps) << "only a list replaces one";
    for (const char* operation :
         {"mapstage.php?do=GetMapStageALL", "mapstagehard.php?do=GetMapStageALL", "rune.php?do=GetAllRune",
          "card.php?do=GetAllSkill", "skillkey.php?do=Default", "legion.php?do=GetSetting",
          "prop.php?do=GetAllProp", "cardSkins.php?do=GetAllCardSkins"})
      server.SetAnswer(operation, none);
    // The update succeeds although eight operations bring nothing. The card list is not among
    // them, because an answer without one is refused, as the test above shows.
    EXPECT_TRUE(Update(true));
    EXPECT_FALSE(RuneDataBase::Instance().GetRuneForID("1"));
    EXPECT_EQ(LegionSetting::Instance().Gem_Limit(), 0);
  }
}

TEST_F(DatabaseControllerTest, TheNextStartBeginsWithTheCopies) {
  // Nothing is stepped or requested here: the constructor alone reads the copy, and the shared
  // table plays no part.
  EXPECT_TRUE(CardDataBase().IsLoaded());
  EXPECT_EQ(CardDataBase().GetCardForID("2")->CardName(), "Dockside Cat");
  EXPECT_EQ(MapDataBase().StageCount(), MapDataBase::Instance().StageCount());
  EXPECT_EQ(SkillKeywordDatabase().GetKeyword("tide")->title, "Tide");
  EXPECT_EQ(LegionSetting().Gem_Limit(), 300);
  EXPECT_FALSE(PropDataBase().IsLoaded()) << "items have no copy";
  EXPECT_TRUE(DataBaseStorage::HasKey("Keywords"));
  EXPECT_EQ(DataBaseStorage::GenPath("\\Keywords"), DataBaseStorage::GenPath("/Keywords"));

  // The two tables treat emptiness differently: after an empty keyword table a new object does not
  // count as loaded, while the full copy of the cards stays in use.
  server.SetAnswer("skillkey.php?do=Default", R"({"data": {}})");
  server.SetAnswer("card.php?do=GetAllCard", R"({"data": {"Cards": []}})");
  EXPECT_TRUE(Update(true));
  EXPECT_FALSE(SkillKeywordDatabase().IsLoaded());
  EXPECT_TRUE(CardDataBase().IsLoaded()) << "an empty table does not replace the copy of a full one";

  // Broken JSON leaves the new table unloaded and is logged. The missing file further down gives
  // the same state, but no log entry is expected for it.
  DataBaseStorage::SetString("AllCards", "[{");
  ExpectLogged("a table's copy");
  EXPECT_FALSE(CardDataBase().IsLoaded());
  EXPECT_TRUE(Files::Remove(DataBaseStorage::GenPath("AllCards")));
  EXPECT_FALSE(CardDataBase().IsLoaded());
}

// The data version would vouch for it from then on.
TEST_F(DatabaseControllerTest, AnOldCopyDoesNotOutliveAFullDisk) {
  {
    // With a file size limit of 0, writing any bytes to a file fails, much as on a full disk. The
    // inner block ends the limit before the key is checked.
    const Limit fullDisk(RLIMIT_FSIZE, 0);
    ExpectLogged("writing");
    DataBaseStorage::SetString("AllCards", R"([{"CardId": 2, "Name": "A New Cat"}])");
  }
  EXPECT_FALSE(DataBaseStorage::HasKey("AllCards"));
}

TEST_F(DatabaseControllerTest, ManyMayWaitForOneAnswer) {
  int told = 0;
  const StaticTable::Done done{Forever,
                               [&](const GameServer::Response& answer) { told += answer.Success(); }};
  EXPECT_EQ(Asked([&] {
              PropDataBase::Instance().Refresh(done);
              // The callback that throws stands between the two that count, so reaching 2 proves
              // that one failing waiter does not keep the answer from the next.
              PropDataBase::Instance().Refresh({Forever, [](const GameServer::Response&) { throw 1; }});
              PropDataBase::Instance().Refresh(done);
              ExpectLogged("a table's refresh");
              EXPECT_TRUE(StepUntil([&] { return told == 2; }));
            }),
            1u);
}

// Windows and fights keep the records that they show.
TEST_F(DatabaseControllerTest, RecordsOutliveTheirTable) {
  // The pointer is taken before the table is replaced and read afterwards, so a refresh must not
  // destroy the records it replaces. The two names tell the old record from the new.
  const CardData* card = CardDataBase::Instance().GetCardForID("2");
  server.SetAnswer("card.php?do=GetAllCard", R"({"data": {"Cards": [{"CardId": 2, "Name": "A New Cat"}]}})");
  EXPECT_TRUE(Update(true));
  EXPECT_EQ(card->CardName(), "Dockside Cat");
  EXPECT_EQ(CardDataBase::Instance().GetCardForID("2")->CardName(), "A New Cat");
}

}  // namespace
