/*
 * Asks the server which rankings there are, makes a tab for each and clicks the first, so the
 * opening list takes the same path as the player's own choice. A tab hands itself and its index to
 * RankMain, which requests the entries and moves the highlight only when they have come. The first
 * row of the list carries the podium, and the rows after it leave room until the fourth rank.
 */
#include "features/social/ranks/RankMain.h"

#include "net/Ask.h"
#include "platform/values/Text.h"
#include "ui/framework/AskToOpen.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/CommonRole.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/lists/FillGrid.h"

namespace {

constexpr RankKeys kKeys{.score = "Score"};
constexpr const char *title_Select = "[ffffff]", *title_UnSelect = "[94b3be]";

struct Step {
  const char *name, *frame;
  Vec3 place;
  float scale;
};
// The order is that of the ranks: ShowPodium pairs these with the first entries, and the heads
// find their frame at rank - 1. The second stands 227 to the left and the third 227 to the right,
// both at 0.8 of the size.
const Step kPodium[] = {{"head1", "diyiming_touxiangkuang", {0, -62}, 1},
                        {"head2", "dierming_touxiangkuang", {-227, -66}, 0.8f},
                        {"head3", "disanming_touxiangkuang", {227, -66}, 0.8f}};

}  // namespace

void RankType::Init(int index, std::string title) {
  ID = index;
  // The title is kept without its colour, so that ShowSelected can put either prefix before it
  // without piling them up.
  nameTxt = std::move(title);
  ShowSelected(false);
}

void RankType::ShowSelected(bool selected) {
  m_labTitle->text = (selected ? title_Select : title_UnSelect) + nameTxt;
  m_objSelected = selected;
  m_objUnselected = !selected;
}

void RankType::OnClickTab() {
  object().GetAbove<RankMain>()->OnSelectTab(*this, ID);
}

void RankList_Item_head::Init(const Json& entry) {
  object().Show(static_cast<bool>(entry));
  if (!entry) return;
  Show(entry, kKeys);
  const std::int64_t rank = entry["Rank"].integer();
  // The test keeps the index within the podium: rank 2 takes kPodium[1], while 0 or 4 leaves the
  // frame of the layout. The place comes from the position in the entries, but the frame from the
  // entry's own rank.
  if (rank >= 1 && rank <= 3) m_frame->sprite = kPodium[rank - 1].frame;
  if (rank == 2 || rank == 3) m_frame->SetSize({120, 135});
}

void RankList_Item::ShowPodium(const Json& entries) {
  // Showing an empty entry first removes old heads and hides the plain row; otherwise a row that
  // is filled again would gather more heads.
  Show({});
  for (int index = 0; const Step& step : kPodium) {
    auto& one = head->Create<RankList_Item_head>(m_objHead.get());
    one.object().SetName(step.name);
    one.object().SetPosition(step.place);
    one.object().SetScale(step.scale);
    one.Init(entries[index++]);
  }
}

void RankList_Item::Show(const Json& entry) {
  for (Object* old : m_objHead->children()) old->DestroyNow();
  // Ranks up to 3 are on the podium already, and the added empty place has no name. Such rows stay
  // blank but keep their height, which is the room the podium needs.
  const bool listed = entry.has("NickName") && entry["Rank"].integer() > 3;
  m_objList->object().Show(listed);
  if (listed) m_objList->Show(entry, kKeys);
}

void RankMain::OnLoad(Navigation& navigation) {
  navigation.startLoading = true;
  m_mine->Show({}, kKeys);
  LoadLists();
}

Task<> RankMain::LoadLists() {
  const auto answer = co_await AskToOpen(this, "ranks.php?do=Default");
  ListPropType = answer["lists"];
  FillGrid(m_tabGrid, m_tab, ListPropType,
           [](RankType& tab, const Json& list, int index) { tab.Init(index, list["Name"].text()); });
  if (auto* first = m_tabGrid->object().GetBelow<RankType>()) first->OnClickTab();
}

Task<> RankMain::OnSelectTab(RankType& tab, int index) {
  if (m_curTab == &tab) co_return;
  // The tab and its list are held here over the wait, while m_curTab still names the old tab. It
  // changes only after a good answer, so the highlight and the rows stay together.
  const Ref<RankType> chosen = &tab;
  const Json list = ListPropType[index];
  // The list itself names its request and says from which rank and how many; both values go back
  // as they came.
  const auto answer =
      co_await Ask(this, "ranks.php?do=" + list["method"].text(),
                   {{"StartRank", list["StartRank"].text()}, {"Amount", list["Amount"].text()}});
  if (!answer) co_return;  // the old list stays, under its own tab

  if (m_curTab) m_curTab->ShowSelected(false);
  m_curTab = chosen;
  m_curTab->ShowSelected(true);
  m_labNote->text = list["Centent"].text();
  // The line under the note is made of underscores, two for each UTF-16 unit, so a note of 10
  // units gets 20.
  m_labUnderline->text = std::string(2 * Text::Utf16Length(*m_labNote->text), '_');
  ShowEntries(answer["RankList"]);
  m_mine->Show(answer["UserRank"], kKeys);
}

// The podium takes the places of the first three, and one more.
void RankMain::ShowEntries(const Json& entries) {
  std::vector<Json> places;
  for (Json entry : entries) {
    places.push_back(entry);
    // The empty place goes in once, right after the third entry. Five entries thus make six rows:
    // the podium, three blank ones, then ranks 4 and 5. With fewer than three entries none is
    // added, and without entries there is no podium row.
    if (places.size() == 3) places.emplace_back();
  }
  FillGrid(m_rowGrid, m_row, places, [&](RankList_Item& row, const Json& entry, int index) {
    index == 0 ? row.ShowPodium(entries) : row.Show(entry);
  });
  m_rowGrid->Reposition();
  m_scroll->ToStart();
}

Task<> RankMain::OnClickTips() {
  auto box = co_await UISystem::OpenBox<CommonRole>("GUI/RankList/RankRule");
  box->SetContent(Common::FillByKey("ranks.rules"), Common::FillByKey("ranks.title"));
}
