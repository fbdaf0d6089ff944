/*
 * Declares the ranking window, its row and the award window. m_type decides which list is loaded
 * and which award layout opens, and the selection is kept by uid, not by position.
 */
#pragma once

#include "ui/framework/UIWindow.h"
#include "ui/kit/lists/DynamisObj.h"
#include "ui/kit/lists/SelectedRow.h"
#include "ui/kit/rows/RankRow.h"

// The values serve as tab numbers and as indexes into the table of requests, so their order
// matters.
enum class JourneyRankKind { Personal, Legion };

class JourneyRankItem : public RankRow {
 public:
  void Init(const Json& entry, JourneyRankKind kind);
  CALLS(JourneyRankItem)
  FIELD(Label, m_labLeader);
};

// Players or legions by their journey points, from the top or around the player's own place.
class JourneyRankInterface : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/Journey/JourneyRankInterface";
  void OnLoad(Navigation& navigation) override;

  void OnTab(int index);
  void OnClickTop();
  void OnClickMyRank();
  void OnClickAwards();
  void SelectRecord(const std::string& uid);
  CALLS(JourneyRankInterface, OnTab, OnClickTop, OnClickMyRank, OnClickAwards, SelectRecord)
  FIELD(DynamisObj, m_list);

 private:
  // True loads around the player, false from rank 1; both use the current m_type.
  Task<> Load(bool aroundMe);

  JourneyRankKind m_type = JourneyRankKind::Personal;
  SelectedRow<RankRow, std::string> m_strSelectUdid;
};

// What the places of either list are awarded.
class JourneyRankAwardInterface : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/Journey/JourneyRankAwardInterface";
  static constexpr std::string_view kLegionPath = "GUI/Journey/JourneyLegionAwardInterface";
  // Asks for nothing yet: the request depends on the kind, which comes with Init.
  void OnLoad(Navigation& navigation) override { navigation.startLoading = true; }
  Task<> Init(JourneyRankKind kind);

  CALLS(JourneyRankAwardInterface)
  FIELD(DynamisObj, m_list);
  FIELD(Label, m_labPoints);
};
