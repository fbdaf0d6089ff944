/*
 * Runs the hub of the devil trials: it loads their state, shows it, and starts fights, sweeps,
 * purchases and the windows around them. The state sits in `data`, which RefalshInterface replaces
 * as a whole, while a purchase changes two of its entries. Windows opened from here can set
 * Changed, and the next OnRefresh then loads again. An old and a new form of the trials share this
 * code; IsOld picks the server script, the texts and the keys of the belongings.
 */
#include "features/deviltrials/DevilTrialsInterface.h"

#include "battle/Battle.h"
#include "battle/flow/FightAnswers.h"
#include "core/DebugLog.h"
#include "data/player/OpenEvents.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "data/static/CardDataBase.h"
#include "features/deviltrials/DevilTrialsConfigure.h"
#include "features/deviltrials/DevilTrialsOffers.h"
#include "features/deviltrials/DevilTrialsRanks.h"
#include "features/dungeon/Offers.h"
#include "features/exchange/Offers.h"
#include "net/Ask.h"
#include "ui/framework/AskToOpen.h"
#include "ui/framework/OnTop.h"
#include "ui/kit/boxes/AskWithRecharge.h"
#include "ui/kit/boxes/CommonRole.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"
#include "ui/kit/details/CardRuneDetailsWindow.h"
#include "ui/kit/navigation/OpenWindow.h"

using namespace deviltrials;

bool deviltrials::IsOld() {
  return OpenEvents::Instance().isOldDevil;
}
std::string deviltrials::Operation(std::string_view name) {
  // "Fight" becomes "bosstower.php?do=Fight" in the old form and "NewBoss.php?do=Fight" in the new
  // one.
  return fmt::format("{}.php?do={}", IsOld() ? "bosstower" : "NewBoss", name);
}
std::string deviltrials::Title() {
  return IsOld() ? "trials.titleOld" : "trials.titleNew";
}
std::string_view deviltrials::Currency() {
  // These words serve twice: as the key of the amount in the server's answer, and after "trials."
  // as the id of the currency's name. Changing one here needs both to follow.
  return IsOld() ? "TrialCoins" : "EvidenceGlory";
}

void DevilBuffButton::setCurrentBuff(const Json& gain) {
  const Json id = gain["GainId"];
  nobuff->Show(!id);
  // Without a gain the path is empty and the "no buff" mark stands in for the picture.
  ImgLoader::Show(bg, id ? "Imgs/anger/" + id.text() : "");
}

void DevilTrialsInterface::OnLoad(Navigation& navigation) {
  navigation.startLoading = true;
  m_title->stringID = Title();
  m_tokenName->stringID = IsOld() ? "ui_devilTrials_trialsStone" : "trials.medals";
  m_currencyName->stringID = fmt::format("trials.{}", Currency());
  m_buyMedals = !IsOld();
  for (std::size_t i = 0; i < m_teamNames.size(); ++i) m_teamNames[i]->Format({std::to_string(i + 1)});
  // Not waited for: OnLoad returns while the request is still on its way.
  RefalshInterface();
}

void DevilTrialsInterface::OnRefresh(Navigation&) {
  ShowBelongings();
  // The flag is cleared as it is read, so one change leads to one request.
  if (std::exchange(Changed, false)) RefalshInterface();
}

Task<> DevilTrialsInterface::RefalshInterface() {
  constexpr std::string_view kRaces[] = {"王国", "森林", "荒蛮", "地狱", "魔族"};
  const auto answer = co_await AskToOpen(this, Operation("Default"));
  // An answer that is no object becomes an empty one, so the lookups below still have an object to
  // read from.
  data = answer.Data().isObject() ? answer.Data() : Json::Object();
  const std::int64_t race = data["Race"].integer();
  m_layer->Format({data["CurrentLayer"].text()});
  // Races count from 1: 3 reads kRaces[2]. Outside 1 to 5 the name stays empty, and the array is
  // not read.
  m_race->Format({race >= 1 && race <= 5 ? Common::FillByKey(kRaces[race - 1]) : ""});
  m_endTime->text = fmt::format("{}: {}", Common::FillByKey("overTime"), data["OverDate"].text());
  for (std::size_t i = 0; i < m_teamHeads.size(); ++i) {
    // The first card of a team stands for it; a team without cards gets an empty picture path.
    const Json first = data["CardGroup"][std::to_string(i + 1)]["Cards"][0];
    ImgLoader::Show(m_teamHeads[i], first ? Common::GetCardHeadPath(first["CardId"].text()) : "");
  }
  ShowBoss();
  ShowBelongings();
}

void DevilTrialsInterface::ShowBoss() {
  const Json boss = data["CurrentBoss"];
  // The layer remains here if the boss is not found; otherwise his health replaces it below.
  m_bossPower->text = data["CurrentLayer"].text();
  const CardData* card = CardDataBase::Instance().GetCardForID(boss["BossCardId"].text());
  if (!card) return DebugLog::LogError("Could not find Boss.");
  const double left = boss["BossCurrentHp"].real(), full = boss["BossHp"].real();
  m_bossName->text = card->CardName();
  m_bossPower->text = fmt::format("{}/{}", left, full);
  // Without a full health there is nothing to divide by, so the bar is hidden. 300 of 1200 sets it
  // to 0.25, and values outside 0 to 1 are cut.
  m_bossHealth->object().Show(full > 0);
  if (full > 0) m_bossHealth->value = static_cast<float>(std::clamp(left / full, 0.0, 1.0));
  ImgLoader::Show(m_bossHead, Common::GetCardHeadPath(card->CardId()));
}

void DevilTrialsInterface::ShowBelongings() {
  m_tokens->text = data[IsOld() ? "TrialStone" : "GuardianMedal"].text();
  m_currency->text = data[Currency()].text();
  btn_buff->setCurrentBuff(data["CurrentGain"]);
}

// The answer has a record for each team that has fought. All are earned, whether they are watched or not.
Task<> DevilTrialsInterface::OnFightButton() {
  Once once(this, "fight");
  // The awards are booked while the answer is handled, before the first battle is shown, so
  // leaving the battles early loses none.
  const auto answer = co_await Act(this, Operation("Fight"), {}, [](const auto& fought) {
    for (const Json& record : fought.Data()) {
      const Json result = battle::ResultOf(record["data"], "");
      // A record that lacks either part is not booked.
      if (result.has("User") && result.has("Award")) battle::BookAward(result);
    }
  });
  if (!answer) co_return;
  // The list is held by the loop itself, since the loop waits between records.
  for (const Json records = answer.Data(); const Json& record : records) {
    const battle::End end =
        co_await battle::Fight(&BattleGroundBase::StartDevilTrialsBattle, GameServer::Response(record));
    // Ends the showing but not the method: the profile and the hub are still loaded below.
    if (!end.result) break;
    co_await OnTop(this);  // the result may have led to another window
  }
  UserData::RequestUserInfo();  // there may be a new level, and no battle takes a profile
  RefalshInterface();
}

Task<> DevilTrialsInterface::onQuickBattleClick() {
  // Booked with the answer, then shown, in the same order as for a fight.
  const auto answer = co_await Act(this, Operation("Sweep"), {}, ShowSweepResult::Book);
  if (!answer) co_return;
  ShowSweepResult::Show(answer.Data());
  RefalshInterface();
}

Task<> DevilTrialsInterface::OnClickBuyProp() {
  // A negative price would add cash when it is subtracted below, so it is raised to 0. The value
  // is kept from here on: the player pays what he was asked, even if `data` is replaced meanwhile.
  const std::int64_t price = std::clamp<std::int64_t>(data["Price"].integer(), 0, INT32_MAX);
  if (!co_await AskWithRecharge("Explorers_BuyRyzz", {std::to_string(price)})) co_return;
  // Names the new script directly, as OnLoad shows the purchase just for the new form.
  const auto answer = co_await Act(this, "NewBoss.php?do=BuyTrialStone", {},
                                   [price] { UserData::Info()->Gain("Cash", -price); });
  if (!answer) co_return;
  // The answer calls the count "TrialStone", but ShowBelongings reads "GuardianMedal" in the new
  // form. The price is stored for the next purchase, so no full load is needed.
  data.set("GuardianMedal", answer["TrialStone"].text());
  data.set("Price", answer["Price"].text());
  ShowBelongings();
}

void DevilTrialsInterface::OnUpdateGroupButton() {
  // The window gets the hub itself, not a copy of its data, because it sets Changed after saving a
  // team.
  OpenWindow(&DevilTrialsConfigure::Init, *this);
}
void DevilTrialsInterface::OnBuffButton() {
  // The data is handed over after opening, and just if a window was opened.
  if (auto* window = OpenWindow<DevilTrialsBuff>()) window->hubData = data;
}
void DevilTrialsInterface::OnExchangeButton() {
  if (auto* window = OpenWindow<DevilTrialsShop>()) window->hubData = data;
}
void DevilTrialsInterface::OnRankButton() {
  OpenWindow<DevilTrialsRanks>();
}
void DevilTrialsInterface::OnShopButton() {
  CardExchange::Show(CardExchange::Module::CardShop);
}

Task<> DevilTrialsInterface::OnRuleButton() {
  const std::string rules =
      IsOld() ? "ui_devilTrials_devilTrialsWordExplain" : "ui_devilTrials_devilTrialsWordExplainNew";
  (co_await UISystem::OpenBox<CommonRole>())->SetContent(Common::FillByKey(rules), m_title->text());
}

void DevilTrialsInterface::openDevilDetailInfo() {
  // Does nothing until the loaded data names a boss that the card table knows.
  if (const CardData* boss = CardDataBase::Instance().GetCardForID(data["CurrentBoss"]["BossCardId"].text()))
    CardRuneDetailsWindow::ShowBaseCard(boss);
}
