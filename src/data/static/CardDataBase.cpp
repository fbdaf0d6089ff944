/*
 * Holds the card table and finds cards by id, name, mask or tag. The constructor loads the stored
 * copy, and Build puts the records of a list in place. The harmonious cards, awaking cards and
 * season names are separate requests: Keep waits for each answer and hands it to a callback that
 * fills the member.
 */
#include "data/static/CardDataBase.h"

#include <fmt/format.h>

#include <algorithm>
#include <ranges>

#include "core/DebugLog.h"
#include "core/GameClient.h"
#include "data/static/SkillDataBase.h"
#include "net/Patiently.h"
#include "net/Seams.h"
#include "platform/values/Text.h"

namespace {

// The text is a string key and the icon the end of a texture path; an empty icon means that there
// is no picture.
struct Race {
  std::string_view id, text, icon;
};
constexpr std::array kRaces = {
    Race{"1", "kindom", "wangguo"},      Race{"2", "senlin", "senglin"}, Race{"3", "manghuan", "manhuang"},
    Race{"4", "hell", "diyu"},           Race{"5", "mozu", "mozu"},      Race{"6", "shenzu", "shenzu"},
    Race{"97", "Card_Race97", "mowang"}, Race{"98", "items", ""},        Race{"99", "items", ""},
    Race{"100", "boss_Race", "moshen"},
};

// An unknown id gives a Race of empty strings, so the callers need no check of their own.
Race RaceOf(std::string_view id) {
  const auto* found = std::ranges::find(kRaces, id, &Race::id);
  return found == kRaces.end() ? Race{} : *found;
}

bool Passes(const CardData& card, unsigned mask) {
  const std::string race = card.Race();
  // The length has to be tested as well, because strings compare character by character: "10000"
  // also lies between "1" and "6".
  if (race.size() != 1 || race < "1" || race > "6") return false;
  // Race "3" shifts Race_1 by 2 and so tests Race_3. This relies on the flags following one
  // another in the order of the races.
  if (!(mask & CardMask::Race_1 << (race[0] - '1'))) return false;
  const int star = card.Star();
  // A star outside 1 to 5 has no flag and passes under any star mask. Star 4 shifts Star_1 by 3,
  // which is Star_4.
  return star < 1 || star > 5 || mask & CardMask::Star_1 << (star - 1);
}

}  // namespace

CardDataBase::CardDataBase()
    : StaticTable(
          {.copy = "AllCards", .operation = "card.php?do=GetAllCard", .list = "Cards", .needed = true}) {
  LoadCopy();
}

void CardDataBase::Build(const Json& list) {
  cards_.Replace({list, "CardId"});
  DebugLog::Log(fmt::format("Cards: {}", cards_->size()));
}

const CardData* CardDataBase::GetCardForName(std::string_view name) const {
  // This walks through the whole table, and the first of several cards with the same name wins.
  // Prefer the id where there is one.
  const auto found = std::ranges::find(*cards_, name, &CardData::CardName);
  return found == cards_->end() ? nullptr : &*found;
}

Json CardDataBase::GetCardDataForID(std::string_view id) const {
  // Before the table is loaded a missing card is to be expected, so only later misses are logged.
  if (!IsLoaded()) return {};
  if (const CardData* card = GetCardForID(id)) return card->OriginalData();
  DebugLog::Log(fmt::format("not find card, id: {}", id));
  return {};
}

void CardDataBase::EachCardInDic(const std::function<void(const CardData&)>& action) const {
  // Calling an empty std::function would throw, so it is passed over.
  if (action) std::ranges::for_each(*cards_, action);
}

std::vector<const CardData*> CardDataBase::GetCards(unsigned mask) const {
  // Each key is worked out once here, as Standing reads the record and a sort would ask for it
  // many times.
  std::vector<std::pair<std::array<int, 3>, const CardData*>> cards;
  for (const CardData& card : *cards_) {
    if (Passes(card, mask)) cards.emplace_back(card.Standing(), &card);
  }
  // Star counts first, then race, then id, each from high to low: {5, 2, 30} comes before {5, 1,
  // 900}, and that before {4, 6, 10}.
  std::ranges::sort(cards, std::greater());
  const auto sorted = std::views::values(cards);
  return {sorted.begin(), sorted.end()};
}

std::string CardDataBase::GetTagString(std::string_view id) const {
  const CardData* card = GetCardForID(id);
  const SkillData* skill = card ? SkillDataBase::Instance().GetSkillData(card->FirstSkill()) : nullptr;
  // An unknown card, a missing skill and a skill without a tag all end in the same empty text.
  return skill && skill->HasTag() ? skill->AffectValue() : "";
}
std::vector<std::string> CardDataBase::GetTags(std::string_view id) const {
  return Text::Split(GetTagString(id), ",");
}

std::string CardDataBase::GetCardRaceStringId(std::string_view race) {
  return std::string(RaceOf(race).text);
}
std::string CardDataBase::GetCardRaceTexturePath(std::string_view race) {
  const std::string_view icon = RaceOf(race).icon;
  // Races "98" and "99" have no icon and unknown ones neither; they get no path rather than one
  // that breaks off.
  return icon.empty() ? "" : fmt::format("GUI/CardAwake/texture/icon_zhongzu_{}", icon);
}

// Both parameters are taken by value, since a coroutine that is suspended outlives the caller's
// variables. A reference would dangle after the co_await.
static Task<> Keep(Task<GameServer::Response> answer, Callback<const GameServer::Response&> take) {
  take(co_await answer);
}

void CardDataBase::NetSGetAllHarmoniousCard() {
  if (askedHarmonious_) return;
  const Form form{{"GameName", *GameClient::Instance().m_strGameName}};
  // The lambda holds its own copy of form, as it may run after this function has returned.
  Keep(UntilItComes([form] { return GameServer::Request("resources.php?do=Default", form); }),
       {this, [this](const GameServer::Response& answer) {
          // The answer sets the flag, not the request, and does so even when it brings no CardIds.
          askedHarmonious_ = true;
          const Json ids = answer.Data()["CardIds"];
          // Without a list the ids known so far stay; they are cleared only when new ones are at
          // hand.
          if (!ids) return;
          HarmoniousCard.clear();
          for (const Json& id : ids) HarmoniousCard.insert(id.text());
        }});
}
bool CardDataBase::checkeCardHarmonious(std::string_view id) const {
  return HarmoniousCard.contains(id);
}

void CardDataBase::QueryAwakingCard() {
  Keep(UntilItComes([] { return GameServer::Request("awakingCard.php?do=GetAwakingCard"); }),
       {this, [this](const GameServer::Response& answer) {
          if (const Json cards = answer.Data()["AwakingCardInfos"]) m_AwakingCardDatas = cards;
        }});
  // These two names are there before the server answers, and a second call leaves them as they
  // are.
  m_SeasionCardNames.try_emplace(-1, seams::FillByKey("TraditionSeason"));
  m_SeasionCardNames.try_emplace(0, seams::FillByKey("Seasion"));
  Keep(UntilItComes([] { return GameServer::Request("card.php?do=GetSeasonNames"); }),
       {this, &CardDataBase::OnSeasonNames});
}

void CardDataBase::OnSeasonNames(const GameServer::Response& answer) {
  int season = 0;
  // A name's place in the answer is its season: the first gets 1, the second 2. Counting from 1
  // leaves the entries -1 and 0 alone.
  for (const Json& name : answer.Data()) m_SeasionCardNames[++season] = name.text();
}

// No value means that the id is unknown, which a caller can tell from a card with an empty name.
std::optional<std::string> seams::CardName(const std::string& id) {
  const CardData* card = CardDataBase::Instance().GetCardForID(id);
  return card ? std::optional(card->CardName()) : std::nullopt;
}
