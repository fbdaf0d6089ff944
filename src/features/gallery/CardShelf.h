#pragma once

#include "platform/values/Json.h"
#include "ui/framework/UIWindow.h"

// The gallery's list, whose rows can be put away after a question. It asks no server, so tests use it as any
// other window.
class CardShelf : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/Gallery/CardShelf";
  void OnLoad(Navigation& navigation) override;
  Task<> PutAway(Object& row);
  CALLS(CardShelf, PutAway)

  FIELD(Grid, m_gridCards);
  FIELD(Template, m_row);
  FIELD(Label, m_labCount);

 private:
  void ShowCount();
};

class CardShelfRow : public Component {
 public:
  void Show(const Json& card);
  void OnClickPutAway();
  CALLS(CardShelfRow, OnClickPutAway)

  FIELD(Label, m_labName, m_labStars);
  FIELD(Texture, m_texCard);
};
