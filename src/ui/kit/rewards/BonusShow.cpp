/*
 * Queues bonuses as texts such as "Cards_12_3" and shows them in message boxes. The part before
 * the first underscore picks a row of kKinds, which names the page, the title and the function
 * that fills the page from the other parts. AddBonus books the award as well, while Announce only
 * queues it. Show empties the queue and asks for a box for each text; the last box ends the round
 * through Finish, which also runs the actions that AfterBonusShow has put off. The queues and
 * isShowing are shared by all callers.
 */
#include "ui/kit/rewards/BonusShow.h"

#include "core/Session.h"
#include "data/player/Seams.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "data/static/CardDataBase.h"
#include "data/static/Names.h"
#include "data/static/RuneDataBase.h"
#include "data/static/SkillDataBase.h"
#include "platform/values/Text.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/rewards/MessageBoxContent.h"
#include "ui/kit/rewards/TakeAwards.h"

namespace {

using Page = MessageBoxContent;

// The values behind the kind of a bonus. One that is missing reads as empty.
struct Values : std::vector<std::string> {
  Values(std::string_view text, std::string_view separator) : vector(Text::Split(text, separator)) {}
  // Hides the vector's own operator, so that a text with too few parts, such as "Card" without an
  // id, gives an empty value and does not read past the end.
  const std::string& operator[](std::size_t i) const {
    // Static because a reference to it is returned.
    static const std::string none;
    return i < size() ? at(i) : none;
  }
};

// Puts the card's head and name on the page, or the head for an empty id and no name when the card
// is unknown. The card is returned so that the caller can add what else it needs, and may be null.
const CardData* ShowCard(Page& page, const std::string& id) {
  const CardData* card = CardDataBase::Instance().GetCardForID(id);
  page.SetTexture(Common::GetCardHeadPath(card ? card->CardId() : ""));
  page.SetDiscp(card ? card->CardName() : "");
  return card;
}

void Card(Page& page, const Values& values) {
  const CardData* card = ShowCard(page, values[1]);
  page.SetStar(card ? card->Star() : 1);
}
// "Cards_12_3" is card 12 with the count 3. CardChip is filled in the same way.
void Cards(Page& page, const Values& values) {
  Card(page, values);
  page.SetIconCount(values[2]);
}

// Contract_id&level&…&skill
void Contract(Page& page, const Values& values) {
  // A second split, inside the second value: "Contract_7&15&0&40" gives card 7, level 15 and skill
  // 40. The third part is not used.
  const Values contract(values[1], "&");
  if (!ShowCard(page, contract[0])) return;
  page.SetContractLev(contract[1]);
  const SkillData* skill = SkillDataBase::Instance().GetSkillData(contract[3]);
  // The skill is named at level 15 alone; otherwise the name is set to empty.
  page.SetContractSkillName(skill && contract[1] == "15" ? skill->Name() : "");
}

void Rune(Page& page, const Values& values) {
  const RuneData* rune = RuneDataBase::Instance().GetRuneForID(values[1]);
  // An unknown rune takes the card head for an empty id, no name and one star, so the page is
  // still filled.
  page.SetTexture(rune ? Common::GetRuneImgPath(rune->RuneId()) : Common::GetCardHeadPath(""));
  page.SetDiscp(rune ? rune->RuneName() : "");
  page.SetStar(rune ? rune->Star() : 1);
}

// Prop_id&count
void Prop(Page& page, const Values& values) {
  // "Prop_5&2" is item 5 twice, shown as its name followed by "X 2".
  const Values item(values[1], "&");
  page.SetPropImg(item[0]);
  page.SetPropInfo(fmt::format("{} X {}", NameOfItem(item[0]), item[1]));
}

void Currency(Page& page, std::string_view nameId, std::string_view sprite, const std::string& amount) {
  page.SetDiscp(fmt::format("{} {}", Common::FillByKey(nameId), amount));
  page.SetSprite(sprite);
}
void Cash(Page& page, const Values& values) {
  Currency(page, "Award_2", "icon_dimond_2", values[1]);
}
void Chip(Page& page, const Values& values) {
  Currency(page, "magicChip", "icon_piece_large.jpg", values[1]);
}
void Ticket(Page& page, const Values& values) {
  Currency(page, "Award_3", "icon_piece_1", values[1]);
}
void Coins(Page& page, const Values& values) {
  page.SetSprite("icon_coin_1");
  page.SetDiscp(values[1]);
}
void CoinsExp(Page& page, const Values& values) {
  page.SetCoins(values[1]);
  page.SetExp(values[2]);
}
void InoriStone(Page& page, const Values& values) {
  page.SetPropImg("00");
  page.SetDiscp(Common::FillByKey("Award_88"));
  page.SetInoriStone(values[1]);
}
void DragonGlass(Page& page, const Values& values) {
  page.SetTexture("UIAtlas/strengthen/Hero/longjin_icon");
  page.SetDiscp(fmt::format("{} X{}", Common::FillByKey("ui_devilTrials_award_13"), values[1]));
}
void ConTicket(Page& page, const Values& values) {
  page.SetPropInfo(Common::FillByKey("ui_devilTrials_award_12") + " X " + values[1]);
}
void TrialStone(Page& page, const Values& values) {
  page.SetTrialStones(values[1]);
}
// Serves two kinds, CrossServerStone and JourneyPoint; on both pages the amount goes through
// SetCoins.
void Points(Page& page, const Values& values) {
  page.SetCoins(values[1]);
}
void PointLevel(Page& page, const Values& values) {
  page.SetPoints(values[1], "firewar_goalprice");
}

// Lvup_cost_hp, and _friends when more of them can be had.
void LevelUp(Page& page, const Values& values) {
  const auto& player = UserData::Info();
  // Replaces the title that Fill has set from the table, because only here is the level known.
  // Without a profile it shows level 0 and no picture.
  page.SetTitle("恭喜您升到了$0级", {std::to_string(player ? player->Level() : 0)});
  if (player) page.SetTexture(Common::GetCardHeadPath(player->Avatar(), std::to_string(player->Sex())));
  std::string gains = fmt::format("COST+{}, {}", values[1], Common::FillByKey("英雄血量+$0", {values[2]}));
  // "Lvup_3_50" splits into three values and ends with the hit points; "Lvup_3_50_2" has a fourth
  // and adds the friends.
  if (values.size() > 3) gains += ", " + Common::FillByKey("好友数量上限+$0", {values[3]});
  page.SetDiscp(gains);
}

constexpr struct Kind {
  std::string_view name, page, title;
  void (*fill)(Page& page, const Values& values);
  award::Type type = {};  // of the award; none for what comes with a result, whose booking has it all
} kKinds[] = {
    {"Card", "Icon_Brief", "congratulations1", Card, award::kCard},
    {"MazeCard", "Icon_Brief", "congratulations2", Card, award::kCard},
    {"Cards", "Icon_Brief", "congratulations1", Cards, award::kCard},
    {"CardChip", "Chip_Brief", "congratulations7", Cards, award::kChips},
    {"Rune", "Icon_Brief", "congratulations3", Rune, award::kRune},
    {"MazeRune", "Icon_Brief", "congratulations4", Rune, award::kRune},
    {"Coins", "Coin_Brief", "恭喜你获得游戏币", Coins, award::kCoins},
    {"CoinsExp", "Coin_Exp_Brief", "congratulations5", CoinsExp},
    {"MazeCoinsExp", "Coin_Exp_Brief", "congratulations6", CoinsExp},
    {"Cash", "Icon_Brief", "congratulations5", Cash, award::kDiamonds},
    {"Chip", "Icon_Brief", "congratulations5", Chip},
    {"Ticket", "Icon_Brief", "congratulations5", Ticket, award::kTickets},
    {"InoriStone", "Icon_Brief", "congratulations5", InoriStone, award::kInoriStones},
    {"Prop", "Prop_Brief", "congratulations5", Prop, award::kItem},
    {"ConTicket", "ConTicket_Brief", "congratulations5", ConTicket, award::kContractTickets},
    {"Contract", "Icon_Brief", "congratulations5", Contract, award::kCard},
    {"DragonGlass", "Icon_Brief", "congratulations5", DragonGlass, award::kDragonGlass},
    {"TrialStone", "Trial_Stone", "congratulations5", TrialStone},
    {"CrossServerStone", "CrossServer_Stone", "congratulations5", Points},
    {"JourneyPoint", "Point_Title", "congratulations5", Points},
    {"JourneyPointLevel", "Point_Level", "firewar_goal", PointLevel},
    {"Lvup", "Title_Brief", "恭喜您升到了$0级", LevelUp},
};

const Kind* KindOf(const Values& values) {
  // The name must match in full. An empty text reads as an empty name, which no row has, and so
  // gives null.
  const auto* kind = std::ranges::find(kKinds, values[0], &Kind::name);
  return kind == std::end(kKinds) ? nullptr : kind;
}

// An unknown kind is a box without a page.
void Fill(Slider_MsgBox& box, std::string_view bonus) {
  const Values values(bonus, "_");
  const Kind* kind = KindOf(values);
  Page* page = kind ? box.Init(kind->page) : nullptr;
  if (!page) return;
  // Set before the page is filled, so that a filling function can put its own title in place, as
  // LevelUp does.
  page->SetTitle(kind->title);
  kind->fill(*page, values);
}

// Empties the queues at sign-out, so that bonuses of one account are not shown to the next.
const AtSignOut kForget(BonusShow::Clear);

}  // namespace

void BonusShow::AddBonus(std::string bonus) {
  const Values values(bonus, "_");
  const Kind* kind = KindOf(values);
  // What is booked is the second value: the amount in "Coins_500", the id in "Card_12". Kinds
  // without an award type, and unknown ones, are queued without booking.
  if (kind && kind->type != award::Type()) TakeAward(kind->type, Text::Whole(values[1]).value_or(0));
  Announce(std::move(bonus));
}

void BonusShow::Announce(std::string bonus) {
  m_queueBonus.push_back(std::move(bonus));
}

// The actions put off are dropped here without being run. With isShowing reset, later ones run at
// once again.
void BonusShow::Clear() {
  m_queueBonus.clear();
  m_queueMsg.clear();
  onShowFinished.clear();
  isShowing = false;
}

void BonusShow::Show(Callback<int> callback) {
  // An empty queue counts as a finished round: the callback gets its 1, so a caller need not check
  // beforehand whether there is anything to show.
  if (m_queueBonus.empty()) return Finish(callback);
  isShowing = true;
  while (!m_queueBonus.empty()) {
    const std::string bonus = std::move(m_queueBonus.front());
    // Has to come before `last` is worked out below. With two bonuses queued, the first box sees
    // one left and gets false, the second sees none and gets true.
    m_queueBonus.pop_front();
    // Called in a later frame when a content package has to bring the layout.
    const auto fill = [bonus, callback, last = m_queueBonus.empty()](UIMessageBox* made) {
      auto* box = dynamic_cast<Slider_MsgBox*>(made);
      // If the last box could not be made, the round must end here, or isShowing would stay set
      // and the actions put off would go on waiting. A missing box before the last is passed over.
      if (!box) return last ? Finish(callback) : void();
      m_queueMsg.push_back(box);
      // Only the last box reports, so the caller hears once for the whole round and not once for
      // each bonus.
      if (last) box->SetCallback({Forever, [callback](int) { Finish(callback); }});
      Fill(*box, bonus);
    };
    // The boxes are all requested in this one loop; none waits for the one before it to be closed.
    UISystem::CreateMessageBox(Slider_MsgBox::kPath, {Forever, fill});
  }
}

void BonusShow::Finish(const Callback<int>& callback) {
  // Reset before the actions run, so that one which calls AfterBonusShow itself is served at once
  // and not put off again.
  isShowing = false;
  // The list is taken out before it is walked. An action that starts another round can then put
  // off new ones without changing the list under the loop, and none runs twice.
  for (const auto& tell : std::exchange(onShowFinished, {})) tell();
  callback(1);
}

// Runs the action at once when no round is on, otherwise keeps it until Finish.
void seams::AfterBonusShow(Callback<> action) {
  if (!BonusShow::isShowing) return action();
  BonusShow::onShowFinished.push_back(std::move(action));
}
