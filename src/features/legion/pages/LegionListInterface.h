#pragma once

#include "features/legion/LegionParts.h"
#include "ui/kit/lists/SelectedRow.h"
#include "ui/kit/text/StringIDLabel.h"

// One legion of the list.
class LegionPanel : public Component {
 public:
  void Init(const Json& entry);
  const std::string& GetLegionId() const { return LegionId; }
  void ShowSelected(bool selected) { m_selection->SetAlpha(selected ? 1 : 0); }
  void OnClick();
  CALLS(LegionPanel, OnClick)

  FIELD(LegionEmblem, m_emblem);
  FIELD(Label, m_level, m_members, m_name, m_headName, m_headLevel, m_slogan);
  FIELD(Widget, m_selection);

 private:
  std::string LegionId;
};

// The server's legions, page by page or as a search finds them: to apply to one, or to found another.
class LegionListInterface : public LegionPart {
 public:
  void CreateLegionPanel();  // from the player model's list
  void StayOnPage();         // the one that was asked for has not come
  void OfferToJoin(bool offer) { m_offers->Show(offer); }
  void ResetPosition() { m_scroll->ResetPosition(); }
  void DeleteLegion(const std::string& id);
  void SetLegion(const std::string& id) { Select(id); }
  bool EndSearch();  // false when there was none

  void OnClickLeft();
  void OnClickRight();
  Task<> OnClickApply();
  void OnClickCreateLegion();
  void OnClickShowSearchUI();
  Task<> OnClickSearch();
  CALLS(LegionListInterface, OnClickLeft, OnClickRight, OnClickApply, OnClickCreateLegion,
        OnClickShowSearchUI, OnClickSearch)

  FIELD(ScrollPanel, m_scroll);
  FIELD(Grid, m_grid);
  FIELD(Template, m_row);
  FIELD(Label, m_page);
  FIELD(Object, m_offers, m_searchBar);
  FIELD(TextInput, m_searchText);
  FIELD(Button, m_btnApply);

 private:
  void Select(const std::optional<std::string>& id);
  void ShowRows(const Json& legions);
  void TurnTo(int page);

  SelectedRow<LegionPanel, std::string> m_objSelectLegion;
  int m_n32MaxPage = 1, m_n32ShownPage = 0;
};

// Names and founds a legion.
class CreateLegion : public LegionBox {
 public:
  static constexpr std::string_view kPath = "GUI/Society/legion/Boxes/CreateLegion";
  void Init();
  Task<> OnClickCreate();
  CALLS(CreateLegion, OnClickCreate)

  FIELD(TextInput, m_InputLegionName);
  FIELD(StringIDLabel, m_objLimit);
};
