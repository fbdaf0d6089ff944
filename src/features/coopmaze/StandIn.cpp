// Stands in for the co-op maze; whoever builds the real thing deletes this file.

#include "features/coopmaze/Offers.h"
#include "ui/kit/navigation/OpenIfBuilt.h"

void coopmaze::Join(int, int, const std::string&) {
  OpenIfBuilt("GUI/CoopMaze/CoopMazeHall");
}
void coopmaze::SpeakInRoom(const std::string&) {}
