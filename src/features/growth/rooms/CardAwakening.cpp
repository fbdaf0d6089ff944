/*
 * Runs the awakening panel: the player picks a target and a copy as material, may look at a
 * preview, and then awakens the target at the cost of the copy. Which cards can awaken comes from
 * the server and is kept in cardId_list, which the target picker needs. The preview and the real
 * awakening get an answer of the same form and both open the result through ShowResult; the real
 * one first books the change and plays the reveal.
 */
#include "features/growth/rooms/CardAwakening.h"

#include "data/player/UserData.h"
#include "data/static/CardData.h"
#include "data/static/SkillDataBase.h"
#include "features/growth/result/StrengthenResult.h"
#include "features/growth/rooms/RoomRules.h"
#include "net/Ask.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/navigation/OpenWindow.h"

namespace {

// The answer holds the new skill as an id and the levels as text. The old skill is passed apart,
// because the two callers read it differently.
void ShowResult(const std::string& id, std::string_view oldSkill, const Json& change) {
  const SkillDataBase& skills = SkillDataBase::Instance();
  OpenWindow(&StrengthenResult::CardAwekening, id, skills.GetSkillData(oldSkill),
             skills.GetSkillData(change["newSkill"].text()), change["oldAwakingLevel"].text(),
             change["newAwakingLevel"].text());
}

}  // namespace

void CardAwakening::init() {
  AskCards();
}

// The list is replaced only by a good answer, so a failed request leaves it as it was and
// OnClickSelectCard can ask again.
Task<bool> CardAwakening::AskCards() {
  auto answer = co_await GameServer::Request("awakingCard.php?do=GetAwakingCard", {}, Asker::Player);
  if (answer) cardId_list = answer["AwakingCardInfos"];
  co_return answer.Success();
}

Task<> CardAwakening::OnClickSelectCard() {
  if (!cardId_list && !co_await Ask(this, [this] { return AskCards(); })) co_return;
  PickCard(m_SelectData, [panel = Ref<CardAwakening>(this)](const std::string& id, bool decksOnly) {
    const UserCardInfo card = growth::ListedCard(id, decksOnly);
    // The list is keyed by the id of the card in the table, not by that of the player's copy.
    return growth::CanAwaken(card) && panel->cardId_list.has(card.CardId());
  });
}

bool CardAwakening::OnCanShow_Material(const UserCardInfo& card) const {
  return growth::IsAwakeningMaterial(card, target());
}

// A card without a table entry is not kept; OnButtonAwaken takes the name for its question from
// that entry.
bool CardAwakening::KeepsTarget(const UserCardInfo& card) const {
  return card.BaseCard() && card.Level() >= CardData::MaxLevel;
}

bool CardAwakening::KeepsMaterial(const UserCardInfo& card) const {
  return card.CardId() == target().CardId();
}

Task<> CardAwakening::OnButtonPreview() {
  if (!HasBoth()) co_return;
  const std::string id = First(m_SelectData);
  auto answer = co_await Ask(this, "awakingCard.php?do=GetUserAwakingCard", {{"userCardId", id}});
  // Nothing has changed on the server, so the result opens at once, without reveal or booking.
  if (answer) ShowResult(id, answer["oldSkill"].text(), answer.Data());
}

Task<> CardAwakening::OnButtonAwaken() {
  Once once(this, "awaken");
  // Tested before HasBoth, so that a locked material gets its own message.
  if (material().Lock()) co_return co_await AlphaBox::Tell("AwakingCardTip04");
  if (!HasBoth()) co_return;
  const UserCardInfo card = target();
  // The choice is tested again after the question, because the cards may have changed while the
  // player was deciding.
  if (!co_await AgreeCancelBox::Ask("CardAwakening_SecondConfirmation", {card.BaseCard()->CardName()}) ||
      !HasBoth())
    co_return;
  // The material is gone afterwards, so both the card list and the decks are fetched anew.
  const auto book = [] {
    UserData::RequestUserCards();
    UserData::RequestUserCardGroup();
  };
  auto answer = co_await Act(
      this, "awakingCard.php?do=UpgradeUserAwakingCard",
      {{"awakingUserCardId", card.UserCardId()}, {"delUserCardId", First(m_MaterialData)}}, book);
  if (!answer) co_return;
  m_MaterialData.m_strIDs.clear();
  Reveal(card, [this, id = card.UserCardId(), change = answer.Data()] {
    const std::string oldSkills = change["oldSkill"].text();
    // Keeps the part before the first underscore: "812_3" gives "812". Without an underscore find
    // returns npos, and substr then keeps the whole text.
    ShowResult(id, oldSkills.substr(0, oldSkills.find('_')), change);
    // The target is dropped only now, after the reveal, while the used material was cleared before
    // it.
    m_SelectData.m_strIDs.clear();
  });
}

void CardAwakening::OnClickRule() {
  UISystem::CreateMessageBox("GUI/StrengthenRoom/CardAwakeningRule");
}
