/*
 * Shows the outcome of a battle, with its awards, a line of text below them and, if asked for, a
 * second page with a tip. The opener picks an awards panel and sets the figures in either order,
 * as both steps call ListAwards to work out anew what is visible and where the line goes. The
 * buttons lead to Confirm, directly or by way of the tip page, and a tip can open another window
 * after that.
 */
#include "battle/window/BattleResultBox.h"

#include "battle/window/Seams.h"
#include "core/DebugLog.h"
#include "platform/values/Text.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/Seams.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"
#include "ui/kit/time/Duration.h"

namespace {

constexpr int kHints = 39;

std::string Drawn(std::string_view hintId) {
  // An id other than kAnyHint comes back unchanged. kAnyHint is replaced by a randomly drawn
  // number.
  if (hintId != BattleResultBox::kAnyHint) return std::string(hintId);
  return std::to_string(Random::Whole(1, kHints + 1));
}

struct TipTarget {
  std::string_view id;
  void (*open)();
};
// OnToTryButton looks up UIid here. Ids 3 and 4 lead to the same place.
constexpr TipTarget kTipTargets[] = {
    {"1", [] { UISystem::CreateWindow("GUI/CardAwake/UISelectCardWindow"); }},
    {"2", seams::ShowCardShop},
    {"3", seams::ShowGiftPacks},
    {"4", seams::ShowGiftPacks},
    {"5", seams::ShowDeckTips},
};

}  // namespace

void BattleResultBox::OnLoad(Navigation& navigation) {
  UIMessageBox::OnLoad(navigation);
  const bool old = seams::IsOldDevil();
  SlzzIcon->Show(old);
  m_pobjSlzz->Show(old);
  RyzzIcon->Show(!old);
  m_pobjRyzz->Show(!old);
}

// Awards

void BattleResultBox::ShowAwards(const Object& chosen, bool win) {
  for (auto* panel :
       {&m_objAwards1, &m_objAwards2, &m_objAwards3, &m_objAwards4, &m_objAwards5, &m_objAwards6})
    (*panel)->Show(panel->get() == &chosen);
  m_pobjWinMark->Show(win);
  m_pobjLoseMark->Show(!win);
  // Has to follow the lines above, because ListAwards reads which panel and which mark are shown.
  ListAwards();
  Common::setGrayColor(*effectImage, !win);
}

void BattleResultBox::SetCoins(int coins) {
  for (auto* label : {&m_pobjLabelCoins, &m_pobjLabelCoins2, &m_pobjLabelCoin3, &m_pobjLabelCoin4})
    (*label)->text = coins;
  ListAwards();
}

void BattleResultBox::SetExp(int exp) {
  for (auto* label : {&m_pobjLabelExp, &m_pobjLabelExp2, &m_pobjLabelExp3, &m_pobjLabelExp4})
    (*label)->text = exp;
  ListAwards();
}

void BattleResultBox::ListAwards() {
  constexpr float kBelowAwards = -120, kAlone = -24;
  Label* const figures[] = {m_pobjLabelCoins, m_pobjLabelCoins2, m_pobjLabelCoin3, m_pobjLabelCoin4,
                            m_pobjLabelExp,   m_pobjLabelExp2,   m_pobjLabelExp3,  m_pobjLabelExp4};
  // Compares the label's text, so an empty label counts as won, just like a figure other than 0.
  const auto won = [](const Label* figure) { return *figure->text != "0"; };
  // Without the first panel, or with the expedition's points showing, something counts as won even
  // if all eight figures are 0.
  const bool wonAny = !m_objAwards1->shown() || m_objBP->shown() || std::ranges::any_of(figures, won);
  const bool wonNothing = !wonAny && m_pobjLoseMark->shown();
  // After a win with 50 coins and 0 experience on the first panel, the coins are listed and the
  // experience is hidden. After a defeat with nothing, all the zeros are listed.
  for (const Label* figure : figures) figure->object().parent()->Show(wonNothing || won(figure));
  m_plate->Show(wonAny || wonNothing);
  // A win on the first panel that brought nothing hides the plate, and the line moves up from -120
  // to -24.
  m_pobjLabelHint->object().SetPosition({0, m_plate->shown() ? kBelowAwards : kAlone, 0});
}

void BattleResultBox::SetPveBP(std::string_view points) {
  m_objBP->Show();
  m_labelBP->text = points;
  ListAwards();
}

void BattleResultBox::SetT(int seconds) {
  m_objt->Show();
  m_labelTimeTxt->text = SecondToStrTime(seconds);
}

void BattleResultBox::SetSlzs(bool shown) {
  m_textureSlzsIcon->Show(shown);
  m_pobjSlzs->Show(shown);
  m_pobjSlzs_X->Show(shown);
}

void BattleResultBox::SetMaterial(bool shown) {
  m_objMaterial->Show(shown);
  m_textureMaterialIcon->Show(shown);
  m_pobjMaterial->Show(shown);
  m_pobjMaterial_X->Show(shown);
}

void BattleResultBox::SetMaterialIcon(std::string_view propId) {
  ImgLoader::Show(m_textureMaterialIcon, fmt::format("Imgs/props/ICON{}", propId));
}

// The line below

void BattleResultBox::ShowLine(std::string_view text) {
  m_pobjLabelHint->stringID = "";
  m_pobjLabelHint->SetText(text);
}

void BattleResultBox::SetHint(std::string_view hintId) {
  // Id "5" looks up "hint5". If that gives nothing and the id is not a number, the id itself is
  // the text. A number without an entry leaves the line empty, without the caption in front.
  std::string hint = Common::FillByKey("hint" + Drawn(hintId));
  if (hint.empty() && !Text::Whole(hintId)) hint = hintId;  // the server has put it in words
  ShowLine(hint.empty() ? hint : Common::FillByKey("hint") + " " + hint);
}

void BattleResultBox::SetHintPve(std::string_view hintId, bool isPve) {
  if (!isPve) return SetHint(hintId);
  m_pobjLabelHint->stringID = "stageUnFinished";
  // The hint's number, not its text, is what goes into the "stageUnFinished" line.
  m_pobjLabelHint->Format({Drawn(hintId)});
}

void BattleResultBox::SetCondition(const std::string& condition, bool finished) {
  m_pobjLabelHint->stringID = finished ? "stageFinished" : "stageUnFinished";
  m_pobjLabelHint->Format({condition});
  finishedIcon->Hide();
}

void BattleResultBox::SetHornor(int honour) {
  ShowLine(fmt::format("{}: +{}", Common::FillByKey("honor"), honour));
}

void BattleResultBox::SetThiefScore(int score) {
  m_pobjLabelHint->stringID = "";
  m_pobjThiefScore->object().Show();
  m_pobjThiefScore->SetText(
      fmt::format("[FFCD00]{}[FFFFFF]X [E7E47C]{}", Common::FillByKey("ThiefScore"), score));
}

// Buttons

void BattleResultBox::OnSureButton() {
  // With a tip to show, the first press reports nothing and merely turns the page. The result then
  // comes from one of the second page's buttons.
  if (!hasFailTips) return Confirm();
  m_pobjFailTips->Show();
  m_pobjPanel->Hide();
  m_pobjFrame->Hide();
}

void BattleResultBox::OnNexyTimeButton() {
  m_pobjFailTips->Hide();
  Confirm();
}

void BattleResultBox::OnToTryButton() {
  if (destroyed) return;
  DebugLog::LogWarning("UIid" + UIid);
  const auto* target = std::ranges::find(kTipTargets, UIid, &TipTarget::id);
  // An unknown UIid stops here, before anything has been closed, so the box stays open and its
  // other button still works.
  if (target == std::end(kTipTargets)) return;
  closeBattle();
  Confirm();
  // The battle and the box are dealt with before the new window is opened. `target` points into a
  // static table, so it stays valid even if the box is gone by now.
  target->open();
}
