#pragma once

#include <string>
#include <string_view>

#include "platform/values/Json.h"
#include "platform/widgets/Widgets.h"
#include "ui/kit/widgets/Mark.h"

// What a ranking's entries call their members.
struct RankKeys {
  std::string_view uid = "Uid", name = "NickName", level = "Level", score = "Scores", rank = "Rank";
  std::string_view avatar = "Avatar", sex = "Sex";
};
inline constexpr RankKeys kSmallRankKeys{"uid", "nickName", "level", "point", "rank", "avatar", "sex"};

// A ranked player: place and its badge, head, name, level and score. The head opens the player's profile.
// "GUI/Common/RankRow" is its usual look, 760 by 84; a row that shows more derives from it:
//
//   <template field="m_row" class="RankRow" click="OnSelect"><object use="GUI/Common/RankRow"/></template>
//
//   row.Show(entry, {.score = "Score"});
//   selected_.Show(row, row.uid());  // a SelectedRow<RankRow, std::string>
class RankRow : public Component {
 public:
  void Show(const Json& entry, const RankKeys& keys = {});
  void ShowSelected(bool selected) { m_objHighlight = selected; }
  const std::string& uid() const { return uid_; }  // empty for what is no player, such as a legion
  static std::string Badge(std::string_view rank);

  void OnClickRow() { click.Send(uid_); }
  void OnClickAvatar();
  CALLS(RankRow, OnClickRow, OnClickAvatar)

  EVENT(click);  // with the uid
  SETTING(bool, canFight, true);
  OPTIONAL_FIELD(Label, m_labelRank, m_labelName, m_labelLevel, m_labelRate);
  OPTIONAL_FIELD(Sprite, m_sprLeftBG);
  OPTIONAL_FIELD(Texture, m_objHeaderTex);  // other pictures go there by ImgLoader::Show
  MARK(m_objHighlight, m_objLevel);         // the second is what says the level, for entries that have one

 private:
  std::string uid_;
};
