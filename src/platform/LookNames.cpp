/*
 * Turns loosely formed names into the fixed words the look can draw, and colour words into
 * colours. A picture name is first sought unchanged among the look's own names; failing that, its
 * small-letter form is searched for the parts of an ordered table, and the first row that fits
 * gives the picture. Colour words go through a plain exact lookup without such a fallback.
 */
#include "platform/Look.h"

// What the many names in use mean in this look. Code and server data name pictures after the places where they were
// first needed, in two languages; what a name sounds like says well enough what it is.

namespace Look {
namespace {

// A row of the table below: a name that contains the part anywhere, not just at its start, stands
// for the picture.
struct Meaning {
  std::string_view part;     // of the name, in small letters
  std::string_view picture;  // empty: a figure of its own
};

// The first that fits is taken, so what says more stands further up.
constexpr Meaning kMeanings[] = {
    // Money and the like
    {"coin", "coin"}, {"jinbi", "coin"}, {"dimond", "gem"}, {"diamond", "gem"}, {"zuanshi", "gem"},
    {"shuijing", "crystal"}, {"crystal", "crystal"}, {"piece", "shard"}, {"suipian", "shard"}, {"shard", "shard"},
    {"button_rect_stimina", "buttonGood"}, {"stimina", "energy"}, {"stamina", "energy"}, {"tili", "energy"},
    {"energy", "energy"},
    // Controls
    {"guanbi", "close"}, {"close", "close"}, {"fanhui", "back"}, {"return", "back"}, {"back_", "back"},
    {"jiantou", "arrow"}, {"arrow", "arrow"}, {"xiala", "popupArrow"},
    {"weixuanzhong", "tab"}, {"yeqian_xuanzhong", "tabSelected"}, {"yeqian", "tab"}, {"tab_sel", "tabSelected"},
    {"tab_on", "tabSelected"}, {"tab", "tab"},
    {"btn_plus", "plus"}, {"btn_minus", "minus"}, {"jiahao", "plus"}, {"jianhao", "minus"},
    {"button_huodong2", "buttonSecondary"}, {"button_rect_red", "buttonDanger"}, {"_dark", "buttonSecondary"},
    {"btn_cancel", "buttonSecondary"}, {"quxiao", "buttonSecondary"}, {"button_gray", "buttonSecondary"},
    {"button", "button"}, {"btn", "button"}, {"anniu", "button"},
    {"thumb", "sliderThumb"}, {"huakuai", "sliderThumb"}, {"scroll", "scrollBar"},
    {"progress_frame", "bar"}, {"bar_bg", "bar"}, {"barbg", "bar"}, {"jindutiao_di", "bar"},
    {"jindutiao", "barFill"}, {"progress", "barFill"}, {"slider", "bar"}, {"_bar", "barFill"},
    {"input", "input"}, {"shurukuang", "input"}, {"checkbox", "checkBox"}, {"check", "check"},
    // Signs
    {"suo_icon", "lock"}, {"lock", "lock"}, {"gouxuan", "tick"}, {"tick", "tick"}, {"duigou", "tick"},
    {"red_point", "badge"}, {"redpoint", "badge"}, {"hongdian", "badge"}, {"xing_di", "starEmpty"},
    {"startlv", "star"}, {"star_bg", "starEmpty"}, {"start_", ""}, {"star", "star"}, {"xingxing", "star"}, {"question", "question"},
    {"wenhao", "question"}, {"gongji", "sword"}, {"attack", "sword"}, {"fangyu", "shield"}, {"defen", "shield"},
    {"mail", "mail"}, {"youjian", "mail"}, {"chat", "chat"}, {"liaotian", "chat"}, {"friend", "friends"},
    {"haoyou", "friends"}, {"clock", "clock"}, {"gift", "gift"}, {"libao", "gift"}, {"baoxiang", "chest"},
    {"chest", "chest"}, {"setting", "settings"}, {"shezhi", "settings"}, {"refresh", "refresh"}, {"shuaxin", "refresh"},
    // Frames and grounds
    {"halo", "glow"}, {"glow", "glow"}, {"guang", "glow"}, {"shadow", "shadow"}, {"mask", "mask"}, {"zhezhao", "mask"},
    {"black", "mask"}, {"white", "white"}, {"xuanzhong", "selection"}, {"selected", "selection"}, {"highlight", "selection"},
    {"touxiang", "avatarFrame"}, {"avatar", "avatarFrame"}, {"sucai_kuang", "slot"}, {"kuang", "cardFrame"},
    {"frame", "cardFrame"}, {"fram", "cardFrame"}, {"title", "header"}, {"biaoti", "header"},
    {"icon", ""}, {"badge", ""}, {"diban", "panel"}, {"beijing", "panel"}, {"background", "panel"}, {"panel", "panel"},
    {"_di", "panel"}, {"di_", "panel"}, {"bg", "panel"}, {"line", "line"}, {"fengexian", "line"},
};

constexpr std::pair<std::string_view, Color> kColors[] = {
    {"ground", kGround}, {"window", kWindow}, {"panel", kPanel}, {"raised", kRaised}, {"line", kLine},
    {"gold", kGold},     {"bronze", kBronze}, {"red", kRed},     {"green", kGreen},   {"blue", kBlue},
    {"purple", kPurple}, {"title", kTitle},   {"body", kBody},   {"muted", kMuted},   {"good", kGood},
    {"bad", kBad},
};

}  // namespace

// The comparison is exact and minds capitals: "gold" is found, "Gold" is not. An unknown word
// gives nothing rather than some default colour, so the caller has to decide.
std::optional<Color> Named(std::string_view color) {
  for (const auto& [name, value] : kColors) {
    if (name == color) return value;
  }
  return {};
}

// An own name must match in full, capitals included, and then wins over any part it contains.
// Otherwise the order of the table decides: "Btn_Close" holds both "close" and "btn" and becomes
// "close", which stands further up. A new row can therefore take names away from the rows below
// it.
std::string_view Resolve(std::string_view name) {
  // Asked for once, at the first call, and kept from then on.
  static const std::vector<std::string_view> own = Names();
  // Gives back the entry, not the argument, so the result does not point into the caller's string.
  if (auto found = std::ranges::find(own, name); found != own.end()) return *found;
  std::string small(name);
  // Goes through unsigned char because tolower is undefined for the negative values that bytes
  // beyond ASCII can have as plain char.
  std::ranges::transform(small, small.begin(), [](unsigned char c) { return static_cast<char>(std::tolower(c)); });
  auto fits = std::ranges::find_if(kMeanings, [&](const Meaning& meaning) { return small.find(meaning.part) != small.npos; });
  // An empty view comes back in two cases: no part fits, or the row that fits has no picture, as
  // with "start_".
  return fits == std::end(kMeanings) ? std::string_view() : fits->picture;
}

}  // namespace Look
