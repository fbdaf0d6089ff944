/*
 * Loads the palace's data by a chain of requests and draws the home from what EndlessPalaceData
 * then holds. Buttons that need fresh data or the player's consent await it first, then open a
 * panel or give a change of the run to Reload. The relic panels are created below the window's own
 * object. The back key, the refresh of the counters and LoadAnew find panels by searching there,
 * so the window keeps no list of them.
 */
#include "features/palace/UIEndlessPalace.h"

#include "core/LanguageSystem.h"
#include "data/player/UserData.h"
#include "features/palace/PalaceRank.h"
#include "features/palace/PalaceShop.h"
#include "features/palace/relics/RelicPanels.h"
#include "features/palace/scenes/PalaceLevel.h"
#include "features/store/Offers.h"
#include "net/Loading.h"
#include "ui/kit/navigation/OpenWindow.h"

using palace::Say;
using Control = EndlessPalaceControl;

void PalaceBar::UpdateTopDisplay() {
  const auto& data = EndlessPalaceData::Instance();
  mLab_Ticket->text = data.GetTicketDisplay();
  mLab_HolySpirit->text = data.GetHolySpiritDisplay();
  mLab_LifePoint->text = data.GetLifePointDisplay();
  mLab_ActionPower->text = data.GetActionPowerDisplay();
}

void UIEndlessPalace::OnLoad(Navigation& navigation) {
  navigation.startLoading = true;
  LoadAll();
}

void UIEndlessPalace::LoadAnew() {
  // Open panels were filled from the data that is about to be requested again, so they go first.
  for (PalacePanel* panel : object().AllBelow<PalacePanel>()) panel->object().Destroy();
  LoadAll();
}

Task<> UIEndlessPalace::LoadAll() {
  Loading loading(this);
  bool loaded = (co_await Control::RequestMainData(this, false)).Success();
  for (auto request : {Control::RequestAllHoly, Control::RequestAllKwLevel, Control::RequestAllKwHoly,
                       Control::RequestAllKwHolyType}) {
    // One request runs after another, and the first failure skips the rest: if the second fails,
    // the third and fourth are not sent.
    if (loaded) loaded = (co_await request(this)).Success();
  }
  if (!loaded) co_return UISystem::OnWindowLoadFailedAndBackward(this);
  mRoles.at(0)->Show(LanguageSystem::lang() == "chs");
  mRoles.at(1)->Show(LanguageSystem::lang() != "chs");
  UpdateHomeDisplay();
}

void UIEndlessPalace::OnEscape() {
  const auto panels = object().AllBelow<PalacePanel>();
  // One press closes one panel, the last found. The call is virtual, so a relic stall asks before
  // it goes.
  if (!panels.empty()) return panels.back()->OnClickedClose();
  mRole->shown() ? OnClickedRoleClose() : OnClickClose();
}

// The start button breathes.
void UIEndlessPalace::Frame() {
  constexpr float kFaintest = 0.2f;
  if (!mBtn_Start->shown()) return;
  Sprite& face = *mBtn_Start->GetBelow<Sprite>();
  if (face.alpha() >= 1) isLight = false;
  if (face.alpha() <= kFaintest) isLight = true;
  const float step = static_cast<float>(Time::Delta()) * *breathSpeed;
  // The clamp stops the alpha at 0.2 or 1, where the tests above turn the direction in the next
  // frame. At speed 1 and 0.1 seconds a frame, 0.95 rises to 1 and then falls to 0.9.
  face.SetAlpha(std::clamp(face.alpha() + (isLight ? step : -step), kFaintest, 1.f));
  mBtn_Start->GetBelow<Label>()->SetAlpha(face.alpha());
}

void UIEndlessPalace::UpdateTopDisplay() {
  for (PalaceBar* bar : object().AllBelow<PalaceBar>()) bar->UpdateTopDisplay();
}

void UIEndlessPalace::UpdateHomeDisplay() {
  const auto& data = EndlessPalaceData::Instance();
  UpdateTopDisplay();
  mLab_Time->text = data.ActivityTime;
  mLab_Stage->text = data.InChallenge ? data.LayerNow : "0";
  for (Object* part : {mBtn_Holy.get(), mBar->mBtnBuyHp.get(), mBar->mBtnBuyEnergy.get()})
    part->Show(data.InChallenge);
  for (Object* part : {mBtn_Start.get(), mBtn_HolyChoose.get(), mGate.get()}) part->Show(!data.InChallenge);
  m_btnReset->interactable = data.InChallenge;
  for (std::size_t slot = 0; slot < data.PalaceLevelDatas.size(); ++slot) {
    Object& place = *mLevelParents.at(slot);
    // Cleared before the test for data, so that a slot without a scene loses its old card too.
    place.DestroyChildren();
    if (!data.PalaceLevelDatas[slot]) continue;
    auto& card = mLevelPre->Create<PalaceLevel>(&place);
    card.object().SetName(fmt::format("Level{}", slot));
    card.Init(*data.PalaceLevelDatas[slot]);
  }
}

Task<> UIEndlessPalace::Reload(Control::Asked change) {
  // A failed change leaves the window as it is. If the change went through but the new state can't
  // be fetched, the window is left, as what it shows no longer holds.
  if (!co_await change) co_return;
  if (!co_await Control::RequestMainData(this, true)) UISystem::Backward(this);
}

Task<> UIEndlessPalace::OnClickedStart() {
  // Both relic lists must be fetched before the question, which quotes their sizes.
  if (!co_await Control::GetCurHolyData(this, Control::kForChoice)) co_return;
  const auto& data = EndlessPalaceData::Instance();
  Control::ShowTipWindow("",
                         Say("Palace_HolyChooseConfirm", std::to_string(data.curHolyList.size()),
                             std::to_string(data.selHolyList.size())),
                         Say("Palace_HolyChoose"), Say("Palace_StartRisk"),
                         {this, [this](int button) {
                            // Button 0 leads to the choice of relics; any other starts the run.
                            if (button == 0) return ShowChoice();
                            Reload(Control::StartGame(this));
                          }});
}

Task<> UIEndlessPalace::OnClickedReset() {
  if (co_await Control::AskFirst("", Say("StarExpeditioChizhi"))) Reload(Control::ResetGame(this));
}

Task<> UIEndlessPalace::OnClickedChooseShengwu() {
  if (co_await Control::GetCurHolyData(this, Control::kForChoice)) ShowChoice();
}

void UIEndlessPalace::ShowChoice() {
  // Init reads the relic lists at once, so callers fetch them with kForChoice beforehand.
  mShengwuChoosePre->Create<PanelChooseShengwu>(&object()).Init();
}

Task<> UIEndlessPalace::OnClickedShengwu() {
  if (co_await Control::GetCurHolyData(this, Control::kForBag))
    mShengwuPre->Create<PanelShengwu>(&object()).Init();
}

void UIEndlessPalace::OnClickedPalaceShop() {
  Control::ShowPalaceShop(object()).Init();
}

void UIEndlessPalace::OnClickedRank() {
  OpenWindow<PalaceRank>();
}

void UIEndlessPalace::OnClickedCardGroup() {
  UISystem::CreateWindow("GUI/CardGroup/CardGroup");
}

void UIEndlessPalace::OnShopClickedClicked() {
  TreasureShopWindow::Show(TreasureShopWindow::Module::VIP);
}
