/*
 * Turns the answer to a sweep into a booked award and a box of text lines. DungeonMain hands Book
 * to the request itself and calls Show later, when the climb has ended or its window closes. Show
 * builds the text with Lines, waits for the box to close and only then compares the level in the
 * answer with the player's own.
 */
#include "features/dungeon/ShowSweepResult.h"

#include "battle/Battle.h"
#include "core/Session.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "data/static/CardDataBase.h"
#include "data/static/PropDataBase.h"
#include "platform/values/Text.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/common/Common.h"

std::vector<std::string> ShowSweepResult::Lines(const Json& award) {
  std::vector<std::string> lines;
  const auto amount = [&](const std::string& name, std::string_view key) {
    // An amount that is missing from the award is written as 0, so the coins and "Exp" lines
    // appear even when nothing was gained.
    lines.push_back(fmt::format("{} * {}", name, award[key].text("0")));
  };
  amount(Common::FillByKey("dungeonAward1"), "Coins");
  if (award["TrialCoins"].integer() > 0) amount(Common::FillByKey("ui_devilTrials_award_11"), "TrialCoins");
  if (award["TrialStone"].integer() > 0)
    amount(Common::FillByKey("ui_devilTrials_trialsStone"), "TrialStone");
  amount("Exp", "Exp");
  // Unlike the trial gains, this line depends on the key being there, so an amount of 0 is listed
  // too.
  if (award.has("Anger")) amount(Common::FillByKey("dungeonAnger"), "Anger");

  for (auto [list, id, kind] : {std::tuple{"Cards", "CardId", "Award_4"}, {"Chips", "ChipId", "chip"}}) {
    for (const Json& gain : award[list]) {
      // Chips are looked up among the cards as well, by their ChipId. An id that the database does
      // not know gives no line.
      const CardData* card = CardDataBase::Instance().GetCardForID(gain[id].text());
      if (!card) continue;
      const int stars = card->Star();
      lines.push_back(fmt::format("[{}]{} {} X {}[-]",
                                  stars == 3   ? "00ffff"
                                  : stars == 4 ? "ff00ff"
                                  : stars == 5 ? "ffaa00"
                                               : "5ab0ff",
                                  card->CardName(), Text::Trim(Common::FillByKey(kind)),
                                  gain["Num"].text("1")));
    }
  }
  for (const Json& gain : award["Props"]) {
    if (const PropData* item = PropDataBase::Instance().GetPropDataForID(gain["PropId"].text()))
      lines.push_back(fmt::format("{} X {}", item->Name(), gain["Num"].text("1")));
  }
  return lines;
}

void ShowSweepResult::Book(const GameServer::Response& swept) {
  Json user = Json::Object();
  // The level is left out here; Show reads it from the answer and compares it with what UserData
  // holds.
  for (const char* key : {"Exp", "PrevExp", "NextExp"}) user.set(key, swept["UserLevelInfo"][key]);
  battle::BookAward(Json::Object({{"Award", swept["Award"]}, {"User", user}}));
}

Task<> ShowSweepResult::Show(Json data) {
  // Taken before the box opens and tested after it has closed, so the player's data is read only
  // if that session is still there.
  const Ref<Session> session = &Session::Current();
  auto box = co_await UISystem::OpenBox<ShowSweepResult>();
  box->m_lines->text = fmt::format("{}", fmt::join(Lines(data["Award"]), "\n"));
  co_await box->Result();
  if (session && data["UserLevelInfo"]["Level"].integer() > UserData::Info()->Level())
    UserData::RequestUserInfo();
}
