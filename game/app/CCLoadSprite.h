#pragma once

/// Loads and releases the sheets that the game's pictures are on.
namespace CCLoadSprite {

void loadCommonResource();
void doResourceByCommonIndex(int index, bool load);
void doResourceByNewUIIndex(int index, bool load);
/// All sheets of a scene. When they are there, now or after some frames, "spriteLoadComplete" is posted.
void loadResourceBySceneId(int sceneId);
void releaseResourceBySceneId(int sceneId);

}  // namespace CCLoadSprite
