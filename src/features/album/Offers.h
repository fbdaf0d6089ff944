#pragma once

// What other features may use of the album. It opens at the warehouse by
// `OpenWindow(&AlbumInterface::OnClickWarehouse)`.
#include "features/album/AlbumCells.h"
#include "features/album/AlbumInterface.h"
