/*
 * Strengthens a card or a rune with others as material, in one panel whose m_bIsCard picks the
 * rules, requests and labels. The choice is held as ids in m_SelectData and materials(); target()
 * reads the chosen item afresh whenever it is needed, so nothing shown rests on an old copy. Each
 * change of the choice runs through SetStrengthenOpData or ShowMaterialRows, which drop unfit ids
 * and work out the price. Preview and strengthening check the choice with IsComplete, send it, and
 * build the result from the target as it was before the request.
 */
#include "features/growth/rooms/CardRuneMsg.h"

#include "core/DebugLog.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "data/player/UserLegion.h"
#include "data/static/CardData.h"
#include "data/static/RuneData.h"
#include "features/growth/result/Lookups.h"
#include "features/growth/result/StrengthenResult.h"
#include "features/growth/rooms/MaterialSlots.h"
#include "features/growth/rooms/RoomRules.h"
#include "features/tutorial/Offers.h"
#include "net/Ask.h"
#include "platform/values/Numbers.h"
#include "platform/values/Text.h"
#include "ui/kit/boxes/GeneralMessageBoxController.h"
#include "ui/kit/navigation/OpenWindow.h"

using growth::OwnedCard;
using growth::OwnedRune;
using Picked = SelectBase::InterfaceType;

namespace {

// A player without a legion has no bonus, so the reckoning goes on with 0.
int LegionBonus() {
  return UserData::Legion() ? UserData::Legion()->StrengExpAdd() : 0;
}

int Number(const Json& value) {
  return Narrow(value.integer());
}

}  // namespace

// The card or rune to be strengthened, as it is at this moment. A strengthening does not change this copy.
struct CardRuneMsg::Target {
  std::string id, baseId;
  bool owned = false, inTable = false;
  int level = 0, exp = 0, star = 0;
  int cap = 0, highestCap = 0;  // of its level now, and after all evolution
  std::vector<int> begins;      // the experience of each level
};

// Gathers what the card and rune branches have in common, so that the callers need not tell them
// apart. It also works when nothing is chosen or the item is gone: owned is then false, and
// callers test it.
CardRuneMsg::Target CardRuneMsg::target() const {
  Target it;
  it.id = First(m_SelectData);
  // Generic, because cards and runes are different types with the same calls. Without a table
  // entry begins stays empty and inTable false.
  const auto take = [&it](const auto& owned, const auto* base) {
    it.owned = static_cast<bool>(owned);
    it.inTable = base;
    it.level = owned.Level();
    it.exp = owned.Exp();
    it.star = growth::FeedOf(owned).star;
    if (base) it.begins = base->ExpArray();
  };
  if (m_bIsCard) {
    const UserCardInfo card = OwnedCard(it.id);
    take(card, card.BaseCard());
    it.baseId = card.CardId();
    // A card's present cap can be lower than the one after all evolution; a rune has a single cap,
    // so both fields get it.
    it.cap = growth::LevelCap(card);
    it.highestCap = CardData::MaxLevelAfterEvolution();
  } else {
    const UserRuneInfo rune = OwnedRune(it.id);
    take(rune, rune.BaseRune());
    it.baseId = rune.RuneId();
    it.cap = it.highestCap = RuneData::MaxLevel;
  }
  return it;
}

// The order matters: the old choice is cleared first, and Init then sets up the rules for cards,
// with which the panel starts each time.
void CardRuneMsg::Enter() {
  CleanView();
  init();
  Init(true);
}

void CardRuneMsg::init() {
  NeedDecks();
  eliminates_ = true;
}

void CardRuneMsg::Init(bool isCard) {
  m_bIsCard = isCard;
  // This rule decides what is listed, the next one what may be ticked. Both read m_bIsCard when
  // called, so they follow the current kind. The target is left out, as it cannot be its own
  // material.
  m_MaterialData.m_IsCanShowCallback = [this](const std::string& id, bool fresh) {
    return id != First(m_SelectData) &&
           (m_bIsCard ? growth::IsMaterial(OwnedCard(id), fresh) : growth::IsMaterial(OwnedRune(id), fresh));
  };
  m_MaterialData.m_IsCanSelectCallback = [this](const std::string& id, bool fresh) {
    return m_bIsCard ? growth::IsSpare(OwnedCard(id), fresh) : growth::IsSpare(OwnedRune(id), fresh);
  };
  // An empty text means no objection; only cards are tested for a lock.
  m_MaterialData.refusal = [this](const std::string& id) {
    return m_bIsCard ? growth::RefuseLocked(id) : "";
  };
  m_MaterialData.rankByLevelAndExp = isCard;
  object().CallBelow("OnMsgType", isCard ? 0 : 1);
  m_Cardparent->Clear();
  m_expLine->Hide();
  m_uilabPrice->Show(0, &UserInfo::Coins);
}

void CardRuneMsg::CleanView() {
  materials().clear();
  GrowthPanel::CleanView();
}

void CardRuneMsg::OnGetUserCardGroup(const GameServer::Response& answer) {
  if (answer && active()) GuideSystem::OnEvent(GuideEvent::EnterStrengthCard);
}

// Choosing

void CardRuneMsg::OnClickSelectCard() {
  // The kind is copied into the rule, so the picker does not need the panel to test its cards.
  m_SelectData.m_IsCanShowCallback = [cards = m_bIsCard](const std::string& id, bool decksOnly) {
    return cards ? growth::CanBeStrengthened(growth::ListedCard(id, decksOnly))
                 : growth::CanBeStrengthened(growth::ListedRune(id, decksOnly));
  };
  SelectBase::Open(m_SelectData, m_bIsCard ? Picked::eCard : Picked::eRune, {.activeCheckBox = true});
}

void CardRuneMsg::OnClickSelectMaterial() {
  SelectBase::Open(m_MaterialData, m_bIsCard ? Picked::eCardMaterial : Picked::eRuneMaterial,
                   {.activeAllSelect = true, .activeCheckBox = true});
}

// Redraws the rows and the price only, as the target and its bar do not depend on the materials.
void CardRuneMsg::OnRemoveCard(std::string_view id) {
  std::erase(materials(), id);
  ShowMaterialRows();
}

Task<> CardRuneMsg::OnClickAutoSelect() {
  if (m_SelectData.m_strIDs.empty()) co_return co_await AlphaBox::Tell("没有强化目标");
  // The list is fetched first, so that the automatic choice does not pick materials the player no
  // longer has.
  if (co_await Ask(this, m_bIsCard ? UserData::RequestUserCards : UserData::RequestUserRunes))
    SelectMaterialsAuto();
}

void CardRuneMsg::SelectMaterialsAuto() {
  const Target it = target();
  if (!it.owned) return DebugLog::Log("Target cannot found! UserID:" + it.id);
  if (!it.inTable) return DebugLog::Log("Card Not Exist In DataBase! ID:" + it.baseId);
  auto candidates =
      (m_bIsCard ? growth::GenerateCardMaterialList : growth::GenerateRuneMaterialList)(LegionBonus());
  // The list holds the player's spare items, and the target may be among them.
  std::erase_if(candidates, [&](const growth::MaterialInfo& spare) { return spare.userID == it.id; });
  if (candidates.empty()) {
    GeneralMessageBoxController::Pop("HD_enchant_noAvailable");
    return;
  }
  // What is missing up to the present cap, not the highest one: if the cap begins at 10000
  // experience and the target has 7500, materials for 2500 are sought. Reckoned in 64 bits.
  const std::int64_t need = std::int64_t{growth::Nearest(it.begins, it.cap)} - it.exp;
  materials() = growth::ChooseMaterials(candidates, need, eliminates_);
  SetStrengthenOpData();
}

// Showing

void CardRuneMsg::ShowChoice() {
  SetStrengthenOpData();
  GuideSystem::OnEvent(GuideEvent::EnterStrengthCard);
}

// Empties the place first and fills it only for a target that can still grow. A target that is
// gone or fully grown is dropped from the choice; the rows and price are redrawn in each case.
void CardRuneMsg::SetStrengthenOpData() {
  m_Cardparent->Clear();
  m_expLine->Hide();
  const Target it = target();
  if (it.id.empty()) return ShowMaterialRows();
  if (!it.owned) {
    DebugLog::Log(m_bIsCard ? "userCard == null" : "userruneInfo == null");
    m_SelectData.m_strIDs.clear();
  } else if (it.level >= it.highestCap) {
    m_SelectData.m_strIDs.clear();
    AlphaBox::Tell(m_bIsCard ? "card_strengMax" : "rune_strengMax");
  } else {
    m_bIsCard ? m_Cardparent->Show(OwnedCard(it.id)) : m_Cardparent->Show(OwnedRune(it.id));
    m_expLine->Show();
    m_labLevel->text = it.level;
    it.inTable ? m_expBar->Show(it.begins, it.level, it.exp, it.highestCap) : m_expBar->Clear();
    // An item picked as material earlier may have become the target since, and must not be used up
    // for itself.
    std::erase(materials(), it.id);
  }
  ShowMaterialRows();
}

void CardRuneMsg::ShowMaterialRows() {
  // Comes first, so that refused materials appear neither in the rows nor in the price.
  m_MaterialData.DropRefused();
  // Each row holds two materials, under "One" and "Two".
  m_DynamisObj->Refill(MateriaCardTwo::Rows(materials()), [this](MateriaCardTwo& row, const Json& ids) {
    (row.*(m_bIsCard ? &MateriaCardTwo::SetCard : &MateriaCardTwo::SetRune))(ids["One"].text(),
                                                                             ids["Two"].text());
  });
  std::vector<growth::Feed> feeds;
  for (const std::string& id : materials())
    feeds.push_back(m_bIsCard ? growth::FeedOf(OwnedCard(id)) : growth::FeedOf(OwnedRune(id)));
  const auto price = m_bIsCard ? growth::calculateCardPrice : growth::calculateRunePrice;
  const Target it = target();
  // The price depends on the target's star, the materials and the legion's bonus. With no target,
  // or one unknown to the table, it is 0.
  m_uilabPrice->Show(it.inTable ? price(it.star, feeds, LegionBonus()) : 0, &UserInfo::Coins);
}

// Asking

bool CardRuneMsg::IsComplete() {
  m_MaterialData.DropRefused();
  const char* missing = m_SelectData.m_strIDs.empty() ? "没有强化目标"
                        : materials().empty()         ? "没有强化材料"
                                                      : nullptr;
  if (missing) AlphaBox::Tell(missing);
  return !missing;
}

Form CardRuneMsg::Choice() {
  // The materials travel as one field: ids 12 and 15 become "12_15".
  return {{m_bIsCard ? "UserCardId2" : "UserRuneId2", Text::Join(materials(), "_")},
          {m_bIsCard ? "UserCardId1" : "UserRuneId1", First(m_SelectData)}};
}

growth::LevelGain CardRuneMsg::Gain(const Target& before, const GameServer::Response& answer) const {
  // The order is that of LevelGain: experience after and before, then level before and after. The
  // old values must come from a target read before the request, as booking changes the player's
  // data.
  return {Number(answer["Exp"]), before.exp, before.level,
          Number(answer[m_bIsCard ? "CardLevel" : "RuneLevel"])};
}

Task<> CardRuneMsg::OnButtonPreview() {
  if (!IsComplete()) co_return;
  // Read before the wait, so that the comparison starts from what was sent.
  const Target it = target();
  auto answer =
      co_await Ask(this, m_bIsCard ? "streng.php?do=CardPreview" : "streng.php?do=RunePreview", Choice());
  DebugLog::Log("PreviewCard " + answer.ToJson());
  if (answer)
    OpenWindow(m_bIsCard ? &StrengthenResult::InitCard : &StrengthenResult::InitRune, it.id,
               Gain(it, answer));
}

Task<> CardRuneMsg::OnButtonStrengthen() {
  Once once(this, "strengthen");
  if (!IsComplete()) co_return;
  const bool elite = std::ranges::any_of(materials(), [this](const std::string& id) {
    return m_bIsCard ? growth::IsElite(OwnedCard(id)) : growth::IsElite(OwnedRune(id));
  });
  // One question covers the whole choice, however many rare materials it holds.
  if (elite &&
      !co_await AgreeCancelBox::Ask(m_bIsCard ? "强化材料包含4星卡牌提示" : "材料包含4星或以上符文提示"))
    co_return;
  // The choice may have changed while the question was open. Without a question there was no wait,
  // and the first test still holds.
  if (elite && !IsComplete()) co_return;
  co_await (m_bIsCard ? StrengthenCard() : StrengthenRune());
}

Task<> CardRuneMsg::StrengthenCard() {
  const Target before = target();
  UserCardInfo card(OwnedCard(before.id).OriginalData().clone());  // the reveal shows it as it was
  // Holds the id and a Ref instead of the panel itself, so that the coins and the new level are
  // booked even if the panel is closed meanwhile.
  const auto book = [id = before.id, panel = Ref<CardRuneMsg>(this)](const GameServer::Response& done) {
    PayCoins(done["Coins"].integer());
    // The answer may give the card a new id. The old one then no longer fits the player's list, so
    // the card cannot be updated under it and the list must be fetched.
    const bool renamed = static_cast<bool>(done["usercardid"]);
    if (!renamed) UserData::UpdateCard(id, Number(done["CardLevel"]), Number(done["Exp"]));
    if (!renamed || !panel) UserData::RequestUserCards();  // else the panel asks, and waits for the list
  };
  auto answer = co_await Act(this, "streng.php?do=Card", Choice(), book);
  DebugLog::Log("UserCards " + answer.ToJson());
  if (!answer) co_return;
  // The materials are used up on the server, so their ids must not be shown or sent again.
  materials().clear();
  const growth::LevelGain gain = Gain(before, answer);

  if (const Json renamed = answer["usercardid"]) {
    // The choice moves to the new id before the list is fetched, so that a redraw during the wait
    // does not look for the old card.
    m_SelectData.m_strIDs = {renamed.text()};
    co_await Ask(this, UserData::RequestUserCards);
    card = OwnedCard(renamed.text());
    // If the new card is still not in the list there is nothing to reveal, and the panel only
    // redraws.
    if (!card) co_return Refresh();
    UserData::UpdateCard(renamed.text(), gain.level2, gain.exp);
  }
  GuideSystem::OnEvent(GuideEvent::EnterStrengthResult);
  Reveal(card, [id = card.UserCardId(), gain] { OpenWindow(&StrengthenResult::InitCard, id, gain); });
}

// Simpler than for cards, as the id stays the same: level and experience are booked at once, and
// the list is fetched to lose the used runes.
Task<> CardRuneMsg::StrengthenRune() {
  const Target before = target();
  // Cloned before booking, so that the reveal shows the rune with its old level.
  const UserRuneInfo rune(OwnedRune(before.id).OriginalData().clone());
  auto answer = co_await Act(this, "streng.php?do=Rune", Choice(), [id = before.id](const auto& done) {
    PayCoins(done["Coins"].integer());
    UserData::UpdateRune(id, Number(done["RuneLevel"]), Number(done["Exp"]));
    UserData::RequestUserRunes();  // without the materials
  });
  DebugLog::Log("UserCards " + answer.ToJson());
  if (!answer) co_return;
  materials().clear();
  // Holds the id and the finished gain by value, as the reveal runs it after this method has
  // ended.
  Reveal(rune, [id = before.id, gain = Gain(before, answer)] {
    OpenWindow(&StrengthenResult::InitRune, id, gain);
  });
}
