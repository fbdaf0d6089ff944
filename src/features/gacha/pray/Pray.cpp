/*
 * Runs the window of pools: it loads them, shows the chosen one and starts a draw. Load puts the
 * answer into the shared PrayData, which ShowPool, PT and ResultsWait then read, so it must be
 * stored before they run. pool_ holds the pool on view, and the price on a button and the price
 * asked for both come from PaymentFor on it. A confirmed draw is handed to PrayDrawCard, while
 * results that still wait open PrayResult instead.
 */
#include "features/gacha/pray/Pray.h"

#include "core/AudioSystem.h"
#include "data/player/UserCardInfo.h"
#include "data/player/UserData.h"
#include "data/static/CardDataBase.h"
#include "features/gacha/PrayData.h"
#include "features/gacha/pray/PrayDetails.h"
#include "features/gacha/pray/PrayDrawCard.h"
#include "features/gacha/pray/PrayHistory.h"
#include "features/gacha/results/PrayResult.h"
#include "features/gacha/shops/PrayShop.h"
#include "features/gacha/shops/PtExchangeBox.h"
#include "features/palace/Offers.h"
#include "features/store/Offers.h"
#include "net/Ask.h"
#include "ui/framework/AskToOpen.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/CommonRole.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"
#include "ui/kit/details/CardRuneDetailsWindow.h"
#include "ui/kit/items/PropConsumeBox.h"
#include "ui/kit/lists/FillGrid.h"
#include "ui/kit/navigation/OpenWindow.h"

using gacha::Draw;
using gacha::Payment;

void PrayTabImg::Init(const Json& pool, bool chosen) {
  type_ = pool["Type"].text();
  m_selected = chosen;
  ImgLoader::ShowWeb(*m_texture, pool["IconUrl"].text());
}

void Pray::OnLoad(Navigation& navigation) {
  navigation.startLoading = true;
  PrayData& data = PrayData::Instance();
  // With no type chosen, FindPool falls back to the first pool.
  data.PrayType.clear();
  data.pendingFailed = false;
  data.UserDefaultData = {};  // it may have been changed on another device
  // Not awaited, so Load does not depend on it; NeedDefaults can ask again if this fails.
  data.UserDefaultDecompose();
  Load();
}

void Pray::OnRefresh(Navigation&) {
  AudioSystem::SetDisableBGM(false);
  Load();
}

// Tickets, perhaps: stones are counted by the profile.
void Pray::OnPurchaseArrived() {
  if (isTopWindow()) Load();
}

Task<> Pray::Load() {
  const auto answer = co_await AskToShow(this, "Inori.php?do=GetInoriInfo");
  if (!answer) co_return ask::OnLostAct(nullptr);  // else spent tickets are offered, and stones taken
  // Without a pool there is nothing to show, so the window goes back before PrayAllData is
  // replaced.
  if (answer["Inori"].empty()) {
    UISystem::Backward(this);
    co_return;
  }
  PrayData& data = PrayData::Instance();
  data.PrayAllData = answer.Data();
  UserData::Info()->Correct(answer);
  m_labPoints->text = answer["Points"].text();
  m_labLucky->text = answer["LucyNum"].text("0");
  // The same type again, so a reload keeps the chosen tab if its pool still exists.
  ShowPool(data.PrayType);
  // After a failure the results do not open by themselves, or each return here would bring them up
  // again.
  if (ResultsWait() && !data.pendingFailed) OpenWindow<PrayResult>();
}

bool Pray::ResultsWait() {
  return PrayData::Instance().PrayAllData["AwardInfoType"].text() == "2";
}

void Pray::ShowPool(const std::string& type) {
  PrayData& data = PrayData::Instance();
  pool_ = gacha::FindPool(data.PrayAllData, type);
  // Taken from the pool found, which may not be the one asked for, and set before the tabs compare
  // against it.
  data.PrayType = pool_["Type"].text();
  FillGrid(m_gridTabs, m_tab, data.PrayAllData["Inori"],
           [&](PrayTabImg& tab, const Json& pool) { tab.Init(pool, pool["Type"].text() == data.PrayType); });

  m_stoneCounter->Show(gacha::TakesStones(pool_));
  m_ticketCounter->Show(gacha::TakesTickets(pool_));
  if (gacha::TakesTickets(pool_)) Common::LoadPropImg(pool_["PropId"].text(), m_texTicket);
  m_labTickets->text = pool_["UserPropNum"].text();
  m_gridCounters->Reposition();
  // Draw::Once and Draw::Ten serve as the indices 0 and 1 of the price labels and pictures.
  for (Draw draw : {Draw::Once, Draw::Ten}) {
    const Payment payment = PaymentFor(draw);
    m_labPrices[static_cast<int>(draw)]->Show(payment.price, payment.purse);
    Common::LoadPropImg(payment.picture, m_texPrices[static_cast<int>(draw)]);
  }

  m_endDate->Show(data.PrayType != "1");  // the standing pool
  m_labEndDate->text = pool_["OverDate"].text();
  m_ptPanel->Show(pool_["PTStatus"].text() == "1");
  m_labPT->text = PT();

  const Json featured = pool_["UrlCardId"];
  // A second featured card needs room, so the first one moves from x 288 to 162.
  m_featured[0]->SetPosition(featured.size() > 1 ? Vec3{162, -108, 0} : Vec3{288, -130, 0});
  for (std::size_t i = 0; i < m_featured.size(); ++i) {
    // Places beyond the end of the list are hidden.
    m_featured[i]->Show(i < featured.size());
    m_featuredCards[i]->Init(CardDataBase::Instance().GetCardForID(featured[i]["CardId"].text()));
  }
  ImgLoader::ShowWeb(*m_texBanner, pool_["ImageUrl"].text());
}

Payment Pray::PaymentFor(Draw draw) const {
  return gacha::PaymentFor(pool_, *UserData::Info(), draw);
}

std::int64_t Pray::PT() const {
  // PT is counted apart for each pool, under its type.
  return PrayData::Instance().PrayAllData["PT"][pool_["Type"].text()].integer();
}

Task<> Pray::AskToDraw(Draw draw) {
  if (ask::OnlyLearns(this)) co_return;
  if (ResultsWait()) co_return void(OpenWindow<PrayResult>());  // the server wants them received first
  const Payment payment = PaymentFor(draw);
  // Copied before the box is awaited, so the draw goes to the pool the player was asked about even
  // if a reload changes pool_ meanwhile.
  const std::string type = pool_["Type"].text();
  // Only a pool that takes tickets alone gets here, when they are too few.
  if (payment.press == Payment::Nothing) co_return;
  // Stones are short, so the box offers the shop instead of a draw.
  if (payment.press == Payment::OfferStones) {
    if (co_await PropConsumeBox::Ask(Common::FillByKey("EvilWave_LackProp"),
                                     {.yes = Common::FillByKey("HD_confirm")}))
      OnClickShop();
    co_return;
  }
  if (co_await PropConsumeBox::Ask(
          Common::FillByKey("Pray_ConcumesTips", {std::to_string(payment.price)}),
          {.prop = payment.picture, .yes = Common::FillByKey("Use"), .hasAnimation = true}))
    OpenWindow(&PrayDrawCard::Init, type, draw, PropConsumeBox::SkipsAnimation());
}

// A featured card with a new skill is shown evolved and at Card_Level_Max; without one it is
// passed on with level 0.
void Pray::ShowFeatured(int index) {
  const Json card = pool_["UrlCardId"][index];
  const std::string skill = card["SkillNew"].text();
  CardRuneDetailsWindow::ShowUserCard(
      UserCardInfo(UserCardInfo::Values{.baseCardId = card["CardId"].text(),
                                        .level = skill.empty() ? 0 : Common::Card_Level_Max,
                                        .isEvolution = !skill.empty(),
                                        .newSkill = skill,
                                        .contractSkill = card["ContractCondition"].text()}));
}

void Pray::OnClickPointDetailsl() {
  gacha::ShowItemInfo(gacha::kPointsItem);
}

void Pray::OnClickTicketDetailsl() {
  gacha::ShowItemInfo(pool_["PropId"].text());
}

void Pray::OnClickNewCurrencyDetailsl() {
  EndlessPalaceControl::ShowObjInfo(Common::FillByKey("Award_88"), Common::FillByKey("Award_88_Describe"));
}

void Pray::OnClickLuckyDetailsl() {
  EndlessPalaceControl::ShowObjInfo(Common::FillByKey("HD_maze_luck"),
                                    Common::FillByKey("Pray_LuckyDescribe"));
}

void Pray::OnClickShop() {
  TreasureShopWindow::Show(TreasureShopWindow::Module::InoriStone);
}

void Pray::OnClickPrayShop() {
  OpenWindow<PrayShop>();
}

void Pray::OnClickPtExchange() {
  // The box gets the points and dates of the answer loaded last; nothing is asked for again here.
  OpenWindow(&PtExchangeBox::Init, pool_["Type"].integer(), PT(),
             pool_["StartDate"].text() + "--" + pool_["OverDate"].text());
}

Task<> Pray::OnClickHistory() {
  auto box = co_await UISystem::OpenBox<PrayHistory>();
  // Init has to wait until OpenBox has delivered the box.
  box->Init();
}

Task<> Pray::OnClickPrayDetails() {
  auto box = co_await UISystem::OpenBox<PrayDetails>();
  box->Init(pool_["Type"].integer());
}

Task<> Pray::OnRole() {
  return CommonRole::Show(6);
}
