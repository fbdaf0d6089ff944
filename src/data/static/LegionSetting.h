#pragma once

#include "core/Singleton.h"
#include "data/static/StaticTable.h"
#include "platform/values/Numbers.h"

// The rules of legions. Its copy lies among the player's settings.
class LegionSetting : public StaticTable, public Singleton<LegionSetting> {
 public:
  LegionSetting();

  int create_level_limit() const { return Whole("create_level_limit"); }  // the player's level, to found one
  int join_legion_level() const { return Whole("join_legion_level"); }
  int Gem_Limit() const { return Whole("create_legion_cash"); }  // what founding one costs
  int conis_contribute_limit() const { return Whole("conis_contribute_limit"); }
  int contribute_scale_coins() const { return Whole("contribute_scale_coins"); }
  int contribute_scale_cash() const { return Whole("contribute_scale_cash"); }
  int honor_scale_coins() const { return Whole("honor_scale_coins"); }
  int honor_scale_cash() const { return Whole("honor_scale_cash"); }
  int shop_clear_user_cd_time() const { return Whole("shop_clear_user_cd_time"); }
  int shop_clear_user_cd_cash() const { return Whole("shop_clear_user_cd_cash"); }
  int shop_clear_user_cd_add() const { return Whole("shop_clear_user_cd_add"); }
  Json Emblem() const {
    return settings_["Emblem"];
  }  // by a frame's level: what the next one costs and needs

 private:
  int Whole(std::string_view key) const { return Narrow(settings_[key].integer()); }
  void Build(const Json& settings) override;
  std::optional<std::string> ReadCopy() const override;
  void WriteCopy(const std::string& text) const override;

  Json settings_;
};
