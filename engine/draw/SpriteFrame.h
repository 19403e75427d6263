#pragma once

#include "engine/base/Geometry.h"
#include "engine/base/Object.h"
#include "engine/draw/Texture.h"

#include <string_view>
#include <vector>

namespace engine {

/// A named picture within a texture. `offset` and `sourceSize` restore the transparent border that the sheet has cut away.
class SpriteFrame : public Object {
public:
    static SpriteFrame* create(Texture* texture, const Rect& rect) { return make<SpriteFrame>(texture, rect, false, Vec2{}, rect.size); }
    SpriteFrame(Texture* texture, const Rect& rect, bool rotated, Vec2 offset, Size sourceSize)
        : texture(texture), rect(rect), rotated(rotated), offset(offset), sourceSize(sourceSize) {}

    const Ref<Texture> texture;
    const Rect rect;       // in pixels from the texture's upper left corner, upright size
    const bool rotated;    // lies turned clockwise by a quarter in the texture
    const Vec2 offset;     // of the visible part's centre from the whole picture's centre
    const Size sourceSize;
};

/// All frames by name, from sheets: a property list beside a picture.
///
/// Sheets are released by whoever is done with them, while others still show their pictures: sprites keep their frame, and a
/// frame that is asked for after its sheet was removed brings the sheet back.
class FrameCache {
public:
    static FrameCache& shared();

    void addSheet(std::string_view plistPath);
    void addSheet(std::string_view plistPath, Texture* texture);
    void addSheetInBackground(std::string plistPath, std::function<void()> done);
    bool isSheetLoaded(std::string_view plistPath) const;
    void removeSheet(std::string_view plistPath);

    void addFrame(std::string_view name, SpriteFrame* frame);
    /// Null when no sheet has it.
    SpriteFrame* getFrame(std::string_view name);
};

/// Pictures shown one after the other.
class FrameAnimation : public Object {
public:
    static FrameAnimation* create(std::vector<Ref<SpriteFrame>> frames, float secondsPerFrame, unsigned loops = 1) {
        return make<FrameAnimation>(std::move(frames), secondsPerFrame, loops);
    }
    FrameAnimation(std::vector<Ref<SpriteFrame>> frames, float secondsPerFrame, unsigned loops)
        : frames(std::move(frames)), secondsPerFrame(secondsPerFrame), loops(loops) {}

    std::vector<Ref<SpriteFrame>> frames;
    float secondsPerFrame;
    unsigned loops;
    bool restoresFirstFrame = false;
};

}  // namespace engine
