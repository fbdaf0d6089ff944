#pragma once

#include "net/GameServer.h"
#include "ui/framework/UIWindow.h"
#include "ui/kit/widgets/TabPages.h"

class LegionApplyInterface;
class LegionListInterface;
class LegionMemberInterface;
class LegionTechnologyInterface;
class MyLegionInterface;

// The one window of legions. It loads the two records that its five pages share, switches between the pages,
// and follows the player who joins, founds or leaves a legion.
class LegionTabControl : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/Society/legion/LegionTab";

  void OnLoad(Navigation& navigation) override;
  void OnEscape() override;

  // For the pages.
  void ChangeTab();  // to the page that the player begins with
  void CreateLegionSucess();
  void ExitLegion();
  void DeleteLegion(const std::string& id);
  void SetDirty() { m_bDirty = true; }  // the next change of the page asks for the legion again
  void ReloadList();                    // behind the loading box
  template <class Box>
  Box& Open() {
    return *Open(Box::kPath).template Get<Box>();
  }

  void OnTab(int tab);
  void OnClickBack();
  void OnGetUserLegion(const GameServer::Response& answer);
  void OnGetLegionList(const GameServer::Response& answer);
  Task<> Chat_EnterLegion();
  void Chat_RejectLegion();
  void LoadAnew();
  CALLS(LegionTabControl, OnTab, OnClickBack, OnGetUserLegion, OnGetLegionList, Chat_EnterLegion,
        Chat_RejectLegion, LoadAnew)

  FIELD(TabPages, m_tabs);
  FIELD(Object, m_boxes);
  FIELD(LegionListInterface, m_objLegionListInterface);
  FIELD(LegionMemberInterface, m_objLegionMemberInterface);
  FIELD(MyLegionInterface, m_objLegionMyLegionInterface);
  FIELD(LegionTechnologyInterface, m_objLegionTechInterface);
  FIELD(LegionApplyInterface, m_objLegionApplyInterface);

 private:
  enum Tab { List, Member, MyLegion, Tech, Apply };
  void Show(Tab tab);
  void ForgetPage();  // the membership has changed
  void ReloadLegion();
  Object& Open(std::string_view path);

  bool m_bDirty = false;
  Tab opens_ = MyLegion;  // for a member, when the legion is known
};

// The way to friends and to legions.
class SocietyMainInterface : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/Society/SocietyMainInterface";

  void OnLoad(Navigation&) override {}
  void OnClickFriendButton();
  void OnClickLegionButton();
  CALLS(SocietyMainInterface, OnClickFriendButton, OnClickLegionButton)
};
