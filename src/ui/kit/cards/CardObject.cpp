/*
 * Fills one card view from table data or from a player's card, and lets a battle change its
 * numbers afterwards. The Init for a player's card stores the bonuses, runs the general Init and
 * then adds what belongs to that card alone; without a card, both turn to the back. The size
 * decides which frame, picture loader and number format are used. Layouts may lack parts, so
 * optional ones are checked before they are used directly.
 */
#include "ui/kit/cards/CardObject.h"

#include "core/GameClient.h"
#include "data/static/CardData.h"
#include "platform/values/Numbers.h"
#include "platform/values/Text.h"
#include "ui/kit/cards/ViewParts.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"
#include "ui/kit/details/CardRuneDetailsWindow.h"
#include "ui/kit/text/TweenNumber.h"

CardObject* CardObject::Create(Type size, Object* parent) {
  // The size's number is the index into kSizes, so the names there must keep the order of Type.
  auto* made =
      view::Create<CardObject>(fmt::format("Card{}", view::kSizes[static_cast<std::size_t>(size)]), parent);
  // Has to be set before the first Init, which picks frame, picture and stars by it.
  made->cardT = size;
  return made;
}

void CardObject::Destroy(CardObject* view) {
  if (view) view->object().Destroy();
}

void CardObject::Created() {
  // Found once here. Where a label has no counter, the pointer stays null and numbers are written
  // as plain text.
  if (label_atk) tween_atk = label_atk->object().Get<TweenNumber>();
  if (label_hp) tween_hp = label_hp->object().Get<TweenNumber>();
}

// What it shows. Pictures that it shows already are not loaded again.

void CardObject::Init(const CardData* card, int skinId) {
  Init(card, Look{.skinId = skinId});
}

void CardObject::Init(const UserCardInfo& userCard, int skinId) {
  if (!userCard) return InitBack();
  // The bonuses come before Init, because SetLevel adds them to attack and HP in there.
  addAtk = userCard.AddAtk();
  addHp = userCard.AddHp();
  Init(userCard.BaseCard(), {.isEvolution = userCard.Evolution(),
                             .lv = userCard.Level(),
                             .skinId = skinId < 1 ? userCard.UserWearSkinId() : skinId});
  // The general Init empties userCardInfo_ and the blessings, so both are set after it.
  userCardInfo_ = userCard;
  ShowBlessings(userCard);
}

void CardObject::ShowBlessings(const UserCardInfo& userCard) {
  const std::string camp = std::to_string(userCard.GodGraceCamp());
  ShowIcon(tex_camp, "Imgs/Camp/Activated/", camp);
  if (obj_Camp) obj_Camp->Show(camp != "0");
  ShowIcon(tex_awakeLevel, "Imgs/CardAwakening/", userCard.AwakingLevel());
}

void CardObject::Init(const CardData* card, const Look& look) {
  if (!card) return InitBack();
  userCardInfo_ = {};
  // Set before SetLevel, which reads the attack and HP tables from it.
  baseCardData_ = card;
  race_ = card->Race();
  evolution_ = look.isEvolution;

  backface = false;
  view::Show(tex_main, true);
  view::Show(label_cost, !card->isContract());
  view::Show(label_level, !card->isContract());
  view::Write(label_name, card->CardName());
  SetStars(card->Star());
  SetLevel(look.lv);
  SetWait(Text::IntOr(card->Wait()));
  SetCost(evolution_ ? card->EvoCost() : card->Cost());
  showWait = cardT != Type::Head;
  check = false;
  showHalo = false;
  locked = false;
  isFragment = look.isFrag;
  // An empty user card clears the camp and awakening icons that the former card may have left.
  ShowBlessings({});

  ShowIcon(tex_Rarity, "UIAtlas/Pray/CardRairty/", card->CardRarity());
  ShowFrame();
  refreshShowCardSkin(look.skinId);
}

void CardObject::InitBack() {
  userCardInfo_ = {};
  baseCardData_ = nullptr;
  addAtk = addHp = 0;
  // Comes after baseCardData_ is cleared, so that the loader is handed null and not the former
  // card.
  ShowShimmer();
  backface = true;
  if (cardT != Type::Head) return;
  SetStars(0);
  showWait = false;
  isFragment = false;
  view::Show(tex_main, false);
}

void CardObject::ShowIcon(Texture* icon, std::string_view folder, const std::string& name) {
  // Numbers reach this as text, so "0" means no picture, just as an empty name does.
  const bool shown = !name.empty() && name != "0";
  view::Show(icon, shown);
  if (shown) ImgLoader::Show(icon, fmt::format("{}{}", folder, name));
}

void CardObject::ShowFrame() {
  if (!baseCardData_ || cardT == Type::Head) return;
  // The frame follows race_ and not the table's race, so that SetRace can change it during a
  // battle.
  const auto path = cardT == Type::Small ? Common::GetCardSmallFramePath : Common::GetCardLargeFramePath;
  ImgLoader::Show(tex_frame, path(race_, evolution_, baseCardData_->isContract()));
}

void CardObject::refreshShowCardSkin(int skinId) {
  if (!baseCardData_) return;
  // Stored first, because ShowShimmer reads the skin from the field.
  skinID_ = skinId;
  (cardT == Type::Head ? Common::LoadCardHead : Common::LoadCardImg)(baseCardData_->CardId(), tex_main,
                                                                     skinId);
  ShowShimmer();
}

void CardObject::ShowShimmer() {
  // In the order of Type: Big 1.7, Middle 1, Small 0.53, Head 1.
  constexpr float kScales[] = {1.7f, 1, 0.53f, 1};
  const auto load = cardT == Type::Head ? Common::LoadCardSkinHeadFliker : Common::LoadCardSkinFliker;
  load(baseCardData_, skinID_, object(), kScales[static_cast<std::size_t>(cardT)]);
}

void CardObject::ReplaceCardSkin(const GameServer::Response& answer) {
  const Json data = answer.Data();
  // The message is broadcast, so views of other cards receive it too and drop out here.
  if (!baseCardData_ || data["CardId"].text() != baseCardData_->CardId()) return;
  const int skinId = Narrow(data["SkinId"].integer());
  refreshShowCardSkin(skinId);
  userCardInfo_.SetUserWearSkinId(skinId);
}

void CardObject::OnClickCard() {
  if (baseCardData_) CardRuneDetailsWindow::ShowBaseCard(baseCardData_);
}

// Marks

void CardObject::SetMonochrome(bool grey) {
  Common::setGrayColor(object(), grey);
}
void CardObject::ShowStars(bool show) {
  if (obj_stars) obj_stars->object().Show(show);
}
void CardObject::ShowName(bool show) {
  view::Show(label_name, show);
}
void CardObject::SetIndependentPanel(bool own) {
  view::SetIndependentPanel(object(), own);
}

// Numbers

void CardObject::SetRace(std::string_view race) {
  race_ = race;
  ShowFrame();
}

void CardObject::SetStars(int stars) {
  if (obj_stars) obj_stars->setStarNum(stars, cardT != Type::Head);
}

void CardObject::SetLevel(int level) {
  view::Write(label_level, level);
  if (!baseCardData_) return;
  const auto at = [level](const std::vector<int>& table) {
    // A level outside the table takes its nearest end: with 11 entries, level 15 reads entry 10
    // and level -1 reads entry 0. An empty table gives 0.
    return table.empty() ? 0
                         : table[static_cast<std::size_t>(
                               std::clamp<int>(level, 0, static_cast<int>(table.size()) - 1))];
  };
  const int atk = at(baseCardData_->AttackArray()) + addAtk, hp = at(baseCardData_->HpArray()) + addHp;
  // Maximum and current value get the same number, so a change of level also fills HP up again.
  SetMaxAtk(atk);
  SetAtk(atk);
  SetMaxHp(hp);
  SetHp(hp);
}

void CardObject::SetWait(int rounds) {
  view::Write(label_wait, rounds);
}
void CardObject::SetCost(int cost) {
  view::Write(label_cost, cost);
}

void CardObject::SetShield(int shield) {
  view::Write(label_shield, foldNumber(shield));
  // Hides the label's parent, so that whatever surrounds the number goes with it.
  if (label_shield) label_shield->object().parent()->Show(shield > 0);
}

void CardObject::SetMaxAtk(int atk) {
  if (tween_atk) tween_atk->SetMax(atk);
}
void CardObject::SetMaxHp(int hp) {
  if (tween_hp) tween_hp->SetMax(hp);
}
void CardObject::SetAtk(int atk) {
  ShowNumber(label_atk, tween_atk, atk, addAtk, &CardObject::foldAttack);
}
void CardObject::SetHp(int hp) {
  ShowNumber(label_hp, tween_hp, hp, addHp, &CardObject::foldNumber);
}

// A counter gets the bare value, and `fold` serves just the plain label. The colour follows the
// bonus, not the value: yellow above 0, else white.
void CardObject::ShowNumber(Label* label, TweenNumber* counting, int value, int bonus, Fold fold) {
  if (!label) return;
  if (counting) {
    counting->SetCurrent(value);
  } else {
    label->text = (this->*fold)(value);
  }
  label->color = bonus > 0 ? Color{1, 235 / 255.f, 4 / 255.f, 1} : Color{1, 1, 1, 1};
}

void CardObject::TweenATK(int target, double duration, Callback<> onFinished) {
  // Without a counter the number jumps at once, but the callback still comes after `duration`, so
  // the caller's timing stays the same.
  if (tween_atk) return tween_atk->StepTo(target, duration, std::move(onFinished));
  SetAtk(target);
  GameClient::NextTick(std::move(onFinished), duration);
}
void CardObject::TweenHP(int target, double duration, Callback<> onFinished) {
  if (tween_hp) return tween_hp->StepTo(target, duration, std::move(onFinished));
  SetHp(target);
  GameClient::NextTick(std::move(onFinished), duration);
}

int CardObject::longest() const {
  // Five digits are written in full on a small card, six on the other sizes.
  return cardT == Type::Small ? 99'999 : 999'999;
}

// Never less than it is: 100,001 is 101K.
std::string CardObject::foldNumber(int num) const {
  if (num <= longest()) return std::to_string(num);
  // Rounds up when there is a remainder. The unit is chosen by the number before rounding, so
  // 999,001 on a small card is 1000K and not 1M.
  const auto in = [num](int unit) { return num / unit + (num % unit > 0); };
  if (num < 1'000'000) return fmt::format("{}K", in(1'000));
  if (num < 1'000'000'000) return fmt::format("{}M", in(1'000'000));
  return fmt::format("{}G", in(1'000'000'000));
}

// Rounds to one decimal, unlike foldNumber: 123,456 on a small card is 123.5K, and 1,260,000 is
// 1.3M. The K occurs on small cards alone, as the others write up to 999,999 in full.
std::string CardObject::foldAttack(int num) const {
  if (num <= longest()) return std::to_string(num);
  return num < 1'000'000 ? fmt::format("{:.1f}K", num / 1e3) : fmt::format("{:.1f}M", num / 1e6);
}
