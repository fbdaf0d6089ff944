// Stands in for card growth; whoever builds the real thing deletes this file.

#include "features/growth/Offers.h"
#include "ui/kit/Seams.h"

void seams::GrowCard(const CardData&, const UserCardInfo&) {}
