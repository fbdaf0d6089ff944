/*
 * Shows what a gift bag or a stage yields, and opens bags singly or up to ten at once. Init and
 * Init_stageUi each start a request, and both answers end in ShowRewards, which fills the grid and
 * then sets the buttons. A click on a reward changes the mark and the buttons without a new
 * request. Both ways of opening meet in OpenBags, which sends the form and books the use.
 */
#include "ui/kit/items/PropGiftBagBox.h"

#include "data/player/AlbumData.h"
#include "net/Ask.h"
#include "ui/framework/AskToOpen.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/lists/FillGrid.h"
#include "ui/kit/rewards/SeasonReceiveAward.h"

namespace {
constexpr std::int64_t kAtOnce = 10;  // bags
}

PropGiftBagBox* PropGiftBagBox::Create() {
  return UISystem::CreateWindow<PropGiftBagBox>("GUI/CommonWindows/PropInfoBox/PropGiftBagBoxPrefab");
}

void PropGiftBagBox::Preview(const Json& item) {
  if (PropGiftBagBox* window = Create()) window->Init(item, kPreview);
}

void PropGiftBagBox::OnLoad(Navigation& navigation) {
  navigation.startTransferEffect = false;
  navigation.transparent = true;
  navigation.startLoading = true;
}

void PropGiftBagBox::Init(const Json& item, OpenType how, Refresh told) {
  propID = item["PropId"].text();
  openType = how;
  refresh = std::move(told);
  m_labTitle->text = item["Name"].text();
  // ShowBag sends propID, and ShowRewards reads openType, so both are set before this.
  ShowBag();
}

void PropGiftBagBox::Init_stageUi(int level, std::string_view stageid, bool nightmare, bool isSeason,
                                  std::string_view DLCType) {
  m_labTitle->text = Common::FillByKey("RewardPreview");
  m_labTips->Hide();
  // The first match wins: nightmare goes before the season, and DLCType matters only within a
  // season. A season stage of type "2" asks seasonmapstage.php, one of another type
  // seasonmapstagedlc.php.
  const std::string_view script = nightmare        ? "mapstagehard"
                                  : !isSeason      ? "mapstage"
                                  : DLCType == "2" ? "seasonmapstage"
                                                   : "seasonmapstagedlc";
  ShowStage(fmt::format("{}.php?do=GetMapAwardInfos", script),
            {{"MapStageDetailId", stageid}, {"Level", level}});
}

Task<> PropGiftBagBox::ShowBag() {
  auto answer = co_await AskToOpen(this, "prop.php?do=GetUserFixedPropInfo", {{"PropId", propID}});
  const Json bag = answer.Data();
  m_labTips->text = bag["PropDesc"].text();
  // Kept before ShowRewards is called, because ShowButtons reads it at the end of that call.
  type = bag["Type"].text();
  // Random awards are listed for the same two types that get the button for several bags.
  ShowRewards(bag["FixedAward"], type == "3" || type == "5" ? bag["RandomAward"] : Json());
}

// Both parameters are values, since the task goes on after Init_stageUi has returned and its own
// strings are gone.
Task<> PropGiftBagBox::ShowStage(std::string operation, Form form) {
  auto answer = co_await AskToOpen(this, std::move(operation), std::move(form));
  ShowRewards(answer.Data()["Award"], {});
}

void PropGiftBagBox::ShowRewards(const Json& fixed, const Json& random) {
  constexpr int kPerLine = 5;
  constexpr float kWithButton = 185, kWithout = 145;
  const auto entries = RewardEntry::Join(fixed, random);
  const bool choice = openType == kOpen && needsChoice();
  // Three entries make a line of 3, eight make lines of 5 and 3. With no entries it is still 1,
  // never 0.
  m_grid->perLine = std::clamp(static_cast<int>(entries.size()), 1, kPerLine);
  m_grid->cell = Vec2{m_grid->cell->x, choice ? kWithButton : kWithout};
  // The low cell gives (145 - 185) / 2 = -20, the high one 0.
  m_grid->CellOffsetY = (m_grid->cell->y - kWithButton) / 2;  // what is above the button stays where it is
  FillGrid(m_grid, m_pobjRewardsItem, entries,
           [&](PropGiftBagBoxRewards& row, const RewardEntry& entry, int index) {
             // Only a certain award can be chosen, and only while a bag that needs a choice is
             // being opened.
             row.Init(entry, index, choice && entry.IsFixed);
             selected_.Show(row, index);
           });
  ShowButtons();
}

void PropGiftBagBox::ShowButtons() {
  const bool opens = openType == kOpen, hasRandom = type == "3" || type == "5";
  const std::int64_t held = Held();
  m_pobjBtnType[0]->object().Show(opens);
  m_pobjBtnType[1]->object().Show(!opens);
  m_pobjBtnType[2]->object().Show(opens && hasRandom);
  // The key is an optional, so a marked award with index 0 counts too. The button for several bags
  // needs no mark.
  m_pobjBtnType[0]->interactable = held > 0 && (!needsChoice() || selected_.key());
  m_pobjBtnType[2]->interactable = held > 0;
  // Names what a press would open: 4 with 4 held, 10 with 37 held.
  m_custom_count->text =
      Common::FillByKey("PropGiftBagBox_GiftBag_Btn_All", {std::to_string(std::min(held, kAtOnce))});
}

// `index` is also the server's number of the award, since the certain ones are listed first.
void PropGiftBagBox::OnToggleRewardItem(int index) {
  // A second click on the same award takes the mark away, and a bag that needs a choice is then
  // blocked again.
  selected_.Select(selected_.key() == index ? std::nullopt : std::optional(index));
  ShowButtons();
}

// Asks the album each time instead of keeping a number, so the buttons and OpenBags go by its
// present state.
std::int64_t PropGiftBagBox::Held() const {
  return AlbumData::Instance().FindPropDataByIdInUser(propID)["Cnt"].integer();
}

void PropGiftBagBox::OnClickReceiveRewards() {
  Form form{{"PropIdConsume", propID}, {"PropNumConsume", 1}};
  if (needsChoice()) {
    // The form carries the index of the chosen award, so without a mark nothing is sent.
    if (!selected_.key()) return;
    form.Add("PropFixedIndexConsume", *selected_.key());
  }
  OpenBags(std::move(form), 1);
}

void PropGiftBagBox::OnClickReceiveRewardsForTen() {
  // The same number goes into the form and into the booking, so the two cannot differ. With none
  // held it is 0, and OpenBags stops.
  const std::int64_t count = std::min(Held(), kAtOnce);
  OpenBags({{"PropIdConsume", propID}, {"PropNumConsume", count}}, count);
}

Task<> PropGiftBagBox::OpenBags(Form form, std::int64_t count) {
  // Taken before the request, because `book` calls Spend. Opening 10 of 10 uses the bags up, 10 of
  // 12 does not.
  const bool usedUp = Held() <= count;
  if (destroyed || Held() < 1) co_return;
  // Carries copies of the id and the callback rather than the window, so it does not rely on the
  // window still being open.
  const auto book = [id = propID, count, usedUp, told = refresh](const GameServer::Response& answer) {
    AlbumData::Instance().Spend(id, count);
    told(1, usedUp);
    UISystem::CreateMessageBox(SeasonReceiveAward::kPath, Layer_MessageBox_Medium,
                               {Forever, [awards = answer.Data()["Award"]](UIMessageBox* box) {
                                  if (box) dynamic_cast<SeasonReceiveAward&>(*box).Init(awards);
                                }});
  };
  // Goes back only after a success; otherwise the window stays, with its mark.
  if (co_await Act(this, "prop.php?do=ConsumeUserPropByType", std::move(form), book))
    UISystem::Backward(this);
}
