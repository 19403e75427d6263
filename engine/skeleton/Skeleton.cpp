/*
 * Builds figures from JSON and a list of picture sheets, and works out how they stand at a given
 * time. SkeletonData::load() reads both files, lays a figure over its model, and turns names into
 * indexes: bones first, then slots, then motions, as each step looks up what came before.
 * SkeletonMotion::apply() changes the pose it is handed, so a caller starts from a fresh copy of
 * the setup pose for each moment, or the turns and moves pile up. Pictures are mere numbers in all
 * this; picture() finds the frame when one is first asked for.
 */
#include "engine/skeleton/Skeleton.h"

#include "engine/base/Log.h"
#include "engine/base/Values.h"
#include "engine/scene/Director.h"
#include "engine/system/Files.h"
#include "engine/system/Json.h"

#include <span>
#include <sstream>

namespace engine {

namespace {

constexpr float shortestMotion = Director::frameSeconds;  // a single pose is a motion too

// Gives the first match where names occur twice, and -1 where there is none.
template <class Named>
int indexOf(const std::vector<Named>& all, std::string_view name) {
    auto found = std::find_if(all.begin(), all.end(), [&](auto& one) { return one.name == name; });
    return found == all.end() ? -1 : int(found - all.begin());
}

/// A colour as "rrggbb" or "rrggbbaa".
std::array<float, 4> colorOf(std::string_view text) {
    // A channel whose two digits are missing stays 1: "ff8000" gives about 1, 0.502, 0 and 1, and
    // an empty text gives opaque white.
    std::array<float, 4> color{1, 1, 1, 1};
    for (size_t i = 0; i < 4 && i * 2 + 2 <= text.size(); ++i)
        color[i] = float(std::strtoul(std::string(text.substr(i * 2, 2)).c_str(), nullptr, 16)) / 255;
    return color;
}

BonePose readPose(const Dictionary& json) {
    BonePose pose;
    json.readIfPresent("x", pose.place.x);
    json.readIfPresent("y", pose.place.y);
    json.readIfPresent("turn", pose.turn);
    // "scale" sets both axes before the single ones are read, so a scale of 2 with a scaleX of -1
    // ends as (-1, 2).
    if (json.readIfPresent("scale", pose.scale.x)) pose.scale.y = pose.scale.x;
    json.readIfPresent("scaleX", pose.scale.x);
    json.readIfPresent("scaleY", pose.scale.y);
    return pose;
}

float between(float from, float to, float share) { return from + (to - from) * share; }

// One figure kept for reuse, known by the full paths of its two files.
struct Loaded {
    std::string jsonPath, atlasPath;
    Ref<SkeletonData> data;
};

std::vector<Loaded>& loadedFiles() {
    static auto& files = *new std::vector<Loaded>;  // never destroyed: at the program's end its textures have no context left
    return files;
}

/// The content of a figure's file. Where that names another one under "like", it is laid over the content of that one.
Dictionary* readFigure(std::string_view path, int depth = 0) {
    auto text = Files::shared().read(path);
    auto* json = text ? parseJsonDictionary(*text) : nullptr;
    if (!json || json->empty()) return nullptr;
    if (!json->has("like")) return json;

    constexpr int deepest = 8;  // ends a chain of files that leads back to itself
    // Depths 0 to 8 allow a chain of nine files. If the ninth still names a model, it yields null,
    // and so does each file before it.
    Ref<Dictionary> model = depth < deepest ? readFigure(json->text("like"), depth + 1) : nullptr;
    if (!model) return nullptr;
    for (auto& [key, value] : *json) {
        // Animations are merged by name, other entries replaced whole. A model with walk and run
        // under a figure with run and jump gives the model's walk and the figure's own run and
        // jump.
        auto* changed = key == "animations" ? model->as<Dictionary>(key) : nullptr;
        auto* own = dynamic_cast<Dictionary*>(value.get());
        if (changed && own)
            for (auto& [name, motion] : *own) changed->set(name, motion.get());
        else model->set(key, value.get());
    }
    return model;
}

}  // namespace

SkeletonAtlas* SkeletonAtlas::load(std::string_view path) {
    auto text = Files::shared().read(path);
    if (!text) return nullptr;
    std::vector<std::string> sheets;
    std::istringstream lines(*text);
    // Trimming the end also removes the carriage return of a Windows line end, which would
    // otherwise become part of the sheet's name.
    for (std::string line; std::getline(lines, line);) {
        while (!line.empty() && std::isspace(static_cast<unsigned char>(line.back()))) line.pop_back();
        if (line.empty() || line.front() == '#') continue;
        sheets.push_back(Files::shared().beside(directoryOf(path), line));
    }
    return make<SkeletonAtlas>(std::move(sheets));
}

SpriteFrame* SkeletonAtlas::getFrame(std::string_view name) const {
    auto& cache = FrameCache::shared();
    // The sheets reach the cache only here, so loading an atlas reads no more than its list.
    for (auto& sheet : m_sheets) cache.addSheet(sheet);
    return cache.getFrame(name);
}

Transform BonePose::transform() const {
    Transform turned = turnedAndScaled(directionOf(turn), scale);
    // The place is written in last, so the bone's own turn and scale do not shift it.
    turned.tx = place.x;
    turned.ty = place.y;
    return turned;
}

// Both poses must come from the same skeleton, as bones and slots are paired by index.
void SkeletonPose::blend(const SkeletonPose& other, float share) {
    for (size_t i = 0; i < bones.size(); ++i) {
        auto& bone = bones[i];
        auto& goal = other.bones[i];
        bone.place += (goal.place - bone.place) * share;
        bone.scale += (goal.scale - bone.scale) * share;
        // From 350 to 10 the difference of -340 becomes 20, so a share of a half gives 360 and not
        // 180. The sum is not brought back below 360.
        bone.turn += std::remainder(goal.turn - bone.turn, 360.f) * share;  // the short way round
    }
    for (size_t i = 0; i < slots.size(); ++i)
        for (size_t k = 0; k < 4; ++k) slots[i].color[k] = between(slots[i].color[k], other.slots[i].color[k], share);
}

// Needs at least one key, and the keys sorted by time; readTimelines() sees to both. Before the
// first key its value holds, and after the last key that one's.
std::array<float, 4> SkeletonMotion::Timeline::at(float time) const {
    size_t next = 0;
    while (next < keys.size() && keys[next].time <= time) ++next;
    if (next == 0) return keys.front().value;
    auto& from = keys[next - 1];
    if (next == keys.size() || from.ease == Ease::Hold) return from.value;

    auto& to = keys[next];
    // The search above ensures from.time <= time < to.time, so this never divides by zero, even
    // where two keys share a time.
    float share = (time - from.time) / (to.time - from.time);
    // Starts and ends gently: a share of 0.25 becomes 0.15625, while 0.5 stays 0.5.
    if (from.ease == Ease::Smooth) share *= share * (3 - 2 * share);
    std::array<float, 4> value;
    for (size_t i = 0; i < 4; ++i) value[i] = between(from.value[i], to.value[i], share);
    return value;
}

void SkeletonMotion::apply(float time, SkeletonPose& pose) const {
    for (auto& timeline : m_timelines) {
        auto value = timeline.at(time);
        auto target = size_t(timeline.target);
        // Bones are changed relative to the pose, so several timelines on one bone add up. Colours
        // and pictures are replaced, so the last timeline wins.
        switch (timeline.kind) {
            case Kind::Turn: pose.bones[target].turn += value[0]; break;
            case Kind::Move: pose.bones[target].place += Vec2{value[0], value[1]}; break;
            case Kind::Scale:
                pose.bones[target].scale.x *= value[0];
                pose.bones[target].scale.y *= value[1];
                break;
            case Kind::Color: pose.slots[target].color = value; break;
            case Kind::Picture: pose.slots[target].picture = int(value[0]); break;
        }
    }
}

SkeletonData* SkeletonData::load(std::string_view jsonPath, std::string_view atlasPath) {
    auto fullJsonPath = Files::shared().fullPath(jsonPath), fullAtlasPath = Files::shared().fullPath(atlasPath);
    // Full paths are compared, so that different spellings which lead to the same files share one
    // figure.
    for (auto& file : loadedFiles())
        if (file.jsonPath == fullJsonPath && file.atlasPath == fullAtlasPath) return file.data;

    auto* atlas = SkeletonAtlas::load(atlasPath);
    auto* json = readFigure(jsonPath);
    // A failure is not remembered, so the next call tries the files again.
    if (!atlas || !json) {
        logWarning("no skeleton: {} can't be read", atlas ? jsonPath : atlasPath);
        return nullptr;
    }
    auto* data = create(*json, atlas);
    loadedFiles().push_back({std::move(fullJsonPath), std::move(fullAtlasPath), data});
    return data;
}

void SkeletonData::removeUnused() {
    // A count of 1 means that only the list itself still holds the data.
    std::erase_if(loadedFiles(), [](auto& file) { return file.data->referenceCount() == 1; });
}

SkeletonData* SkeletonData::create(const Dictionary& json, SkeletonAtlas* atlas) {
    auto* data = make<SkeletonData>();
    // The atlas may be null; picture() then has no frame to give.
    data->m_atlas = atlas;
    data->read(json);
    return data;
}

void SkeletonData::read(const Dictionary& json) {
    // The prefix has to be known before slots and motions are read, because pictureNumber() builds
    // the frame names with it.
    m_prefix = json.text("prefix");
    m_isMirrored = json.flag("mirrored");
    readBones(json);
    readSlots(json);
    for (auto& [name, motion] : *json.dictionary("animations"))
        if (auto* description = dynamic_cast<Dictionary*>(motion.get())) m_motions.push_back(readMotion(name, *description));
}

void SkeletonData::readBones(const Dictionary& json) {
    // Index 0 is always this root, and bones that name no other hang on it. Each bone is added to
    // m_bones and m_setup.bones together, so one index serves both.
    m_bones.push_back({"root"});
    m_setup.bones.emplace_back();
    for (auto& entry : *json.array("bones")) {
        auto* bone = dynamic_cast<Dictionary*>(entry.get());
        if (!bone) continue;
        auto parent = bone->text("on");
        // Only bones already read can be found, so a parent's index is always lower than its
        // child's. One walk from the front therefore meets parents first.
        int parentIndex = parent.empty() ? 0 : findBone(parent);
        if (parentIndex < 0)
            logWarning("skeleton: bone {} hangs on {}, which does not stand before it", bone->text("name"), parent);
        // A bone whose parent is unknown hangs on the root.
        m_bones.push_back({bone->text("name"), std::max(parentIndex, 0)});
        m_setup.bones.push_back(readPose(*bone));
    }
}

void SkeletonData::readSlots(const Dictionary& json) {
    for (auto& entry : *json.array("slots")) {
        auto* description = dynamic_cast<Dictionary*>(entry.get());
        if (!description) continue;
        Slot slot;
        slot.name = description->text("name");
        // A slot that names no bone sits on the bone that shares its name.
        auto bone = description->has("bone") ? description->text("bone") : slot.name;
        int boneIndex = findBone(bone);
        if (boneIndex < 0) logWarning("skeleton: slot {} is on {}, which is no bone", slot.name, bone);
        slot.bone = std::max(boneIndex, 0);
        // Worked out once, since motions change only a slot's colour and picture, never its place.
        slot.place = readPose(*description).transform();
        if (auto* anchor = description->as<Array>("anchor")) slot.anchor = {float(anchor->number(0)), float(anchor->number(1))};
        m_slots.push_back(std::move(slot));
        // Kept in step with m_slots, so one index serves both. A slot without a picture gets -1.
        m_setup.slots.push_back({pictureNumber(description->text("picture")), colorOf(description->text("color"))});
    }
}

SkeletonMotion SkeletonData::readMotion(const std::string& name, const Dictionary& json) {
    SkeletonMotion motion;
    if (auto model = json.text("like"); !model.empty()) {
        // Copies the timelines, events and length of the model, which must already be in
        // m_motions.
        if (auto* known = findMotion(model)) motion = *known;
        else logWarning("skeleton: animation {} is like {}, which does not stand before it", name, model);
    }
    // Set after the copy, which brought the model's name along.
    motion.name = name;
    using Kind = SkeletonMotion::Kind;
    static const std::pair<std::string_view, Kind> ofBones[] = {
        {"turn", Kind::Turn}, {"move", Kind::Move}, {"scale", Kind::Scale}};
    static const std::pair<std::string_view, Kind> ofSlots[] = {{"color", Kind::Color}, {"picture", Kind::Picture}};
    // New timelines go behind the copied ones and do not replace them: where the model turns an
    // arm by 10 and this motion by 5, the arm turns by 15.
    readTimelines(*json.dictionary("bones"), ofBones, &SkeletonData::findBone, motion);
    readTimelines(*json.dictionary("slots"), ofSlots, &SkeletonData::findSlot, motion);
    for (auto& entry : *json.array("events"))
        if (auto* event = dynamic_cast<Array*>(entry.get())) motion.events.push_back({float(event->number(0)), event->text(1)});
    // A stable sort keeps events of the same time in order, the model's before the motion's own.
    std::stable_sort(motion.events.begin(), motion.events.end(), [](auto& a, auto& b) { return a.time < b.time; });

    // The length is that of the model or the latest key, whichever is greater; events do not
    // count. A "seconds" in the file overrides it, even with a shorter time, but never below
    // shortestMotion.
    for (auto& timeline : motion.m_timelines) motion.seconds = std::max(motion.seconds, timeline.keys.back().time);
    json.readIfPresent("seconds", motion.seconds);
    motion.seconds = std::max(motion.seconds, shortestMotion);
    return motion;
}

// An entry holds the time, then the values, then the ease. As a move, [0.5, 10, 20, "steady"]
// gives time 0.5, value (10, 20) and a steady ease.
SkeletonMotion::Key SkeletonData::readKey(SkeletonMotion::Kind kind, const Array& entry) {
    using Kind = SkeletonMotion::Kind;
    using Ease = SkeletonMotion::Ease;
    SkeletonMotion::Key key{float(entry.number(0))};
    // A colour or a picture is a single text in the entry, so its ease stands at index 2, as for a
    // turn.
    size_t values = kind == Kind::Move || kind == Kind::Scale ? 2 : 1;
    if (kind == Kind::Color) key.value = colorOf(entry.text(1));
    else if (kind == Kind::Picture) key.value = {float(pictureNumber(entry.text(1)))};
    else
        for (size_t i = 0; i < values; ++i) key.value[i] = float(entry.number(i + 1));
    auto ease = entry.text(values + 1);
    // Pictures always hold, because a value between two picture numbers would name some other
    // picture. Without a known word the ease is smooth.
    key.ease = kind == Kind::Picture || ease == "hold" ? Ease::Hold : ease == "steady" ? Ease::Steady : Ease::Smooth;
    return key;
}

// `find` and `changes` belong together: they make `target` an index of bones or of slots, and
// `kind` must fit it.
void SkeletonData::readTimelines(const Dictionary& json, Changes changes, Find find, SkeletonMotion& motion) {
    for (auto& [name, value] : json) {
        int target = (this->*find)(name);
        auto* description = dynamic_cast<Dictionary*>(value.get());
        if (target < 0 || !description) {
            // Unlike a slot on an unknown bone, an unknown target is left out and does not fall
            // back to the root.
            logWarning("skeleton: animation {} moves {}, which does not exist", motion.name, name);
            continue;
        }
        for (auto [word, kind] : changes) {
            SkeletonMotion::Timeline timeline{kind, target, {}};
            for (auto& entry : *description->array(word))
                if (auto* key = dynamic_cast<Array*>(entry.get())) timeline.keys.push_back(readKey(kind, *key));
            std::stable_sort(timeline.keys.begin(), timeline.keys.end(), [](auto& a, auto& b) { return a.time < b.time; });
            // Timelines without keys are dropped, since at() and the length in readMotion() rely
            // on a first and a last key.
            if (!timeline.keys.empty()) motion.m_timelines.push_back(std::move(timeline));
        }
    }
}

// The pointer leads into m_motions and holds only as long as that vector does not grow.
const SkeletonMotion* SkeletonData::findMotion(std::string_view name) const {
    int index = indexOf(m_motions, name);
    return index < 0 ? nullptr : &m_motions[size_t(index)];
}

int SkeletonData::findBone(std::string_view name) const { return indexOf(m_bones, name); }
int SkeletonData::findSlot(std::string_view name) const { return indexOf(m_slots, name); }

// Gives equal names the same number, an index into m_pictures, without touching the atlas. With
// the prefix "cat/" the name "arm" becomes "cat/arm.png".
int SkeletonData::pictureNumber(const std::string& name) {
    if (name.empty()) return -1;
    auto frameName = m_prefix + name + ".png";
    int index = indexOf(m_pictures, frameName);
    if (index >= 0) return index;
    m_pictures.emplace_back().name = frameName;
    return int(m_pictures.size()) - 1;
}

// A number from 0 up must come from this same data's poses.
const SkeletonData::Picture* SkeletonData::picture(int number) const {
    if (number < 0) return nullptr;
    auto& picture = m_pictures[size_t(number)];
    // The flag is set whether or not the frame is found, so a missing picture is looked up and
    // logged only once.
    if (!std::exchange(picture.lookedUp, true)) {
        picture.frame = m_atlas ? m_atlas->getFrame(picture.name) : nullptr;
        if (picture.frame) picture.corners = FrameCorners(*picture.frame);
        else logWarning("skeleton: no picture {}", picture.name);
    }
    return picture.frame ? &picture : nullptr;
}

}  // namespace engine
