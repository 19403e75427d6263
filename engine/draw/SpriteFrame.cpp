/*
 * Finds frames by name and loads the sheets they come from. `m_sheets` tells which sheets are
 * loaded; entries in `m_frames` outlive their sheet and remember its path, so `getFrame` can load
 * it again. `addFrames` fills both tables, and `removeSheet` empties only the frames that still
 * belong to the sheet.
 */
#include "engine/draw/SpriteFrame.h"

#include "engine/draw/SheetList.h"
#include "engine/draw/TextureCache.h"
#include "engine/system/Files.h"
#include "engine/system/Tasks.h"

namespace engine {

namespace {

SpriteFrame* frameOf(const Dictionary& entry, Texture* texture) {
    Size size{float(entry.number("width")), float(entry.number("height"))};
    // A list that gives no source size has nothing cut away, so the frame's own size stands.
    Size source = size;
    entry.readIfPresent("sourceWidth", source.width);
    entry.readIfPresent("sourceHeight", source.height);
    Vec2 offset{float(entry.number("offsetX")), float(entry.number("offsetY"))};
    return make<SpriteFrame>(texture, Rect({float(entry.number("x")), float(entry.number("y"))}, size), entry.flag("rotated"),
                             offset, source);
}

}  // namespace

SpriteFrame* SpriteFrame::find(std::string_view name) {
    if (auto* frame = FrameCache::shared().getFrame(name)) return frame;
    auto* texture = TextureCache::shared().get(name);
    return texture ? create(texture) : nullptr;
}

FrameCache& FrameCache::shared() {
    static FrameCache cache;
    return cache;
}

void FrameCache::addFrames(const std::string& sheet, const Dictionary& list, Texture* texture) {
    // Returns before the sheet is entered, so it doesn't count as loaded and a later request tries
    // again.
    if (!texture) return;
    auto& names = m_sheets[sheet];
    for (auto& [name, value] : *list.dictionary("frames")) {
        auto* entry = dynamic_cast<Dictionary*>(value.get());
        if (!entry) continue;
        // A name already taken goes to the newest sheet.
        m_frames[name] = {frameOf(*entry, texture), sheet};
        names.push_back(name);
    }
}

void FrameCache::addSheet(std::string_view plistPath) {
    if (isSheetLoaded(plistPath)) return;
    Ref<Dictionary> list = readSheetList(plistPath);
    if (!list->empty())
        addFrames(std::string(plistPath), *list, TextureCache::shared().get(directoryOf(plistPath) + list->text("texture")));
}

void FrameCache::addSheet(std::string_view plistPath, Texture* texture) {
    if (!isSheetLoaded(plistPath)) addFrames(std::string(plistPath), *readSheetList(plistPath), texture);
}

bool FrameCache::isSheetLoaded(std::string_view plistPath) const { return m_sheets.contains(std::string(plistPath)); }

void FrameCache::removeSheet(std::string_view plistPath) {
    // Taking the sheet out first makes `isSheetLoaded` false, which a later reload depends on. The
    // entries in `m_frames` stay, without their frame but with the path.
    auto sheet = m_sheets.extract(std::string(plistPath));
    if (!sheet) return;
    for (auto& name : sheet.mapped()) {
        // Another sheet, or a frame added by hand, may have taken the name over.
        auto found = m_frames.find(name);
        if (found != m_frames.end() && found->second.sheet == plistPath) found->second.frame = nullptr;
    }
}

SpriteFrame* FrameCache::getFrame(std::string_view name) {
    auto found = m_frames.find(std::string(name));
    if (found == m_frames.end()) return nullptr;
    Entry& entry = found->second;  // stays in place while a sheet adds frames, unlike the iterator
    // A frame added by hand has no sheet to bring back. The path is copied because `addFrames`
    // overwrites this very entry while loading. If the sheet can't be loaded, the frame stays
    // null.
    if (!entry.frame && !entry.sheet.empty()) addSheet(std::string(entry.sheet));
    return entry.frame;
}

// Nothing in the game calls these.

void FrameCache::addSheetInBackground(std::string plistPath, std::function<void()> done) {
    // A loaded sheet is given an empty list, so it takes the same way out as an unreadable one:
    // nothing is added, and `done` still runs.
    Ref<Dictionary> list = isSheetLoaded(plistPath) ? Dictionary::create() : readSheetList(plistPath);
    if (list->empty()) {
        if (done) runOnMainThread(std::move(done));
        return;
    }
    // Worked out before `plistPath` is moved into the callback.
    auto picture = directoryOf(plistPath) + list->text("texture");
    TextureCache::shared().getInBackground(
        picture, [this, list, plistPath = std::move(plistPath), done = std::move(done)](Texture* texture) {
            // Asked again, as the sheet may have been added while the picture was loading. Without
            // a texture nothing is added, but `done` runs all the same.
            if (!isSheetLoaded(plistPath)) addFrames(plistPath, *list, texture);
            if (done) done();
        });
}

// The empty sheet path keeps `removeSheet` from dropping this frame when it takes over a sheet's
// name.
void FrameCache::addFrame(std::string_view name, SpriteFrame* frame) { m_frames[std::string(name)] = {frame, {}}; }

}  // namespace engine
