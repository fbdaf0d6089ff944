#include "ui/kit/lists/EmptyList.h"

#include "ui/framework/UISystem.h"

void EmptyList::LateFrame() {
  const bool none = std::ranges::none_of(rows->children(), [](const Object* row) { return row->shown(); });
  m_word = none && (known || rows->Get<ListHasCome>()) &&
           (m_word || !UISystem::inLoading());  // rows may be on their way
}
