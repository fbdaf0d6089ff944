/*
 * Fetches the history once and pages through the stored records without asking the server again.
 * Init and both page buttons go through IndexPage, which keeps page_ in range, sets the buttons
 * and fills up to six rows. Each row gets a record with its position in the whole list.
 */
#include "features/gacha/pray/PrayHistory.h"

#include <ranges>

#include "features/gacha/Goods.h"
#include "net/Ask.h"
#include "ui/kit/lists/FillGrid.h"

using gacha::Goods;

Task<> PrayHistory::Init() {
  const auto answer = co_await Ask(this, "Inori.php?do=GetHistory");
  if (!answer) co_return Cancel();
  historyData_ = answer.Data();
  m_empty->Show(historyData_.empty());
  IndexPage(0);
}

void PrayHistory::IndexPage(int page) {
  constexpr int kRows = 6;
  const int records = static_cast<int>(historyData_.size());
  // With 13 records the last page is 12 / 6 = 2, with 12 it is 11 / 6 = 1. An empty history gives
  // 0, so the clamp below still has a valid range.
  const int last = std::max(records - 1, 0) / kRows;
  page_ = std::clamp(page, 0, last);
  m_labPage->text = page_ + 1;
  m_btnPrevious->interactable = page_ > 0;
  m_btnNext->interactable = page_ < last;
  FillGrid(m_grid, itemPrefeb, std::views::iota(page_ * kRows, std::min((page_ + 1) * kRows, records)),
           [this](HistoryItem& row, int position) { row.Init(historyData_[position], position); });
}

std::string HistoryItem::Describe(const Json& record) {
  const Goods goods(record);
  const std::string name = goods.Name();
  // An unknown type leaves the text empty, even if the goods have a name. A known type without a
  // name still shows "null" and the count.
  if (Goods::TypeName(goods.type()).empty()) return "";
  if (name.empty()) return (goods.type() == Goods::Card ? "[F8DA7B]null*" : "null*") + goods.count();
  const char* color = goods.rarity() == Goods::ur    ? "[ff9dde]"
                      : goods.rarity() == Goods::ssr ? "[f7cd61]"
                                                     : "";
  return color + name + "*" + goods.count();
}

void HistoryItem::Init(const Json& record, int position) {
  // The stripes follow the position in the whole list. As a page has six rows, an even number,
  // every page starts with the same stripe.
  m_sprBg->sprite = position % 2 ? "biaoge_di" : "shenlanse_di";
  m_labType->text = Goods::TypeName(Goods(record).type());
  m_labName->text = Describe(record);
  m_labTime->text = record["InoriTime"].text();
  m_labPool->text = record["ActivityName"].text();
}
