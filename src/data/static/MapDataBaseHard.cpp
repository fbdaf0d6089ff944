/*
 * Sets up the nightmare table with its own copy and request.
 */
#include "data/static/MapDataBaseHard.h"

MapDataBaseHard::MapDataBaseHard() : MapTable("AllMapHardStage", "mapstagehard.php?do=GetMapStageALL") {}
