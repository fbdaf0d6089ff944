#pragma once

// What other features may use of mail, friends and rankings:
//
//   OpenWindow<friendList>();

#include "features/social/friends/FriendDetailInfo.h"
#include "features/social/friends/FriendInviteInterface.h"
#include "features/social/friends/friendList.h"
#include "features/social/ranks/RankMain.h"
