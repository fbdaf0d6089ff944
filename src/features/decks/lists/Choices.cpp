/*
 * Opens the boxes in which the player picks a season or a deck, and writes chosen values on
 * buttons. Both choosers fill their box first, then select the row of the current value and wait
 * for the answer. Captions go the other way: a component receives a value and Caption finds the
 * text for its label.
 */
#include "features/decks/lists/Choices.h"

#include <algorithm>

#include "data/player/UserCardGroup.h"
#include "data/player/UserCardGroups.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "data/static/CardDataBase.h"
#include "platform/values/Text.h"
#include "ui/framework/UISystem.h"

namespace {

constexpr int kLastLevelWithoutDefence = 10;
constexpr Color kSpecialEntry{1, 170 / 255.f, 45 / 255.f, 1};

// Writes the entry with this value on a button; the first one when there is none.
void Caption(const Component& button, std::span<const SelectGroup::Entry> entries, int value) {
  // Searches by value, not by place: in kRaces, 3 is the fifth entry. The list must not be empty,
  // as an unknown value takes its front.
  const auto found = std::ranges::find(entries, value, &SelectGroup::Entry::id);
  if (auto* label = button.object().GetBelow<StringIDLabel>())
    label->stringID = std::string((found == entries.end() ? entries.front() : *found).textId);
}

}  // namespace

Task<int> decks::ChooseSeason(int current) {
  const Ref<SelectGroup> box = co_await UISystem::OpenBox<SelectGroup>();
  for (const auto& [season, name] : CardDataBase::Instance().m_SeasionCardNames)
    box->AddElement(name, season, false);
  box->setSelectElement(current);
  co_return co_await box->Choice();
}

std::string decks::SeasonName(int season) {
  const auto& names = CardDataBase::Instance().m_SeasionCardNames;
  const auto found = names.find(season);
  return found == names.end() ? "" : found->second;
}

Task<int> decks::ChooseDeck(bool offerNew) {
  const Ref<SelectGroup> box = co_await UISystem::OpenBox<SelectGroup>();
  const Known<UserCardGroups> all = UserData::CardGroup();
  const int level = UserData::Info()->Level();
  box->ShowChangeName(true);
  if (level > kLastLevelWithoutDefence) {
    box->AddElement(std::string(UserCardGroups::defenseGroupNameId),
                    Text::IntOr(all->defenseGroupId, kNewDefenceDeck), true, kSpecialEntry);
  }
  const std::vector<std::string> ids = all->GetUserCardGroupIDs();
  for (const std::string& id : ids)
    box->AddElement(all->GetUserCardGroup(id)->Name(), Text::IntOr(id, kNewDeck), false);
  // Offered only while the level allows another deck: with a limit of 4, three decks show it and
  // four do not.
  if (offerNew && std::ssize(ids) < UserInfo::CardGroupNumThatLevel(level))
    box->AddElement("createNewCardGroup", kNewDeck, true, kSpecialEntry);
  box->setSelectElement(Text::IntOr(UserData::Info()->DefaultGroup(), kNewDeck));
  box->ShowGroup({});
  const int result = co_await box->Result();
  if (result == 0 || !UserData::CardGroup()) throw Cancelled();  // closed, or the player has been signed out
  // Results are counted from kFirstResult, which tells a chosen kNewDeck, itself 0, from the 0 of
  // a closed box. Subtracting it gives back the value passed to AddElement.
  co_return result - SelectGroup::kFirstResult;
}

void UIStarTxt::OnGUIStar(int star) {
  Caption(*this, decks::kStars, star);
}
void UIStarTxt::OnGUIContract(int sort) {
  Caption(*this, decks::kContractSorts, sort);
}
void UIRacePropertyTxt::OnGUICardRace(int race) {
  Caption(*this, decks::kRaces, race);
}
void UIRacePropertyTxt::OnGUIRuneProperty(int property) {
  Caption(*this, decks::kProperties, property);
}
