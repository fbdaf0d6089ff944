#pragma once

#include "platform/values/Json.h"
#include "platform/widgets/Widgets.h"
#include "ui/kit/cards/StarNumManager.h"

// A small picture of an award and how many there are of it, for lists with little room.
class SimpleAwardHead : public Component {
 public:
  static SimpleAwardHead* CreatAwardHead(Object* parent);

  void Init(const Json& record);  // goes away when the record says nothing of what or how much
  void SetCountNum(const std::string& count);
  CALLS(SimpleAwardHead)

  Json Data;  // the record shown
  FIELD(Texture, m_uitexCardTex);
  FIELD(Sprite, m_uiHeaderSprite);
  FIELD(StarNumManager, m_StarNumManager);
  FIELD(Widget, m_fragment);
  FIELD(Label, m_labCount);

 private:
  void ShowPicture(std::string path, int stars, const std::string& count);
};
