#include "game/ui/sheets/SharedSheets.h"

#include "engine/draw/SheetList.h"
#include "engine/draw/TextureCache.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/ui/sheets/Sheets.h"

using namespace engine;

namespace {

/// Those for which most screens would wait longest come first. Together they have room among the pictures that `TextureCache`
/// keeps although nobody shows them.
constexpr std::array sheets{Sheet::newUI(2),    Sheet::newUI(3),
                            Sheet::common(11),  Sheet::common(7),
                            Sheet::common(206), Sheet::common(105),
                            Sheet::common(6),   Sheet::common(504),
                            Sheet::common(305), Sheet::common(200),
                            Sheet::newUI(5),    Sheet::newUI(6),
                            Sheet::world(4),    Sheet::world(2),
                            Sheet::common(307), Sheet::common(8),
                            Sheet::common(5),   Sheet::common(500),
                            Sheet::common(201), Sheet::common(202),
                            Sheet::common(203), Sheet{"soldier/troops.plist", 0},
                            Sheet::common(302)};

/// Reads the sheets one after the other: other work in the background need not wait for all.
void readFrom(size_t index) {
    if (index == sheets.size()) return;
    auto list = CCLoadSprite::listInUse(sheets[index].path, sheets[index].index);
    if (list.empty()) return readFrom(index + 1);  // its pack has not come yet
    TextureCache::shared().getInBackground(pictureOfSheet(list), [=](Texture* texture) {
        if (texture && GraphicsContext::current()) texture->prepare();
        readFrom(index + 1);
    });
}

}  // namespace

void readSharedSheets() { readFrom(0); }
