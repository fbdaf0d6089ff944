/*
 * Fills a grid with the cards or runes that pass the filters and keeps the player's choices in the
 * caller's record. Init comes first, as it connects the grid's callbacks; each refresh then
 * fetches ids, orders and filters them, drops choices no longer allowed and marks the rest. Taps
 * go through OnSelectCardEquip, which changes the record before the grid learns whether the tap is
 * allowed. When a drag ends, the experience of the centred item is shown.
 */
#include "features/decks/picker/SelectList.h"

#include <algorithm>

#include "core/DebugLog.h"
#include "data/player/UserCardGroups.h"
#include "data/player/UserCards.h"
#include "data/player/UserData.h"
#include "data/player/UserRunes.h"
#include "data/static/CardData.h"
#include "data/static/RuneData.h"
#include "features/decks/lists/Owned.h"
#include "ui/kit/boxes/GeneralBoxes.h"

void SelectElementData::DropRefused() {
  std::erase_if(m_strIDs, [this](const std::string& id) {
    // A choice stays if a tap could still make it or if the select callback allows it. A missing
    // show callback or refusal counts as consent, a missing select callback does not. The window's
    // star or season filters are not asked, so a choice that they hide is kept.
    const bool byTap =
        (!m_IsCanShowCallback || m_IsCanShowCallback(id, false)) && (!refusal || refusal(id).empty());
    return !byTap && !(m_IsCanSelectCallback && m_IsCanSelectCallback(id, false));
  });
}

void SelectList::Init(bool isCards, EquipMaxNum choices, SelectElementData* record, IsCanSure canShow,
                      IsCanSure canSelect, int maximum, std::string tip) {
  m_bIsEditCards = isCards;
  m_EquipMaxNum = choices;
  m_SelectElementData = record;
  m_IsCanShowCallback = std::move(canShow);
  m_IsCanSelectCallback = std::move(canSelect);
  maxSelect = maximum;
  maxSelectTips = std::move(tip);
  ShowExp("", 0);
  m_parentGrid->onFinished = {this, &SelectList::OnDragFinished};
  m_parentGrid->onDetailsClosed = {this, &SelectList::ShowMarks};
  m_parentGrid->Init([this](const std::string& id, bool isEquip) { return OnSelectCardEquip(id, isEquip); },
                     {this, &SelectList::OnGUISeeDetails});
  OnGUISeeDetails(false);
  // The record may already hold choices from before, so the number need not start at 0.
  setSelectNum();
}

decks::Ids SelectList::GetCardRunes() const {
  if (m_eForm == CardRuneForm::eFormGroup) {
    const auto& all = UserData::CardGroup();
    // A store that has not come gives an empty list.
    return !all ? decks::Ids() : m_bIsEditCards ? all->GetUserCardIDs() : all->GetUserRuneIDs();
  }
  if (m_bIsEditCards) return UserData::Cards() ? UserData::Cards()->GetUserCardIDs() : decks::Ids();
  return UserData::Runes() ? UserData::Runes()->GetUserRuneIDs() : decks::Ids();
}

void SelectList::RefreshList(CardRuneForm form, bool sort) {
  // Form and order are remembered, so that a later RefreshList without arguments repeats them.
  m_eForm = form;
  m_bSort = sort;
  RefreshList();
}

void SelectList::RefreshConstractList(decks::Ids cards, bool sort) {
  m_bSort = sort;
  RefreshConstractList(std::move(cards));
}

void SelectList::RefreshConstractList(decks::Ids cards) {
  OnGUISeeDetails(!cards.empty());
  if (!m_bSort) std::ranges::reverse(cards);
  if (m_IsCanShowCallback) std::erase_if(cards, std::not_fn(m_IsCanShowCallback));
  std::set<std::string_view> chosen;  // may be all of them
  if (m_SelectElementData) {
    // Refused choices have to go before the views are taken: chosen points into the strings of
    // m_strIDs, which must not change while it is in use.
    m_SelectElementData->DropRefused();
    chosen.insert(m_SelectElementData->m_strIDs.begin(), m_SelectElementData->m_strIDs.end());
  }
  const auto marked = [&](const std::string& id) { return chosen.contains(id); };
  m_ElementNum = m_SelectElementData ? static_cast<int>(cards.size()) : 0;
  // Counts only the choices in this list, whereas setSelectNum counts the whole record. With five
  // chosen and two of them passing the filters, this is 2 and the label says 5. Both counts are
  // taken before the ids are moved into the grid.
  m_ElementSelectNum = static_cast<int>(std::ranges::count_if(cards, marked));
  m_parentGrid->Fill(std::move(cards), m_bIsEditCards, marked);
  setSelectNum();
}

void SelectList::ClearCardsRunes() {
  m_parentGrid->Clear();
  OnGUISeeDetails(false);
}

bool SelectList::IsSelect(std::string_view id) const {
  return m_SelectElementData && std::ranges::count(m_SelectElementData->m_strIDs, id) > 0;
}

void SelectList::SelectAll(bool bSelect, const decks::Ids& ids) {
  if (!m_SelectElementData || !m_IsCanShowCallback || m_EquipMaxNum == EquipMaxNum::eEquipOne) return;
  const IsCanSure& selectable = m_IsCanSelectCallback ? m_IsCanSelectCallback : m_IsCanShowCallback;
  decks::Ids& answer = m_SelectElementData->m_strIDs;
  // Holds copies and not views, because answer grows in the loop and may move its strings. With
  // {a, b} chosen and {b, c} given, selecting makes {a, b, c} without a second b, and deselecting
  // leaves {a}. Choices outside ids are not touched.
  std::set<std::string> chosen(answer.begin(), answer.end());
  for (const std::string& id : ids) {
    if (!selectable(id)) continue;
    if (!bSelect)
      chosen.erase(id);
    else if (chosen.insert(id).second)
      answer.push_back(id);
  }
  std::erase_if(answer, [&](const std::string& id) { return !chosen.contains(id); });
}

// What has happened in the details of a card can have cost it its mark.
void SelectList::ShowMarks() {
  if (!m_SelectElementData) return;
  // A copy, since DropRefused erases in place and the lost ids are still needed to clear their
  // marks.
  const decks::Ids before = m_SelectElementData->m_strIDs;
  m_SelectElementData->DropRefused();
  for (const std::string& id : before) {
    if (!IsSelect(id)) m_parentGrid->SetMark(id, false);
  }
  setSelectNum();
}

bool SelectList::OnSelectCardEquip(const std::string& id, bool isEquip) {
  if (m_SelectElementData) {
    decks::Ids& answer = m_SelectElementData->m_strIDs;
    if (!isEquip) {
      std::erase(answer, id);
      // With one item taken out, the tick on "select all" no longer holds; the window above
      // removes it and leaves the other choices.
      object().CallAbove("ForgetSelectAll");
    } else {
      const auto& refusal = m_SelectElementData->refusal;
      // An empty text means no objection. This is asked before the earlier choice is given up, so
      // a refused tap leaves that choice as it was.
      if (const std::string why = refusal ? refusal(id) : ""; !why.empty()) {
        AlphaBox::Tell(why);
        return false;
      }
      if (m_EquipMaxNum == EquipMaxNum::eEquipOne) {
        // The record is emptied first and the old marks are cleared after, which leaves room for
        // the one new choice.
        for (const std::string& before : std::exchange(answer, {})) m_parentGrid->SetMark(before, false);
      }
      // With a limit of 5 the sixth tap is turned down; 0 or less means no limit.
      if (maxSelect > 0 && std::ssize(answer) >= maxSelect) {
        AlphaBox::Tell(maxSelectTips);
        return false;
      }
      answer.push_back(id);
    }
  }
  setSelectNum();
  return true;
}

void SelectList::setSelectNum() {
  m_SelectNum->Format({std::to_string(m_SelectElementData ? m_SelectElementData->m_strIDs.size() : 0)});
}

void SelectList::OnGUIClickDefDetails() {
  if (!m_parentGrid->ShowDetails()) DebugLog::LogWarning("not find usercard...");
}

void SelectList::OnDragFinished() {
  const std::string id = m_parentGrid->centredId();
  for (Object* part : {m_objCardSeeDetails.get(), &m_labeExpNum->object(), &m_uisprExpRed->object()})
    part->Show(!id.empty());
  // No id means that nothing is centred, and the details button and experience display have just
  // been hidden.
  if (id.empty()) return;
  if (m_bIsEditCards) {
    const UserCardInfo card = decks::OwnedCard(id);
    if (const CardData* base = card.BaseCard()) {
      // The highest level depends on whether the card has evolved, so the same level can be "max"
      // for one card and not for another.
      const int most = card.Evolution() ? CardData::MaxLevelAfterEvolution() : CardData::MaxLevel;
      return ShowExp(card.Exp(), card.Level(), most, base->ExpArray());
    }
    DebugLog::LogWarning("CardId not find:" + card.CardId());
  } else {
    const UserRuneInfo rune = decks::OwnedRune(id);
    if (const RuneData* base = rune.BaseRune())
      return ShowExp(rune.Exp(), rune.Level(), RuneData::MaxLevel, base->ExpArray());
    DebugLog::LogWarning("RuneId not find:" + rune.RuneId());
  }
  // Reached when the item has no entry in the static table.
  ShowExp("0/0", 0);
}

void SelectList::ShowExp(int exp, int level, int maxLevel, const std::vector<int>& levels) {
  // Tested before the table is read, because the highest level needs no entry for a next one.
  if (level >= maxLevel) return ShowExp("max", 1);
  if (level < 0 || level + 1 >= std::ssize(levels)) return ShowExp("0/0", 0);
  // The table holds the total experience at which each level begins. With {0, 100, 300}, level 1
  // and 150 points, the text is "50/200" and the bar 0.25. The 64-bit type keeps the differences
  // from overflowing, and a step of 0 or less shows a full bar instead of dividing by it.
  const std::int64_t begin = levels[static_cast<std::size_t>(level)];
  const std::int64_t has = exp - begin, needs = levels[static_cast<std::size_t>(level) + 1] - begin;
  ShowExp(fmt::format("{}/{}", has, needs),
          needs > 0 ? static_cast<float>(has) / static_cast<float>(needs) : 1);
}

void SelectList::ShowExp(std::string text, float share) {
  m_labeExpNum->text = std::move(text);
  m_uisprExpRed->value = share;
}
