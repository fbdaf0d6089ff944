#pragma once

#include <memory>

#include "features/growth/awakening/StrengAndWashData.h"

// So many of a material.
struct MaterialEntity {
  AwakeProp Prop;
  int Count = 0;
};

// What a stage of awakening is to be paid with: one limited material, or else counted lines.
struct MaterialChoice {
  std::optional<AwakeProp> LimitProp;
  std::vector<MaterialEntity> ComplementProps;

  std::vector<MaterialEntity> Spent() const;
  std::int64_t base() const;   // how much base material is among the lines
  std::int64_t bonus() const;  // how much of it the other lines stand for
};

// The choosing of materials for one stage.
class MaterialSelection {
 public:
  enum class PopupTag { Universal, Activity };

  MaterialSelection(EnhancementSkill stage, std::shared_ptr<const StrengAndWashData> stock);
  void DropLost();  // what has run out or been spent since; all else stays chosen

  const EnhancementSkill& stage() const { return CurrEnhancementSkill; }
  std::int64_t Owned(const AwakeProp& prop) const { return stock_->GetUserProp(prop.PropID); }
  std::optional<std::int64_t> SecondsLeft(const AwakeProp& prop) const;  // none: without a limit
  bool IsOffered(const AwakeProp& prop) const;                           // in time, and at a rate that counts

  // A material moves in steps of its rate, as far as the stock reaches and until the target is met.
  int CountOf(const AwakeProp& prop) const;
  bool CanPlusMaterialCount(const AwakeProp& prop) const;
  void Plus(const AwakeProp& prop);
  void Minus(const AwakeProp& prop);

  struct Progress {
    std::int64_t current = 0, target = 0;
    bool met() const { return target > 0 && current >= target; }
  };
  Progress IsConditionFit() const;                   // of the current tag
  MaterialChoice choice() const;                     // of both
  MaterialChoice confirmed() const;                  // of the current tag
  bool Covers(const MaterialChoice& earlier) const;  // the stock and the clock still do

  PopupTag CurrTag = PopupTag::Universal;
  std::optional<AwakeProp> CurrActivityProp;

 private:
  EnhancementSkill CurrEnhancementSkill;
  std::shared_ptr<const StrengAndWashData> stock_;
  std::vector<MaterialEntity> Materials_Selected;  // the base material, then the complements
};
