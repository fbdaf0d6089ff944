#pragma once

#include "features/palace/EndlessPalaceData.h"
#include "net/GameServer.h"

class PalaceLevelInfo;
class PalaceShop;
class ShengwuShop;

namespace palace {
// A text of the language table, with the values in place of "{0}" and "{1}".
std::string Say(std::string_view id, std::string_view first = {}, std::string_view second = {});
}  // namespace palace

// The palace's road to the server, and its boxes. A request waits behind the loading box of whoever asks, and
// has changed EndlessPalaceData when he goes on:
//
//   if (co_await EndlessPalaceControl::GetCurHolyData(this, EndlessPalaceControl::kForBag)) ShowBag();
class EndlessPalaceControl : public PerPlayer<EndlessPalaceControl> {
 public:
  using Asked = Task<GameServer::Response>;
  enum HolyUse { kForChoice = 1, kForScene, kForBag };

  static Asked RequestMainData(const Component* asker, bool autoUpdte);  // and redraws the palace's home
  static Asked RequestAllHoly(const Component* asker);
  static Asked RequestAllKwLevel(const Component* asker);
  static Asked RequestAllKwHoly(const Component* asker);
  static Asked RequestAllKwHolyType(const Component* asker);
  static Asked GetCurHolyData(const Component* asker, HolyUse type);
  static Asked OnClickedHolyChooseConfirm(const Component* asker, const palace::Ids& ids);
  static Asked StartGame(const Component* asker);
  static Asked SkipLevel(const Component* asker, const std::string& id);
  static Asked ResetGame(const Component* asker);
  static Asked EquipHoly(const Component* asker, const palace::Ids& ids);
  static Asked OnBuyHoly(const Component* asker, const palace::Ids& ids, int price);
  static Asked OnChargeHoly(const Component* asker, const palace::Ids& ids, int price);
  static Asked RequestShopData(const Component* asker);
  Task<> OnBuyItem(palace::Supply::Kind type);  // asks the player first
  static void BuyDiamo();

  // A scene, up to its award.
  Task<> StartBattle(std::string sceneid);
  static Asked StartNotBattle(const Component* asker, const std::string& levelID, const std::string& type);
  void OnHolyShopClose() { ShowLevelAward(); }
  Task<> ShowLevelAward();

  static Task<> ShowObjInfo(std::string name, std::string info);  // of anything, in front of ordinary boxes
  static Task<> ShowHolyKeywordInfo(std::string id);
  static Task<> ShowHolyInfo(std::string id);
  // The left button reports 0, the right one 1, and the back key nothing.
  static Task<> ShowTipWindow(std::string title, std::string info, std::string left, std::string right,
                              Callback<int> clickedevent);
  static Task<bool> AskFirst(std::string title, std::string info);  // whether the player agrees
  static Task<> ShowMsgBox(std::string info);
  static PalaceShop& ShowPalaceShop(Object& parent);
  static ShengwuShop& ShowShengwuShop(Object& parent);
  static PalaceLevelInfo& ShowLevelInfo(Object& parent);

 private:
  Task<> OnBattleResult(bool bWin, Json result);
};
