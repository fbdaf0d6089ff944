/*
 * Fills the box that ends a run, and withdraws open yes-or-no questions. Init writes the time,
 * score, experience and three grids of awards in one go, while the victory or defeat popup still
 * stands in front. OnPopFinish swaps that popup for the balance, and from then on OnSureButton
 * confirms the box. An award becomes a cell made from m_cell, filled by the ResultCell method for
 * its kind.
 */
#include "features/coopmaze/CoopMazeBoxes.h"

#include "data/static/CardDataBase.h"
#include "data/static/Names.h"
#include "features/coopmaze/Rules.h"
#include "platform/motion/Tween.h"
#include "platform/scene/Layout.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/cards/CardObject.h"
#include "ui/kit/common/Common.h"

using coopmaze::ResultCell;

// Cancelling ends the wait of whoever asked, as if the player had refused. Message boxes of other
// types stay open.
void coopmaze::CloseQuestions() {
  UISystem::EachMessageBox([](UIMessageBox& box) {
    if (dynamic_cast<AgreeCancelBox*>(&box)) box.Cancel();
  });
}

void ResultCell::ShowCardChip(const Json& record) {
  const std::string id = record["Id"].text(), count = "x" + record["Num"].text();
  std::string name = record["Name"].text();
  if (id == "1") {  // no card, only words
    labelTitle->text = name + "\n" + count;
    return;
  }
  // With a null card the record's own Name is kept, or "N/A" when that is empty too, so Num 2 can
  // read "N/A x2".
  const CardData* card = CardDataBase::Instance().GetCardForID(id);
  CardObject::Create(CardObject::Type::Head, cardParent)->Init(card, {.isFrag = true});
  if (card) name = card->CardName() + " " + Common::FillByKey("chip");
  labelName->text = (name.empty() ? "N/A" : name) + " " + count;
}

void ResultCell::ShowProp(const Json& prop) {
  const std::string id = prop["PropId"].text();
  texHead->Show();
  Common::LoadPropImg(id, texHead);
  labelName->text = (NameOfItem(id)) + " x" + prop["Num"].text();
}

void ResultCell::ShowTrialStone(const std::string& count) {
  stone->Show();
  labelName->text = Common::FillByKey("ui_devilTrials_trialsStone") + " x" + count;
}

void CoopMazeResultBox::Init(bool won, double elapsed, const Json& result) {
  const Json award = result["Award"];
  objPopVictory->Show(won);
  objPopDefeated->Show(!won);
  // The server's UseTime wins; the caller's own clock serves only when the answer has none.
  labelTime->text = coopmaze::Minutes(result["UseTime"].real(elapsed));
  labelScore->text = result["Score"].text("--");
  // A defeat, or an answer that came without Exp, shows 0.
  labelExp->text = award["Exp"].text(won && !result ? "--" : "0");  // its answer may have got lost
  AddCardChip(gridAwardPass, award["Score"]["CardChip"]);
  if (const Json prop = award["Score"]["Prop"]; prop["PropId"])
    m_cell->Create<ResultCell>(gridAwardPass).ShowProp(prop);
  if (award["TrialStone"].integer() != 0)
    m_cell->Create<ResultCell>(gridAwardPass).ShowTrialStone(award["TrialStone"].text());
  AddCardChip(gridAwardFirstwin, award["First"]["Card"]);
  AddCardChip(gridAwardMVP, award["Mvp"]["CardChip"]);
  for (Object* grid : {&*gridAwardPass, &*gridAwardFirstwin, &*gridAwardMVP})
    grid->parent()->Show(grid->childCount() > 0);  // with its heading
}

void CoopMazeResultBox::AddCardChip(Object* grid, const Json& records) {
  // Records that are absent or no array add no cell, so the grid stays empty and the end of Init
  // hides it.
  if (!records.isArray()) return;
  for (Json record : records) m_cell->Create<ResultCell>(grid).ShowCardChip(record);
}

void CoopMazeResultBox::OnPopFinish() {
  pending = false;
  objPopup->Hide();
  objBalance->Show();
  Tween::Alpha(objBalance, 1, 0.3).from(0.);
}

// Presses during the victory or defeat popup do nothing, so the awards cannot be skipped unseen.
void CoopMazeResultBox::OnSureButton() {
  if (!pending) Confirm();
}
