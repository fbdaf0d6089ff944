#pragma once

#include <memory>

#include "data/player/UserCardInfo.h"
#include "data/static/CardData.h"
#include "features/growth/awakening/StrengAndWashData.h"
#include "features/growth/result/Price.h"
#include "platform/widgets/Widgets.h"

// What the pages of the growth window share. Each opening has its own, so nothing of the card before is
// ever shown or spent on.
struct GrowthContext {
  const CardData* m_cardinfo = nullptr;
  UserCardInfo m_userCardInfo;                             // none for a card of the table
  std::shared_ptr<StrengAndWashData> m_strengAndWashData;  // null until the server has told it
  Json ascensionData;                                      // absent until then

  bool owned() const { return static_cast<bool>(m_userCardInfo); }
  bool InspectSkillNew() const { return owned() && !m_userCardInfo.HasNoSkillNew(); }

  // A card of the table stands at level 1. The bonuses of a player's card count from the cap on.
  int Level() const;
  int CurrentMaxLevel() const;
  bool AtCap() const { return Level() >= CurrentMaxLevel(); }
  int Attack() const;
  int Hp() const;

  // Changes this record of the card, and those of the collection and the decks.
  void ChangeCard(const std::function<void(UserCardInfo&)>& change);
  void TakeFreshCard();  // from the collection, when it is there
};

// A page of the growth window.
class GrowthPage : public Component {
 public:
  std::shared_ptr<GrowthContext> context;

 protected:
  const CardData& base() const { return *context->m_cardinfo; }
  const UserCardInfo& card() const { return context->m_userCardInfo; }
  void RefreshWindow() const;  // its card
};

// A row that compares: now, afterwards, and the difference.
class PropertyItem : public Component {
 public:
  void Show(std::string_view now, std::string_view next, std::string_view difference = {});
  void ShowRaise(std::int64_t now, std::int64_t next);  // "+20", "+0", "-5"
  CALLS(PropertyItem)

  FIELD(Label, m_propertyValue_1, m_propertyValue_2, m_propertyValue_3);
};
