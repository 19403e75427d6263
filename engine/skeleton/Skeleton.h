#pragma once

#include "engine/base/Geometry.h"
#include "engine/base/Object.h"
#include "engine/draw/FrameCorners.h"

#include <array>
#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

class Array;
class Dictionary;

/// The pictures that skeletons are made of: a text file that names sheets, one a line, beside itself or on the search paths.
class SkeletonAtlas : public Object {
public:
    /// Null when the file can't be read.
    static SkeletonAtlas* load(std::string_view path);
    explicit SkeletonAtlas(std::vector<std::string> sheets) : m_sheets(std::move(sheets)) {}

    SpriteFrame* getFrame(std::string_view name) const;

private:
    std::vector<std::string> m_sheets;
};

/// Where a bone stands relative to the one it hangs on. Turns are in degrees, clockwise.
struct BonePose {
    Vec2 place;
    float turn = 0;
    Vec2 scale{1, 1};

    Transform transform() const;
};

/// What a slot shows: one of the skeleton's pictures or none, and its colour (0 to 1 each, not premultiplied).
struct SlotPose {
    int picture = -1;
    std::array<float, 4> color{1, 1, 1, 1};
};

struct SkeletonPose {
    std::vector<BonePose> bones;
    std::vector<SlotPose> slots;

    /// Moves this pose towards another one by a share from 0 to 1. Pictures stay this pose's.
    void blend(const SkeletonPose& other, float share);
};

/// One way in which a figure moves.
class SkeletonMotion {
public:
    struct Event {
        float time;
        std::string name;
    };

    std::string name;
    float seconds = 0;
    std::vector<Event> events;

    void apply(float time, SkeletonPose& pose) const;

private:
    friend class SkeletonData;

    enum class Kind : uint8_t { Turn, Move, Scale, Color, Picture };
    enum class Ease : uint8_t { Smooth, Steady, Hold };
    struct Key {
        float time = 0;
        std::array<float, 4> value{};
        Ease ease = Ease::Smooth;  // towards the next key
    };
    struct Timeline {
        Kind kind;
        int target;  // a bone or a slot
        std::vector<Key> keys;

        std::array<float, 4> at(float time) const;
    };

    std::vector<Timeline> m_timelines;
};

/// The build of a figure and all its motions, shared by the figures that look alike. `docs/skeletons.md` tells how the file
/// is written.
class SkeletonData : public Object {
public:
    struct Bone {
        std::string name;
        int parent = -1;
    };
    struct Slot {
        std::string name;
        int bone = 0;
        Transform place;  // of the picture, on the bone
        Vec2 anchor{0.5f, 0.5f};
    };

    /// Files are read once for each pair; null when one of them is missing or makes no sense, which the log explains.
    static SkeletonData* load(std::string_view jsonPath, std::string_view atlasPath);
    /// Forgets the files of figures that no longer exist.
    static void removeUnused();

    static SkeletonData* create(const Dictionary& json, SkeletonAtlas* atlas);

    const std::vector<Bone>& bones() const { return m_bones; }
    const std::vector<Slot>& slots() const { return m_slots; }
    const SkeletonPose& setupPose() const { return m_setup; }
    /// Whether the figure is shown the other way round than it is built.
    bool isMirrored() const { return m_isMirrored; }
    const SkeletonMotion* findMotion(std::string_view name) const;
    int findBone(std::string_view name) const;
    int findSlot(std::string_view name) const;

    struct Picture {
        std::string name;
        Ref<SpriteFrame> frame;
        FrameCorners corners;
        bool lookedUp = false;
    };
    /// A picture by its number in poses, or null when no sheet has it. Looked up when first shown.
    const Picture* picture(int number) const;
    int countPictures() const { return int(m_pictures.size()); }

private:
    void read(const Dictionary& json);
    void readBones(const Dictionary& json);
    void readSlots(const Dictionary& json);
    SkeletonMotion readMotion(const std::string& name, const Dictionary& json);
    /// The words for what can change in a bone or a slot.
    using Changes = std::span<const std::pair<std::string_view, SkeletonMotion::Kind>>;
    using Find = int (SkeletonData::*)(std::string_view name) const;
    void readTimelines(const Dictionary& json, Changes changes, Find find, SkeletonMotion& motion);
    SkeletonMotion::Key readKey(SkeletonMotion::Kind kind, const Array& entry);
    int pictureNumber(const std::string& name);

    Ref<SkeletonAtlas> m_atlas;
    std::string m_prefix;
    bool m_isMirrored = false;
    std::vector<Bone> m_bones;
    std::vector<Slot> m_slots;
    SkeletonPose m_setup;
    std::vector<SkeletonMotion> m_motions;
    mutable std::vector<Picture> m_pictures;
};

}  // namespace engine
