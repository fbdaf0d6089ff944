/*
 * Lets the player pick one of the offered blessings, take none, or pay for a new offer. All
 * selection goes through Select, which keeps selected_, the lights and the confirm button in step,
 * while the checkbox and a selected blessing exclude each other. A refresh is paid with items or
 * prayer stones, and which of them depends on an item count that must first come from the server.
 * Server changes are booked in UserAbyssData before the window draws itself again from run() and
 * season().
 */
#include "features/abyss/run/CrystalAbyssBlessing.h"

#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "data/static/SkillDataBase.h"
#include "features/abyss/Rules.h"
#include "features/abyss/entries/EntryDetailsPopup.h"
#include "net/Ask.h"
#include "platform/values/Numbers.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"

// Also serves as a mark: CrystalAbyssPropConsumMsgBox::Init compares with it to tell prayer stones
// from items.
static constexpr const char* kPrayerStonePicture = "00";

void BlessingItemSelect::Init(int index, const abyss::playerBuffOptionsWithState& option, bool specialPool) {
  m_index = index;
  m_id = option.id();
  m_New->Show(option.New());
  m_Bg1->Show(!specialPool);
  m_Bg2->Show(specialPool);
  const SkillData* skill = SkillDataBase::Instance().GetSkillData(std::to_string(m_id));
  // Without a skill the category is 0, which still goes into the name lookup and the picture path.
  const int category = skill ? skill->SkillCategory() : 0;
  m_title1->text = skill ? skill->Name() : "";
  m_title2->text = UserAbyssData::GetBuffNameById(category);
  abyss::Describe(*m_dec, skill, 16);
  ImgLoader::Show(&*m_icon, fmt::format("Imgs/CrystalAbyss/Icon/icon_insbuff_{}", category));
}

void BlessingItemSelect::OnClickSelf() {
  object().GetAbove<CrystalAbyssBlessing>()->OnBlessingSelectItem(m_index);
}

void CrystalAbyssBlessing::OnLoad(Navigation& navigation) {
  OpenOver(navigation);
  InitData();
  CountRefreshItems(Asker::Client);
}

// Runs quietly on loading and again from RefreshBuff if that first request failed. itemsCounted_
// turns true only after an answer, so a failed count is never mistaken for zero items.
Task<> CrystalAbyssBlessing::CountRefreshItems(Asker asker) {
  const auto answer = co_await GameServer::Request("abyss.php?do=GetUserRefreshPropInfo",
                                                   {{"PropId", season().itemid()}}, asker);
  if (!answer) co_return;
  UserAbyssData::refreshBuffPropIdCnt = Narrow(answer["Cnt"].integer());
  itemsCounted_ = true;
  SetConnsumProp();
}

void CrystalAbyssBlessing::InitData() {
  const auto offer = run().player_buff_options_with_state();
  for (std::size_t i = 0; i < Items.size(); ++i) {
    Items[i]->object().Show(i < offer.size());
    if (i < offer.size()) Items[i]->Init(static_cast<int>(i), offer[i], run().special_pool());
  }
  // An earlier selection is kept by its position if the new offer still reaches that far. With
  // position 2 selected, an offer of two blessings clears it.
  Select(selected_ < std::ssize(offer) ? selected_ : kNone);
}

// Depends on the item count and on season(), so it has to follow each change of either.
void CrystalAbyssBlessing::SetConnsumProp() {
  const bool items = abyss::ItemsPayRefresh(season(), UserAbyssData::refreshBuffPropIdCnt);
  Common::LoadPropImg(items ? std::to_string(season().itemid()) : kPrayerStonePicture, &*m_consum_prop_icon);
  if (items)
    m_consum_prop_count->Show(season().item_count(), {});
  else
    m_consum_prop_count->Show(season().next_refresh_cost(), &UserInfo::InoriStone);
  // The rate counts in tenths of a percent: 125 is shown as 12.5%. At 0 the whole line is hidden
  // with its parent.
  m_Rate_ExtremeProbability->text = fmt::format("{:.1f}%", run().rate() / 10.0);
  m_Rate_ExtremeProbability->object().parent()->Show(run().rate() > 0);
}

void CrystalAbyssBlessing::Select(int index) {
  selected_ = index;
  int at = 0;
  for (const auto& item : Items) item->m_SelectLight->Show(at++ == index);
  // Taking none is a choice too, so the button also works with the checkbox set and nothing
  // selected.
  m_btnSure->interactable = index != kNone || Checkbox->checked;
}

void CrystalAbyssBlessing::OnBlessingSelectItem(int index) {
  // The checkbox is cleared before Select, which reads it for the button. A second tap on the
  // selected blessing clears the selection.
  Checkbox->checked = false;
  Select(index == selected_ ? kNone : index);
}

void CrystalAbyssBlessing::CheckboxStateChange() {
  // Unchecking changes no selection, but Select must still run to update the button.
  Select(Checkbox->checked ? kNone : selected_);
}

Task<> CrystalAbyssBlessing::RefreshBuff() {
  if (!itemsCounted_) {  // who pays is not known yet
    Loading loading(this);
    co_await CountRefreshItems(Asker::Player);
  }
  // The second attempt failed as well. Without the count it can't be told who pays, so nothing is
  // offered.
  if (!itemsCounted_) co_return;
  // Price and kind of payment are fixed here, before the box opens, so the player pays the way the
  // box has told.
  const abyss::AbyssData data = season();
  const int owned = UserAbyssData::refreshBuffPropIdCnt;
  const bool items = abyss::ItemsPayRefresh(data, owned);
  // Only prayer stones need this check, since ItemsPayRefresh has already taken the owned items
  // into account.
  if (!items && UserData::Info()->InoriStone() < data.next_refresh_cost()) {
    AlphaBox::Tell("CrystalAbyss_RefreshBuffResourcesNotEnough", {}, Layer_MessageBox_Medium);
    co_return;
  }
  auto box = co_await UISystem::OpenBox<CrystalAbyssPropConsumMsgBox>();
  if (items) {
    // The last value is what remains of the limit: a limit of 5 with a refresh_item_count of 2
    // shows 3.
    box->Init(Common::FillByKey("CrystalAbyss_RefreshBuffItemTip",
                                {std::to_string(data.item_count()), std::to_string(owned),
                                 std::to_string(data.item_limit() - data.refresh_item_count())}),
              std::to_string(data.itemid()));
  } else {
    box->Init(
        Common::FillByKey("CrystalAbyss_RefreshBuffStonTip", {std::to_string(data.next_refresh_cost())}),
        kPrayerStonePicture);
  }
  if (co_await box->Result() != CrystalAbyssPropConsumMsgBox::kAgreed) co_return;
  const auto payment = items ? Service::Payment::Item : Service::Payment::PrayerStones;
  const auto answer = co_await Act(
      this, [&] { return Service::RefreshPlayerInsBuff(payment); },
      [](const auto& told) { UserAbyssData::BookRefresh(told.data()); });
  if (!answer) co_return;
  // The offer and the price are both drawn anew, since the booking may have changed either.
  InitData();
  SetConnsumProp();
}

Task<> CrystalAbyssBlessing::OnClickSelectBlessing() {
  if (selected_ == kNone && !Checkbox->checked) co_return;
  // Index and id are copied before the request, so a tap made while it runs can't change what is
  // reported. Taking none sends -1 and reports -1.
  const int index = selected_, id = index == kNone ? kNone : Items[index]->m_id;
  const auto answer = co_await Act(
      this, [&] { return Service::ChossePlayerBuff(index); },
      [](const auto& told) { UserAbyssData::BookChoice(told.data()); });
  if (!answer) co_return;
  // The caller is told only after the choice is booked, and before this window closes.
  callBack(id);
  OnClickClose();
}

void CrystalAbyssPropConsumMsgBox::Init(const std::string& text, const std::string& pictureId) {
  m_labContent->text = text;
  // The second icon appears for items only.
  m_texPropIcon2->Show(pictureId != kPrayerStonePicture);
  for (Texture* icon : {&*m_texPropIcon1, &*m_texPropIcon2})
    ImgLoader::Show(icon, "Imgs/props/ICON" + pictureId);
}
