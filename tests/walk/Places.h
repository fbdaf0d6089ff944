#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

// What a walk has learnt of the game, and where that tells it to go. A place is the moves that a screen
// offers, so a tab or a panel is a place of its own. A move has the same name wherever it is offered.
class Places {
 public:
  using Moves = std::vector<std::string>;

  void Made(const std::string& move, const Moves& offeredAfter);
  void Shun(const std::string& move);         // it ends the program
  bool Knows(const std::string& move) const;  // it was made before

  // The index of a move that was never made, or else of the first on the way to one. When none is near, rare
  // ones will do. Of equally good ones it is the first.
  std::size_t Advise(const Moves& offered);

  std::size_t seen() const { return moves_.size(); }
  std::size_t made() const;

 private:
  struct Move {
    struct Lead {
      Move* next;
      int times;  // that it was offered afterwards
    };
    int* dullness;  // of its kin
    bool leaves;    // as its name says; such a one comes last
    int made = 0;
    int sought = 0;  // steps taken towards it since: some are not offered a second time
    std::vector<Lead> leads;
    int search = 0, distance = 0;  // the last search that has come here, and its shortest way
  };
  Move& Named(const std::string& name);

  std::map<std::string, Move> moves_;
  // Of each kin, how many moves in a row have shown nothing new.
  std::map<std::string, int> dullness_;
  int searches_ = 0;
};
