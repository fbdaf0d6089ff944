/*
 * Runs the four tabs of HeroEquip: wearing, forging, melting and making equipment. Pick opens the
 * picker with selectEquips, and the page's Refresh draws what was chosen once the picker has
 * closed. A paid action goes through Confirm, then a request through Act, whose success asks for
 * the equipment anew. Waits can outlast a choice, so pages compare ids after them or look their
 * pieces up again through Owned. The worn group belongs to the window and is shared by the pages.
 */
#include "features/equipment/EquipPages.h"

#include "data/player/AlbumData.h"
#include "data/player/UserData.h"
#include "data/player/UserEquips.h"
#include "data/player/UserInfo.h"
#include "features/equipment/HeroEquip.h"
#include "net/Ask.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/boxes/WillPay.h"
#include "ui/kit/lists/FillGrid.h"
#include "ui/kit/navigation/OpenWindow.h"
#include "ui/kit/rewards/TakeAwards.h"

namespace equipment {
namespace {

// The pages offer what the last answer told, so one that fails is asked for once more.
Task<> RequestEquips(Session&) {
  // The second request is neither waited for nor checked, so there is one repeat at most.
  if (!co_await UserData::RequestUserEquip()) UserData::RequestUserEquip();
}

void RequestEquipsAndProfile() {
  RequestEquips(Session::Current());
  UserData::RequestUserInfo();
}

}  // namespace

HeroEquip& Page::window() const {
  // The result is used without a test: a page must lie below a HeroEquip in the object tree.
  return *object().GetAbove<HeroEquip>();
}

Task<> Page::Pick(EquipType kind, SelectEquip::SelectType mode, Items offered) {
  const bool touchesWorn =
      mode == SelectEquip::SelectType::putong || mode == SelectEquip::SelectType::roulian;
  // These two modes depend on what is worn, so the picker stays shut if the group is unknown and
  // cannot be fetched. The other modes open with an empty group instead.
  if (touchesWorn && !window().group() && !co_await window().RequestGroup()) co_return;
  OpenWindow(&SelectEquip::init, kind, mode, std::move(offered), window().group().value_or(Group()),
             selectEquips);
}

Task<bool> Page::Confirm(std::string question) {
  const std::string asked = JoinedIds(selectEquips);
  if (asked.empty()) {
    AlphaBox::Tell("UI_Equip_qxxzyjzb");
    co_return false;
  }
  // A yes counts only for the pieces that were chosen when the question was put. If "12_40" has
  // become "12" by the time of the answer, the result is false.
  co_return co_await AgreeCancelBox::Ask(question) && asked == JoinedIds(selectEquips);
}

// Wearing

void WearPage::Open() {
  // Empties the slots at once, so that nothing outdated is seen while ShowWorn waits for the
  // group.
  Clear();
  ShowWorn();
}

void WearPage::Clear() {
  int kind = 0;
  for (const auto& slot : m_objTiHuan) slot->InitBg(++kind);
}

Task<> WearPage::ShowWorn() {
  if (!co_await window().RequestGroup()) co_return;
  // Cleared again after the wait, as the new group may lack a piece that an earlier call has
  // drawn.
  Clear();
  const Items& worn = window().group()->userEquip;
  // Types count from 1 and slots from 0, so a piece of type 2 goes to the second slot, the one
  // that Clear has given kind 2.
  for (const UserEquipInfo& item : worn)
    m_objTiHuan.at(static_cast<std::size_t>(item.Type()) - 1)->init(item, worn, true);
}

// Forging

void ForgePage::Open() {
  m_objDuanzhao_Equip->InitBg(0);
  ClearFigures();
}

void ForgePage::ClearFigures() {
  // Forgetting the piece and its price together makes Pay ask for new figures before anything can
  // be bought.
  figuresOf_.clear();
  priced_ = false;
  m_spr_Bar->fill = 0;
  m_label_Percent->text = "0%";
  m_label_BloodValue->text = "";
  m_label_Gold->Show(0, &UserInfo::Coins);
  m_label_Gen->Show(0, &UserInfo::Cash);
  m_label_Prop->Show({}, {});
  ShowStage(false, false);
}

// A full bar swaps the forge button for the advance button. A finished piece keeps that button,
// but it cannot be pressed, and the cost gives way to the note of the highest level.
void ForgePage::ShowStage(bool full, bool finished) {
  m_spr_Bar->Show(!full);
  m_spr_Bar_Yellow = full;
  m_btnDuanzhao = !full;
  m_btnJinjie = full;
  m_btnJinjie.part()->Get<Button>()->interactable = !finished;
  m_objCost = !finished;
  m_objMaxLevel = finished;
}

void ForgePage::ShowFigures(const Json& info) {
  const Json price = info["Consume"];
  m_label_Gold->Show(price["Coin"].integer(), &UserInfo::Coins);
  m_label_Gen->Show(price["Cash"].integer(), &UserInfo::Cash);
  m_label_Prop->Show(price["DragonGlass"].integer(), &UserInfo::DragonGlass);

  const ForgeProgress progress(info);
  m_label_BloodValue->text =
      fmt::format("+{}[FFFFFF]/{}", info["ForgeProcess"].text(), Written(progress.max));
  m_spr_Bar->fill = static_cast<float>(progress.share());
  m_label_Percent->text = progress.Percent();
  // The highest bonus is compared as text, so the number goes through Written first: 500.0 becomes
  // "500" and can match.
  ShowStage(progress.full(), Written(progress.now) == chosen().cfgData().maxExp());
}

Task<> ForgePage::ShowChosen() {
  if (!chosen()) co_return;
  const std::string id = chosen().UserCardId();
  m_objDuanzhao_Equip->init(chosen(), window().group().value_or(Group()).userEquip, false);
  // Figures of another piece go at once, while those of the same piece stay until the new answer
  // replaces them.
  if (id != figuresOf_) ClearFigures();

  const Loading loading(this);
  const auto answer =
      co_await GameServer::Request("equip.php?do=ForgeInfo", {{"UserCardId", id}}, Asker::Player);
  // The choice may have changed during the request. An answer about the earlier piece is dropped,
  // or its price would stand beside the wrong one.
  if (!answer || id != chosen().UserCardId()) co_return;
  figuresOf_ = id;
  priced_ = true;
  // What the player has is corrected first, because the price labels filled by ShowFigures are
  // given UserInfo's amounts to read.
  UserData::Info()->Correct(answer, answer.Body["info"]["UserHave"]);
  ShowFigures(answer.Body["info"]);
}

void ForgePage::EquipsChanged() {
  // Read before selectEquips is cleared, since chosen() takes its piece from there. A piece that
  // is no longer owned sends the page back to its empty state.
  const UserEquipInfo fresh = Owned(chosen().UserCardId());
  selectEquips.clear();
  if (!fresh) return Open();
  selectEquips = {fresh};
  ShowChosen();
  // The exchange forgets the advance whatever the outcome, so the comparison opens once and only
  // for the piece that was advanced.
  if (std::exchange(advanced_, {}) == fresh.UserCardId()) Compare(fresh);
}

Task<> ForgePage::Compare(UserEquipInfo item) {
  if (const auto box = co_await UISystem::OpenBox<EquipAdvanced>()) box->Init(item);
}

Task<bool> ForgePage::Pay(std::string question, std::string operation) {
  // This press only fetches the figures; the player has to press again once they are shown. With
  // nothing chosen the code goes on to Confirm, which tells the player so.
  if (chosen() && !priced_) {  // nobody buys at a price that was not shown
    ShowChosen();
    co_return false;
  }
  if (!co_await Confirm(question) ||
      !co_await Act(this, operation, {{"UserCardId", chosen().UserCardId()}}, RequestEquipsAndProfile))
    co_return false;
  // The price has been used up. Another purchase needs the figures that ShowChosen brings after
  // the equipment has been updated.
  priced_ = false;
  co_return true;
}

Task<> ForgePage::onBtnDuanZhao() {
  if (co_await Pay("HeroSure_duanzao", "equip.php?do=Forge")) AlphaBox::Tell("UI_Equip_daunzaochenggong");
}

Task<> ForgePage::onBtnJinJie() {
  // Only noted here, because the advanced piece has yet to arrive. EquipsChanged opens the
  // comparison when it does.
  if (co_await Pay("HeroSure_jinjie", "equip.php?do=Advace")) advanced_ = chosen().UserCardId();
}

// Melting

void EquipMaterial::SetCard(const Json& userCardId) {
  m_strID = userCardId.text();
  Show(Owned(m_strID));
}

void MeltPage::Open() {
  DynamisAddCards();
  // Fetched ahead for the picker, without waiting. If it fails, Pick asks again.
  window().RequestGroup();
}

// Rebuilds the whole list and its yield from selectEquips after each change, so the two always
// agree. Pieces worth 30 and 45 give "75".
void MeltPage::DynamisAddCards() {
  std::erase_if(selectEquips, [](const UserEquipInfo& chosen) {  // locked or melted since
    const UserEquipInfo now = Owned(chosen.UserCardId());
    return !now || now.Lock();
  });
  Json ids = Json::Array();
  std::int64_t yield = 0;
  for (const UserEquipInfo& item : selectEquips) {
    ids.push(item.UserCardId());
    yield += item.Terminate();
  }
  m_label_longjinNum->text = std::to_string(yield);
  m_DynamisObj_Card->Refill(ids, &EquipMaterial::SetCard);
}

void MeltPage::OnRemoveCard(const std::string& id) {
  Remove(selectEquips, id);
  DynamisAddCards();
}

Task<> MeltPage::onRouLian() {
  if (!co_await Confirm("HeroSure_rouLian")) co_return;
  const auto answer = co_await Act(this, "equip.php?do=Terminate", {{"UserCardIds", JoinedIds(selectEquips)}},
                                   [melted = selectEquips](const auto& told) {
                                     for (const UserEquipInfo& item : melted)
                                       UserData::Equips()->Remove(item.UserCardId());
                                     TakeAward(award::kDragonGlass, told.Data()["num"].integer());
                                     RequestEquips(Session::Current());
                                   });
  if (!answer) co_return;
  // This is how melted pieces leave the selection: Owned no longer finds them, so they are dropped
  // and the yield is counted anew.
  DynamisAddCards();
  AlphaBox::Tell("UI_Equip_ronglianchenggong");
}

// Making

void SynthesisPage::Open() {
  // The plan background must be set before initDetail, which shows the note on materials only for
  // kPlan.
  m_objZhuzhao_Map->initBg(EquipMap::kPlan);
  showZhuZhaoCost();
  requestUserProp();
}

void SynthesisPage::Refresh() {
  if (chosen()) m_objZhuzhao_Map->initDetail(chosen());
  showZhuZhaoCost();
}

Task<bool> SynthesisPage::requestUserProp() {
  // Emptied first, so that old counts are not taken for current ones during the request. After a
  // failure they stay unknown, and the next action asks again.
  m_user_dictProp.reset();
  const auto answer = co_await Ask(this, "prop.php?do=GetUserProps");
  if (answer) {
    AlbumData::Instance().ResetUserPropData(answer.Body);
    Props& held = m_user_dictProp.emplace();
    for (const Json prop : answer.Data()["Props"]) held[prop["PropId"].text()] = prop["Cnt"].integer();
  }
  showZhuZhaoCost();
  co_return answer.Success();
}

void SynthesisPage::showZhuZhaoCost() {
  const Json entry = chosen().OriginalData();
  const Recipe recipe(entry, kSlots);
  const UserInfo& player = *UserData::Info();
  m_label_Zhuzhao_Hp->text =
      entry ? fmt::format("+{}[ffffff]/{}", entry["BaseBlood"].text(), entry["MaxBlood"].text()) : "+0";
  m_label_Zhuzhao_Desc->text = entry["Info"].text();
  m_label_Zhuzhao_Gold->Show(recipe.coins, &UserInfo::Coins);
  m_label_Zhuzhao_Gen->Show(recipe.cash, &UserInfo::Cash);
  const Props props = m_user_dictProp.value_or(Props());
  // Checks the present holdings, while the note shown by initDetail rests on the time when the
  // list was made. Unknown items count as none here, so a recipe that needs some hides the note.
  if (recipe.CheckMateriaEnough(player.Coins(), player.Cash(), props) != Recipe::kNothing)
    m_objZhuzhao_Map->m_ObjMaterInfo->Hide();
  FillGrid(m_gridItem, m_preObjMaterials, recipe.materials,
           [&](EnhanceMaterial& slot, const Recipe::Material& material) {
             // The count stays blank while the items are unknown, so that it does not read as 0.
             slot.Init(material.id, m_user_dictProp ? std::to_string(Held(props, material.id)) : "",
                       std::to_string(material.needed));
           });
}

Task<> SynthesisPage::OnSelectZhuzhao() {
  // Makeable judges each plan by the items held, so without them no list is asked for.
  if (!m_user_dictProp && !co_await requestUserProp()) co_return;
  const auto answer = co_await Ask(this, "equip.php?do=EquipSynList");
  if (answer)
    Pick(chosen().Type(), SelectEquip::SelectType::zhuzao, Makeable(answer.Body["info"], *m_user_dictProp));
}

Task<> SynthesisPage::onZhuZhao() {
  if (!m_user_dictProp && !co_await requestUserProp()) co_return;
  // A function rather than a finished list, so that each call reads the chosen plan and the
  // holdings of that moment. Each cost carries what to tell the player when it is the one that
  // falls short.
  const auto costs = [this] {
    const Recipe recipe(chosen().OriginalData(), kSlots);
    Costs all{Cost::InCoins(recipe.coins),
              {recipe.cash, UserData::Info()->Cash(), [] { AlphaBox::Tell("arcade_401"); }}};
    for (const auto& [id, needed] : recipe.materials)
      all.push_back({needed, Held(*m_user_dictProp, id), [] { AlphaBox::Tell("UI_Equip_LackProp"); }});
    return all;
  };
  if (!co_await WillPay(*this, costs, [this] { return Confirm("HeroSure_zhuzao"); })) co_return;
  if (!co_await Act(this, "equip.php?do=Syn", {{"EquipId", chosen().EquipId()}}, RequestEquipsAndProfile))
    co_return;
  AlphaBox::Tell("UI_Equip_zhuzhaochenggong");
  // Making has used up items, so the counts are fetched again.
  requestUserProp();
}

}  // namespace equipment
