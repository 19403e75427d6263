#pragma once

#include "engine/base/Geometry.h"
#include "engine/base/Object.h"
#include "engine/draw/Texture.h"

#include <functional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

namespace engine {

class Dictionary;

/// A named picture within a texture. `offset` and `sourceSize` restore the transparent border that the sheet has cut away.
class SpriteFrame : public Object {
public:
    static SpriteFrame* create(Texture* texture, const Rect& rect) {
        return make<SpriteFrame>(texture, rect, false, Vec2{}, rect.size);
    }
    /// The whole texture.
    static SpriteFrame* create(Texture* texture) { return create(texture, Rect({}, texture->getSize())); }
    /// The picture of that name: a frame of a sheet, else a picture file. Null when there is neither.
    static SpriteFrame* find(std::string_view name);
    SpriteFrame(Texture* texture, const Rect& rect, bool rotated, Vec2 offset, Size sourceSize)
        : texture(texture), rect(rect), rotated(rotated), offset(offset), sourceSize(sourceSize) {}

    /// The visible part within the whole picture, in the picture's units.
    Rect visibleBox() const {
        return {(sourceSize.width - rect.size.width) / 2 + offset.x, (sourceSize.height - rect.size.height) / 2 + offset.y,
                rect.size.width, rect.size.height};
    }
    /// Where a point of the visible part, given as a share from its lower left corner, lies in the texture.
    Vec2 inTexture(Vec2 share) const {
        Vec2 pixel = rotated ? Vec2{share.y * rect.size.height, share.x * rect.size.width}
                             : Vec2{share.x * rect.size.width, (1 - share.y) * rect.size.height};
        Size whole = texture->getSize();
        return {(rect.origin.x + pixel.x) / whole.width, (rect.origin.y + pixel.y) / whole.height};
    }

    const Ref<Texture> texture;
    const Rect rect;     // in pixels from the texture's upper left corner; its size is that of the picture upright
    const bool rotated;  // lies turned clockwise by a quarter in the texture
    const Vec2 offset;   // of the visible part's centre from the whole picture's centre
    const Size sourceSize;
};

/// All frames by name, from sheets: a property list beside a picture.
///
/// The list names its picture (`texture`) and its `frames`: by name a dictionary of `x`, `y`, `width`, `height` and, where they
/// differ from the plain case, `rotated`, `offsetX`, `offsetY`, `sourceWidth`, `sourceHeight`.
///
/// Sheets are released by whoever is done with them, while others still show their pictures: sprites keep their frame, and a
/// frame that is asked for after its sheet was removed brings the sheet back.
class FrameCache {
public:
    static FrameCache& shared();

    void addSheet(std::string_view plistPath);
    void addSheet(std::string_view plistPath, Texture* texture);
    /// Reads a sheet on another thread. `done` runs on the main thread, also when the sheet can't be read.
    void addSheetInBackground(std::string plistPath, std::function<void()> done);
    bool isSheetLoaded(std::string_view plistPath) const;
    void removeSheet(std::string_view plistPath);

    void addFrame(std::string_view name, SpriteFrame* frame);
    /// Null when no sheet has it.
    SpriteFrame* getFrame(std::string_view name);

private:
    struct Entry {
        Ref<SpriteFrame> frame;  // empty once the sheet was removed
        std::string sheet;
    };

    void addFrames(const std::string& sheet, const Dictionary& list, Texture* texture);

    std::unordered_map<std::string, Entry> m_frames;
    std::unordered_map<std::string, std::vector<std::string>> m_sheets;  // loaded ones, with the names of their frames
};

}  // namespace engine
