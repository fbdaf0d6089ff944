#include "features/arenaking/fights/Spoils.h"

#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "data/static/CardDataBase.h"
#include "ui/kit/rewards/BonusShow.h"

bool arenaking::BookSpoils(const battle::End& end) {
  const Json& result = end.result;
  battle::BookResult(result);
  const int level = UserData::Info()->Level();
  if (result["User"]["Level"].integer(level) != level) UserData::RequestUserInfo();
  if (!end.won || !result.has("AwardCards")) return false;

  const auto known = [](const Json& id) { return CardDataBase::Instance().GetCardForID(id.text()); };
  const int waiting = BonusShow::GetCount();
  for (Json id : result["AwardCards"]) {
    if (known(id)) BonusShow::AddBonus("Card_" + id.text());
  }
  for (Json chip : result["AwardChips"]) {
    if (known(chip["ChipId"]))
      BonusShow::AddBonus(fmt::format("CardChip_{}_{}", chip["ChipId"].text(), chip["Num"].text()));
  }
  return BonusShow::GetCount() > waiting;
}
