#pragma once

#include "platform/values/Json.h"
#include "ui/kit/cards/StarNumManager.h"

// A card or rune that is about to be used up: "GUI/StrengthenRoom/Parts/PreyCardRune", 280 by 84 units. A
// touch takes it back: OnRemoveCard or OnRemoveRune is called above it with its id, and fills the list anew.
class PreyCardRune : public Component {
 public:
  void SetCard(const std::string& userCardId);  // an unknown one changes nothing
  void SetRune(const std::string& userRuneId);
  void Init(const Json& userCardId) { SetCard(userCardId.text()); }
  void OnClick();
  CALLS(PreyCardRune, OnClick)

  std::string m_strID;
  bool m_bIsCard = true;
  FIELD(Label, m_labelName, m_labelLevel);
  FIELD(StarNumManager, m_StarNumManager);
  FIELD(Texture, m_texIcon);

 private:
  void Show(const std::string& id, std::string_view name, int level, int stars, std::string picture);
};

// A row of two such cards or runes: "GUI/StrengthenRoom/Parts/MateriaCardTwo". The second id may be empty.
class MateriaCardTwo : public Component {
 public:
  static Json Rows(const std::vector<std::string>& ids);  // [{"One": id, "Two": id}], for a DynamisObj
  void SetCard(const std::string& id_1, const std::string& id_2) { Set(&PreyCardRune::SetCard, id_1, id_2); }
  void SetRune(const std::string& id_1, const std::string& id_2) { Set(&PreyCardRune::SetRune, id_1, id_2); }
  CALLS(MateriaCardTwo)

  FIELD(PreyCardRune, Materia_1, Materia_2);

 private:
  void Set(void (PreyCardRune::*set)(const std::string&), const std::string& id_1, const std::string& id_2);
};
