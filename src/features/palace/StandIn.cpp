// Stands in for the endless palace; whoever builds the real thing deletes this file.

#include "features/palace/Offers.h"
#include "ui/kit/Seams.h"

void seams::ShowObjInfo(const std::string&, const std::string&) {}
