/*
 * Shows which fragments the player has and, on a click, where one is to be had. Tiles count from 0
 * and the server's records from 1; MagicCardData bridges the two. The tiles are drawn once before
 * the answer and again with it.
 */
#include "features/exchange/MagicCardFragment.h"

#include "ui/framework/AskToOpen.h"
#include "ui/kit/common/Common.h"

void MagicCard::SetMagicCard(int index, bool owned) {
  m_n32Index = index;
  m_Tex->grey = !owned;
}

void MagicCardFragment::OnLoad(Navigation& navigation) {
  navigation.startLoading = true;
  ShowTiles();
  m_tipText->object().Hide();
  Fill();
}

Task<> MagicCardFragment::Fill() {
  m_MagicDatas = (co_await AskToOpen(this, "chip.php?do=GetUserChip")).Data();
  ShowTiles();
}

void MagicCardFragment::ShowTiles() {
  int index = 0;
  for (const auto& tile : m_MagicCards) {
    tile->SetMagicCard(index, MagicCardData(index)["num"].integer() > 0);
    ++index;
  }
}

void MagicCardFragment::OnSetTipText(int index) {
  const Json record = MagicCardData(index);
  // Without a record the earlier tip stays as it is.
  if (!record) return;
  m_tipText->object().Show();
  // The record's type picks the text: type 2 uses "getFragmentWay2".
  m_tipText->stringID = fmt::format("getFragmentWay{}", record["type"].integer());
  m_tipText->Format({std::to_string(index + 1),
                     Common::FillByKey(record["num"].integer() > 0 ? "gotFragment" : "ungotFragment")});
}
