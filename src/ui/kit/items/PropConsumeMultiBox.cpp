/*
 * Lets the player choose how many experience items to use and previews the outcome before the
 * server is told. Init draws what is known and requests the level table, whose arrival corrects
 * the preview. Numbers from the slider and the buttons pass through Choose, which limits them and
 * redraws through ShowGain. OnClickRight then uses the items and tells the opener.
 */
#include "ui/kit/items/PropConsumeMultiBox.h"

#include <cmath>

#include "data/player/AlbumData.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "net/Ask.h"
#include "platform/values/Numbers.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/GeneralMessageBoxController.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/items/PropConsumeBox.h"
#include "ui/kit/rewards/TakeAwards.h"

namespace {
constexpr std::string_view kManyAtOnce = "100000";  // the item of which any number can be used
constexpr std::int64_t kMost = 50'000'000;          // of a price and of a stock, so that their product fits
}  // namespace

void PropConsumeMultiBox::Init(const Json& item, std::string_view held, Refresh told) {
  const UserInfo& player = *UserData::Info();
  propId = item["PropId"].text();
  // A price of 5 makes 5000 experience. At the limits one item gives 5e10, and 5e7 of them 2.5e18,
  // which still fits into 64 bits.
  addExp = std::clamp<std::int64_t>(item["Price"].integer(), 0, kMost) * 1000;
  stock = static_cast<int>(std::clamp<std::int64_t>(Json(held).integer(), 0, kMost));
  refresh = std::move(told);
  Common::LoadPropImg(propId, m_texProp);
  m_labLevel->text = fmt::format("Lv.{}", player.Level());
  m_LabProcessMax->text = std::to_string(player.NextExp());
  SingleUseObj->Show(propId == kManyAtOnce);
  m_ExchangeSlider->interactable = stock > 0 && player.Level() < maxlevel;
  // The other items start at 1, and what chooses a number is hidden for them.
  usenum = propId == kManyAtOnce ? 0 : 1;
  ShowGain();
  // Not awaited: the box is usable at once, and the table is filled in when the answer comes.
  RequestUserExpInfo();
}

Task<> PropConsumeMultiBox::RequestUserExpInfo() {
  auto answer = co_await GameServer::Request("prop.php?do=GetUserExpInfo", {}, Asker::Player);
  for (const Json& level : answer["LevelInfo"]) {
    UserExpData.emplace_back(Narrow(level["Level"].integer()), level["Exp"].integer());
  }
  // The table can lower what is useful, so a chosen number is limited again. A single item is only
  // redrawn, because Choose would set it to 0 where no room is left.
  propId == kManyAtOnce ? Choose(usenum) : ShowGain();
}

std::int64_t PropConsumeMultiBox::Exp(int level) const {
  const auto found = std::ranges::find(UserExpData, level, [](const auto& entry) { return entry.first; });
  return found == UserExpData.end() ? 0 : found->second;
}

int PropConsumeMultiBox::Level(std::int64_t experience) const {
  int reached = 0;
  // The last entry that is reached wins, so the table must be in rising order. With starts of 0,
  // 100 and 300, an experience of 250 gives the level of the second entry.
  for (const auto& [level, from] : UserExpData) {
    if (from <= experience) reached = level;
  }
  return reached;
}

int PropConsumeMultiBox::Useful() const {
  // Without a table, or with an item that gives nothing, only the stock limits the number. This
  // also keeps the division below from dividing by zero.
  if (UserExpData.empty() || addExp <= 0) return stock;
  // Takes the number of entries as the highest level, which needs levels counted from 1 without
  // gaps. The division rounds up, so the last item may overshoot: room for 2500 at 1000 each makes
  // 3. Negative room ends at 0.
  const std::int64_t room = Exp(static_cast<int>(UserExpData.size())) - UserData::Info()->Exp();
  return static_cast<int>(std::clamp<std::int64_t>((room + addExp - 1) / addExp, 0, stock));
}

void PropConsumeMultiBox::Choose(int count) {
  usenum = std::clamp(count, 0, Useful());
  // The slider spans the whole stock, not just the useful part, so it springs back: with 10 in
  // stock and 4 useful, a drag to 0.8 asks for 8 and ends at 0.4.
  m_ExchangeSlider->value = stock > 0 ? static_cast<float>(usenum) / static_cast<float>(stock) : 0;
  ShowGain();
}

void PropConsumeMultiBox::OnSliderChange(float value) {
  constexpr float kInexact = 0.001f;  // 3 of 7 are not quite 3
  // A part of an item counts as a whole one: 0.2 of 7 is 1.4 and gives 2. Without the deduction, a
  // product slightly above 3 would become 4.
  Choose(static_cast<int>(std::ceil(value * static_cast<float>(stock) - kInexact)));
}

void PropConsumeMultiBox::OnClickAddNum() {
  // At the end of the stock a press does nothing. The tip is for a stock that would allow more
  // while the levels do not, or while the table has yet to come.
  if (usenum >= stock) return;
  if (!UserExpData.empty() && usenum < Useful()) return Choose(usenum + 1);
  GeneralMessageBoxController::Pop("Prop_LevelTips");
}

void PropConsumeMultiBox::ShowGain() {
  const UserInfo& player = *UserData::Info();
  const std::int64_t gain = addExp * usenum, now = player.Exp() + gain, next = player.NextExp();
  // Negative until the table is there, as Level then gives 0; the label for it stays hidden.
  const int levels = Level(now) - player.Level();
  const bool rises = now >= next && player.Level() != maxlevel;
  m_labStock->text = fmt::format("{} {}", Common::FillByKey("ExchangeStore_Available"), stock - usenum);
  m_labUseNum->text = std::to_string(usenum);
  m_labGainExp->text = fmt::format("+ {}", gain);
  m_labGainExp->Show(usenum > 0);
  m_LabProcessNow->text = std::to_string(now);
  // A rise fills the bar, and so does a next level at 0, by which nothing could be divided.
  // Otherwise 1500 of 2000 shows 0.75.
  mProcessBar->value = rises || next <= 0 ? 1 : static_cast<float>(now) / static_cast<float>(next);
  m_labAddLevel->text = fmt::format("+ {}", levels);
  m_labAddLevel->Show(rises && levels > 0);
  m_sprSubtractBtn->interactable = usenum > 0;
  BtnStatus->interactable = usenum > 0;
}

Task<> PropConsumeMultiBox::OnClickRight() {
  const Json owned = AlbumData::Instance().FindPropDataByIdInUser(propId);
  if (!owned || usenum < 1) co_return;
  if (propId != kManyAtOnce &&
      !co_await PropConsumeBox::Ask(Common::FillByKey("Prop_Tips"),
                                    {.no = Common::FillByKey("agree"), .yes = Common::FillByKey("Use")}))
    co_return;
  // Must be worked out before Spend is called in `book`. With 3 owned, using 3 makes it true and
  // using 2 does not.
  const bool usedUp = usenum >= owned["Cnt"].integer();
  // Holds copies instead of the box, so it does not depend on the box still being there.
  const auto book = [id = propId, count = usenum, usedUp, told = refresh] {
    AlbumData::Instance().Spend(id, count);
    FetchAwards();
    told(1, usedUp);
  };
  auto answer = co_await Act(this, "prop.php?do=ConsumeUserPropByType",
                             {{"PropIdConsume", propId}, {"PropNumConsume", usenum}}, book);
  if (!answer) co_return;
  GeneralMessageBoxController::Pop("Prop_UseSuccess");
  Confirm();
}
