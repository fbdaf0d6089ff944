#pragma once

#include <string>

namespace maze {

// What a maze is called, by the player and by the server.
struct Stage {
  std::string name;
  std::string mapId;  // empty for a stage that the tables lack, which the server then refuses

  static Stage Of(const std::string& stageId);
  static Stage Mystic();
};

}  // namespace maze
