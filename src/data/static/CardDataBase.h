#pragma once

#include <functional>
#include <map>
#include <set>

#include "core/Singleton.h"
#include "data/static/CardData.h"
#include "data/static/Records.h"
#include "data/static/StaticTable.h"

// Which cards a list shows: flags of races and of stars.
namespace CardMask {
enum : unsigned {
  Race_1 = 1 << 0,
  Race_2 = 1 << 1,
  Race_3 = 1 << 2,
  Race_4 = 1 << 3,
  Race_5 = 1 << 4,
  Race_6 = 1 << 5,
  Race_All = (1 << 6) - 1,
  Star_1 = 1 << 6,
  Star_2 = 1 << 7,
  Star_3 = 1 << 8,
  Star_4 = 1 << 9,
  Star_5 = 1 << 10,
  Star_All = Star_1 | Star_2 | Star_3 | Star_4 | Star_5
};
}

// All cards of the game.
//
// A background task may call GetCardForID once the main thread has used the table, and keep what it gets.
// What a card says may be read on the main thread alone.
class CardDataBase : public StaticTable, public Singleton<CardDataBase> {
 public:
  CardDataBase();

  const CardData* GetCardForID(std::string_view id) const { return cards_->Find(id); }
  const CardData* GetCardForName(std::string_view name) const;
  const Json& GetAllCards() const { return list(); }
  Json GetCardDataForID(std::string_view id) const;
  void EachCardInDic(const std::function<void(const CardData&)>& action) const;
  // Those of the races 1 to 6 that a CardMask lets pass, the best first.
  std::vector<const CardData*> GetCards(unsigned mask) const;

  // A card's tags, which its first skill holds. One without any has one empty tag.
  std::string GetTagString(std::string_view id) const;
  std::vector<std::string> GetTags(std::string_view id) const;

  static std::string GetCardRaceStringId(std::string_view race);
  static std::string GetCardRaceTexturePath(std::string_view race);

  // What the hub asks for besides.
  void NetSGetAllHarmoniousCard();  // once
  bool checkeCardHarmonious(std::string_view id) const;
  void QueryAwakingCard();
  Json GetAwakingCardDataForID(std::string_view id) const { return m_AwakingCardDatas[id]; }
  std::map<int, std::string> m_SeasionCardNames;  // by season; -1 is the time before them, 0 all of them

  // Cards that are good for nothing but experience, so they are used up first.
  static constexpr std::array<std::string_view, 9> DogFoodIDs = {"8001", "8002", "8003", "8004", "8005",
                                                                 "8006", "8007", "8008", "8009"};

 private:
  void Build(const Json& list) override;
  void OnSeasonNames(const GameServer::Response& answer);

  Lasting<Records<CardData>> cards_;
  Json m_AwakingCardDatas;
  std::set<std::string, std::less<>> HarmoniousCard;
  bool askedHarmonious_ = false;
};
