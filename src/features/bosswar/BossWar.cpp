/*
 * Runs the boss's main window: NetSGetBoss loads the record into boss_, and ShowBoss and setHp
 * draw it. OnFight has the server accept a fight, restarts the cooldown and hands the waiting to
 * m_waiter, whose report leads to NetSGetFightData, where the battle is played and booked. The
 * ranking and the automatic fights get what they need from boss_ and the fields beside it, so
 * these are as old as the last answer.
 */
#include "features/bosswar/BossWar.h"

#include "battle/Battle.h"
#include "core/DebugLog.h"
#include "core/Once.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "data/static/CardDataBase.h"
#include "features/bosswar/AutoBossInterface.h"
#include "features/bosswar/BossWarRanks.h"
#include "features/store/Offers.h"
#include "net/Ask.h"
#include "net/Loading.h"
#include "platform/motion/Tween.h"
#include "platform/values/Numbers.h"
#include "platform/values/Text.h"
#include "ui/framework/AskToOpen.h"
#include "ui/framework/OnTop.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/common/Ratio.h"
#include "ui/kit/details/CardRuneDetailsWindow.h"
#include "ui/kit/navigation/OpenWindow.h"

namespace {

// The questions come about 10, 20 and so on up to 60 seconds after the start, plus the time that
// the answers take.
constexpr bosswar::FightWaiter::Patience kAMinute{.first = 10, .interval = 10, .polls = 6};
constexpr std::string_view kStillFighting = "7", kBossGone = "7";  // failures of a fight, and of a purchase

int SecondsOf(const Json& value) {
  return Narrow(value.integer());
}

}  // namespace

void FeebleCard::SetCard(const std::string& cardId) {
  const CardData* card = CardDataBase::Instance().GetCardForID(cardId);
  object().Show(card);
  if (!card) return;
  // The card object is made once and filled again on later calls. An unknown id hides the
  // component before this point, and the earlier card object stays as it was.
  if (!cardObject) cardObject = CardObject::Create(CardObject::Type::Head, m_tranCardParent.get());
  if (cardObject->touch) cardObject->touch->Enable(false);
  cardObject->Init(card);
  cardObject->showWait = false;
  m_labelName->text = card->CardName();
}

void FeebleCard::OnClick() {
  if (cardObject) CardRuneDetailsWindow::ShowBaseCard(cardObject->baseCardData());
}

void BossWar::OnLoad(Navigation& navigation) {
  navigation.startLoading = true;
  // The full width has to be taken before the first answer, because setHp shortens this same
  // sprite and reckons each new width from the full one.
  m_fHaemalLength = m_haemalTrans->size().x;
  NetSGetBoss();
}

void BossWar::OnEscape() {
  // One panel is closed at a time: the breach panel first, then the rules, and the window itself
  // when neither is shown.
  if (m_pobjBreath->object().shown()) return m_pobjBreath->OnClose();
  m_objRulePanel->object().shown() ? m_objRulePanel->OnClose() : OnClickClose();
}

// The boss

Task<> BossWar::NetSGetBoss() {
  const auto answer = co_await AskToOpen(this, "boss.php?do=GetBoss");
  boss_ = answer["Boss"];
  m_n32MyHonor = answer["MyHonor"].integer();
  m_labelMyHonor->text = answer["MyHonor"].text();
  m_labelbreachLevel->text = answer["LevelInfo"]["Level"].text();
  m_labelbreachUpDamage->text = answer["LevelInfo"]["HpMax"].text();
  m_labelbreachUpAttack->text = answer["LevelInfo"]["AtkAdd"].text();
  m_labelCash->Show(answer["Cash"], &UserInfo::Cash);
  m_labelGold->Show(answer["Coins"], &UserInfo::Coins);
  m_TimeCount->setTime(SecondsOf(answer["CanFightTime"]));
  m_BossOverTime->SetCallback({this, [this] { m_flight->Hide(); }});
  m_BossOverTime->setTime(SecondsOf(answer["BossFleeTime"]));
  // Comes after the flee time is set, since setHp reads m_BossOverTime to decide whether m_flight
  // is shown.
  ShowBoss();
}

void BossWar::ShowBoss() {
  setHp(boss_["BossCurrentHp"].integer(), boss_["BossHp"].integer());
  int index = 0;
  for (const Ref<FeebleCard>& weak : m_FeebleCards) weak->SetCard(boss_["FeebleCardId"][index++].text());

  const CardData* card = CardDataBase::Instance().GetCardForID(boss_["BossCardId"].text());
  // For a card that the table lacks, the name and picture stay as they were, though the HP and the
  // weak cards are already new.
  if (!card) return;
  m_labelBossName->text = card->CardName();
  m_texBoss->path = "UIAtlas/bossWar/img_bossPhoto_" + card->CardId();
  Tween::Alpha(m_texBoss, 1, 1).from(0);
}

void BossWar::setHp(std::int64_t cur, std::int64_t max) {
  // With 30 of 120 HP the part is a quarter, and so is the bar's width. A maximum of 0 gives an
  // empty, hidden bar instead of a division by zero.
  const float part = max > 0 ? Ratio(cur, max) : 0;
  m_labelHP->text = fmt::format("{}/{}", cur, max);
  m_haemalTrans->Show(part > 0);
  m_haemalTrans->SetSize({m_fHaemalLength * part, m_haemalTrans->size().y});
  m_spriteOver1->Show(cur < 1);
  m_spriteOver3->Show(cur >= 1);
  m_flight->Show(cur >= 1 && m_BossOverTime->NowTime() > 0);
  if (cur < 1) UserData::Info()->SetBoss(false);
}

void BossWar::OnBossHPChange(const std::string& hp) {
  // Text that is no whole number, or a negative one, changes nothing. The maximum still comes from
  // the last record, as only the current HP is told here.
  if (const auto cur = Text::Whole(hp); cur && *cur >= 0) setHp(*cur, boss_["BossHp"].integer());
}

void BossWar::OnClickBoss() {
  CardRuneDetailsWindow::ShowUserCard(UserCardInfo(
      UserCardInfo::Values{.userCardId = "0", .baseCardId = boss_["BossCardId"].text(), .level = BossLevel}));
}

Task<> BossWar::OnBreach() {
  const Once once(this, "breach");
  const auto answer = co_await GameServer::Request("boss.php?do=BreakLevel", {}, Asker::Player);
  // A refusal leaves the panel as it is. After a purchase that means an open panel without an
  // offer, where the next click asks again.
  if (!answer) co_return;
  m_pobjBreath->Init(answer.Data());
  m_pobjBreath->Open();
}

// Fights

Task<> BossWar::OnFight() {
  const Once once(this, "fight");
  if (ask::OnlyLearns(this)) co_return;
  const Loading loading(this);
  const auto answer = co_await bosswar::StartFight(Session::Current(), this);
  if (!answer) {
    if (answer.ErrorType() == kStillFighting) DebugLog::Log("in wait");
    co_return;
  }
  m_TimeCount->setTime(SecondsOf(answer["CanFightTime"]));
  // A failed request or an unexpected status ends the asking at once, yet the chat may still bring
  // the callback later. After six answers of "computing" the chat's word no longer counts either.
  co_await m_waiter->Wait(kAMinute, {this, [this] { NetSGetFightData(); }});
}

// The chat may tell of the fight when the player has long stopped waiting for it.
Task<> BossWar::NetSGetFightData() {
  co_await OnTop(this);
  // BookFight needs the result of the battle, so the coins and experience are booked only when the
  // battle has ended.
  bosswar::BookFight((co_await battle::Fight(&BattleGroundBase::StartBossBattle)).result);
}

void BossWar::OnBuyTime() {
  UserData::RequestBuyTime(UserData::ECoolTimeType::BossTime, m_TimeCount->until());
}

void BossWar::OnBuyBossTime(const GameServer::Response& answer) {
  // A purchase ends the wait on the spot, without loading the boss again.
  if (answer) return m_TimeCount->setTime(0);
  if (answer.ErrorType() == kBossGone) UserData::Info()->SetBoss(false);
}

void BossWar::OnClickAutoBattle() {
  if (!UserData::Info()->isCardUser()) {
    AlphaBox::Tell("notOpenAutoClearMaze");
    return;
  }
  m_waiter->Forget();  // from now on the chat speaks of other fights
  // The remaining cooldown goes along, so the automatic fights start from the same wait that this
  // window shows.
  OpenWindow(&AutoBossInterface::Init, boss_["BossCardId"].text(), m_TimeCount->NowTime());
}

// Other windows

void BossWar::OnRanking() {
  OpenWindow(&BossWarRanks::Init, m_n32MyHonor, boss_);
}

void BossWar::OnStore() {
  TreasureShopWindow::Show(TreasureShopWindow::Module::GiftPack);
}

void BossWar::OnCardGroup() {
  UISystem::CreateWindow("GUI/CardGroup/CardGroup");
}
