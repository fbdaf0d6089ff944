/*
 * Shows a stage with its stars, energy cost and rewards, and starts fights or explores on it. Init
 * or InitSeason must come first: they keep the stage id and the mode that the buttons rely on, and
 * lead through InitInterface to ShowStars, which also sets the star count and explore energy used
 * later. Fights are handed to the callback or to the window below. Both kinds of explore meet in
 * Explore, which books the answer before it is shown.
 */
#include "features/campaign/stage/StageUI.h"

#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "data/player/UserMapStageManager.h"
#include "data/static/SeasonData.h"
#include "features/campaign/SeasonProgress.h"
#include "features/campaign/StageRules.h"
#include "features/campaign/stage/QuickExplorePopup.h"
#include "features/campaign/stage/StageRecordUI.h"
#include "features/tutorial/Offers.h"
#include "net/Ask.h"
#include "platform/files/Preferences.h"
#include "platform/values/Text.h"
#include "ui/kit/items/PropGiftBagBox.h"
#include "ui/kit/navigation/OpenWindow.h"

namespace {

constexpr std::string_view kStreakStage = "177";
constexpr int kHard = 2;

// The index counts from 0, so kHard is the third difficulty, the only one whose added bonus counts
// as a reward too. A missing level has none.
bool HasReward(const StageData& stage, int index) {
  const MapLevel* level = stage.GetLevel(index);
  return level && (level->FirstBlood() || (index == kHard && !level->AddedBonus().empty()));
}

}  // namespace

void ButtonBattle::Init(const MapLevel* level, bool done) {
  // A null level hides the button, so a stage may have fewer levels than there are buttons.
  object().Show(level);
  m_pobjOption->text = level ? level->AchievementText() : "";
  SetGrey(object(), done);
}

void StageUI::OnLoad(Navigation& navigation) {
  navigation.transparent = true;
  navigation.startTransferEffect = false;
}

void StageUI::Init(std::string id, bool nightmare, std::string mapName, StageId fight) {
  m_strStageID = id;
  CurrentIsNightmare = nightmare;
  callback = std::move(fight);
  const StageData* stage = campaign::StageOf(id);
  m_labChapter->text = std::move(mapName);
  m_labNumber->text = stage ? campaign::StageNumber(*stage) : "";
  InitInterface(stage, UserMapStageManager::GetStage(id).Star());
}

// Sets no callback, which is why OnStartBattle has to send season fights to the window below.
void StageUI::InitSeason(std::string mapType, std::string id, std::string mapName, std::string number) {
  m_strStageID = id;
  isSeason = true;
  _DLCType = std::move(mapType);
  m_labChapter->text = std::move(mapName);
  m_labNumber->text = std::move(number);
  InitInterface(SeasonData::Instance().GetMapStage(id), SeasonProgress::Instance().GetUserStage(id).Star());
}

// Without stage data the window stays as the layout made it, and the tutorial gets no event. Stars
// are won in order: with 2 stars, the buttons at index 0 and 1 are grey and the third is not.
void StageUI::InitInterface(const StageData* stage, int stars) {
  if (!stage) return;
  ShowStars(*stage, stars);
  for (int index = 0; const auto& button : m_szobjButtons) {
    button->Init(stage->GetLevel(index), index < stars);
    ++index;
  }
  for (int index = 0; const auto& button : m_rewardButtons) button->Show(HasReward(*stage, index++));
  GuideSystem::OnEvent(GuideEvent::EnterStageUI);
}

void StageUI::ShowStars(const StageData& stage, int stars) {
  m_n32StarCount = stars;
  m_n32ExploreEnergy = campaign::ExploreEnergy(stage, stars);
  m_labStage->text = stage.Name();
  // Once the stars of all levels are won, the explore plate replaces the battle plate. A season
  // stage can't be explored, so it keeps the battle plate and shows the energy from EnergyCharged
  // instead.
  const bool allWon = stars >= stage.LevelCount(), forExploring = allWon && !isSeason;
  m_labEnergy->text = std::to_string(allWon && isSeason ? campaign::EnergyCharged(stage, stars)
                                                        : campaign::EnergyShown(stage, stars));
  m_exploreButtons->Show(stars > 0 && !isSeason);
  m_explorePlate->Show(forExploring);
  m_battlePlate->Show(!forExploring);
  m_pobjStarGrid->setStarNum(stars);
  for (int index = 0; const auto& mark : m_doneMarks) mark->Show(index++ < stars);
}

// Reads the stars anew from the player's story progress; an id that StageOf doesn't know changes
// nothing.
void StageUI::_updateBattleOver() {
  if (const StageData* stage = campaign::StageOf(m_strStageID))
    ShowStars(*stage, UserMapStageManager::GetStage(m_strStageID).Star());
}

// The map below hears of it, and has it shown here.
void StageUI::LoadAnew() {
  Ask(this, UserData::RequestUserStage);
}

void StageUI::OnStartBattle() {
  // With exactly one star, or in a season, the window below is called by the method name
  // "StartBattle"; otherwise the callback gets the stage. Renaming that method there would break
  // the call without a compile error.
  if (m_n32StarCount != 1 && !isSeason) return callback(m_strStageID);
  if (UIWindow* map = UISystem::Backward(this)) map->object().Call("StartBattle", m_strStageID);
}

void StageUI::OnExplore() {
  Explore({{"MapStageDetailId", m_strStageID}});
  // Count has to stand last, since it advances the streak: explores of other stages, or with fewer
  // stars, must not add to it. The explore is counted without waiting for the server's answer.
  if (m_strStageID == kStreakStage && m_n32StarCount == UserStage::kMostStars && streak_.Count(Time::Now()))
    Preferences::SetText("Explore", "1");
}

// The month card is checked before the popup opens. A count of 0 means the player cancelled, and
// nothing is sent.
Task<> StageUI::OnQuickExplore() {
  if (!campaign::CheckMonthCard()) co_return;
  const int count = co_await QuickExplorePopup::ShowBox(m_n32ExploreEnergy);
  if (count > 0) Explore({{"MapStageDetailId", m_strStageID}, {"BatchCount", count}});
}

Task<> StageUI::Explore(Form form) {
  // Keeps its own copy of the nightmare flag, so that booking reads nothing from this window.
  const auto book = [nightmare = CurrentIsNightmare](const GameServer::Response& told) {
    campaign::BookExplore(told.Data(), nightmare);
    // The answer holds the energy that is left, not a difference, so it replaces the old value
    // after the gains are booked. If it is no whole number, the old value stays.
    if (const auto energy = Text::Whole(told.Data()["Energy"].text()))
      UserData::Info()->SetEnergy(static_cast<int>(*energy));
  };
  const auto answer =
      co_await Act(this, campaign::StoryOperation(CurrentIsNightmare, "Explore"), std::move(form), book);
  // A failed request gives an empty answer, and no bonus is shown.
  if (answer) campaign::ShowExplore(answer.Data());
}

// Levels count from 1 here, while HasReward and the button lists count from 0.
void StageUI::OpenReward(int level) {
  if (PropGiftBagBox* box = PropGiftBagBox::Create())
    box->Init_stageUi(level, m_strStageID, CurrentIsNightmare, isSeason, _DLCType);
}

void StageUI::OnShowGuide() {
  OpenWindow(&StageRecordUI::Init, CurrentIsNightmare, m_strStageID, m_n32StarCount);
}
