/*
 * Turns the server's object of keywords into a map by key, and finds entries in it. Unlike tables
 * with the base's Refresh, it does not queue callers: two calls at once send two requests.
 */
#include "data/static/SkillKeywordDatabase.h"

SkillKeywordDatabase::SkillKeywordDatabase()
    : StaticTable({.copy = "\\Keywords",
                   .operation = "skillkey.php?do=Default",
                   .filter = false,
                   .savesEmpty = true}) {
  LoadCopy();
}

void SkillKeywordDatabase::Refresh(Done done, Asker asker) {
  Fetch(std::move(done), asker);
}

void SkillKeywordDatabase::Build(const Json& keywords) {
  // An empty list passes as a glossary without words; anything else that is no object is refused
  // before keywords_ is touched.
  if (!IsObject(keywords)) throw std::runtime_error("there are no keywords");
  std::unordered_map<std::string, Keyword> all;
  for (const auto& [key, entry] : keywords.members()) {
    all[std::string(key)] = {
        .key = std::string(key), .title = entry["key"].text(), .desc = entry["des"].text()};
  }
  keywords_.Replace(std::move(all));
}

const SkillKeywordDatabase::Keyword* SkillKeywordDatabase::GetKeyword(const std::string& key) const {
  const auto found = keywords_->find(key);
  return found == keywords_->end() ? nullptr : &found->second;
}
