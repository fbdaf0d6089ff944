/*
 * Turns a picture name into one of this look's own names, and a colour name into a colour. A
 * picture name is first compared whole with the list of own names; failing that, its small-letter
 * form is run down an ordered table of word pieces, and the first row with a piece inside the name
 * decides. An empty answer means that no picture was settled on. The list of own names is fetched
 * once, at the first question, and kept.
 */
#include "platform/look/Look.h"

// What the many names in use mean in this look. Code and server data name pictures after the places where
// they were first needed, in two languages; what a name sounds like says well enough what it is.

namespace Look {
namespace {

// The words are parted by single spaces and must be in small letters, since the name is lowered
// before the search but the words are not.
struct Meaning {
  std::string_view picture;  // empty: a figure of its own
  std::string_view words;    // in small letters; a name that holds one of them means this picture
};

// The first that fits is taken, so what says more stands further up.
constexpr Meaning kMeanings[] = {
    // The board of the co-op maze
    {"demon", "chess_piece_boss"},
    {"swords", "chess_piece_elite"},
    {"sword", "chess_piece_4"},
    {"player", "chess_piece"},
    {"chest", "treasure_new"},
    {"energy", "icon_elixir"},
    {"question", "icon_ice"},
    {"raised", "floor_"},
    // Controls
    {"close", "guanbi close"},
    {"back", "fanhui return back_"},
    {"close", "xiala_shou"},
    {"menu", "xiala_kai"},
    {"popupArrow", "xiala"},
    {"arrow", "jiantou arrow"},
    {"tab", "weixuanzhong shenlanseyeqian"},
    {"tabSelected", "yeqian_xuanzhong lanseyeqian tab_sel tab_on"},
    {"white", "xuanzhongyeqian"},
    {"tab", "yeqian tab"},
    {"plus", "btn_plus jiahao"},
    {"minus", "btn_minus jianhao"},
    {"energy", "button_rect_stimina"},
    {"buttonDanger", "button_rect_red"},
    {"buttonSecondary", "yilingqu_anniu weijihuo_anniu button_huodong2 button_gray btn_cancel quxiao _dark"},
    {"button", "button btn anniu"},
    {"sliderThumb", "thumb huakuai"},
    {"scrollBar", "scroll"},
    {"bar", "progress_frame bar_bg barbg jindutiao_di slider"},
    {"barFill", "jindutiao progress _bar"},
    {"input", "input shurukuang"},
    {"checkBox", "checkbox"},
    {"check", "check"},
    // Things of value
    {"coin", "coin jinbi"},
    {"crown", "zhanlinbi"},
    {"star", "zhanling_exp"},
    {"gem", "dimond diamond zuanshi"},
    {"energy", "shuijingtili"},
    {"prayerStone", "xingshi_xiaoicon"},
    {"crystal", "shuijing crystal"},
    {"ticket", "icon_piece_1"},
    {"shard", "piece suipian shard"},
    {"fxRock", "waste_"},
    {"tier1", "wuqi1_icon fangju1_icon"},
    {"tier2", "wuqi2_icon fangju2_icon"},
    {"tier3", "wuqi3_icon fangju3_icon"},
    {"energy", "stimina stamina tili energy"},
    {"gift", "gift libao"},
    {"chest", "chest baoxiang"},
    {"starEmpty", "xing_di star_bg"},
    {"star", "startlv xingxing"},
    {"", "start_"},
    {"star", "star"},
    // Signs and places
    {"flag", "icon_crown_disable"},
    {"crown", "icon_crown"},
    {"chest", "icon_treasure"},
    {"friends", "icon_coop"},
    {"demon", "icon_skeleton"},
    {"clock", "clock"},
    {"swords", "duizhan"},
    {"starEmpty", "icon_lock_up"},
    {"lock", "lock suo_icon"},
    {"tick", "tick gouxuan duigou yiwancheng"},
    {"badge", "red_point redpoint hongdian"},
    {"question", "question wenhao"},
    {"eyeClosed", "yincang_icon"},
    {"eye", "xianshi_icon chakan"},
    {"sword", "attack gongji"},
    {"shield", "defen fangyu"},
    {"mail", "mail youjian"},
    {"chat", "chat liaotian"},
    {"friends", "friend haoyou"},
    {"settings", "setting shezhi"},
    {"refresh", "refresh shuaxin"},
    // Surfaces and frames
    {"glow", "halo glow guang"},
    {"shadow", "shadow"},
    {"mask", "mask zhezhao black"},
    {"white", "white"},
    {"selection", "selected highlight xuanzhong"},
    {"avatarFrame", "avatar touxiang"},
    {"slot", "sucai_kuang"},
    {"cardFrame", "frame fram kuang"},
    {"row", "biaoge_di"},
    {"inset", "shenlanse_di"},
    {"tagGood", "biaoti_lv"},
    {"tagBad", "biaoti_hong"},
    {"tagSoon", "biaoti_huang"},
    {"plate", "biaoti_hui"},
    {"header", "title biaoti"},
    {"", "icon badge"},
    {"panel", "panel background beijing diban _di di_ bg"},
    {"line", "line fengexian"},
};

// Takes the words off the front one by one and looks for each anywhere in the name. With "guanbi
// close" and the name btn_close, guanbi is not found, seven characters go, and close is found. Two
// spaces in a row would make an empty word, which fits every name.
bool HoldsOneOf(std::string_view name, std::string_view words) {
  while (!words.empty()) {
    // After the last space find gives npos, so the smaller value lets the last word run to the
    // end.
    std::size_t end = std::min(words.find(' '), words.size());
    if (name.find(words.substr(0, end)) != name.npos) return true;
    // The last word has no space behind it; without the limit remove_prefix would be asked for one
    // character too many.
    words.remove_prefix(std::min(end + 1, words.size()));
  }
  return false;
}

constexpr std::pair<std::string_view, Color> kColors[] = {
    {"ground", kGround}, {"window", kWindow}, {"panel", kPanel},   {"raised", kRaised},
    {"line", kLine},     {"gold", kGold},     {"bronze", kBronze}, {"red", kRed},
    {"green", kGreen},   {"blue", kBlue},     {"purple", kPurple}, {"title", kTitle},
    {"body", kBody},     {"muted", kMuted},   {"good", kGood},     {"bad", kBad},
};

}  // namespace

// Capitals count here, unlike in the table of words; an unknown name gives an empty optional.
std::optional<Color> Named(std::string_view color) {
  for (const auto& [name, value] : kColors) {
    if (name == color) return value;
  }
  return {};
}

std::string_view Resolve(std::string_view name) {
  static const std::vector<std::string_view> own = Names();
  // The whole name comes first because the table would misread some own names: rowSelected holds
  // "selected" in small letters and would come out as selection.
  if (auto found = std::ranges::find(own, name); found != own.end()) return *found;
  std::string small(name);
  // tolower is undefined for negative values, so bytes above 127 have to arrive as unsigned.
  std::ranges::transform(small, small.begin(),
                         [](unsigned char c) { return static_cast<char>(std::tolower(c)); });
  auto fits =
      std::ranges::find_if(kMeanings, [&](auto& meaning) { return HoldsOneOf(small, meaning.words); });
  // No fitting row and a row with an empty picture give the same answer, so the caller cannot tell
  // them apart.
  return fits == std::end(kMeanings) ? std::string_view() : fits->picture;
}

}  // namespace Look
