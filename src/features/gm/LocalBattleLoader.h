#pragma once

#include "features/gm/PlayerForm.h"
#include "ui/framework/UIWindow.h"

// For those who work on battles: two players typed in by hand fight on a battle service, and the battle
// window shows it. The testers' panel opens it.
class LocalBattleLoader : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/Battle/LocalBattleLoader";

  void OnLoad(Navigation& navigation) override;
  void OnBtnStartClick();
  Task<> OnBtnUpdateClick();  // signs in with the test account, for the tables and the content
  CALLS(LocalBattleLoader, OnBtnStartClick, OnBtnUpdateClick)

  SETTING(std::string, localBattleGameServerHost, {});  // empty: the one that the client has
  SETTING(std::string, localBattleContentUrl, {});      // an address, or a path on that server
  SETTING(std::string, localBattleAccountName, {});
  SETTING(std::string, localBattleAccountPassword, {});  // a secret

  FIELD(PlayerForm, formATK, formDEF);
  FIELD(TextInput, inputServiceURL, inputTimeout, inputSeason);

 private:
  std::string Host() const;
};
