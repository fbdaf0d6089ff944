/*
 * Fills the season's announcement from the banner data and leads to the hub or back to where the
 * player was. Both ways out store the tick in the check box before the window goes.
 */
#include "features/abyss/hub/CrystalAbyssNotice.h"

#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "data/static/CardDataBase.h"
#include "data/static/Names.h"
#include "features/abyss/hub/CrystalAbyssMain.h"
#include "platform/files/Preferences.h"
#include "ui/kit/cards/CardObject.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"
#include "ui/kit/lists/FillGrid.h"
#include "ui/kit/navigation/OpenWindow.h"
#include "ui/kit/rewards/AwardTypes.h"

// Only cards and items have names here; other kinds of award get an empty one.
static std::string NameOf(const abyss::AbyssCommonAwardData& award) {
  const std::string id = std::to_string(award.AwardValue());
  if (award.AwardType() == award::kCard) return NameOfCard(id);
  return award.AwardType() == award::kItem ? NameOfItem(id) : "";
}

void CrystalAbyssNotice::OnTip(const Json& banner) {
  const abyss::GetBannerResp told(banner);
  m_description->text = Common::FillByKey("CrystalAbyss_NoticeNotTip2", {told.rank_section()});
  const CardData* card = CardDataBase::Instance().GetCardForID(told.main_award());
  // The main award appears both as a reward and as a big card, so it is wrapped in the same form
  // as the other awards.
  ultimate_award->SetData(Json::Object({{"AwardType", award::kCard}, {"AwardValue", told.main_award()}}),
                          true);
  ultimate_name->text = card ? card->CardName() : "";
  CardObject::Create(CardObject::Type::Big, &*cardBigObject)->Init(card);
  FillGrid(item_grid, m_item, told.awards(), [](Object& item, const abyss::AbyssCommonAwardData& award) {
    item.GetBelow<CommonReward>()->SetData(award.OriginalData(), true);
    item.Descendant("card_name")->Get<Label>()->text = NameOf(award);
  });
  if (!told.banner_address().empty()) ImgLoader::ShowWeb(*m_title, told.banner_address());
}

void CrystalAbyssNotice::RememberTick() const {
  // Without a tick the stored preference stays as it was.
  if (!m_check_box->checked) return;
  Clock::Date day = Clock::Local(Clock::NowMs());
  day.day += 7;
  // Adding 7 may run past the month's end, as 28 + 7 = 35 does. The way through the clock and back
  // turns that into a real date.
  day = Clock::Local(Clock::FromLocal(day));
  // The numbers are joined without padding or separators, so a reader has to build its text the
  // same way to compare them.
  Preferences::SetText(kPreference,
                       fmt::format("{}{}{}{}", UserData::Info()->UID(), day.year, day.month, day.day));
}

void CrystalAbyssNotice::Dismiss() {
  RememberTick();
  OnClickClose();
}

void CrystalAbyssNotice::OnClickSelf() {
  RememberTick();
  // The hub opens from a callback given to Backward. It is bound to Forever rather than to this
  // window, which is the one being left.
  UISystem::Backward(this, {Forever, [] { OpenWindow<CrystalAbyssMain>(); }});
}
