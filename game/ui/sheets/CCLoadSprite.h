#pragma once

#include "engine/base/Callback.h"
#include "engine/base/Values.h"
#include "engine/draw/NineSlice.h"
#include "engine/draw/Sprite.h"

#include <string>
#include <string_view>

/// Pictures that may come in a pack of their own, downloaded after the app.
enum class CCLoadSpriteType { None = 0, Goods = 1, MonsterCards = 5, MonsterLayer = 6 };

/// Makes pictures by name, and brings the sheets they lie on into memory and out again.
///
/// Sheets come in numbered families: a path such as "Common/Common_%d.plist" with an index.
namespace CCLoadSprite {

/// Makes a sprite of a picture. Never null: one that nowhere exists is an empty sprite, and a line in the log.
engine::Sprite* createSprite(std::string_view name);
/// Makes a sprite, looking for a missing picture in its downloaded pack. Never null: a placeholder stands in until that has come.
engine::Sprite* createSprite(std::string_view name, bool usePacks, CCLoadSpriteType type = CCLoadSpriteType::None);
/// An empty one where there is no such frame.
engine::NineSlice* createScale9Sprite(std::string_view name);
/// Null when no loaded sheet has it.
engine::SpriteFrame* loadResource(std::string_view name);
inline engine::SpriteFrame* getSF(std::string_view name) { return loadResource(name); }

// Sheets of each family, loaded or released
void doResourceByCommonIndex(int index, bool load);
void doResourceByNewUIIndex(int index, bool load);
void doResourceByWorldIndex(int index, bool load);
void doResourceByPathIndex(std::string_view path, int index, bool load);

/// Loads a numbered sheet. `spread` leaves the work to the `FrameSpriteLoader`, one sheet a frame.
void doLoadResource(std::string_view path, int index, bool spread = false);
void doReleaseResource(std::string_view path, int index);
/// The property list of a sheet, or of the pack that stands in for it; empty while neither is here.
std::string listInUse(std::string_view path, int index);
/// Loads a sheet and runs the callback, which is given nothing, before it returns: callers rely on that.
void doLoadResourceAsync(std::string_view path, engine::Callback* callback, int index);

/// Loads what all screens use. Called at launch.
void loadCommonResource();
/// Has the packs with newer common sheets downloaded.
void doLoadCommonResourceAsync();

void releaseDynamicResourceByName(std::string_view pack);
void releaseDynamicResourceByType(CCLoadSpriteType type);

/// Sheets of a whole scene. `options` are what the scene was opened with, or null. `News::sheetsLoaded` is posted once all are
/// there.
void loadResourceBySceneId(int sceneId, engine::Dictionary* options = nullptr);
void releaseResourceBySceneId(int sceneId, engine::Dictionary* options = nullptr);

/// The scene whose sheets were loaded last; -1 at first.
inline int m_currentResourceSceneId = -1;

// Nothing in the game calls these.
void doResourceByGeneralIndex(int index, bool load);
/// Does nothing: the old city's screens load their sheets themselves.
inline void doResourceByImperialIndex(int, bool) {}
void releaseCommonResourceForWorld();
inline void releaseCommonResourceForBattle() {}
/// The size of a picture on a sheet that need not be loaded; (0, 0) when there is none.
engine::Size getSpriteSize(std::string_view path, int index, std::string_view name);

}  // namespace CCLoadSprite
