#pragma once

#include "features/battlepass/BattlePassController.h"

// What the screens of the pass show, decided without any widget.
namespace battlepass {

std::string TimeLeftText(std::string_view seconds);

std::vector<Daily> InShownOrder(const std::vector<Daily>& tasks);     // open, finished, claimed
std::pair<std::int64_t, std::int64_t> ProgressOf(const Daily& task);  // done, and of how many

// How many can be had; none at a price of nothing.
std::int64_t Affordable(std::int64_t money, std::int64_t price);

enum class AwardState { Locked, Ready, Claimed };
AwardState StateOf(std::int64_t level, Track track);  // in the player's pass

// The next tenth level, or the last one; null when there are no levels.
const Awardscfg* Milestone(const BattlePassAllInfo& pass);
// So many of an award. What has no amount, such as a card, stays as it is.
Award Times(Award award, std::int64_t count);

// A stretch of the bar of buyers, up to one stage.
struct Segment {
  std::string text;
  float fill;
  bool reached;
};
Segment SegmentOf(const GlobalAward& bonus, std::size_t stage);

bool PutFirst(std::vector<ParticipateServerData>& servers,
              std::string_view address);  // false: not among them

// What the two buttons of the purchase window sell at a grade.
struct GradeOffer {
  std::optional<GoodsData> left, right;
};
GradeOffer OfferFor(std::int64_t grade, const std::vector<GoodsData>& gifts);

}  // namespace battlepass
