#pragma once

#include "features/decks/lists/CardFilter.h"
#include "platform/scene/Component.h"

class UICardPlaceMain;
class UIRunePlaceMain;

// The deck that an editor works on, and where it is saved: one of the player's own, one that is still to be
// made, or a special one, which its mode keeps.
//
//   OpenWindow(&UICardsRunesSet::Init, true,
//              DeckSource::Special(DeckSource::kXenoFront, 0, cards, "", runes, {this, &Xeno::SaveDeck}));
class DeckSource {
 public:
  static constexpr std::string_view kRankSeason = "RankBattleSeasion", kXenoFront = "XenoFrontCardGroup";
  static constexpr std::string_view kDevilTrials = "DevilTrials";  // its runes go by the level
  static constexpr int kOrdinary = 0, kDefence = 1;
  // Gets card ids and rune ids, each joined by "_". The third closes the editor: call it only when the server
  // has accepted them.
  using SaveSpecial = Callback<const std::string&, const std::string&, Callback<>>;

  static DeckSource Own(std::string groupId);  // a new one when the id is empty
  static DeckSource New(int type);
  static DeckSource Special(std::string_view id, int type, std::string_view card_ids,
                            std::string_view mutex_card_ids, std::string_view rune_ids, SaveSpecial save);

  const std::string& id() const { return id_; }
  int type() const;
  bool isNew() const { return id_.empty(); }
  bool isSpecial() const { return special_; }

  decks::Ids Cards() const;      // without contracts
  decks::Ids Contracts() const;  // a new deck begins with those of the default deck
  decks::Ids Runes() const;
  const decks::Ids& Excluded() const { return excluded_; }  // cards that its mode's other decks use
  int CardSlots() const;
  int RuneSlots() const;
  void Fill(UICardPlaceMain& cards, UIRunePlaceMain& runes) const;

  // Empty ids are left out. `saved` is called after a success only; a deck of the player's own is the
  // profile's default deck by then.
  void Save(const Component& editor, decks::Ids cards, const decks::Ids& contracts, decks::Ids runes,
            Callback<> saved) const;

 private:
  std::string id_;
  int type_ = kOrdinary;
  bool special_ = false;
  decks::Ids cards_, excluded_, runes_;
  SaveSpecial save_;
};
