#include "ui/kit/lists/EmptyList.h"

#include "ui/framework/UISystem.h"

namespace {
struct ListHasCome : Component {  // on the object of the rows
  bool yes = false;
};
}  // namespace

void EmptyList::HasCome(Object& rows, bool yes) {
  rows.Need<ListHasCome>().yes = yes;
}

void EmptyList::LateFrame() {
  const auto* come = rows->Get<ListHasCome>();
  const bool none = std::ranges::none_of(rows->children(), [](const Object* row) { return row->shown(); });
  m_word = none && (known || (come && come->yes)) &&
           (m_word || !UISystem::inLoading());  // rows may be on their way
}
