#pragma once

#include "data/static/Record.h"

// Where the player fights in the peak of war, once for exercise and once in the contest.
class UserPeakOfTheWar : public Record {
 public:
  struct Mode : Record {
    using Record::Record;
    std::string matchServer() const { return OriginalData()["pairserver"]["chathost"].text(); }
    int matchPort() const { return static_cast<int>(OriginalData()["pairserver"]["chatport"].integer()); }
    std::string nick() const { return Text("NickName"); }
    std::string host() const { return Text("Host"); }
    std::string timestamp() const { return Text("Time"); }
    std::string sign() const { return Text("Sign"); }
    int star() const { return Whole("Star"); }
    int rank() const { return Whole("MyRank"); }
  };

  using Record::Record;
  std::string ExcerciseMaster() const { return OriginalData()["masterserver"]["1"].text(); }
  std::string ContestMaster() const { return OriginalData()["masterserver"]["2"].text(); }
  Mode Excercise, Contest;  // told by answers of their own
};
