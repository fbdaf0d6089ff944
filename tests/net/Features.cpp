/*
 * Holds the one Features object that tests share, made on the first call.
 */
#include "net/Features.h"

#include "data/player/Seams.h"
#include "data/player/UserCardInfo.h"
#include "data/static/CardData.h"
#include "ui/kit/Seams.h"

Features& Features::Instance() {
  static Features features;
  return features;
}

namespace seams {

}  // namespace seams
