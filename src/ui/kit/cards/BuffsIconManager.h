#pragma once

#include <map>

#include "platform/scene/Layout.h"
#include "platform/widgets/Widgets.h"

// A buff on a card in battle, as far as it is seen.
struct BuffLook {
  int buffId = 0;
  int stack = 0;
  int vfx = 0;           // the number of its icon; 0: none
  bool primary = false;  // stands in the upper row
};

class BuffsIcon : public Component {
 public:
  void Reset(const BuffLook& buff);
  const BuffLook& buff() const { return buff_; }
  CALLS(BuffsIcon)

  FIELD(Texture, tex_icon);
  FIELD(Label, label_stack);

 private:
  BuffLook buff_;
};

// Icons side by side, closer together when there are more than have room.
class BuffsRow : public Grid {
 public:
  SETTING(float, room, 0);  // from the first icon's centre to the last one's
  CALLS(BuffsRow)

 protected:
  void Arrange(const std::vector<Object*>& children) override;
};

// The buffs on a card in battle: an icon each, with the number of its stacks.
class BuffsIconManager : public Component {
 public:
  void SetBuff(const BuffLook& buff);  // adds its icon, or shows what has changed
  void RemoveBuff(int buffId);
  CALLS(BuffsIconManager)

  FIELD(Grid, listPrimary, listSecondary);
  FIELD(Template, objBuffPrimaryTemplate, objBuffSecondaryTemplate);

 private:
  std::map<int, Ref<BuffsIcon>> dictBuffs;
};
