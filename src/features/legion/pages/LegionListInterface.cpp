/*
 * Shows the server's legions by page or by search, and lets the player apply to one or found
 * another. The page wanted lives in LegionsOp and the page on show in m_n32ShownPage; turning a
 * page changes the first and has the tab control reload. CreateLegionPanel then draws the player
 * model's list and brings the two together, while StayOnPage takes the wish back. Search results
 * go straight to the rows and leave both page numbers alone.
 */
#include "features/legion/pages/LegionListInterface.h"

#include "core/LanguageSystem.h"
#include "data/player/LegionList.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "data/static/LegionSetting.h"
#include "features/legion/LegionRules.h"
#include "features/legion/LegionTabControl.h"
#include "net/Ask.h"
#include "platform/values/Text.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/lists/FillGrid.h"

namespace {

// A reference into shared state, so assigning to Page() changes the page that is wanted.
int& Page() {
  return LegionsOp::Instance().m_n32CurListPage;
}

// Used both for the refusal and for the founding box, so the two name the same level and price.
std::vector<std::string> FoundingTerms() {
  const LegionSetting& rules = LegionSetting::Instance();
  return {std::to_string(rules.create_level_limit()), std::to_string(rules.Gem_Limit())};
}

}  // namespace

void LegionPanel::Init(const Json& entry) {
  LegionId = entry["LegionId"].text();
  m_emblem->Show(entry);
  m_level->text = entry["LegionLevel"].text();
  m_members->text = entry["MemberCount"].text();
  m_name->text = entry["Name"].text();
  m_headName->text = entry["HeadName"].text();
  m_headLevel->text = entry["HeadLevel"].text();
  m_slogan->text = entry["Slogan"].text();
}

void LegionPanel::OnClick() {
  object().GetAbove<LegionListInterface>()->SetLegion(LegionId);
}

void LegionListInterface::CreateLegionPanel() {
  const LegionList& list = *UserData::Legions();
  m_n32MaxPage = legion::LastPage(list.Count(), LegionsOp::Instance().m_n32GetAmount);
  // With page 5 wanted and only 3 left, this asks for page 3; the rows at hand are still drawn
  // below.
  if (Page() > m_n32MaxPage) TurnTo(m_n32MaxPage);  // the list has shrunk
  // Takes over the wanted page and tells whether it differs from the one shown. A reload of the
  // same page thus keeps the scroll position.
  const bool turned = std::exchange(m_n32ShownPage, Page()) != Page();
  m_page->text = fmt::format("{}/{}", m_n32ShownPage, m_n32MaxPage);
  ShowRows(list.LegionInfos());
  if (turned) ResetPosition();
}

void LegionListInterface::StayOnPage() {
  // Zero means that no page has been shown yet, so there is none to go back to.
  if (m_n32ShownPage > 0) Page() = m_n32ShownPage;
}

void LegionListInterface::Select(const std::optional<std::string>& id) {
  m_objSelectLegion.Select(id);
  // Applying needs a selected legion, so the button follows the selection.
  m_btnApply->interactable = id.has_value();
}

void LegionListInterface::ShowRows(const Json& legions) {
  // The selection outlives a refill if its legion is listed again. Otherwise it is dropped, so
  // that the player can't apply to a legion that is out of sight.
  bool listsChosen = false;
  FillGrid(m_grid, m_row, legions, [&](LegionPanel& row, const Json& entry) {
    row.Init(entry);
    m_objSelectLegion.Show(row, row.GetLegionId());
    listsChosen |= m_objSelectLegion.key() == row.GetLegionId();
  });
  if (!listsChosen) Select(std::nullopt);
}

void LegionListInterface::DeleteLegion(const std::string& id) {
  // Deselected first, or the apply button would stay on for the hidden row. The row is only
  // hidden, and Reposition closes the gap.
  if (m_objSelectLegion.key() == id) Select(std::nullopt);
  for (LegionPanel* row : m_grid->object().AllBelow<LegionPanel>()) {
    if (row->GetLegionId() == id) row->object().Hide();
  }
  m_grid->Reposition();
}

void LegionListInterface::TurnTo(int page) {
  m_searchText->text = "";  // the pages are those of all legions
  // Set before the reload, which is asked for with the new page in place.
  Page() = page;
  GetTabControl().ReloadList();
}

void LegionListInterface::OnClickLeft() {
  if (Page() > 1) return TurnTo(Page() - 1);
  AlphaBox::Tell("FirstPageTip");
}

void LegionListInterface::OnClickRight() {
  if (Page() < m_n32MaxPage) return TurnTo(Page() + 1);
  AlphaBox::Tell("LastPageTip");
}

Task<> LegionListInterface::OnClickApply() {
  if (!m_objSelectLegion.key()) co_return;
  const int needed = LegionSetting::Instance().join_legion_level();
  // The needed level itself is enough: with 10 needed, 9 is refused and 10 may apply.
  if (UserData::Info()->Level() < needed)
    AlphaBox::Tell("JoinLegionLvLimit", {std::to_string(needed)});
  else if (co_await Act(this, "legion.php?do=Apply", {{"LegionId", *m_objSelectLegion.key()}}))
    AlphaBox::Tell("applySuccess");
}

void LegionListInterface::OnClickCreateLegion() {
  if (UserData::Info()->Level() < LegionSetting::Instance().create_level_limit())
    AlphaBox::Tell("CreateLegionLvLimit", FoundingTerms());
  else
    GetTabControl().Open<CreateLegion>().Init();
}

void LegionListInterface::OnClickShowSearchUI() {
  // The one button has two uses: the first click opens the search bar, and once it is open a click
  // searches.
  if (m_searchBar->shown()) {
    OnClickSearch();
  } else {
    m_searchBar->Show();
    m_searchText->Focus();
    ResetPosition();
  }
}

Task<> LegionListInterface::OnClickSearch() {
  // A name of nothing but spaces is trimmed to empty and refused before the server is asked.
  const std::string name(Text::Trim(*m_searchText->text));
  if (name.empty()) {
    AlphaBox::Tell("SearchLegionTip");
    co_return;
  }
  const auto answer = co_await Ask(this, "legion.php?do=Search", {{"KeyWord", name}});
  if (!answer) co_return;
  // An empty result leaves the former rows and their selection in place.
  if (answer["LegionInfos"].empty()) co_return void(AlphaBox::Tell("NoLegionFound"));
  ShowRows(answer["LegionInfos"]);
  ResetPosition();
}

bool LegionListInterface::EndSearch() {
  if (!m_searchBar->shown()) return false;
  m_searchBar->Hide();
  ResetPosition();
  // Goes back to the first page of the full list, whichever page was shown before the search.
  // TurnTo also empties the search text.
  TurnTo(1);
  return true;
}

void CreateLegion::Init() {
  m_objLimit->Format(FoundingTerms());
}

Task<> CreateLegion::OnClickCreate() {
  const std::string name(Text::Trim(*m_InputLegionName->text));
  // An empty result means that the filter found nothing to object to.
  if (!LanguageSystem::Instance().Sensitive().GetSensitiveString(name).empty()) {
    AlphaBox::Tell("sensitive_filter");
    co_return;
  }
  // The Ref lets the booking find out whether the window still exists when the answer comes.
  const auto book = [window = Ref<LegionTabControl>(&GetTabControl())] {
    legion::SpendCash(LegionSetting::Instance().Gem_Limit());
    if (!window) UserData::RequestLegion();  // else the window asks
  };
  if (co_await Act(this, "legion.php?do=Create", {{"Name", name}}, book))
    GetTabControl().CreateLegionSucess();
}
