/*
 * Fills a list of achievements in two steps: the definitions make a grey row each, then the
 * player's progress colours and marks the rows that are reached. m_dicAchievement joins the two by
 * achievement id, so the definitions have to be in before LoadProgress runs. Claims go to the
 * server through Act, with TakeReward to show what came back. After a single claim just that row
 * changes, after the claim of all the progress is asked for again.
 */
#include "features/tutorial/tasks/AchieveIterface.h"

#include "core/DebugLog.h"
#include "core/LanguageSystem.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "data/static/CardDataBase.h"
#include "net/Ask.h"
#include "platform/values/Numbers.h"
#include "ui/framework/AskToOpen.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"
#include "ui/kit/rewards/BonusShow.h"

namespace {

// One claim lists records, the claim of all only their ids.
std::string IdOf(const Json& entry, std::string_view key) {
  return (entry.isObject() ? entry[key] : entry).text();
}

// A card that CardDataBase doesn't know is left out, and when nothing was added no box comes up.
void TakeReward(const GameServer::Response& answer) {
  const Json reward = answer["reward"];
  BonusShow::AddAmounts(reward, {"Coins", "Cash", "Ticket"});
  for (const Json card : reward["Card"]) {
    const std::string id = IdOf(card, "CardId");
    if (CardDataBase::Instance().GetCardForID(id)) BonusShow::AddBonus("Card_" + id);
  }
  for (const Json rune : reward["Rune"]) BonusShow::AddBonus("Rune_" + IdOf(rune, "RuneId"));
  for (const Json chips : reward["CardChips"])
    BonusShow::AddBonus(fmt::format("CardChip_{}_{}", chips["ChipId"].text(), chips["Num"].text()));
  if (BonusShow::GetCount() > 0) BonusShow::Show();
}

}  // namespace

void AchieveRecord::Init(const Json& definition) {
  m_JsData = definition;
  m_labName->text = definition["Name"].text();
  m_labAmount->text = "0/" + definition["Amount"].text();
  m_labAmount->Show(definition["Amount"].text() != "1");
  // A hidden achievement shows a common picture and text for now; IsReward puts its own in their
  // place.
  if (IsHidden())
    ShowFace("0000", Common::FillByKey("yincangchengjiushuoming"));
  else
    ShowFace(definition["AchievementId"].text(), definition["Condition"].text());
  Common::setGrayColor(*m_background, true);
  m_notAchieved = true;
  m_claim = false;
  m_received = false;
}

void AchieveRecord::ShowFace(const std::string& picture, std::string condition) {
  ImgLoader::Show(m_texPicture, "Imgs/AchievementTex/" + picture);
  m_labContent->text = std::move(condition);
}

bool AchieveRecord::Select(const Json& progress) {
  const Json amount = m_JsData["Amount"];
  m_labAmount->text = progress.text() + "/" + amount.text();
  // The amount is shown only when it isn't 1, so with an amount of 1 any progress entry counts as
  // reached. With 3 of 10 the row reads "3/10" and stays grey.
  if (m_labAmount->object().shown() && progress.integer() < amount.integer()) return false;
  Common::setGrayColor(*m_background, false);
  return true;
}

// After Init and after this, exactly one of the three marks is set.
void AchieveRecord::IsReward(bool claimed) {
  m_notAchieved = false;
  m_claim = !claimed;
  m_received = claimed;
  if (IsHidden())
    ShowFace(m_JsData["AchievementId"].text(),
             m_JsData["Condition"].text() + Common::FillByKey("yincangjiangli"));
}

Task<> AchieveRecord::OnClickPoint() {
  const Form form{{"AchievementId", m_JsData["AchievementId"].text()}};
  // Without success the row keeps its claim mark and can be tapped again.
  if (co_await Act(this, "achievement.php?do=GetAchievementReward", form, TakeReward)) IsReward(true);
}

void AchieveIterface::OnLoad(Navigation& navigation) {
  navigation.startLoading = true;
  m_claimReward->Show(LanguageSystem::lang() != "en");
  Load();
}

Task<> AchieveIterface::Load() {
  const auto answer = co_await AskToOpen(this, "achievement.php?do=GetAchievement");
  for (const Json definition : answer["Achievement"]) {
    AchieveRecord& row = m_row->Create<AchieveRecord>(&m_grid->object());
    row.object().SetName(definition["AchievementId"].text());
    row.Init(definition);
    // The key is the plain id and stays so when LoadProgress renames the row; later answers still
    // find it.
    m_dicAchievement[row.object().name()] = &row;
  }
  co_await LoadProgress();
}

// The grid goes by names, so zeros in front bring a row to the top.
Task<> AchieveIterface::LoadProgress() {
  const auto answer = co_await AskToOpen(this, "achievement.php?do=GetUserAchievement");
  int reached = 0;
  for (const Json entry : answer["Achievement"]) {
    const auto found = m_dicAchievement.find(entry["AchievementId"].text());
    if (found == m_dicAchievement.end()) {
      DebugLog::LogError("Cannot Find Achievement: " + entry["AchievementId"].text());
      continue;
    }
    AchieveRecord& row = *found->second;
    if (!row.Select(entry["Num"])) continue;
    ++reached;
    row.object().SetName("0000" + row.object().name());
    row.IsReward(entry["IsReward"].text() == "1");
  }
  m_grid->Reposition();
  // The total counts all definitions, also those without any progress.
  m_labelCnt->text = fmt::format("{}/{}", reached, m_dicAchievement.size());
}

Task<> AchieveIterface::OnClickReceive() {
  if (co_await Act(this, "achievement.php?do=GetAllReward", {}, TakeReward)) co_await LoadProgress();
}
