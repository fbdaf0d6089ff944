#pragma once

#include "features/exchange/ExchangePage.h"
#include "features/exchange/runes/MuseItems.h"
#include "ui/framework/Guide.h"
#include "ui/kit/widgets/Mark.h"

// One of the four masters.
class MuseMaster : public Component {
 public:
  CALLS(MuseMaster)
  MARK(m_objNpc, m_objNpc1, Highlight);  // away, there, chosen
};

// Meditation with a master fills one of ten slots; dealing sells the junk in them and grants the rest.
// Prices, chances and who is there are the server's. While a guide holds the page paused, both are only
// acted.
class MuseMainInterface : public ExchangePage, public IUIWrapper {
 public:
  void Init() override;
  void Refresh() override;
  void Frame() override;

  Task<> OnClickMuse();
  Task<> OnClickHandle();
  void OnClickNpc1() { ChangeSelect(0); }
  void OnClickNpc2() { ChangeSelect(1); }
  void OnClickNpc3() { ChangeSelect(2); }
  void OnClickNpc4() { ChangeSelect(3); }
  void OnClickExchange();
  CALLS(MuseMainInterface, OnClickMuse, OnClickHandle, OnClickNpc1, OnClickNpc2, OnClickNpc3, OnClickNpc4,
        OnClickExchange)

  void Pause() override { m_bStop = true; }
  void Resume() override { m_bStop = false; }
  bool IsPaused() const override { return m_bStop; }

  FIELDS(MuseMaster, m_masters);
  FIELDS(RunePiece, m_objPieces);
  FIELD(Button, m_btnDeal);      // while there is something in the slots
  FIELD(CheckBox, m_objSwitch);  // until the slots are full; for those with a month card

 private:
  Task<> RequestInfo();
  void ShowMasters(const Json& available);
  void ChangeSelect(int index);
  void Select(int index);
  void AddItem(const Json& record);
  void ClearSlots();
  void ActMeditation();
  Task<> ShowDeal(Json deal, std::int64_t coinsBefore);

  int m_n32SelectNpcIndex = -1;
  std::size_t m_n32AwardItemCnt = 0;
  int acted_ = 0;  // meditations whose finds lie in the slots
  bool m_bStop = false;
  bool stale_ = false;  // the second window may have changed the slots
};
