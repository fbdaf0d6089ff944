// Stands in for seasons and chapters; whoever builds the real thing deletes this file.

#include "features/seasons/Offers.h"
#include "ui/kit/Seams.h"

void seams::ShowSeasonSkills(const std::string&) {}
