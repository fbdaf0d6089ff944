#pragma once

#include <string>

// What one dialog of a guide or of the story shows.
struct Dialogue {
  std::string strId;    // of the text in the language table
  std::string content;  // the text itself; it takes the place of the id's
  std::string leftPerson, leftName, rightPerson, rightName;  // a side without a picture stays empty
  int stepId = 0, guideId = 0;                               // only where a dialog has use for them
};
