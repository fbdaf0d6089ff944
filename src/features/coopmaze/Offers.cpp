/*
 * Lets other features bring the player into a room or speak there, by passing the call on to the
 * hall or the message parser.
 */
#include "features/coopmaze/Offers.h"

#include "features/coopmaze/CoopMazeHall.h"
#include "features/coopmaze/CoopMazeMain.h"
#include "features/coopmaze/CoopMazeMessageParser.h"
#include "ui/kit/navigation/OpenWindow.h"

void coopmaze::Join(int hallId, int roomId, const std::string& masterUid) {
  // An invitation is ignored during a run.
  if (UISystem::FindWindow<CoopMazeMain>()) return;
  auto* hall = UISystem::FindWindow<CoopMazeHall>();
  if (!hall) hall = OpenWindow<CoopMazeHall>();
  if (hall) hall->Join(hallId, roomId, masterUid);
}

bool coopmaze::SpeakInRoom(const std::string& text) {
  return CoopMazeMessageParser::SpeakInRoom(text);
}
