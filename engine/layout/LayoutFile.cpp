/*
 * Parses layout files into elements that can be built many times, and shows the tracks that they
 * contain. Parser walks the XML once, turning attributes into setters, event connections and
 * tracks; timelines and calls go to the file as a whole, wherever they stand. A mistake in an
 * attribute or a key is logged and left out, and the rest is still read. Only broken XML, or a
 * text without an element, gives no file.
 */
#include "engine/layout/LayoutFile.h"

#include "engine/base/Log.h"
#include "engine/layout/LayoutValues.h"
#include "engine/layout/LayoutWords.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <optional>
#include <tinyxml2.h>

namespace engine {

namespace {

using Xml = tinyxml2::XMLElement;

/// Turns the elements of one file into what can be built again and again.
class Parser {
public:
    explicit Parser(LayoutFile& file) : m_file(file) {}

    LayoutElement readElement(const Xml& xml) {
        LayoutElement element;
        std::string_view kindName = xml.Name();
        const LayoutKind* kind = findLayoutKind(kindName);
        if (!kind && kindName != "include") {
            complain(xml, "there is no kind of element called \"{}\"", kindName);
            // An unknown kind becomes a plain node, so that its children still appear. An include
            // keeps a null kind and gets no creator, which tells the reader to load its file
            // instead.
            kind = findLayoutKind("node");
        }
        if (kind) element.create = creatorOf(xml, *kind);
        readAttributes(xml, kind, element);
        for (auto* child = xml.FirstChildElement(); child; child = child->NextSiblingElement()) {
            std::string_view name = child->Name();
            if (name == "keys") readTracks(*child, element);
            else if (name == "timeline") readTimeline(*child);
            else if (name == "call") readCall(*child);
            else element.children.push_back(readElement(*child));
        }
        return element;
    }

private:
    template <class... Arguments>
    void complain(const Xml& xml, fmt::format_string<Arguments...> format, Arguments&&... arguments) {
        logError("{}:{}: {}", m_file.path, xml.GetLineNum(), fmt::format(format, std::forward<Arguments>(arguments)...));
    }

    // A missing attribute and an empty one look the same to the caller.
    static std::string_view attributeOf(const Xml& xml, const char* name) {
        const char* text = xml.Attribute(name);
        return text ? text : "";
    }

    /// The function that makes such a node, with the pictures that the element names for its parts.
    static std::function<Node*()> creatorOf(const Xml& xml, const LayoutKind& kind) {
        if (kind.parts.empty()) return [create = kind.create] { return create({}); };
        std::vector<LayoutPicture> pictures;
        for (auto* part : kind.parts) pictures.push_back({std::string(attributeOf(xml, part))});
        return [create = kind.create, pictures = std::move(pictures)] {
            std::vector<SpriteFrame*> frames;
            // Pictures are looked up at each build and not while parsing. A part without a name is
            // passed as null, which keeps the others in the order of kind.parts and avoids a
            // warning.
            for (auto& picture : pictures) frames.push_back(picture.name.empty() ? nullptr : picture.frame());
            return create(frames);
        };
    }

    void readAttributes(const Xml& xml, const LayoutKind* kind, LayoutElement& element) {
        // In the words' own order, whatever the file's: a picture comes before the size that it would replace.
        std::vector<const LayoutAttribute*> known;
        auto isKnown = [&](std::string_view name) {
            return std::ranges::find(known, name, &LayoutAttribute::name) != known.end();
        };
        // The kind's own attributes are added before the common ones, and a name already there is
        // skipped, so the kind's meaning wins.
        auto add = [&](std::span<const LayoutAttribute> attributes) {
            for (auto& attribute : attributes)
                if (!isKnown(attribute.name)) known.push_back(&attribute);
        };
        if (kind) std::ranges::for_each(kind->attributes, add);
        add(commonLayoutAttributes());

        for (auto* attribute : known) {
            const char* text = xml.Attribute(std::string(attribute->name).c_str());
            if (!text) continue;
            if (auto set = attribute->read(text)) element.setters.push_back(std::move(set));
            else complain(xml, "{}=\"{}\" makes no sense", attribute->name, text);
        }
        // The second pass handles what is no setter. Names of parts are skipped, as creatorOf has
        // already read them. `class` counts only on a known kind and `file` only on an include;
        // what is left must be an event.
        for (auto* given = xml.FirstAttribute(); given; given = given->Next()) {
            std::string_view name = given->Name(), text = given->Value();
            if (isKnown(name) || (kind && std::ranges::find(kind->parts, name) != kind->parts.end())) continue;
            if (name == "member") element.member = text;
            else if (name == "class" && kind) readClass(xml, text, element);
            else if (name == "file" && !kind) element.file = text;
            else if (auto* event = findLayoutEvent(name)) element.events.push_back({std::string(text), event->connect});
            else complain(xml, "<{}> has no \"{}\"", xml.Name(), name);
        }
    }

    // The class replaces the creator of the kind, while the attributes of the kind still apply. An
    // unregistered name leaves the kind's creator in place.
    void readClass(const Xml& xml, std::string_view name, LayoutElement& element) {
        if (auto create = layoutClass(name)) element.create = create;
        else complain(xml, "no class \"{}\" is registered", name);
    }

    void readTracks(const Xml& xml, LayoutElement& element) {
        for (auto* given = xml.FirstAttribute(); given; given = given->Next()) {
            auto* property = findLayoutProperty(given->Name());
            if (!property) {
                complain(xml, "\"{}\" can't have keys", given->Name());
                continue;
            }
            LayoutTrack track{property->set, property->jumps, {}};
            std::string_view rest = given->Value();
            // From "0:5 30:9" the first round takes "0:5" and removes it with its space, which
            // leaves "30:9". Doubled spaces give empty pieces, which are skipped.
            while (!rest.empty()) {
                std::string_view text = rest.substr(0, rest.find(' '));
                rest.remove_prefix(std::min(rest.size(), text.size() + 1));
                if (text.empty()) continue;
                if (auto key = readKey(*property, text)) track.keys.push_back(std::move(*key));
                else complain(xml, "the key \"{}\" of {} makes no sense", text, property->name);
            }
            // LayoutTrack::show searches the keys by halves and needs them in order. The sort is
            // stable, so of two keys at one frame the later in the file stays behind and takes
            // over at that frame.
            std::ranges::stable_sort(track.keys, {}, &LayoutKey::frame);
            if (!track.keys.empty()) element.tracks.push_back(std::move(track));
        }
    }

    /// A key is "frame:value" or "frame:value:easing".
    static std::optional<LayoutKey> readKey(const LayoutProperty& property, std::string_view text) {
        LayoutKey key;
        // Reads the whole number in front; what follows it must be a colon. From "30:9" this
        // leaves ":9", and then "9" as the value.
        auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), key.frame);
        text.remove_prefix(size_t(end - text.data()));
        if (error != std::errc() || !text.starts_with(':')) return {};
        text.remove_prefix(1);
        size_t colon = text.find(':');
        // An unknown easing spoils the whole key, which the caller then reports.
        if (colon != text.npos && !(key.easing = easings::named(text.substr(colon + 1)))) return {};
        return property.read(text.substr(0, colon), key.value) ? std::optional(std::move(key)) : std::nullopt;
    }

    void readTimeline(const Xml& xml) {
        LayoutTimeline timeline;
        timeline.name = attributeOf(xml, "name");
        timeline.loops = xml.BoolAttribute("loop");
        timeline.startsItself = xml.BoolAttribute("auto");
        std::string_view frames = attributeOf(xml, "frames");
        // For "0-30" the dash is at 1, which gives 0 and 30. Without a dash the position is capped
        // at the last character, so that dash + 1 never passes the end, where substr would throw.
        // Empty frames are ruled out before any substr.
        size_t dash = std::min(frames.find('-'), frames.size() - 1);
        bool known = !frames.empty() && layout::read(frames.substr(0, dash), timeline.first) &&
                     layout::read(frames.substr(dash + 1), timeline.last);
        if (!known || timeline.name.empty()) return complain(xml, "a timeline needs a name and its frames, as \"0-30\"");
        m_file.timelines.push_back(std::move(timeline));
    }

    void readCall(const Xml& xml) {
        std::string_view handler = attributeOf(xml, "handler");
        // A missing frame is refused here, because IntAttribute would quietly turn it into 0.
        if (handler.empty() || !xml.Attribute("frame")) return complain(xml, "a call needs a frame and a handler");
        m_file.calls.push_back({xml.IntAttribute("frame"), std::string(handler)});
    }

    LayoutFile& m_file;
};

}  // namespace

// Sets the node's value for a frame, using only the keys from firstKey to lastKey. Without any
// there, the node is left as it is; before the first and after the last, that key's value holds.
// With the value 100 at frame 30 and 200 at 60, frame 45 has a progress of 0.5 and gives 150.
void LayoutTrack::show(Node& node, float frame, int firstKey, int lastKey) const {
    auto begin = std::ranges::lower_bound(keys, firstKey, {}, &LayoutKey::frame);
    auto end = std::ranges::upper_bound(keys, lastKey, {}, &LayoutKey::frame);
    if (begin == end) return;
    auto next = std::find_if(begin, end, [=](const LayoutKey& key) { return frame < float(key.frame); });
    if (next == begin) return set(node, begin->value);
    const LayoutKey& from = next[-1];
    // A property that jumps holds its value until the next key is reached.
    if (next == end || jumps) return set(node, from.value);

    // The divisor can't be zero: `from` is at or before the frame and `next` is after it.
    float progress = (frame - float(from.frame)) / float(next->frame - from.frame);
    // The easing of a key shapes the way towards it, not the way from it.
    if (next->easing) progress = next->easing(progress);
    LayoutKeyValue value;
    for (size_t i = 0; i < value.numbers.size(); ++i)
        value.numbers[i] = std::lerp(from.value.numbers[i], next->value.numbers[i], progress);
    set(node, value);
}

std::shared_ptr<const LayoutFile> LayoutFile::parse(std::string_view path, std::string_view text) {
    tinyxml2::XMLDocument document;
    document.Parse(text.data(), text.size());
    if (document.Error() || !document.RootElement()) {
        logError("{}:{}: {}", path, document.ErrorLineNum(), document.Error() ? document.ErrorName() : "no element");
        return nullptr;
    }
    auto file = std::make_shared<LayoutFile>();
    // The path is set before parsing, as the complaints quote it.
    file->path = path;
    file->root = Parser(*file).readElement(*document.RootElement());
    return file;
}

}  // namespace engine
