/*
 * Turns the camp buttons below a panel into a set of numbers and back. A camp's number is its
 * button's place in AllBelow, so both directions need the same buttons in the same order. Each
 * button keeps its own state, which a click flips and then broadcasts.
 */
#include "features/decks/lists/SelectCampName.h"

#include <algorithm>

#include "data/player/UserData.h"
#include "net/Ask.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/common/ImgLoader.h"

Task<bool> decks::NeedCamps(const Component* asker) {
  co_return !UserData::Cemp().empty() ||
      co_await Ask(asker, [] { return UserData::RequestCamp(Asker::Player); });
}

std::optional<std::set<int>> decks::SelectedCamps(const Object& panel) {
  std::optional<std::set<int>> camps;
  // Buttons that are off are counted too: with three buttons and the second off, the set is {0,
  // 2}. An empty set means that none is selected, which differs from no set at all.
  for (int camp = 0; const SelectCampName* button : panel.AllBelow<SelectCampName>()) {
    if (!camps) camps.emplace();
    if (button->Select) camps->insert(camp);
    ++camp;
  }
  return camps;
}

bool decks::SelectCamps(const Object& panel, const std::optional<std::set<int>>& camps) {
  const auto buttons = panel.AllBelow<SelectCampName>();
  for (int camp = 0; SelectCampName * button : buttons) button->Choose(!camps || camps->contains(camp++));
  // Inactive buttons ignore Choose and keep the Select that they began with, true, so they do not
  // stand in the way of "all".
  return std::ranges::all_of(buttons, &SelectCampName::Select);
}

void SelectCampName::SelectCampNameInit(const GraceFromGodInfo& camp, bool active) {
  appdata = camp;
  isActive = active;
  Select = true;
  m_texName->text = (active ? "" : "[a6a6a6]") + camp.Name();
  m_sprdisable->Show(!active);
  m_sprbg->Show(active);
  m_sprselect->Show(active);
  m_campimg->object().Show(camp.Id() != "0");
  ImgLoader::Show(m_campimg.get(), (active ? "Imgs/Camp/Activated/" : "Imgs/Camp/NotActive/") + camp.Id());
}

void SelectCampName::Choose(bool select) {
  if (!isActive) return;
  Select = select;
  m_sprdisable->Show(!select);
  m_sprselect->Show(select);
  m_texName->text = (select ? "[6ddbff]" : "[79bcd2]") + appdata.Name();
}

void SelectCampName::OnBtnClick() {
  Choose(!Select);
  // An inactive button still has Select true, so isActive is tested as well and its click reports
  // "2".
  UISystem::BroadcastMessage("SelectCampNameClick",
                             std::vector<std::string>{appdata.Id(), isActive && Select ? "1" : "2"});
}
