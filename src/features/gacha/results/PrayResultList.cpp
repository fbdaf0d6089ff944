/*
 * Turns the results of a draw into a grid of cells and sends back which are decomposed and which
 * kept. Fill starts the marks from the player's defaults; a click on a cell or a new selection in
 * the settings changes them, and ShowMarks then copies them to the cells and the point label.
 * Marks and cells share one index, so they have to be rebuilt together. Receive splits the marks
 * into two lists for the server.
 */
#include "features/gacha/results/PrayResultList.h"

#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/gacha/PrayData.h"
#include "features/gacha/results/DecomposeSetting.h"
#include "features/gacha/results/PrayResult_Tips_MsgBox.h"
#include "net/Ask.h"
#include "platform/files/Preferences.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/rewards/TakeAwards.h"

void PrayResultList::Fill(const Json& results) {
  // A single result gets its own grid position; several start 400 units further left, which leaves
  // room for the row.
  constexpr Vec3 kAlone{-11, 142, 0}, kFirstOfMany{-411, 142, 0};
  marks_ = gacha::Decomposition(results, PrayData::Instance().UserDefaultData);
  // The list is emptied before its objects are destroyed, so cells_ holds no cell of the former
  // results.
  for (const auto& cell : std::exchange(cells_, {})) cell->object().DestroyNow();
  for (std::size_t i = 0; i < marks_.size(); ++i) {
    auto& cell = itemPrefeb->Create(&m_grid->object()).Need<PrayResultItem>();
    cell.object().SetName(std::to_string(i));
    // The click keeps the index, not the cell: marks_.Switch(i) and cells_[i] must mean the same
    // result.
    cell.Init(marks_.goods(i), {this, [this, i] {
                                  marks_.Switch(i);
                                  ShowMarks();
                                }});
    cells_.emplace_back(&cell);
  }
  m_grid->object().SetPosition(marks_.size() == 1 ? kAlone : kFirstOfMany);
  m_grid->Reposition();
  ShowMarks();
}

void PrayResultList::Unveil() {
  for (const auto& cell : cells_) cell->m_texUrBg = false;
}

void PrayResultList::ShowMarks() {
  for (std::size_t i = 0; i < cells_.size(); ++i) cells_[i]->Select(marks_.marked(i));
  m_labDecomposePoint->text = marks_.totalPoint();
}

Task<> PrayResultList::OnClickDecomposeSetting() {
  Once once(this, "settings");
  if (!co_await PrayData::Instance().NeedDefaults()) co_return;
  auto box = co_await UISystem::OpenBox<DecomposeSetting>();
  box->Init(PrayData::Instance().UserDefaultData, {this, &PrayResultList::SelectType});
}

void PrayResultList::SelectType(gacha::Selection selection) {
  // The marks change on screen first; after that PrayData gets the selection.
  marks_.MarkBy(selection.AsDefault());
  ShowMarks();
  PrayData::Instance().SelectArray(selection);
}

Task<GameServer::Response> PrayResultList::Receive(Then then) {
  Once once(this, "receive");
  PrayData& data = PrayData::Instance();
  // Nothing is received while PrayData is saving, since the split below depends on its defaults.
  if (data.saving()) throw Cancelled();

  const bool plain = then == Then::Leave;
  // The key holds the kind of question and the player's UID, so a tick silences one question for
  // one player only.
  const std::string key = (plain ? "PrayReceive" : "PrayTenCompanyTip") + UserData::Info()->UID();
  if (!Preferences::Has(key)) {
    auto box = co_await UISystem::OpenBox<PrayResult_Tips_MsgBox>();
    box->Init(Common::FillByKey(plain ? "Pray_PrayResult_Tips_MsgBox_Content1"
                                      : "Pray_PrayResult_Tips_MsgBox_Content2"),
              plain ? Common::FillByKey("Pray_PrayResult_Tips_MsgBox_Tips") : "");
    const int result = co_await box->Result();
    // A no leaves by Cancelled, before anything is stored or sent.
    if (result == 0) throw Cancelled();
    if (result == PrayResult_Tips_MsgBox::kAskNoMore) Preferences::SetText(key, "1");
  }

  Loading loading(this);
  // The question may have been skipped or taken long; the defaults must be there before From uses
  // them.
  if (!co_await data.NeedDefaults()) throw Cancelled();
  const auto [decompose, keep] = marks_.From(data.UserDefaultData);
  co_return co_await Act(this, "Inori.php?do=ReceivePurchaseAward",
                         {{"Decompose", decompose}, {"unDecompose", keep}},
                         [](const auto& received) { FetchAwards(received.Data()); });
}
