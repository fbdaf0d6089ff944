#pragma once

#include <algorithm>
#include <optional>
#include <vector>

#include "platform/scene/Ref.h"

// The selected one among the entries of a list, by its index or any other key. Rows may be filled anew,
// recycled or destroyed meanwhile; the one that shows the entry, if any, is told by its `ShowSelected(bool)`.
//
//   FillGrid(m_gridZones, m_row, zones, [this](ZoneRow& row, const Json& zone, int index) {
//     row.Show(zone);
//     selected_.Show(row, index);
//   });
//   selected_.Select(0);
//
//   SelectedRow<ZoneRow> selected_;
template <class Row, class Key = int>
class SelectedRow {
 public:
  const std::optional<Key>& key() const { return key_; }

  void Select(std::optional<Key> key) {  // none: std::nullopt
    if (key == key_) return;
    key_ = std::move(key);
    for (auto& [row, shown] : std::vector(rows_)) {
      if (row) row->ShowSelected(shown == key_);
    }
  }

  // Whenever a row gets an entry to show.
  void Show(Row& row, Key key) {
    std::erase_if(rows_, [&](const auto& known) { return !known.first || known.first == &row; });
    row.ShowSelected(rows_.emplace_back(&row, std::move(key)).second == key_);
  }

 private:
  std::optional<Key> key_;
  std::vector<std::pair<Ref<Row>, Key>> rows_;
};
