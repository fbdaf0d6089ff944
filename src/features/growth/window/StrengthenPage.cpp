/*
 * Lets the player choose how many levels to buy, previews the gain and the cost, and sends the
 * purchase. The choice is addLv: the buttons change it and redraw the preview, which also limits
 * it to what the coins can pay for. A success is booked onto the card, and then addLv starts again
 * from zero. If the network loses the answer, lostAt_ keeps the level of that moment, so that a
 * later RefreshPage can tell from a higher level that the purchase went through.
 */
#include "features/growth/window/StrengthenPage.h"

#include "core/GameClient.h"
#include "core/Session.h"
#include "data/player/AtLevel.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "data/static/Names.h"
#include "features/growth/result/Lookups.h"
#include "features/tutorial/Offers.h"
#include "net/Ask.h"
#include "platform/values/Numbers.h"
#include "ui/kit/boxes/GeneralBoxes.h"

static constexpr double kMarkSeconds = 2;  // the mark of success stands

std::vector<std::string> growth::UnlockedSkills(const CardData& card, int level, int target) {
  // The present level is excluded and the target included. A skill that unlocks at level 10 counts
  // on the way from 9 to 10, but not from 10 to 11.
  const auto passes = [&](int unlock) { return level < unlock && unlock <= target; };
  std::vector<std::string> skills;
  if (passes(CardData::m_cn32SkillLevel1)) skills.push_back(card.LockSkill1());
  if (passes(CardData::m_cn32SkillLevel2)) skills.push_back(card.LockSkill2());
  return skills;
}

// The tutorial hears of a success also when the player has left the page.
static void TellOfSuccess() {
  GuideSystem::OnEvent(GuideEvent::OnclickStrength);
  // The second event is tied to the session instead of the page, and comes after the time for
  // which the mark stands.
  GameClient::NextTick({&Session::Current(), [] { GuideSystem::OnEvent(GuideEvent::FinishStrengthCard); }},
                       kMarkSeconds);
}

void StrengthenPage::RefreshPage() {
  // With lostAt_ at 20 and the card now at 23, the lost purchase has been made, so the old choice
  // must not be offered again on top. At an unchanged level lostAt_ stays, and a later refresh can
  // still notice.
  if (lostAt_ && context->Level() > *lostAt_) {  // the server has done it all the same
    lostAt_.reset();
    addLv = 0;
    TellOfSuccess();
  }
  m_labLv->text = fmt::format("LV.{}", context->Level());
  UpdateCardPreviewInformation();
  SetStrengthenPageState();
}

int StrengthenPage::affordable() const {
  const auto& prices = context->m_strengAndWashData;
  // Zero while the prices or the player's data are absent, which also keeps the add button
  // disabled.
  if (!prices || !UserData::Info()) return 0;
  return prices->AffordableLevels(context->Level(), context->CurrentMaxLevel(), UserData::Info()->Coins());
}

void StrengthenPage::OnUpdateUserInfo() {
  // News of coins can arrive while the page has no card.
  if (context) UpdateCardPreviewInformation();
}

void StrengthenPage::UpdateCardPreviewInformation() {
  const auto& prices = context->m_strengAndWashData;
  const int level = context->Level(), target = level + addLv;
  const bool atCap = context->AtCap();
  // At the cap both values are the same, so no raise appears and the level tables are not
  // consulted.
  m_atk->ShowRaise(context->Attack(), atCap ? context->Attack() : AtLevel(base().AttackArray(), target));
  m_hp->ShowRaise(context->Hp(), atCap ? context->Hp() : AtLevel(base().HpArray(), target));
  m_labAddLv->text = addLv;
  m_labPreviewAddLv->text = fmt::format("+{}", addLv);
  m_consumeGold->Show(prices ? Json(prices->StrengthenCost(level, target)) : Json(), &UserInfo::Coins);
  // With coins for 5 levels the button stops at addLv 5. It is worked out anew at each redraw, so
  // new coins can enable it again.
  m_addBtn->interactable = addLv < affordable();
  m_subBtn->interactable = addLv > 0;

  std::vector<std::string> skills = growth::UnlockedSkills(base(), level, target);
  // Padded to two entries, one for each view. A view whose skill has no name is hidden, which also
  // clears away the skills of an earlier preview.
  skills.resize(2);
  for (const auto& [view, skill] : {std::pair(&*m_skill1, skills[0]), std::pair(&*m_skill2, skills[1])}) {
    const std::string name = NameOfSkill(skill);
    view->Show(!name.empty());
    view->Child("name")->Get<Label>()->text = name;
  }
}

void StrengthenPage::SetStrengthenPageState() {
  m_state1->Show(!context->AtCap());
  m_state2->Show(context->AtCap());
  // The button is hidden at the cap and for a card the player does not own. While the prices are
  // absent it is shown but disabled.
  m_confirmBtn->object().Show(!context->AtCap() && context->owned());
  m_confirmBtn->interactable = context->m_strengAndWashData != nullptr;
  m_autoBtn->interactable = context->m_strengAndWashData != nullptr;
}

void StrengthenPage::OnClickAutoBtn() {
  if (const int levels = affordable())
    addLv = levels;
  else
    AlphaBox::Tell("没有足够的金币");
  UpdateCardPreviewInformation();
}

void StrengthenPage::OnClickAddBtn() {
  GuideSystem::OnEvent(GuideEvent::OnclickAdd);
  ++addLv;
  UpdateCardPreviewInformation();
}

void StrengthenPage::OnClickSubBtn() {
  if (addLv > 0) --addLv;
  UpdateCardPreviewInformation();
}

Task<> StrengthenPage::OnClickConfirmBtn() {
  if (!context->owned() || !context->m_strengAndWashData) co_return;
  Once once(this, "confirm");  // until the mark of success has gone
  // The cost is fixed before the request, because the booking changes the level it is reckoned
  // from. At level 20 with addLv 3 it is the cost from 20 to 23.
  const growth::Price price{
      .coins = context->m_strengAndWashData->StrengthenCost(context->Level(), context->Level() + addLv)};
  const auto book = [price, grown = context](const GameServer::Response& answer) {
    price.Book();
    UserCardInfo& card = grown->m_userCardInfo;
    // The level comes from the answer, not from addLv; if the answer has none, the card keeps its
    // own. It is then written both to the player's data and to the card that this page shows.
    const int level = Narrow(answer["CardLevel"].integer(card.Level()));
    UserData::UpdateCard(card.UserCardId(), level, card.Exp());
    card.UpdateCardByCardGrowth(level, answer["UserCardId"].text(card.UserCardId()));
    UserData::RequestUserCards();
    TellOfSuccess();
  };
  const Form form{{"UserCardId", card().UserCardId()}, {"AddLevel", addLv}};
  const auto answer = co_await Act(this, "strengandwash.php?do=StrengCard", form, book);
  // A refusal from the server or a success clears the memory; a network error alone leaves the
  // outcome open.
  lostAt_ = answer.NetError() ? std::optional(context->Level()) : std::nullopt;
  if (!answer) co_return RefreshPage();

  // Reset before the redraw, or the preview would add the same levels again to the new one.
  addLv = 0;
  RefreshWindow();
  RefreshPage();
  m_strengthenSucceed->Show();
  co_await Seconds(kMarkSeconds);
  m_strengthenSucceed->Hide();
}
