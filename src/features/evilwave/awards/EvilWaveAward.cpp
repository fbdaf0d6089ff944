/*
 * Credits and shows what the evil wave awards. An award list is split into ordinary entries and
 * changes of trends; booking adds the ordinary ones to the player's profile or to the run's tokens
 * and points, while showing opens a box for them and then one for the trends. The two are separate
 * calls, so a caller that needs both must make both. The clearance variant of the box also ends
 * the run when it is closed.
 */
#include "features/evilwave/awards/EvilWaveAward.h"

#include "battle/window/Seams.h"
#include "features/evilwave/EvilWaveDataCenter.h"
#include "features/evilwave/Offers.h"
#include "features/evilwave/Parts.h"
#include "features/evilwave/season/EvilWave.h"
#include "platform/values/Numbers.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"
#include "ui/kit/details/CardRuneDetailsWindow.h"
#include "ui/kit/lists/FillGrid.h"
#include "ui/kit/rewards/TakeAwards.h"

namespace {

using enum award::Type;

constexpr std::string_view kAtlas = "UIAtlas/EvilWave/EvilWave";
// The forms of drawing and counting awards in this mode; CountOf reads the list of shown types
// too, so a type added there also gets a count.
const AwardForm kAwards{.count = "AwardNum",
                        .codes = {{kWaveCard, kCard}},
                        .shown = {kCoins, kDiamonds, kTickets, kCard, kRune, kChips, kItem, kContractTickets,
                                  kDragonGlass, kWaveCoins, kWavePoints},
                        .kinds = {{15, 0, "evilwave.tokens", kAtlas, "jiaoyidaibi_icon", ""},
                                  {16, 0, "evilwave.merit", kAtlas, "gongxunjifen_icon", ""}},
                        .anyCard = true};

// The run's own, which the player's profile does not know.
bool IsOfRun(award::Type type) {
  // Relies on the order of the enum: a type placed between these two counts as the run's own and
  // is kept away from the profile.
  return type >= kTrendValues && type <= kWaveCard;
}

award::Type TypeOf(const Json& award) {
  return static_cast<award::Type>(Narrow(award["AwardType"].integer()));
}

// A card or rune counts as one, because its "AwardValue" is an id. Chips, items and adventures
// have their number in "AwardNum"; the remaining shown types, such as coins, have it in
// "AwardValue". Other types get no count.
std::string CountOf(const Json& award) {
  const award::Type type = TypeOf(award);
  if (type == kCard || type == kRune) return "1";
  if (type == kChips || type == kItem || type == kAdventure) return award["AwardNum"].text();
  return std::ranges::count(kAwards.shown, type) > 0 ? award["AwardValue"].text() : "";
}

}  // namespace

void seams::ShowEvilWaveAwards(const Json& awards) {
  EvilWaveAward::Book(awards);
  EvilWaveAward::ShowAward(awards, UILayer::Layer_MessageBox_Medium);
}

void EvilWaveAwardItem::Init(const Json& award) {
  awardType = TypeOf(award);
  value_ = award["AwardValue"].text();

  // An adventure is drawn by hand, with a picture from the web; when the season has no address for
  // it, the picture is left unloaded but the name still appears.
  if (awardType == kAdventure) {
    m_reward->ClearDisplay();
    m_reward->m_texImg->Show();
    if (const std::string picture = evilwave::AdventurePicture(value_); !picture.empty())
      ImgLoader::ShowWeb(*m_reward->m_texImg, picture);
    m_labName->text = Common::FillByKey("evilwave.adventure");
  } else {
    const NamedAward named(award, kAwards);
    named.Draw(*m_reward);
    m_labName->text = named.name;
  }
  m_NewMember = awardType == kWaveCard;
  m_lblAwardCount->text = CountOf(award);
}

void EvilWaveAwardItem::OnClickRange() {
  // In the box that ends the run, the details of a card do not offer to strengthen it.
  const CardRuneDetailsOptions options{.canStrengthen = !object().GetAbove<EvilWaveAward>()->endsRun()};
  if (awardType == kWaveCard) CardRuneDetailsWindow::ShowUserCard(evilwave::TeamCard(value_), options);
  if (awardType == kCard) CardRuneDetailsWindow::ShowBaseCard(value_, options);
}

// Trend changes are looked for among the special awards alone; everything under "NorMalAward" is
// listed as it comes, ahead of the special ones.
EvilWaveAward::Split EvilWaveAward::TranverseData(const Json& awards) {
  Split split;
  for (Json award : awards["NorMalAward"]) split.listed.push_back(award);
  for (Json award : awards["SpecialAward"])
    (award["AwardType"].text() == kTrendValues ? split.TrendValues : split.listed).push_back(award);
  return split;
}

void EvilWaveAward::Book(const Json& awards) {
  // The profile's share goes first, then the run's. The two filters keep tokens and points out of
  // the profile and everything else out of the run's counters.
  BookCommon(awards);
  for (const Json& award : TranverseData(awards).listed) {
    if (TypeOf(award) == kWaveCoins) evilwave::Run().Tokens += award["AwardValue"].integer();
    if (TypeOf(award) == kWavePoints) evilwave::Run().Integral += award["AwardValue"].integer();
  }
}

void EvilWaveAward::BookCommon(const Json& awards) {
  Json common = Json::Array();
  for (const Json& award : TranverseData(awards).listed) {
    if (!IsOfRun(TypeOf(award))) common.push(award);
  }
  TakeAwards(common);
}

Task<> EvilWaveAward::ShowAward(Json awards, ZOrder layer) {
  return Show(Session::Current(), TranverseData(awards), layer);
}

Task<> EvilWaveAward::Show(const Session&, Split awards, ZOrder layer) {
  if (!awards.listed.empty()) {
    auto box = co_await UISystem::OpenBox<EvilWaveAward>(std::string(kPath), layer);
    box->Init(awards.listed);
    // Waits until the first box is closed, so that the trends do not open on top of it.
    co_await box->Result();
  }
  co_await EvilWaveTrendValues::ShowTrendValues(awards.TrendValues, layer);
}

// Returns once the box is filled, without waiting for it to close. Trend changes are not shown
// here, and with nothing listed no box opens and the run is not ended by it.
Task<> EvilWaveAward::ShowClearanceAward(Json awards) {
  const Split split = TranverseData(awards);
  if (split.listed.empty()) co_return;
  auto box = co_await UISystem::OpenBox<EvilWaveAward>(std::string(kClearancePath));
  box->Init(split.listed);
  // Marks this box as the one that ends the run, which both CloseSelf and endsRun go by; boxes
  // opened through Show leave it empty.
  box->endsRunOf_ = &Session::Current();
}

void EvilWaveAward::Init(const std::vector<Json>& awards) {
  FillGrid(ItemGrid, m_item, awards, &EvilWaveAwardItem::Init);
}

Task<> EvilWaveAward::CloseSelf() {
  // After a logout the reference is empty, so the test stops before any request is sent. If the
  // server refuses to end the run, the player is led back all the same.
  if (endsRunOf_ && !co_await EvilWave::EndRun(this)) EvilWave::Return();  // which can still end it
  Confirm();
}

Task<> EvilWaveTrendValues::ShowTrendValues(std::vector<Json> changes, ZOrder layer) {
  if (changes.empty()) co_return;
  auto box = co_await UISystem::OpenBox<EvilWaveTrendValues>(std::string(kPath), layer);
  const auto& names = evilwave::Centre().TrendValues;
  std::vector<std::string> lines;
  for (const Json& change : changes) {
    // "AwardValue" is the key of the trend and "AwardNum" the signed change. A missing key becomes
    // -1, and a key without a name or a change of 0 gives no line.
    const auto name = names.find(change["AwardValue"].integer(-1));
    const std::int64_t by = change["AwardNum"].integer();
    if (name == names.end() || by == 0) continue;
    // The sign picks the sentence and the amount is not told: 3 and 1 both read as a rise, -2 as a
    // fall.
    lines.push_back(Common::FillByKey(
        by > 0 ? "EvilWave_TrendValue_Increment" : "EvilWave_TrendValue_Decrement", {name->second}));
  }
  FillGrid(box->m_gridLines, box->m_line, lines,
           [](Label& line, const std::string& text) { line.text = text; });
  co_await box->Result();
}
