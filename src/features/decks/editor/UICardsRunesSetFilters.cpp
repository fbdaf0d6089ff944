// What the deck editor's carousel lists. Every choice fills it anew; the slots stay as they are.

#include "data/player/UserCards.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/decks/editor/UICardsRunesSet.h"
#include "features/decks/lists/Choices.h"
#include "features/decks/lists/SelectCampName.h"
#include "platform/files/Preferences.h"
#include "ui/kit/items/CardTagFilterWindow.h"
#include "ui/kit/lists/FillGrid.h"
#include "ui/kit/navigation/OpenWindow.h"

void UICardsRunesSet::ReShowCardsRunes() {
  // A choice made during a load is only stored; Load lists by it at the end. Starting from
  // cardFilter_ drops a search or a choice of camps, since those live in listed_ alone.
  if (!m_bLoaded) return;
  if (m_bIsEditCards)
    ListCardsBy(cardFilter_);
  else
    setUserRunesLoop();
}

void UICardsRunesSet::ListCardsBy(const decks::CardFilter& filter) {
  // Here listed_ is still the previous filter, so this must precede setUserCardsLoop. After a
  // search for "fire", a new star empties the field; if the last list was no search, text being
  // typed is left alone.
  if (!listed_.name.empty()) m_input->text = filter.name;
  m_tagFilterBtn->SetText(decks::TagsCaption(filter.tags));
  setUserCardsLoop(filter);
}

Task<> UICardsRunesSet::OnGUIClickSeasion() {
  const int season = co_await decks::ChooseSeason(*cardFilter_.season);
  // Stores the new season and compares it with the old one in one step; the same choice again
  // refills nothing.
  if (std::exchange(cardFilter_.season, season) == season) co_return;
  m_SeasionSelectBtn->SetText(decks::SeasonName(season));
  ReShowCardsRunes();
}

void UICardsRunesSet::OnGUIClickTagFilter() {
  auto* window = OpenWindow<CardTagFilterWindow>();
  if (!window) return;
  window->SetTags(decks::AllTags(cardFilter_.tags))
      .SetCallBack({this, [this](const CardTagFilterWindow::Names& chosen) {
                      cardFilter_.tags = chosen;
                      ReShowCardsRunes();
                    }});
}

// A search lasts until the player's next choice, which empties its field.
void UICardsRunesSet::OnClickSearchBtn() {
  // A copy, so that the name never enters cardFilter_. An empty field gives an empty name, which
  // the filter ignores.
  decks::CardFilter search = cardFilter_;
  search.name = *m_input->text;
  ListCardsBy(search);
}

std::string UICardsRunesSet::LockedOnlyKey() {
  // The UID keeps the setting apart for each player on the same device.
  return "UICardRunesSetCheck" + UserData::Info()->UID();
}

void UICardsRunesSet::OnClickCheck(bool lockedOnly) {
  // A call that repeats the present state neither writes the preference nor refills the list.
  if (std::exchange(cardFilter_.lockedOnly, lockedOnly) == lockedOnly) return;
  Preferences::SetText(LockedOnlyKey(), lockedOnly ? "True" : "False");
  ReShowCardsRunes();
}

// A camp's place in the server's list is its number.
void UICardsRunesSet::ShowCamps() {
  FillGrid(m_parentCampGold, m_CampObj, UserData::Cemp(),
           [](SelectCampName& button, const GraceFromGodInfo& camp, int number) {
             // The second argument tells whether the player has a card of that camp.
             // UserData::Cards() is used unchecked, so the cards must be loaded first.
             button.SelectCampNameInit(camp, !UserData::Cards()->getCardIDsByCamp(number).empty());
           });
}

Task<> UICardsRunesSet::OnGUIClickCampScreening() {
  if (!co_await decks::NeedCamps(this)) co_return;
  // Load may have filled the grid already; only an empty one is filled here.
  if (m_parentCampGold->object().AllBelow<SelectCampName>().empty()) ShowCamps();
  // Taken from listed_, as cardFilter_ never holds camps: the panel opens with the choice now in
  // force.
  const bool all = decks::SelectCamps(m_parentCampGold->object(), listed_.camps);
  m_tex_SelectAll->Show(!all);
  m_tex_CancelSelectAll->Show(all);
  m_CampScreening->Show();
  closesPanel = {this, &UICardsRunesSet::CloseCamps};
}

void UICardsRunesSet::CloseCamps() {
  m_CampScreening->Hide();
  closesPanel = nullptr;
}

// The choice of camps takes the place of the tags, until the list is filled again.
void UICardsRunesSet::OnClickComfirm() {
  CloseCamps();
  decks::CardFilter ofCamps = cardFilter_;
  // Only the copy loses its tags, so the next ordinary choice brings them back, caption included.
  ofCamps.tags.clear();
  ofCamps.camps = decks::SelectedCamps(m_parentCampGold->object());
  ListCardsBy(ofCamps);
}

void UICardsRunesSet::OnClickNameSelectAll() {
  // The visible label is the state: if it offers to select all, this press does so and the labels
  // change places.
  const bool select = m_tex_SelectAll->shown();
  m_tex_SelectAll->Show(!select);
  m_tex_CancelSelectAll->Show(select);
  for (SelectCampName* button : m_parentCampGold->object().AllBelow<SelectCampName>()) button->Choose(select);
}
