#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/scene/Object.h"

// A panel of a developers' tool. Its controls are named anew in each frame, in the order in which they stand,
// and say at once what has happened to them:
//
//   void CardTool::Controls() {
//     Edit(id_);
//     Row([&] {
//       if (Button("Show")) Show(id_);
//       if (Button("Delete")) Delete(id_);
//     });
//   }
class DebugPanel : public Component {
 public:
  void Frame() override;
  CALLS(DebugPanel)

 protected:
  virtual void Controls() = 0;
  bool Button(std::string_view text);  // was it pressed?
  void Write(std::string_view text);
  void Edit(std::string& text);  // a text field
  void Gap(float height) { at_.y -= height; }
  void Row(const std::function<void()>& controls);

 private:
  struct Control {
    std::string_view layout;
    Ref<Object> object;
    std::string text;  // of a text field, when it was last seen
    bool pressed = false;
  };
  Control& Next(std::string_view layout, float width);

  std::vector<std::unique_ptr<Control>> controls_;
  Ref<Object> background_;
  std::size_t next_ = 0;
  Vec2 at_;          // where the next control stands
  float right_ = 0;  // end of the widest line
  bool inRow_ = false;
};
