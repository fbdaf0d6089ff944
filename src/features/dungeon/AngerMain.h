#pragma once

#include "features/dungeon/DungeonBattle.h"
#include "net/GameServer.h"

class AngerOffer : public Component {
 public:
  void Show(const Json& offer);
  void ShowPrice(std::int64_t anger);
  void Disable(const Json& buffIds);  // when it is among them
  void OnClickExchange();
  CALLS(AngerOffer, OnClickExchange)

  FIELD(Label, m_labelContent, m_labelCount);
  FIELD(Texture, m_texBuff);
  FIELD(Button, m_button);

 private:
  Json offer_;
};

// Three buffs that anger buys. Others can be asked for, and then again after a while, or for crystals.
class AngerMain : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/Arena/Dungeon/AngerMain";
  static void PayCash(const GameServer::Response& answer);
  static std::int64_t ClearingPrice(std::int64_t seconds, const Json& offers);

  void OnLoad(Navigation& navigation) override;
  void Frame() override;
  void Init(std::int64_t anger, AngerBuff::Buff buff);
  Task<> OnExchange(Json offer);

  void OnClickRefresh();
  Task<> OnClickClear();
  Task<> OnClickAdd();
  CALLS(AngerMain, OnClickRefresh, OnClickClear, OnClickAdd)

  FIELDS(AngerOffer, m_offers);
  FIELD(Label, m_labelAnger, m_labelTime);
  FIELD(AngerBuff, m_buff);
  FIELD(Object, m_objBtnTimeAdd);

 private:
  Task<> Load();
  Task<> Refresh();
  void Show(const Json& offers);
  void ShowAnger(std::int64_t anger);

  Json m_JsData;
  std::int64_t anger_ = 0;
  double cooledAt_ = 0;   // in real time
  bool refresh_ = false;  // as soon as the wait has been paid for
};
