/*
 * Passes both calls on to notBuilt(); show() reads none of its four arguments.
 */
#include "game/ui/DownLoadInterface.h"

#include "game/app/NotBuilt.h"

using namespace engine;

DownLoadInterface* DownLoadInterface::show(Node*, Vec2, Size, int) { return notBuilt("show the download of a new version"); }
void DownLoadInterface::remove() { notBuilt("hide the download of a new version"); }
