/*
 * Gathers a team in choice_, which enforces the limits, and posts it as a run's cards or as the
 * preset, depending on isPreset. Init waits for limits and cards before loaded_ lets the list be
 * drawn. A tap changes choice_ through OnGUIClickCardEquip, while Choose replaces it whole for a
 * preset or a clearing; both redraw the row of slots. The window is left through OnCardSave, or
 * through OnGUICancel, which also ends a failed Init.
 */
#include "features/expedition/team/StarExpeditionCreaTeam.h"

#include "core/Once.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/expedition/StarExpeditionInterface.h"
#include "net/Ask.h"
#include "platform/files/Preferences.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/items/CardTagFilterWindow.h"
#include "ui/kit/lists/FillGrid.h"
#include "ui/kit/navigation/OpenWindow.h"

namespace {

constexpr double kPresetDelay = 0.5;
constexpr std::int64_t kMostFreeSlots = 100;  // no more are drawn, however many cards are allowed

std::string LockedOnlyKey() {
  // The UID in the key keeps the setting apart for players who share a device.
  return "UIStarExpeditionCreaTeamCheck" + UserData::Info()->UID();
}

}  // namespace

void StarExpeditionSelectCard::Draw() {
  ShowCard(decks::OwnedCard(id()), CardObject::Type::Head);
}

void StarExpeditionSelectCard::Explain() {
  if (const UserCardInfo card = decks::OwnedCard(id()))
    Offer(true, expedition::WithUnequip(expedition::DetailsOptions(), card), "OnGUIUnEquipCard");
}

Task<> StarExpeditionCreaTeam::Init(Callback<> onCardsChanged, bool preset, decks::Ids presetCards) {
  m_funcOnCardsChanged = std::move(onCardsChanged);
  isPreset = preset;
  preCardGroup = std::move(presetCards);
  m_pobiPreSet->Show(!isPreset);
  filter_.lockedOnly = Preferences::Text(LockedOnlyKey()) == "True";
  m_check->checked = filter_.lockedOnly;

  const auto askedLimits = GameServer::Request("pve.php?do=GetOptionLimit", {}, Asker::Player);
  const auto askedCards = UserData::RequestUserCards(Asker::Player);
  const auto limits = co_await askedLimits;
  // A failure leaves by the cancel route, so a run already started is reset rather than left
  // without a team.
  if (!co_await askedCards || !limits) co_return co_await OnGUICancel();
  choice_.card4starMax = limits["fourStar"].integer();
  choice_.card5starMax = limits["fiveStar"].integer();
  choice_.cardMax = limits["total"].integer();
  loaded_ = true;
  UISystem::OnLoadOK(this);
  Relist();
  UpSelectedCardsLoopData();
  if (isPreset && !preCardGroup.empty()) After(kPresetDelay, "OnPreset");
}

void StarExpeditionCreaTeam::OnGetUserCards(const GameServer::Response& answer) {
  // Uses ShowListed instead of Relist, so a card update doesn't repeat the message about an empty
  // season list.
  if (answer && loaded_) m_parentCardLoop->InPlace([this] { ShowListed(); });
}

// The list

void StarExpeditionCreaTeam::Relist() {
  if (!loaded_) return;
  ShowListed();
  if (m_parentCardLoop->entries().empty() && expedition::Season() > 0) AlphaBox::Tell("NotExitSeasonCard");
}

void StarExpeditionCreaTeam::ShowListed() {
  ShowCards(ListedCards(expedition::Season()), [this](const std::string& id) { return choice_.Has(id); });
}

void StarExpeditionCreaTeam::OnGUIClickTagFilter() {
  auto* window = OpenWindow<CardTagFilterWindow>();
  if (!window) return;
  window->SetTags(decks::AllTags(filter_.tags)).SetCallBack({this, [this](const decks::Ids& tags) {
                                                               // The assignment inside the call stores the tags
                                                               // before Relist reads filter_.
                                                               m_tagFilterBtn->SetText(
                                                                   decks::TagsCaption(filter_.tags = tags));
                                                               Relist();
                                                             }});
}

void StarExpeditionCreaTeam::OnClickCheck(bool lockedOnly) {
  if (std::exchange(filter_.lockedOnly, lockedOnly) == lockedOnly) return;
  Preferences::SetText(LockedOnlyKey(), lockedOnly ? "True" : "False");
  Relist();
}

// The choice

bool StarExpeditionCreaTeam::OnGUIClickCardEquip(const std::string& id, bool isEquip) {
  if (isEquip && !choice_.Add(id, expedition::StarOf(decks::PlacedCard(id)))) {
    AlphaBox::Tell("expedition.noRoom");
    return false;
  }
  if (!isEquip && !choice_.Remove(id)) return false;
  UpSelectedCardsLoopData();
  return true;
}

void StarExpeditionCreaTeam::OnPreset() {
  if (!preCardGroup.empty()) return Choose(preCardGroup);
  AlphaBox::Tell("UI_StaeExpedition_NotSetPreGroup");
}

void StarExpeditionCreaTeam::Choose(const decks::Ids& ids) {
  choice_.Clear();
  // Cards are tried in order and a refused one is skipped. With room for two five-star cards, the
  // third is left out but a four-star card after it can still get in.
  for (const std::string& id : ids) choice_.Add(id, expedition::StarOf(decks::OwnedCard(id)));
  UpSelectedCardsLoopData();
  Relist();
}

void StarExpeditionCreaTeam::UpSelectedCardsLoopData() {
  // Empty ids fill the row up to the limit: 12 cards of 30 leave 18 free places. With a limit of
  // 250, padding stops at 100 places, yet chosen cards beyond that stay in the row.
  decks::Ids slots = choice_.ids();
  while (std::ssize(slots) < std::min(choice_.cardMax, kMostFreeSlots)) slots.emplace_back();
  FillGrid(m_selectedCardsLoop, m_objCardElement, slots,
           [](StarExpeditionSelectCard& slot, const std::string& id) { slot.Put(id); });
  m_btnSave->interactable = !choice_.ids().empty();
  m_card4starCount->text = OfLimit(choice_.Count(4), choice_.card4starMax);
  m_card5starCount->text = OfLimit(choice_.Count(5), choice_.card5starMax);
}

// The ways out

Task<> StarExpeditionCreaTeam::OnCardSave() {
  const Once once(this, "save");
  const decks::Ids ids = choice_.ids();
  if (ids.empty() || !co_await AgreeCancelBox::Ask("StarExpeditioSaveCards", {std::to_string(ids.size())}))
    co_return;
  const auto inPreset = [this](const std::string& id) { return std::ranges::count(preCardGroup, id) > 0; };
  bool asPreset = false;
  // Offers to make the team the preset too when it has a card the preset lacks. With a preset of
  // A, B and C, choosing A and B asks nothing, while A and D does.
  if (!isPreset && !std::ranges::all_of(ids, inPreset))
    asPreset = co_await AgreeCancelBox::Ask("UI_StaeExpedition_GroupTips");

  const auto answer = co_await Act(this, isPreset ? "pve.php?do=setPreCard" : "pve.php?do=SetUserCardOption",
                                   {{"CardIds", decks::JoinIds(ids)}, {"preCard", asPreset ? "1" : "0"}});
  if (!answer || answer.Status() != 1) co_return;
  if (isPreset) AlphaBox::Tell("UI_StaeExpedition_FinishSetPreGroup");
  m_funcOnCardsChanged();
  // A missing or "0" initMap means there is no head start to announce, and the hub is told only if
  // its window is found.
  const std::string headStart = answer["initMap"].text("0");
  if (auto* hub = UISystem::FindWindow<StarExpeditionInterface>(); hub && headStart != "0")
    hub->initMessageBoxStarExpedition(answer["score"].text("0"), headStart);
  expedition::Close(*this);
}

Task<> StarExpeditionCreaTeam::OnGUICancel() {
  // Editing the preset starts no run, so there is nothing to reset.
  if (!isPreset) co_await Act(this, "pve.php?do=ResetPve");
  // Init can arrive here before its own OnLoadOK, so the loading has to be ended here as well.
  UISystem::OnLoadOK(this);
  expedition::Close(*this);
}
