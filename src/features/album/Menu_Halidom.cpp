/*
 * Puts the relics on shelves by round and binds cells that join each catalogue record with the
 * player's own.
 */
#include "features/album/Menu_Halidom.h"

#include "data/player/AlbumData.h"
#include "features/album/AlbumCells.h"
#include "features/album/Shelves.h"
#include "platform/values/Text.h"
#include "ui/kit/common/Common.h"

void Menu_Halidom::InitPanelData() {
  shelves_ = album::RelicShelves(AlbumData::Instance());
  m_virtualList->SetBindHandler(
      [this](ShengwuElement& cell, int index) {
        const Json& relic = ItemAt(index);
        // The player's record is looked up at each binding, so a cell bound again shows the
        // current count.
        cell.Init(relic, AlbumData::Instance().FindPropDataByIdInUser(relic["PropId"].text()));
      },
      &ShengwuElement::Clear);
}

std::string Menu_Halidom::TabName(int round) const {
  return Text::Replace(Common::FillByKey("ui_warehouse_Round"), "{0}", std::to_string(round));
}
