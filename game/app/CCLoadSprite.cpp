/*
 * Hands each request to load or release sheets to `notBuilt`, with a phrase that tells what was
 * asked for; index, scene and direction go unused.
 */
#include "game/app/CCLoadSprite.h"

#include "game/app/NotBuilt.h"

void CCLoadSprite::loadCommonResource() { notBuilt("load the common sheets"); }
void CCLoadSprite::doResourceByCommonIndex(int, bool) { notBuilt("load or release a common sheet"); }
void CCLoadSprite::doResourceByNewUIIndex(int, bool) { notBuilt("load or release a sheet of the screens"); }
void CCLoadSprite::loadResourceBySceneId(int) { notBuilt("load a scene's sheets"); }
void CCLoadSprite::releaseResourceBySceneId(int) { notBuilt("release a scene's sheets"); }
