/*
 * Shows a rune or its back in a layout chosen by size. Both Init overloads end either in the same
 * drawing steps or in InitBack. Parts that a layout may lack are written through helpers that pass
 * over null.
 */
#include "ui/kit/cards/RuneObject.h"

#include "data/static/RuneData.h"
#include "ui/kit/cards/ViewParts.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"

RuneObject* RuneObject::Create(Type size, Object* parent) {
  // kSizes has to keep the order of Type, whose value is the index: Type::Small is 2 and gives
  // "RuneSmall".
  return view::Create<RuneObject>(fmt::format("Rune{}", view::kSizes[static_cast<std::size_t>(size)]),
                                  parent);
}

void RuneObject::Destroy(RuneObject* view) {
  if (view) view->object().Destroy();
}

void RuneObject::Init(const UserRuneInfo& userRune) {
  if (!userRune) return InitBack();
  Init(userRune.BaseRune(), userRune.Level());
  // Stored last, because the overload called above clears it.
  userRuneInfo_ = userRune;
}

void RuneObject::Init(const RuneData* rune, int level) {
  if (!rune) return InitBack();
  userRuneInfo_ = {};
  baseRuneData_ = rune;
  backface = false;
  view::Show(tex_main, true);
  view::Write(label_name, rune->RuneName());
  view::Write(label_level, level);
  SetStars(rune->Star());
  check = false;
  showHalo = false;
  locked = false;
  // A head uses another picture than the other sizes, and no frame is loaded for it.
  const auto picture = type == Type::Head ? Common::GetRuneImgPath : Common::GetRuneIconPath;
  ImgLoader::Show(tex_main, picture(rune->RuneId()));
  if (type != Type::Head) ImgLoader::Show(tex_frame, Common::GetRuneFramePath(rune->Property()));
}

void RuneObject::InitBack() {
  userRuneInfo_ = {};
  baseRuneData_ = nullptr;
  backface = true;
  // Only a head also clears its stars and picture; the other sizes just turn on the backface mark.
  if (type != Type::Head) return;
  SetStars(0);
  view::Show(tex_main, false);
}

void RuneObject::SetStars(int stars) {
  if (obj_stars) obj_stars->setStarNum(stars, type != Type::Head);
}
void RuneObject::ShowName(bool show) {
  view::Show(label_name, show);
}
void RuneObject::SetIndependentPanel(bool own) {
  view::SetIndependentPanel(object(), own);
}
