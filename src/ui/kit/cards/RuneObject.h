#pragma once

#include "data/player/UserRuneInfo.h"
#include "platform/widgets/Widgets.h"
#include "ui/kit/cards/StarNumManager.h"
#include "ui/kit/widgets/Mark.h"

// A rune, as every screen shows it:
//
//   RuneObject::Create(RuneObject::Type::Small, m_slot)->Init(rune);
class RuneObject : public Component {
 public:
  enum class Type { Big, Middle, Small, Head };
  static RuneObject* Create(Type size, Object* parent);
  static void Destroy(RuneObject* view);  // null is fine

  // What it shows; each replaces all that was there. Without a rune it lies on its face.
  void Init(const RuneData* rune, int level = 0);
  void Init(const UserRuneInfo& userRune);
  void InitBack();

  const RuneData* baseRuneData() const { return baseRuneData_; }      // null while the back is shown
  const UserRuneInfo& userRuneInfo() const { return userRuneInfo_; }  // none unless it was shown as such

  // Marks of the screen that shows it; off again with the next rune.
  MARK(check, locked, showHalo);
  void ShowName(bool show);
  void SetIndependentPanel(bool own);  // where runes overlap: nothing of another one gets between its parts
  CALLS(RuneObject)

  // Parts of its layouts, which may do without any of them.
  SETTING(Type, type, Type::Middle);
  MARK(backface);
  OPTIONAL_FIELD(Texture, tex_frame, tex_main);
  OPTIONAL_FIELD(Label, label_name, label_level);
  OPTIONAL_FIELD(StarNumManager, obj_stars);

 private:
  void SetStars(int stars);

  UserRuneInfo userRuneInfo_;
  const RuneData* baseRuneData_ = nullptr;
};
constexpr std::string_view NamesOf(RuneObject::Type) {
  return "big middle small head";
}
