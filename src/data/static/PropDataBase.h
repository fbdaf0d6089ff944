#pragma once

#include <functional>

#include "core/Singleton.h"
#include "data/static/PropData.h"
#include "data/static/Records.h"
#include "data/static/StaticTable.h"

// All items of the game. They are fetched in every run.
class PropDataBase : public StaticTable, public Singleton<PropDataBase> {
 public:
  PropDataBase() : StaticTable({.copy = "", .operation = "prop.php?do=GetAllProp", .list = "Props"}) {}

  const PropData* GetPropDataForID(std::string_view id) const { return props_->Find(id); }
  Json GetPropForID(std::string_view id) const;  // absent for an unknown one
  void EachPropInDic(const std::function<void(const Json&)>& action) const;
  void checkNetGetProps();  // fetches them when they are not there

 private:
  void Build(const Json& list) override { props_.Replace({list, "PropId"}); }

  Lasting<Records<PropData>> props_;
};
