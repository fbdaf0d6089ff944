/*
 * Drives the expedition's main window from a single answer of the server, kept in run_.
 * RequestStarExpeditionData stores that answer and then draws the frame, the state of the run and
 * the map from it. A reset, a ticket purchase or a fight ends by asking for the run again instead
 * of editing run_, so the parts of the window keep agreeing with each other. Season is taken from
 * the same answer, and the free functions pass it on to the mode's other windows.
 */
#include "features/expedition/StarExpeditionInterface.h"

#include "battle/Battle.h"
#include "core/GameClient.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/expedition/StarExpeditionRanking.h"
#include "features/expedition/StarExpeditionShops.h"
#include "features/expedition/team/StarExpeditionCardsRunesSet.h"
#include "features/expedition/team/StarExpeditionCreaTeam.h"
#include "net/Ask.h"
#include "net/Loading.h"
#include "platform/values/Numbers.h"
#include "ui/framework/AskToOpen.h"
#include "ui/framework/OnTop.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/AskWithRecharge.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"
#include "ui/kit/common/Ratio.h"
#include "ui/kit/details/CardRuneDetailsBox.h"
#include "ui/kit/navigation/OpenWindow.h"
#include "ui/kit/rewards/BonusShow.h"

namespace expedition {

int Season() {
  const auto* hub = UISystem::FindWindow<StarExpeditionInterface>();
  return hub ? hub->Season : 0;
}

CardRuneDetailsOptions DetailsOptions() {
  return {.seasonSpecific = Season(), .spellDescSpecialMode = true};
}

// The check matters after a wait for the server, by which time another window may have come to the
// top.
void Close(UIWindow& window) {
  if (window.isTopWindow()) UISystem::Backward(&window);
}

void StagePoint::Show(const StageOnMap& stage) {
  using enum StageOnMap::State;
  // Only x and y come from the map; the depth stays as the template set it.
  object().SetPosition({stage.place.x, stage.place.y, object().position().z});
  OK = stage.state == Passed;
  for (Mark* mark : {&Fight, &Effect, &Tip}) *mark = stage.state == Current;
  // The picture is set before pixelSize is read, because the size to fit is that of this stage's
  // picture.
  BG->path = "UIAtlas/StarExpedition/map/guanka" + stage.picture;
  const Vec2 pixels = BG->pixelSize();
  BG->SetSize(FitStagePicture(static_cast<int>(pixels.x), static_cast<int>(pixels.y), BG->size()));
  Common::setGrayColor(BG->object(), stage.state == Ahead);
}

}  // namespace expedition

void StarExpeditionInterface::OnLoad(Navigation& navigation) {
  navigation.startLoading = true;
  RequestStarExpeditionData();
}

void StarExpeditionInterface::OnEscape() {
  // One press closes one panel, the first in this order that is shown. The window itself is left
  // when none of them is.
  for (auto* panel : {&m_messageBoxStarExpedition, &rulsInfo, &obj_AllTheme, &m_ShowEnemies}) {
    if ((*panel)->shown()) return (*panel)->Hide();
  }
  Backward();
}

// Each change asks anew, also while an older answer is on its way.
Task<> StarExpeditionInterface::RequestStarExpeditionData() {
  constexpr const char* kLoad = "pve.php?do=Default";
  GameServer::Response answer;
  // The first answer decides whether the window opens at all, so it goes through AskToOpen. For
  // later ones the window is already there, and the Loading object lives to the end of its block,
  // which spans the wait.
  if (inited()) {
    const Loading loading(this);
    answer = co_await GameServer::Request(kLoad, {}, Asker::Player);
  } else {
    answer = co_await AskToOpen(this, kLoad);
  }
  if (!answer) co_return Backward();
  run_ = answer.Body;
  // The present Season is the fallback for an answer that names none. It has to be set before
  // ShowFrame, which picks the title by it.
  Season = Narrow(run_["ActSeason"].integer(Season));
  ShowFrame();
  ShowRun();
  Map();
}

// Shows what the window has with a run and without one.
void StarExpeditionInterface::ShowFrame() {
  const bool english = *GameClient::Instance().m_strLanguage == "en";
  m_stateName->Show(!english);
  m_roles[0]->Show(!english);
  m_roles[1]->Show(english);
  m_titles[0]->Show(Season < 1);
  m_titles[1]->Show(Season > 0);

  // The colour codes enclose just the tickets held: 3 of 5 becomes [64f0ff]3[-]/5.
  m_Tickets->text = fmt::format("[64f0ff]{}[-]/{}", run_["ticketNum"].integer(), run_["ticketMax"].integer());
  m_BP->text = run_["CurrentPoint"].text();
  m_stateDate->text = Common::FillByKey("Misterioso_FightingEnd") + run_["fightEndTime"].text();
  m_exchangeDate->text = Common::FillByKey("Misterioso_ExchangeEnd") + run_["actEnd"].text();
  // The label's parent is switched, so whatever surrounds the number goes with it. It takes both
  // the entry status and an EntryHP to show it.
  lifeNum->object().parent()->Show(OpenEntryStatus() && run_.has("EntryHP"));
  SetLifeNum(run_["EntryHP"].text(), run_["InitHP"].text());

  const UserInfo& player = *UserData::Info();
  ImgLoader::Show(m_texAvatar, Common::GetCardHeadPath(player.Avatar(), std::to_string(player.Sex())));
  m_playerName->text = player.NickName();
}

void StarExpeditionInterface::ShowRun() {
  // Two separate conditions: whether a run is open, and whether the fighting period lasts. The
  // begin button shows without a run but can be pressed only within the period.
  const bool open = isStarExpeditionBegin(), fightingPeriod = run_["figntStatus"].integer() == 1;
  m_beigin->object().Show(!open);
  m_beigin->interactable = fightingPeriod;
  // Stricter than open, which any openstatus but 0 satisfies: with 2, setcards can be pressed and
  // this button cannot.
  m_cardsConfig->interactable = open ? run_["openstatus"].integer() == 1 : fightingPeriod;
  setcards->interactable = open;
  m_fighting->Show(open);
  m_stateName->object().parent()->Show(open && fightingPeriod);
  statenull->Show(!open || !fightingPeriod);

  const std::string condition = run_["Condition"].text("0");
  // A Condition of "0", also the fallback, means that the stage sets none, and a general text
  // takes its place.
  m_stateRequire->text = !open              ? ""
                         : condition == "0" ? Common::FillByKey("StarExpeditionVector")
                                            : condition;
  const Json data = run_["data"];
  // FiveAliveNum 3 and FiveNum 5 give (3/5); without a run there is a dash.
  const auto survivors = [&](const char* alive, const char* all) {
    return open ? fmt::format("({}/{})", data[alive].text(), data[all].text()) : "-";
  };
  m_5s_RemainingCard->text = survivors("FiveAliveNum", "FiveNum");
  m_4s_RemainingCard->text = survivors("FourAliveNum", "FourNum");
  m_stateName->text = data["ThroughMissionNum"].text();
  // Without a run, HP serves as both figures, so the bar is full unless HP is 0.
  ShowSliderHP((open ? data["SurplusHp"] : run_["HP"]).integer(),
               (open ? data["HpInit"] : run_["HP"]).integer());
}

void StarExpeditionInterface::ShowSliderHP(std::int64_t hp, std::int64_t hpMax) {
  // A maximum of 0 counts as an empty bar and avoids the division.
  const float part = hpMax > 0 ? Ratio(hp, hpMax) : 0;
  m_labelHP->text = fmt::format("{}/{}", hp, hpMax);
  m_spriteHP->Show(part > 0);
  // Measured from the background and not from the bar itself, so repeated calls don't shrink it
  // further: 30 of 120 on a background 200 wide gives 50.
  m_spriteHP->SetSize({m_spriteHPBG->size().x * part, m_spriteHPBG->size().y});
}

void StarExpeditionInterface::Map() {
  ImgLoader::Show(m_mapBackGround,
                  fmt::format("UIAtlas/StarExpedition/map/ditu_{}", run_["mapId"].integer()));
  // Each answer draws the map again, so the old points must go first or they would pile up.
  m_enemyPointParent->DestroyChildren();
  for (const expedition::StageOnMap& stage : expedition::StagesOf(run_))
    m_enemyPoint->Create<expedition::StagePoint>(m_enemyPointParent.get()).Show(stage);
}

void StarExpeditionInterface::initMessageBoxStarExpedition(const std::string& score,
                                                           const std::string& stage) {
  m_labelrule->text = Common::FillByKey("StarExpedition_MessageBoxStarExpedition", {stage});
  m_lableNum->text = score;
  m_messageBoxStarExpedition->Show();
}

// The run

Task<> StarExpeditionInterface::OnBeginStarExpedition() {
  // Answered from run_, without a request, when no ticket is left.
  if (run_["ticketNum"].integer() < 1) co_return co_await AlphaBox::Tell("StarExpeditionNotIntilize3");
  const auto answer = co_await Act(this, "pve.php?do=StartPve");
  if (!answer) co_return;
  // Any status but 1 is reported as a lack of tickets.
  answer.Status() == 1 ? ChooseTeam(false) : MessageAfterBonuses("StarExpeditionLackofAdmissionTickets");
}

void StarExpeditionInterface::ChooseTeam(bool isPreset) {
  // The ids come from the last answer, and isPreset tells the team window which button led there.
  // The callback fetches the run anew, since run_ still holds the state before the team was
  // chosen.
  decks::Ids preset;
  for (const Json& card : run_["preCardGroup"]) preset.push_back(card["UserCardId"].text());
  OpenWindow(&StarExpeditionCreaTeam::Init, {this, [this] { RequestStarExpeditionData(); }}, isPreset,
             preset);
}

void StarExpeditionInterface::OnCardGroup() {
  OpenWindow(&StarExpeditionCardsRunesSet::Init, true);
}

Task<> StarExpeditionInterface::RequestConfigurationCard() {
  // The answer's content isn't used here; it just has to succeed before the window opens.
  if (co_await Ask(this, "pve.php?do=GetCardGroup")) OnCardGroup();
}

Task<> StarExpeditionInterface::OnFighting() {
  // No fight without a team that is set up: the card window opens first, and the message follows
  // it.
  if (run_["CardGroupStatus"].text() != "1") {
    OnCardGroup();
    co_return co_await AlphaBox::Tell("StarExpeditionNotIntilize2");
  }
  co_await battle::Fight(&BattleGroundBase::StartPVEBattle);
  // The fight changes the run, so it is asked for again, but not before both waits are over.
  co_await OnTop(this);
  RequestStarExpeditionData();
}

void StarExpeditionInterface::OnZDHF() {
  if (BattleGroundBase* window = battle::Open()) window->StartPVERecord("pve.php?do=GetRecord");
}

Task<> StarExpeditionInterface::OnStartReset() {
  if (!co_await AgreeCancelBox::Ask("StarExpeditioChizhi")) co_return;
  const auto answer = co_await Act(this, "pve.php?do=ResetPve");
  if (answer && answer.Status() == 1) RequestStarExpeditionData();
}

Task<> StarExpeditionInterface::OnClickAddCnt() {
  // Copied before the waits, so the price that the player agrees to is also the one deducted, even
  // if a newer answer replaces run_ meanwhile.
  const std::int64_t price = run_["TicketExpand"].integer(), left = run_["surplus"].integer();
  const std::vector terms{std::to_string(price), std::to_string(left)};
  if (!co_await AskWithRecharge("StarExpeditionBuyTickets", terms)) co_return;
  if (left < 1) co_return co_await AlphaBox::Tell("StarExpeditionBuyTicketsMaxNumber");
  if (co_await Act(this, "pve.php?do=BuyTicket", {}, [price] { UserData::Info()->Gain("Cash", -price); }))
    RequestStarExpeditionData();
}

// Other windows

void StarExpeditionInterface::OnRanking() {
  OpenWindow<StarExpeditionRanking>();
}

void StarExpeditionInterface::OnPauseReward() {
  // OpenWindow may return null, hence the check before the title is set.
  if (auto* exchange = OpenWindow<StarExpeditionJiangli>()) exchange->ShowTitle(Season > 0);
}

void StarExpeditionInterface::OnShop() {
  // The store needs an open run; the exchange above doesn't.
  if (!isStarExpeditionBegin()) return MessageAfterBonuses("StarExpeditionNotIntilizeForShop");
  if (auto* store = OpenWindow<StarExpeditionSecretStore>()) store->ShowTitle(Season > 0);
}

void StarExpeditionInterface::OnAllTheme() {
  obj_AllTheme->Show(OpenEntryStatus());
  if (!OpenEntryStatus()) AlphaBox::Tell("CardGrowth_Notyetopen");
}

void StarExpeditionInterface::OnLinkClicked(const std::string& linkText) {
  // The themes in the enemy panel send their clicks up to here, as "skill:" followed by the id.
  CardRuneDetailsBox::Open(linkText);
}

void StarExpeditionInterface::MessageAfterBonuses(const char* id) {
  // The callback keeps the bare pointer beyond this call, so id has to be a string literal, as it
  // is at both callers.
  BonusShow::Show({this, [id](int) { AlphaBox::Tell(id); }});
}
