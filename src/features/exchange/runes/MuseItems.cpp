/*
 * Turns meditation records into names, colours and pictures, for the slots and for the list that
 * follows a deal. MuseItem does the translation for both: RunePiece draws one in a slot, and Lines
 * writes each into a line of text. Lines needs no widgets, and ShowHandleRusult::Init only passes
 * its result to the grid.
 */
#include "features/exchange/runes/MuseItems.h"

#include "data/static/RuneDataBase.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"
#include "ui/kit/lists/FillGrid.h"

namespace {

constexpr std::string_view kJunkNames[] = {"破碎的符文", "遗失的符文", "奇怪的符文", "断裂的符文",
                                           "孩子的涂鸦"};
constexpr std::string_view kFragmentNames[] = {"蓝色碎片", "紫色碎片", "金色碎片"};
constexpr std::string_view kFragmentColours[] = {"[5ab0ff]", "[ff00ff]", "[ffff11]"};
constexpr std::string_view kStarColours[] = {"[ffffff]", "[00ff00]", "[5ab0ff]", "[ff00ff]", "[ffff00]"};

}  // namespace

// Value depends on the type: a star from 3 to 5 for a fragment, a number from 1 to 5 for junk, an
// id for a rune. Fragment 4 takes the second name and colour and the sprite "piece_4". Anything
// out of range keeps an empty name and the default colour, which spares the callers an error path.
MuseItem::MuseItem(const Json& record) : type(record["Type"].integer()) {
  const std::int64_t value = record["Value"].integer();
  if (type == kFragment && value >= 3 && value <= 5) {
    name = Common::FillByKey(kFragmentNames[value - 3]);
    colour = kFragmentColours[value - 3];
    sprite = fmt::format("piece_{}", value);
  } else if (type == kJunk && value >= 1 && value <= 5) {
    name = Common::FillByKey(kJunkNames[value - 1]);
    sprite = fmt::format("waste_{}", value);
  } else if (type == kRune) {
    const RuneData* rune = RuneDataBase::Instance().GetRuneForID(record["Value"].text());
    if (!rune) return;
    name = rune->RuneName();
    if (rune->Star() >= 1 && rune->Star() <= 5) colour = kStarColours[rune->Star() - 1];
    picture = Common::GetRuneIconPath(rune->RuneId());
  }
}

// An item has a sprite or a picture, so at most one of the two widgets shows. Clear passes an
// empty record, which hides both.
void RunePiece::Init(const MuseItem& item) {
  m_strLabelName->text = item.name;
  m_objWaste->Show(!item.sprite.empty());
  m_objWaste->sprite = item.sprite;
  m_objRune->Show(!item.picture.empty());
  ImgLoader::Show(m_objRune, item.picture);
}

void ShowItem::Init(const Line& line) {
  object().SetName(line.name);
  m_label->text = line.text;
  m_objBG->Show(!line.heading);
}

std::vector<ShowItem::Line> ShowHandleRusult::Lines(const Json& deal, std::int64_t coinsBefore) {
  constexpr std::size_t kLastFiller = 8;
  std::vector<ShowItem::Line> lines;
  // Names are the section number and the position, with 0 for the heading. A section without
  // records gets no heading, and an unknown item leaves a blank line in its place.
  const auto section = [&](int number, const Json& records, const std::string& heading) {
    if (!records.empty()) lines.push_back({fmt::format("{}_0", number), heading, true});
    for (std::size_t i = 0; i < records.size(); ++i) {
      const MuseItem item(records[i]);
      const std::string text =
          fmt::format("{}{}[-]\t[ffffff]* {}[-]", item.colour, item.name, records[i]["Num"].text());
      lines.push_back({fmt::format("{}_{}", number, i + 1), item.name.empty() ? "" : text});
    }
  };
  section(0, deal["Rewards"], fmt::format("[FFEB82]{}[-]", Common::FillByKey("恭喜你,获得:")));
  section(1, deal["Sells"], Common::FillByKey("你出售了以下物品："));
  // Coins are shown as the gain, not the balance: 5000 before and 5200 after give 200. Without a
  // gain the line is left out.
  if (const std::int64_t coins = deal["Coins"].integer(); coins > coinsBefore)
    lines.push_back({"3_0",
                     fmt::format("[FFEB82]{}  {}[-]", Common::FillByKey("共获得金币："), coins - coinsBefore),
                     true});
  // Blank lines fill up a short list. One reward and one sale start k at 4 and add five, which
  // with two headings and the coins makes ten lines. From seven items on, none are added.
  for (std::size_t k = deal["Rewards"].size() + deal["Sells"].size() + 2; k <= kLastFiller; ++k)
    lines.push_back({fmt::format("4_{}", k), ""});
  return lines;
}

void ShowHandleRusult::Init(const Json& deal, std::int64_t coinsBefore) {
  FillGrid(m_objGrid, m_row, Lines(deal, coinsBefore), &ShowItem::Init);
}
