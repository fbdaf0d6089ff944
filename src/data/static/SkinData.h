#pragma once

#include "data/static/Record.h"

// Another look of a card, which can make it stronger.
class SkinData : public Record {
 public:
  using Record::Record;

  int ID() const { return Whole("ID"); }
  int CardId() const { return Whole("CardId"); }
  int SkinId() const { return Whole("SkinId"); }  // within the card; 0 is the look it comes with
  int SkinRaity() const { return Whole("SkinRaity"); }
  int AddHP() const { return Whole("AddHP"); }
  int AddATK() const { return Whole("AddATK"); }
  int Flicker() const { return Whole("Flicker"); }
  std::string SkinStory() const;
  std::string SkinName() const;  // the card's own look bears the card's name
};
