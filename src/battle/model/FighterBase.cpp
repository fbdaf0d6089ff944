/*
 * Keeps one side of a battle: its cards and runes by UUID, the rows in which the cards lie, its HP
 * and the player's picks. Init builds all this from a record, and MoveCard then takes cards from
 * row to row, changing the data first and leaving the display and the finishing callback to the
 * CardMove functions. The maps own the cards, while rows and picks only refer to them. A card that
 * leaves the waiting or fighting row leaves a null behind until TidyCard, so code that walks a row
 * has to expect nulls.
 */
#include "battle/model/FighterBase.h"

#include "battle/flow/BattleGroundBase.h"
#include "battle/record/BattleRecordPlayer.h"
#include "core/DebugLog.h"
#include "core/GameClient.h"
#include "platform/scene/Object.h"

namespace {

int IndexIn(const FighterBase::Row& row, const FighterBase::CardData* card) {
  // Without this, asking for null would find the first emptied place.
  if (!card) return -1;
  const auto found = std::ranges::find_if(row, [card](const auto& entry) { return entry == card; });
  return found == row.end() ? -1 : static_cast<int>(found - row.begin());
}

// An empty or unknown UUID gives null.
template <class Map>
auto* Lookup(const Map& all, std::string_view uuid) {
  const auto found = uuid.empty() ? all.end() : all.find(uuid);
  return found == all.end() ? nullptr : found->second.get();
}

}  // namespace

std::string_view NameOf(FighterBase::Area area) {
  // Indexed by the value of the enum, so a change to Area has to be followed here.
  constexpr std::array<std::string_view, 4> kNames = {"Instock", "Waiting", "Fighting", "Cemetery"};
  return kNames[static_cast<std::size_t>(area)];
}

FighterBase::FighterBase() = default;
FighterBase::~FighterBase() = default;

void FighterBase::Init(const Json& record) {
  using enum BattleGroundBase::BattleType;
  using enum BattleGroundBase::CastBar;
  m_pobjData = record;
  // The fighter's object must lie below the battle's window, because the rest of Init uses it
  // unchecked.
  battleGround = object().GetAbove<BattleGroundBase>();
  // The rows and picks are emptied before the maps destroy the cards that they refer to.
  m_listWaitingCards = m_listBattleCards = m_listDeadCards = m_listPicks = {};
  m_dictobjCards.clear();
  m_dictobjRunes.clear();

  if (const Json allowed = record["max_spec_casts"]) {
    MaxSpecCasts = battle::FigureOf(allowed);
    battleGround->ShowCasts(m_bIsControlSide ? Self : Oppo, 0, MaxSpecCasts);
  }
  // A card without a UUID could never be looked up, so it is logged and left out.
  for (Json card : record["Cards"]) {
    if (card["UUID"])
      m_dictobjCards[card["UUID"].text()] = std::make_unique<CardData>(card, *this);
    else
      DebugLog::LogError("战斗数据错误------战斗数据中存在空卡");
  }
  for (Json rune : record["Runes"])
    m_dictobjRunes[rune["UUID"].text()] = std::make_unique<RuneData>(rune, *this);

  const auto kind = battleGround->battleType;
  // Full HP is the start, and also the fallback: with a maximum of 1000, a surplusHP of 400 gives
  // 400, and a missing one leaves 1000. Kinds of battle not named here begin at full HP.
  HP = HPMax();
  if (kind == Realtime) HP = battle::FigureOf(record["HeroHP"], HP);
  if (kind == PVE || kind == PVERecord) HP = battle::FigureOf(record["surplusHP"], HP);

  // Needs the cards made above, since the snapshot names them only by UUID.
  PlaceSnapshot(record["PrepareCards"], Area::Waiting);
  PlaceSnapshot(record["StageCards"], Area::Fighting);
  PlaceSnapshot(record["CemeteryCards"], Area::Cemetery);
  SetStatus(Status::Normal);
}

void FighterBase::PlaceSnapshot(const Json& entries, Area area) {
  for (Json entry : entries) {
    CardData* card = GetCard(entry["UUID"].text());
    if (!card) continue;
    // A figure that the snapshot leaves out keeps the card's present value.
    card->currHP = battle::FigureOf(entry["HP"], card->currHP);
    card->currWait = battle::FigureOf(entry["Wait"], card->currWait);
    card->currATK = battle::FigureOf(entry["Attack"], card->currATK);
    if (area == Area::Fighting) card->buffVFXsCache = entry["buff"];
    // Moved without a reset, which would undo the figures just set. The cached buffs are kept
    // until the move has finished.
    MoveCard(card, area, false, {card, [card] { card->buffVFXsCache = {}; }});
  }
}

std::vector<int> FighterBase::SeasonBuffs() const {
  std::vector<int> effects;
  for (Json effect : m_pobjData["season_buffs"]) effects.push_back(battle::FigureOf(effect));
  return effects;
}

void FighterBase::SetStatus(Status status) {
  if (std::exchange(m_pobjStatus, status) != status) ShowStatus();
}

bool FighterBase::isAttacker() const {
  return battleGround && battleGround->Attacker == this;
}

bool FighterBase::isMyRound() const {
  // True for the attacker in the attacker's round, and for the defender in the other, where both
  // sides of the comparison are false.
  return battleGround && battleGround->RecordPlayer->IsAttackerRound == isAttacker();
}

void FighterBase::ChangeHP(int change, bool critical, Callback<> onFinish) {
  HP = battle::Sum(HP, change);
  ShowHPChange(change, critical, std::move(onFinish));
}

// Cards

FighterBase::CardData* FighterBase::GetCard(std::string_view uuid) const {
  return Lookup(m_dictobjCards, uuid);
}

FighterBase::RuneData* FighterBase::GetRune(std::string_view uuid) const {
  return Lookup(m_dictobjRunes, uuid);
}

void FighterBase::AddCard(const Json& record) {
  const std::string uuid = record["UUID"].text();
  // A known card gets its new data in place, so rows and picks that refer to it stay valid.
  if (CardData* known = GetCard(uuid))
    known->SetData(record);
  else if (!uuid.empty())
    m_dictobjCards[uuid] = std::make_unique<CardData>(record, *this);
}

// Cards in stock lie in no row, so callers must be ready for null.
FighterBase::Row* FighterBase::RowOf(Area area) {
  if (area == Area::Waiting) return &m_listWaitingCards;
  if (area == Area::Fighting) return &m_listBattleCards;
  return area == Area::Cemetery ? &m_listDeadCards : nullptr;
}

// Answers with the area that it has left.
FighterBase::Area FighterBase::TakeOut(CardData& card) {
  const Area from = card.status();
  Row* row = RowOf(from);
  const int index = row ? IndexIn(*row, &card) : -1;
  if (index < 0) return from;
  // In the other rows the neighbours keep their places: taking B out of A, B, C leaves A, null, C,
  // and C still has index 2. The cemetery closes up at once.
  if (from == Area::Cemetery)
    row->erase(row->begin() + index);
  else
    (*row)[static_cast<std::size_t>(index)] = nullptr;
  return from;
}

// Works across sides, too: the card is taken from the fighter it stands with and put into a row of
// this one. When nothing is moved, onFinish still runs on the next tick, so a waiting sequence
// goes on.
void FighterBase::MoveCard(CardData* card, Area target, bool resetData, Callback<> onFinish) {
  if (!card) {
    DebugLog::LogError(" Move Card: Card not found!");
    return GameClient::NextTick(std::move(onFinish));
  }
  FighterBase& oldSide = *card->currFighter;
  if (card->status() == target && target != Area::Instock && &oldSide == this) {
    DebugLog::LogWarning(fmt::format(" Move Card: Card has already in {}", NameOf(target)));
    return GameClient::NextTick(std::move(onFinish));
  }

  // TakeOut finds the row by the card's status, so it must run before the side and the status are
  // changed below.
  const Vec3 start = oldSide.CardLeft(*card, oldSide.TakeOut(*card));
  card->ChangeStandFighter(*this);
  card->m_eStatus = target;
  if (resetData) card->Reset();
  if (Row* row = RowOf(target)) row->push_back(card);

  switch (target) {
    case Area::Instock:
      return CardMoveToStock(*card, start, std::move(onFinish));
    case Area::Waiting:
      return CardMoveToWaiting(*card, start, std::move(onFinish));
    case Area::Fighting:
      return CardMoveToBattle(*card, start, std::move(onFinish));
    case Area::Cemetery:
      return CardMoveToCemetery(*card, start, std::move(onFinish));
  }
}

void FighterBase::TidyCard(Callback<> onFinish) {
  // The cemetery is left out because TakeOut leaves no gaps there.
  std::erase(m_listWaitingCards, nullptr);
  std::erase(m_listBattleCards, nullptr);
  ShowTidied(std::move(onFinish));
}

void FighterBase::ChangeWaitForAll(int change) {
  for (const auto& card : m_listWaitingCards) {
    if (card) card->ChangeWait(change, false);
  }
}

void FighterBase::CalcSeasonBuffStat(int effect) {
  // Effects that are not among this side's season buffs are not counted or shown.
  if (std::ranges::count(SeasonBuffs(), effect) == 0) return;
  int stacks = 0;
  // Goes through all cards of this side, wherever they lie; buffs with 2 and 3 stacks add up to 5.
  for (const auto& [uuid, card] : m_dictobjCards) {
    for (const BuffData& buff : card->FindBuffByEffect(effect)) stacks = battle::Sum(stacks, buff.stack);
  }
  ShowBuffStat(effect, stacks);
}

int FighterBase::GetWaitingCardIndex(const CardData* card) const {
  return IndexIn(m_listWaitingCards, card);
}

int FighterBase::GetBattleCardIndex(const CardData* card) const {
  return IndexIn(m_listBattleCards, card);
}

int FighterBase::GetDeadCardIndex(const CardData* card) const {
  return IndexIn(m_listDeadCards, card);
}

FighterBase::CardData* FighterBase::FirstWaitingCard() const {
  // Also null when the first place has been emptied and not yet tidied.
  return m_listWaitingCards.empty() ? nullptr : m_listWaitingCards.front().get();
}

FighterBase::CardData* FighterBase::LastDeadCard() const {
  return m_listDeadCards.empty() ? nullptr : m_listDeadCards.back().get();
}

// Picks

void FighterBase::CardSimulateEnter(const std::string& cardID, Callback<> onFinish) {
  if (!m_bIsControlSide) return onFinish();
  CardData* card = GetCard(cardID);
  if (!card || !card->IsActive() || card->IsPicked()) {
    DebugLog::LogWarning("Card " + cardID + " not in waiting");
    return onFinish();
  }
  // Only the pick is noted; the card stays in the waiting row. The order of picking is the order
  // in which ManualBattleCards lists them.
  m_listPicks.push_back(card);
  ShowPicked(*card, std::move(onFinish));
}

void FighterBase::CardSimulateExit(const std::string& cardID, Callback<> onFinish) {
  if (!m_bIsControlSide) return onFinish();
  CardData* card = GetCard(cardID);
  if (!card || card->status() != Area::Waiting || !card->IsPicked()) {
    DebugLog::LogWarning("Card " + cardID + " not inwaiting");
    return onFinish();
  }
  std::erase(m_listPicks, card);
  ShowUnpicked(*card, std::move(onFinish));
  TidyCard({});
}

void FighterBase::ManagedCardEnter(Callback<> onFinish) {
  // Earlier picks are dropped first, so no card gets in twice. The new ones follow the order of
  // the waiting row.
  ClearSimulateBattleCard();
  for (const auto& card : m_listWaitingCards) {
    if (card && card->IsActive()) m_listPicks.push_back(card);
  }
  onFinish();
}

void FighterBase::ClearSimulateBattleCard() {
  // The list is already empty while the previews are dropped, and the loop runs over what was
  // taken out.
  for (const auto& card : std::exchange(m_listPicks, {})) {
    if (!card) continue;
    DropPreview(*card);
    card->SimulateCard = nullptr;
  }
}

bool FighterBase::hasActiveWaitingCard() const {
  return std::ranges::any_of(m_listWaitingCards, [](const auto& card) { return card && card->IsActive(); });
}

std::string FighterBase::ManualBattleCards() const {
  std::string ids;
  for (const auto& card : m_listPicks) {
    // Each id is followed by a comma, the last one too: picks a and b give "a,b,".
    if (card) ids += card->UUID() + ",";
  }
  return ids;
}
