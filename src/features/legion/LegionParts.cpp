/*
 * Draws a legion's emblem, the header of a page and the row of a player from Json records. The
 * header leaves the picture and frame to its emblem, while a row keeps its record so that the id
 * and nickname can be read from it later.
 */
#include "features/legion/LegionParts.h"

#include "features/legion/LegionTabControl.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"

LegionTabControl& LegionPart::GetTabControl() const {
  // The result is dereferenced at once, so a part must lie beneath a LegionTabControl when this is
  // called.
  return *object().GetAbove<LegionTabControl>();
}

void LegionEmblem::Show(const Json& legion) {
  ShowPicture(legion["Emblem"].text());
  ShowFrame(legion["EmblemLevel"].text());
}
void LegionEmblem::ShowPicture(std::string_view number) {
  ImgLoader::Show(m_picture, Common::GetLegionHeadPath(number));
}
void LegionEmblem::ShowFrame(std::string_view level) {
  // Level 3 gives legion_frame03.
  m_frame->sprite = fmt::format("legion_frame0{}", level);
  m_level->text = level;
}

void LegionHeader::Show(const Json& legion) {
  emblem->Show(legion);
  name->text = legion["Name"].text();
  head->text = legion["HeadName"].text();
  level->text = legion["LegionLevel"].text();
  members->text = legion["MemberCount"].text();
  contribution->text = legion["Contribute1"].text();
}

void LegionPlayerRow::Init(const Json& player) {
  // Must come first, as GetNickName below reads from it.
  m_JsData = player;
  ImgLoader::Show(m_head, Common::GetCardHeadPath(player["Avatar"].text(), player["Sex"].text("0")));
  m_name->text = GetNickName();
  m_level->text = player["Level"].text();
  m_login->text = player["LastLoginDate"].text();
  m_rank->text = player["Rank"].text();
}
