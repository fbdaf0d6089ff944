/*
 * Sells a card two kinds of growth, soul fetters and grace from god, each from an offer that the
 * server sends. A tab draws the offer at hand or fetches the first one, and isSoulSworn tells
 * price, the confirm button and Refresh which of the two is meant. A purchase marks its offer as
 * outdated, so a new one must be fetched before the next purchase. Reveal also sets isEnchantOver
 * before it opens its window; when the page is back on top, Refresh uses up that flag to show the
 * result instead of asking for an offer.
 */
#include "features/growth/window/SoulLiberatePage.h"

#include "data/player/UserData.h"
#include "data/static/Names.h"
#include "features/growth/result/GraceFromGodItem.h"
#include "features/growth/result/Lookups.h"
#include "features/growth/result/StrengthenResult.h"
#include "net/Ask.h"
#include "platform/values/Numbers.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/details/CardRuneBornWindow.h"
#include "ui/kit/items/EnhanceMaterial.h"
#include "ui/kit/lists/FillGrid.h"
#include "ui/kit/navigation/OpenWindow.h"
#include "ui/kit/rewards/AwardTypes.h"
#include "ui/kit/rewards/CommonReward.h"

namespace {

std::string CampName(int camp) {
  return UserData::FindForID(std::to_string(camp)).Name();
}

// "12_1" is card 12, which the player has.
void ShowRelation(Object& item, const Json& entry) {
  // Resizing to two pieces keeps pieces[1] valid for an entry without an underscore. "12_0" shows
  // the mask over card 12, and "12_1" hides it.
  std::vector<std::string> pieces = Text::Split(entry.text(), "_");
  pieces.resize(2);
  item.Child("AwardItem")
      ->Get<CommonReward>()
      ->Init(Json::Object({{"AwardType", award::kCard}, {"AwardValue", pieces[0]}}), false);
  item.Child("card_name")->Get<Label>()->text = NameOfCard(pieces[0]);
  item.Child("mask")->Show(pieces[1] == "0");
}

}  // namespace

// Offers

void SoulLiberatePage::OnSoulPage() {
  // An offer at hand is drawn again without a request, even an outdated one. Without an offer the
  // sub-page switches when the answer has come, because the switch happens in OnSoulSwornRefresh.
  CardSworn.data ? OnSoulSwornRefresh() : void(ShowSelectCard());
}
void SoulLiberatePage::OnGodPage() {
  CardGodSworn.data ? OnGraceFromGodRefresh() : void(ShowSelectGodCard());
}

Task<> SoulLiberatePage::ShowSelectCard() {
  onSoulSwornResd(co_await Ask(this, std::string(kGetOffer), {{"userCardId", card().UserCardId()}}));
}
Task<> SoulLiberatePage::ShowSelectGodCard() {
  // If this fails, no offer is requested and the page stays as it was.
  if (!co_await decks::NeedCamps(this)) co_return;
  onGraceFromGodResd(
      co_await Ask(this, "GodGrace.php?do=GetUserCardGodGrace", {{"userCardId", card().UserCardId()}}));
}

void SoulLiberatePage::onSoulSwornResd(const GameServer::Response& answer) {
  if (!answer) return;
  // Replacing the whole Offer also sets outdated back to false, which is what washCard checks
  // after its request. A failed answer leaves both the data and the flag alone.
  CardSworn = {answer.Data()};
  OnSoulSwornRefresh();
}
void SoulLiberatePage::onGraceFromGodResd(const GameServer::Response& answer) {
  if (!answer) return;
  CardGodSworn = {answer.Data()};
  OnGraceFromGodRefresh();
}

growth::Price SoulLiberatePage::price() const {
  return growth::Price::Of(isSoulSworn ? CardSworn.data["AtkHpInfo"] : CardGodSworn.data["cardGraceInfo"]);
}

// Drawing

void SoulLiberatePage::ShowSubPage(bool soul) {
  // This must be set before price() is called below, since price() picks the offer by it.
  isSoulSworn = soul;
  for (const auto* pair : {&m_pageList, &m_btnList, &m_tabList}) {
    pair->at(0)->Show(soul);
    pair->at(1)->Show(!soul);
  }
  price().Show(*m_coins, *m_cash, itemList);
}

void SoulLiberatePage::OnSoulSwornRefresh() {
  ShowSubPage(true);
  const Json info = CardSworn.data["AtkHpInfo"];
  // The server sends the present value and the raise separately: Attack 500 with AddAtk 30 is
  // shown as 500 to 530.
  const auto show = [&](PropertyItem& row, const char* value, const char* raise) {
    const std::int64_t now = Narrow(CardSworn.data[value].integer());
    row.ShowRaise(now, now + Narrow(info[raise].integer()));
  };
  m_labLevel->text = fmt::format("LV{}", card().Level());
  show(*m_atkProp, "Attack", "AddAtk");
  show(*m_hpProp, "HP", "AddHp");
  FillGrid(m_gridRelation, m_relationItem, info["RelationCards"],
           [](Object& item, const Json& entry) { ShowRelation(item, entry); });
}

void SoulLiberatePage::OnGraceFromGodRefresh() {
  ShowSubPage(false);
  m_labCurCamp->text = CampName(card().GodGraceCamp());
  // The choice is emptied before the grid is filled, so one that OnSelectTab makes during the
  // filling is kept. While it is empty, sureWash refuses to buy.
  m_labNextCamp->text = selectCamp = selectCampName = "";
  FillGrid(m_gridCamp, m_campItem, CardGodSworn.data["cardGraceInfo"]["Camps"],
           [this](GraceFromGodItem& tab, const Json& camp, int index) {
             tab.OnSelectTab(false);
             tab.Init(camp.text(), {this, &SoulLiberatePage::OnSelectTab}, std::to_string(index), index == 0);
           });
}

void SoulLiberatePage::OnSelectTab(GraceFromGodItem* tab) {
  for (auto* each : m_gridCamp->object().AllBelow<GraceFromGodItem>()) each->OnSelectTab(each == tab);
  selectCamp = tab->id;
  m_labNextCamp->text = selectCampName = tab->Campname;
}

// Buying

void SoulLiberatePage::OnClickConfirmBtn() {
  isSoulSworn ? washCard() : sureWash();
}

Task<> SoulLiberatePage::washCard() {
  // After a purchase the old price no longer holds. If outdated is still set after the request, no
  // new offer has come and nothing is bought; otherwise the player has to accept first.
  if (CardSworn.outdated) {
    co_await ShowSelectCard();
    if (CardSworn.outdated || !co_await growth::Price::IsAccepted()) co_return;
  }
  // The price is copied into the booking before the request goes out, so a newer offer that
  // arrives meanwhile cannot change what is booked.
  const auto answer = co_await Act(this, "SoulFetters.php?do=UpgradeCardSoulFetters",
                                   {{"userCardId", card().UserCardId()}}, [paid = price()] {
                                     paid.Book();
                                     UserData::RequestUserCards();
                                   });
  // The booking above requests the cards itself; this branch requests them after a failure.
  answer ? Reveal(CardSworn) : void(UserData::RequestUserCards());
}

Task<> SoulLiberatePage::sureWash() {
  if (CardGodSworn.outdated)
    co_return co_await ShowSelectGodCard();  // nobody buys at a price that was not shown
  if (selectCamp.empty()) co_return co_await AlphaBox::Tell("GracefromGod_NotSelectCamp");
  if (Text::Whole(selectCamp) == card().GodGraceCamp())
    co_return co_await AlphaBox::Tell("GracefromGod_CampRepetition", {selectCampName});
  // Kept now because the booking gives the card its new camp, and showCampResult needs the name of
  // the one it left.
  oldCampName = CampName(card().GodGraceCamp());
  const Form form{{"userCardId", card().UserCardId()}, {"Camp", selectCamp}};
  // The price, the camp and the card's context are taken before the question is asked, as is the
  // form. What is bought thus matches what the player was asked, even if the selection changes in
  // between.
  const auto book = [paid = price(), camp = selectCamp, grown = context] {
    paid.Book();
    grown->ChangeCard([&](UserCardInfo& card) { growth::SetCamp(card, camp); });
    UserData::RequestUserCards();  // its soul mark changes, too
  };
  if (!co_await AgreeCancelBox::Ask("GracefromGod_SecondConfirmation", {selectCampName})) co_return;
  if (co_await Act(this, "GodGrace.php?do=UpgradeCardGodGrace", form, book)) Reveal(CardGodSworn);
}

void SoulLiberatePage::Reveal(Offer& bought) {
  bought.outdated = isEnchantOver = true;
  RefreshWindow();
  if (auto* reveal = OpenWindow<CardRuneBornWindow>()) reveal->InitEnchant(card());
}

// Results

void SoulLiberatePage::Refresh() {
  // The flag is cleared as it is read, so the result is shown once. The next time the page comes
  // back on top, a new offer is requested.
  if (std::exchange(isEnchantOver, false)) {
    isSoulSworn ? showWashResult() : void(showCampResult());
  } else {
    isSoulSworn ? ShowSelectCard() : ShowSelectGodCard();
  }
}

void SoulLiberatePage::showWashResult() {
  // The offer that was bought is still in CardSworn, with the values from before the purchase.
  // Fetching a new one before this point would show the wrong raise.
  const Json info = CardSworn.data["AtkHpInfo"];
  OpenWindow(&StrengthenResult::SoulSwornCard, card().UserCardId(), info["AddAtk"].integer(),
             info["AddHp"].integer(), CardSworn.data["Attack"].integer(), CardSworn.data["HP"].integer());
}

// The result shows the card as the server has it now.
Task<> SoulLiberatePage::showCampResult() {
  UserData::RequestUserCardGroup();
  if (co_await Ask(this, UserData::RequestUserCards)) {
    OpenWindow(&StrengthenResult::CardCamp, card().UserCardId(), oldCampName, selectCampName);
  } else {
    // Without fresh cards no result is shown. The page is redrawn from the old offer, which is
    // still outdated, so the next confirmation fetches a new one first.
    OnGraceFromGodRefresh();
  }
}
