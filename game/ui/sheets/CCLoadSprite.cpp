/*
 * Makes sprites from picture names, and loads and releases the sheets that hold them. A path and
 * an index give a sheet's file name, and that gives the name of its pack; where downloads are in
 * use, the pack's list is preferred to the app's own. Loading and releasing a scene both ask
 * `sheetsOf`, so both need the same options to name the same sheets. Frames are found by name in
 * whatever sheets are loaded at that moment.
 */
#include "game/ui/sheets/CCLoadSprite.h"

#include "engine/draw/TextureCache.h"
#include "engine/system/Files.h"
#include "engine/system/PropertyList.h"
#include "game/app/SceneController.h"
#include "game/base/text/Strings.h"
#include "game/common/Display.h"
#include "game/login/DynamicResourceController.h"
#include "game/models/State.h"
#include "game/ui/sheets/FrameSpriteLoader.h"
#include "game/ui/sheets/Sheets.h"

using namespace engine;

namespace CCLoadSprite {

namespace {

// The index is of no account here: the path alone is kept, and the number is filled in when a
// sheet is loaded.
constexpr auto common = Sheet::common(0).path;
constexpr auto newUI = Sheet::newUI(0).path;
constexpr auto world = Sheet::world(0).path;
constexpr auto general = Sheet::general(0).path;
constexpr auto city = Sheet::city(0).path;
constexpr auto loading = "Loading/Loading_%d.plist";
constexpr auto battle = "PVE/PVE_%d.plist";

// What is no scene any more, or never was, but is loaded like one
enum : int { OldBattle = 5, OldScreens = 10, GeneralPortraits = 987 };

/// "Common/Common_3.plist" is that of the pack "Common_3".
std::string packOf(std::string_view sheet) {
    // Without a slash, `rfind` gives `npos`, and adding 1 wraps to 0, so nothing is cut off.
    // Without a dot, the name runs to its end.
    sheet.remove_prefix(sheet.rfind('/') + 1);
    return std::string(sheet.substr(0, sheet.rfind('.')));
}

std::string listInPack(std::string_view sheet) { return DynamicResourceController::getDownloadPath() + packOf(sheet) + ".plist"; }

/// Whether a sheet's pack stands in for it. Where the app has no such sheet, an old pack is better than nothing.
bool isInPack(std::string_view sheet) {
    if (!CCCommonUtils::useDownloadResource()) return false;
    auto pack = packOf(sheet);
    return resourcePacks().checkCommonResource(pack) || (!Files::shared().exists(sheet) && resourcePacks().hasSomeVersion(pack));
}

/// False, too, for a pack whose picture can't be read: the app's own sheet then stands in.
bool loadFromPack(std::string_view sheet) {
    if (!isInPack(sheet)) return false;
    resourcePacks().loadNameTypeResource(packOf(sheet), false);
    return FrameCache::shared().isSheetLoaded(listInPack(sheet));
}

// Null for a type that has no pack, which callers must check before they use the name. Two types
// share one pack.
const char* packOf(CCLoadSpriteType type) {
    switch (type) {
        case CCLoadSpriteType::Goods: return "goods";
        case CCLoadSpriteType::MonsterCards:
        case CCLoadSpriteType::MonsterLayer: return "Common_206";
        default: return nullptr;
    }
}

/// Whether a pack is here, of whatever age. One that is missing or old is fetched.
bool isPackHere(CCLoadSpriteType type) {
    auto& packs = resourcePacks();
    // Call this just for types with a pack: whatever is not `Goods` is taken for the monster pack,
    // and the next line needs a name.
    bool isCurrent = type == CCLoadSpriteType::Goods ? packs.checkGoodsResource() : packs.checkMonsterLayerRes();
    return isCurrent || packs.hasSomeVersion(packOf(type));
}

}  // namespace

Sprite* createSprite(std::string_view name) {
    // A frame on a loaded sheet comes first; then the name is tried as a picture of its own. An
    // empty name gives an empty sprite without a line in the log.
    if (auto* frame = getSF(name)) return Sprite::create(frame);
    if (!name.empty()) {
        if (auto* picture = TextureCache::shared().get(name)) return Sprite::create(picture);
        logWarning("{}不存在", name);  // "does not exist"
    }
    return Sprite::create();
}

Sprite* createSprite(std::string_view name, bool usePacks, CCLoadSpriteType type) {
    if (!usePacks || getSF(name)) return createSprite(name);
    auto* pack = packOf(type);
    if (pack && isPackHere(type)) {
        resourcePacks().loadNameTypeResource(pack, false);
        // Asked again, because a loaded pack need not hold this very picture.
        if (getSF(name)) return createSprite(name);
    }
    if (!name.empty()) logWarning("no picture {}: another stands in", name);
    // The two monster types get the first placeholder, `Goods` and types without a pack the
    // second.
    return createSprite(pack && type != CCLoadSpriteType::Goods ? "rm.png" : "no_iconFlag.png");
}

NineSlice* createScale9Sprite(std::string_view name) {
    auto* frame = getSF(name);
    if (!frame && !name.empty()) logWarning("no picture {}", name);
    return NineSlice::create(frame);
}

SpriteFrame* loadResource(std::string_view name) { return FrameCache::shared().getFrame(name); }

void doResourceByCommonIndex(int index, bool load) { doResourceByPathIndex(common, index, load); }
void doResourceByNewUIIndex(int index, bool load) { doResourceByPathIndex(newUI, index, load); }
void doResourceByWorldIndex(int index, bool load) { doResourceByPathIndex(world, index, load); }
void doResourceByGeneralIndex(int index, bool load) { doResourceByPathIndex(general, index, load); }

void doResourceByPathIndex(std::string_view path, int index, bool load) {
    if (load) doLoadResource(path, index);
    else doReleaseResource(path, index);
}

void doLoadResource(std::string_view path, int index, bool spread) {
    auto sheet = CCCommonUtils::numbered(path, index);
    // With downloads in use `spread` has no effect: the sheet is loaded before this returns.
    if (CCCommonUtils::useDownloadResource()) {
        if (!loadFromPack(sheet) && Files::shared().exists(sheet))
            FrameCache::shared().addSheet(sheet);  // else its pack has not come yet
    } else if (spread) {
        FrameSpriteLoader::getInstance()->addToLoadArr(sheet);
    } else {
        FrameCache::shared().addSheet(sheet);
    }
}

void doReleaseResource(std::string_view path, int index) {
    // When the release is put off, nothing may be removed here: the sheet stays loaded for now.
    if (Sheets::postponeRelease({path, index})) return;
    auto sheet = CCCommonUtils::numbered(path, index);
    FrameCache::shared().removeSheet(sheet);
    if (!CCCommonUtils::useDownloadResource()) return;
    auto downloaded = listInPack(sheet);
    if (!Files::shared().exists(downloaded)) return;
    // Both lists go, since either may have been loaded: the app's own sheet may have stood in
    // before the pack came.
    FrameCache::shared().removeSheet(downloaded);
    // Comes after both removals, so that pictures which just these frames were holding can go too.
    TextureCache::shared().removeUnused();
}

std::string listInUse(std::string_view path, int index) {
    auto sheet = CCCommonUtils::numbered(path, index);
    // For "Common/Common_3.plist" with a pack this is "Common_3.plist" in the download folder,
    // otherwise the sheet's own name if the app has it.
    if (isInPack(sheet)) return listInPack(sheet);
    return Files::shared().exists(sheet) ? sheet : "";
}

void doLoadResourceAsync(std::string_view path, Callback* callback, int index) {
    auto sheet = CCCommonUtils::numbered(path, index);
    logDebug("CCLoadSprite::doLoadResourceAsync::{}", sheet);
    FrameCache::shared().addSheet(sheet);
    // The reference keeps the callback alive while it runs, even if its owner lets go of it
    // meanwhile. Null is allowed and runs nothing.
    if (Ref<Callback> kept = callback) kept->runWith(nullptr);
}

void loadCommonResource() {
    for (int index = 1; index <= 4; ++index) doResourceByCommonIndex(index, true);
}

void releaseCommonResourceForWorld() {
    for (int index = 1; index <= 4; ++index) doResourceByCommonIndex(index, false);
}

void doLoadCommonResourceAsync() {
    if (resourcePacks().getInitedCommon()) resourcePacks().downLoadAllCommon();
    else resourcePacks().sendGetCommonCMD();
}

// The same call loads with `false` and releases with `true`.
void releaseDynamicResourceByName(std::string_view pack) { resourcePacks().loadNameTypeResource(pack, true); }

void releaseDynamicResourceByType(CCLoadSpriteType type) {
    // Releasing either monster type releases the pack for both.
    if (auto* pack = packOf(type)) releaseDynamicResourceByName(pack);
}

namespace {

/// What a scene needs; nothing for one that doesn't exist.
std::optional<std::vector<Sheet>> sheetsOf(int sceneId, const Dictionary* options) {
    using Sheets = std::vector<Sheet>;
    switch (sceneId) {
        case SceneController::Loading: return options ? Sheets{{loading, 4}, {loading, 5}} : Sheets{{loading, 1}, {loading, 2}};
        case SceneController::City: return Sheets{{city, 2}, {city, 8}, {city, 9}, {city, 10}, {city, 11}};
        case OldBattle: {
            if (!options) return Sheets{{battle, 3}};
            // Two sheets out of each ten: 99999 gives sheets 1 and 2, 100000 gives 11 and 12. A
            // smaller number than 99999 comes out negative and gives none.
            int sheetsBefore = (options->integer("pveSceneId") - 99999) * 10;
            return sheetsBefore < 0 ? Sheets{} : Sheets{{battle, sheetsBefore + 1}, {battle, sheetsBefore + 2}};
        }
        case OldScreens: return Sheets{{newUI, 10}, {newUI, 11}};
        case SceneController::World:
            // Options mean that nothing is loaded here, and nothing released either.
            return options ? Sheets{} : Sheets{{world, 1}, {world, 2}, {world, 3}, {world, 4}, {world, 5}};
        case GeneralPortraits: return Sheets{{general, 1}};
        case SceneController::Battle:
        case SceneController::Dragon: return Sheets{};
        case 3:
        case 4:
        case 7:
        case 8:
        case 9: return Sheets{};  // scenes that are no more
        // No value, unlike an empty list, makes `loadResourceBySceneId` stop before it starts the
        // loader.
        default: logWarning("Unknown scene id : {}  Load resource failed!", sceneId); return std::nullopt;
    }
}

}  // namespace

void loadResourceBySceneId(int sceneId, Dictionary* options) {
    // The portraits are loaded beside a scene, so they don't replace the scene noted here.
    if (sceneId != GeneralPortraits) m_currentResourceSceneId = sceneId;
    auto* loader = FrameSpriteLoader::getInstance();
    // Clears what is still queued from an earlier call, before the new sheets are added.
    loader->removeAll();
    auto sheets = sheetsOf(sceneId, options);
    if (!sheets) return;
    bool spread = state().asyncSceneResources == 1;
    for (auto& sheet : *sheets) doLoadResource(sheet.path, sheet.index, spread);
    // Started once the whole list is queued, and also when the list is empty or was loaded at
    // once.
    loader->start();
}

void releaseResourceBySceneId(int sceneId, Dictionary* options) {
    // An unknown scene releases nothing. `value_or` returns a list of its own, which lives until
    // the loop ends.
    for (auto& sheet : sheetsOf(sceneId, options).value_or(std::vector<Sheet>{})) doReleaseResource(sheet.path, sheet.index);
}

Size getSpriteSize(std::string_view path, int index, std::string_view name) {
    auto* frame = readPropertyList(CCCommonUtils::numbered(path, index))->dictionary("frames")->dictionary(name);
    Size size{float(frame->number("width")), float(frame->number("height"))};
    // The source size, where given, replaces the size on the sheet, each side by itself: 60 by 40
    // with a `sourceWidth` of 64 alone gives 64 by 40.
    frame->readIfPresent("sourceWidth", size.width);
    frame->readIfPresent("sourceHeight", size.height);
    return size;
}

}  // namespace CCLoadSprite
