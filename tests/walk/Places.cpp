#include "walk/Places.h"

#include <algorithm>
#include <deque>
#include <limits>

void Places::Made(const std::string& move, const Moves& offeredAfter) {
  Move& made = moves_[move];
  ++made.made;
  made.sought = 0;
  made.leads.clear();
  for (const std::string& next : offeredAfter) made.leads.push_back(&moves_[next]);
}

void Places::Shun(const std::string& move) {
  moves_[move] = {.made = 1000};
}

bool Places::Knows(const std::string& move) const {
  const auto found = moves_.find(move);
  return found != moves_.end() && found->second.made > 0;
}

std::size_t Places::made() const {
  return static_cast<std::size_t>(
      std::ranges::count_if(moves_, [](auto& each) { return each.second.made > 0; }));
}

// A search in breadth for the cheapest goal.
std::size_t Places::Advise(const Moves& offered) {
  constexpr int kStep = 2,
                kRepeat = 40;  // what a step on the way costs, and each time that the goal was made
  struct Way {
    Move* goal;
    std::size_t first;
    int length;
  };
  ++searches_;
  std::deque<Way> ways;
  const auto reach = [&](const Way& way) {
    if (std::exchange(way.goal->search, searches_) != searches_) ways.push_back(way);
  };
  for (std::size_t i = 0; i < offered.size(); ++i) reach({&moves_[offered[i]], i, 0});

  Way best = ways.front();
  for (int least = std::numeric_limits<int>::max(); !ways.empty() && ways.front().length < least;
       ways.pop_front()) {
    const Way way = ways.front();
    if (const int cost = way.length + kRepeat * way.goal->made + way.goal->sought; cost < least) {
      least = cost;
      best = way;
    }
    for (Move* next : way.goal->leads) reach({next, way.first, way.length + kStep});
  }
  ++best.goal->sought;
  return best.first;
}
