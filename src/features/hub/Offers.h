#pragma once

// What other features may use of the hub.
//
// An entrance is a row in MainInterfaceEntrances.cpp and a button in the layout. Events that come and go
// stand in the panel of events, and in a table of UserInfoNotice.cpp.

#include "features/hub/MainInterface.h"
#include "features/hub/StarPlayer.h"
