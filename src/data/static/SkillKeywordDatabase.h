#pragma once

#include "core/Singleton.h"
#include "data/static/Records.h"
#include "data/static/StaticTable.h"

// The glossary of the words that skill descriptions link to.
class SkillKeywordDatabase : public StaticTable, public Singleton<SkillKeywordDatabase> {
 public:
  struct Keyword {
    std::string key, title, desc;
  };
  SkillKeywordDatabase();

  const Keyword* GetKeyword(const std::string& key) const;
  // Each caller has a request of its own.
  void Refresh(Done done = {}, Asker asker = Asker::Client) override;

 private:
  void Build(const Json& keywords) override;

  Lasting<std::unordered_map<std::string, Keyword>> keywords_;
};
