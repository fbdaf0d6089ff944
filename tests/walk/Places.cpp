#include "walk/Places.h"

#include <algorithm>
#include <limits>
#include <queue>
#include <regex>
#include <set>
#include <utility>

#include "walk/Targets.h"

Places::Move& Places::Named(const std::string& name) {
  if (const auto known = moves_.find(name); known != moves_.end()) return known->second;
  static const std::regex exit("^[^/]*$|/[^/]*(close|back|leave|cancel|reset|giveup)[^/]*$",
                               std::regex::icase);
  // Some bear a server's text, and a long one would overflow the stack in here.
  const bool leaves = std::regex_search(name.substr(0, std::min<std::size_t>(name.find(' '), 1000)), exit);
  return moves_[name] = {.dullness = &dullness_[KinOf(name)], .leaves = leaves};
}

void Places::Made(const std::string& move, const Moves& offeredAfter) {
  Move& made = Named(move);
  const std::size_t kinds = dullness_.size();
  ++made.made;
  made.sought = 0;
  for (const std::string& name : std::set(offeredAfter.begin(), offeredAfter.end())) {
    Move* next = &Named(name);
    const auto known = std::ranges::find(made.leads, next, &Move::Lead::next);
    known == made.leads.end() ? made.leads.push_back({next, 1}) : void(++known->times);
  }
  if (made.made == 1) *made.dullness = dullness_.size() > kinds ? 0 : *made.dullness + 1;
}

void Places::Shun(const std::string& move) {
  Named(move).made = 1000;
  Named(move).leads.clear();
}

bool Places::Knows(const std::string& move) const {
  const auto found = moves_.find(move);
  return found != moves_.end() && found->second.made > 0;
}

std::size_t Places::made() const {
  return static_cast<std::size_t>(
      std::ranges::count_if(moves_, [](auto& each) { return each.second.made > 0; }));
}

// The cheapest goal, by the shortest way. A step that seldom leads where it once did counts as many.
std::size_t Places::Advise(const Moves& offered) {
  // What a sure step costs, each time that the goal was made, each dull one of its kin, and a way out.
  constexpr int kStep = 2, kRepeat = 30, kKin = 10, kLeaving = 12;
  struct Way {
    int length, number;  // of equally long ones, the one that was found first goes first
    Move* goal;
    std::size_t first;
    bool operator<(const Way& other) const {
      return std::tie(length, number) > std::tie(other.length, other.number);
    }
  };
  ++searches_;
  std::priority_queue<Way> ways;
  int found = 0;
  const auto reach = [&](Move* goal, std::size_t first, int length) {
    if (std::exchange(goal->search, searches_) == searches_ && goal->distance <= length) return;
    goal->distance = length;
    ways.push({length, ++found, goal, first});
  };
  for (std::size_t i = 0; i < offered.size(); ++i) reach(&Named(offered[i]), i, 0);

  Way best = ways.top();
  for (int least = std::numeric_limits<int>::max(); !ways.empty() && ways.top().length < least;) {
    const Way way = ways.top();
    ways.pop();
    const int length = way.length;
    const Move& goal = *way.goal;
    if (length > goal.distance) continue;
    if (const int cost = length + kRepeat * goal.made + kKin * std::min(*goal.dullness, 6) +
                         kLeaving * goal.leaves + goal.sought;
        cost < least) {
      least = cost;
      best = way;
    }
    for (const auto [next, times] : goal.leads) reach(next, way.first, length + kStep * goal.made / times);
  }
  best.goal->sought += kStep;
  return best.first;
}
