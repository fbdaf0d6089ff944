#pragma once

#include <string>

#include "platform/scene/Object.h"

namespace ZFramework::Utilities {

// Walks over an object and all that lies below it, hidden or not.
namespace CompUtil {
// The parent's own T, else the first one met on the way down each child in turn; null when there is none.
template <class T>
T* GetFirstComponentInChildren(const Component& parent) {
  return parent.object().GetBelow<T>();
}
}  // namespace CompUtil

namespace Utility {
inline void SetLayerRecursive(Object& object, const std::string& layer) {
  object.renderLayer = layer;
  for (Object* child : object.children()) SetLayerRecursive(*child, layer);
}
}  // namespace Utility

}  // namespace ZFramework::Utilities
