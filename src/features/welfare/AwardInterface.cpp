/*
 * Lists the awards that wait for the player, claims them all with one request and then shows what
 * came, box by box. RequestAwards fills awardDic, from which the rows are drawn. OnClickReceive
 * books those rows, has BoxesOf turn the answer into ListBox, and starts ShowBox. From there
 * OnBoxSure and ShowBox take turns, with Box_idx as the shared position, until no box is left and
 * the window closes.
 */
#include "features/welfare/AwardInterface.h"

#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "data/static/PropDataBase.h"
#include "net/Ask.h"
#include "ui/framework/AskToOpen.h"
#include "ui/framework/OnTop.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/GeneralMessageBoxController.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/items/PropDetailBox.h"
#include "ui/kit/lists/FillGrid.h"
#include "ui/kit/rewards/AwardSource.h"
#include "ui/kit/rewards/TakeAwards.h"

using enum award::Type;

static constexpr int kRefused = 404;  // the type of an answer that calls itself a success

void AwardInterface::OnLoad(Navigation& navigation) {
  navigation.startLoading = true;
  navigation.transparent = true;
  m_objBoxView->Hide();
  RequestAwards();
}

Task<> AwardInterface::RequestAwards() {
  const auto answer = co_await AskToOpen(this, "user.php?do=GetUserSalary");
  awardDic = answer["SalaryInfos"];
  // The rows are read from awardDic through this window whenever one is drawn, so awardDic has to
  // be set before the list is refilled.
  m_Cycle->Refill(static_cast<int>(awardDic.size()),
                  [this](AwardPrefab& row, int index) { row.Init(awardDic[index]); });
  m_labelCount->text = fmt::format("{}/200", awardDic.size());
}

Task<> AwardInterface::OnClickReceive() {
  if (!ListBox.empty()) co_return;  // all has been received, and is being shown
  // The rows are captured by value: what is booked is the list as it stood when the claim was
  // sent, even if awardDic is filled anew meanwhile.
  const auto answer = co_await Act(this, "user.php?do=AwardSalary", {}, [rows = awardDic](const auto& told) {
    if (told.Type() == kRefused) return;
    TakeAwards(rows);
    UserData::Info()->SetSalaryCount(0);
  });
  if (!answer) co_return;
  if (answer.Type() == kRefused) {
    FetchAwards(awardDic);  // some of it may have come all the same
    GeneralMessageBoxController::Pop("", answer["message"].text(), {this, [this](int) { RequestAwards(); }});
    co_return;
  }
  awardDic = Json();
  ListBox = BoxesOf(answer);
  Box_idx = 0;
  ShowBox();
}

static Json Award(award::Type type, const Json& value, const Json& amount = {}) {
  Json award = Json::Object({{"AwardType", std::to_string(type)}, {"AwardValue", value.text()}});
  if (amount) award.set("AwardAmount", amount.text());
  return award;
}

// Each entry of "replace" gets a box of its own, and "base" comes last in a single one. Two
// replaced entries and a base make three boxes; without a base there are just two.
std::vector<AwardInterface::BoxData> AwardInterface::BoxesOf(const GameServer::Response& answer) {
  std::vector<BoxData> boxes;
  const auto addItems = [&](const Json& items) {
    // It writes into the last box, so a box has to be pushed before this is called.
    for (auto [id, count] : items.members()) boxes.back().awards.push_back(Award(kItem, id, count));
  };
  for (const Json& replaced : answer["replace"]) {
    boxes.push_back({replaced["Title"].text(), {}});
    addItems(replaced["Props"]);
  }
  const Json base = answer["base"];
  if (!base) return boxes;

  boxes.push_back({base["Title"].text(), {}});
  // This reference holds only because no further box is pushed below; growing the vector could
  // move the boxes.
  std::vector<Json>& awards = boxes.back().awards;
  const auto addAmount = [&](const char* key, award::Type type) {
    if (base.has(key)) awards.push_back(Award(type, base[key]));
  };
  addAmount("Coins", kCoins);
  addAmount("Cash", kDiamonds);
  addAmount("Ticket", kTickets);
  for (const Json& card : base["Cards"]) awards.push_back(Award(kCard, card["CardId"], 1));
  for (const Json& rune : base["Runes"]) awards.push_back(Award(kRune, rune["RuneId"], 1));
  for (const Json& chips : base["Chips"]) awards.push_back(Award(kChips, chips["CardId"], chips["Num"]));
  addItems(base["Props"]);
  addAmount("TrialCoins", kTrialCoins);
  addAmount("ContractTicket", kContractTickets);
  addAmount("InoriStone", kInoriStones);
  addAmount("DragonGlass", kDragonGlass);
  return boxes;
}

void AwardInterface::ShowBox() {
  // Box_idx already points past the box on show. With two boxes the third call finds 2 == 2 and
  // closes the window; an answer that brought no boxes closes it on the first call.
  if (Box_idx == ListBox.size()) return OnClickClose();
  const BoxData& box = ListBox[Box_idx++];
  m_labTitle->text = box.title;
  m_objBoxView->Show();
  FillGrid(m_gridItem, m_prefabItem, box.awards, &BoxItem::Init);
  m_scroll->MoveTo({});
  if (!m_scroll->contentFits()) m_scroll->ResetPosition();  // few stand in the middle
}

Task<> AwardInterface::OnBoxSure() {
  // A second press during the pause finds the box hidden and ends here, so no box is skipped.
  if (!m_objBoxView->shown()) co_return;
  m_objBoxView->Hide();
  co_await Seconds(0.3);
  co_await OnTop(this);
  ShowBox();
}

void AwardInterface::OnEscape() {
  // ListBox is empty until a claim has succeeded; before that, leaving loses nothing.
  if (ListBox.empty()) return OnClickClose();
  OnBoxSure();  // nothing that was won is passed over
}

// A row of the list

void AwardPrefab::Init(const Json& row) {
  const NamedAward award(row);
  award.Draw(*m_reward);
  m_LabelName->text = AwardSource(row);
  m_LabelValue->text = award.Describe();
}

// An award in a box

void BoxItem::Init(const Json& record) {
  Show(record);
  const bool isItem = record["AwardType"].text() == kItem;
  const PropData* prop =
      isItem ? PropDataBase::Instance().GetPropDataForID(record["AwardValue"].text()) : nullptr;
  // An award that is no item, or an item the table does not know, leaves this empty, and
  // OnClickItem then turns to the reward's own click.
  item = prop ? prop->OriginalData() : Json();
  const std::string limit = prop ? prop->limitTime() : "";
  m_objTime->Show(!limit.empty() && limit != "0000-00-00 00:00:00");
  m_time->text = limit;
}

void BoxItem::OnClickItem() {
  if (!item) return m_reward->OnClickCard();
  UISystem::CreateMessageBox(PropDetailBox::kPath, {this, [this](UIMessageBox* box) {
                                                      if (auto* details = dynamic_cast<PropDetailBox*>(box))
                                                        details->init(item);
                                                    }});
}
