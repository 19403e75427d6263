/*
 * Turns parsed layout files into trees of nodes and connects them with their owner. loadLayout
 * runs three steps whose order matters: read builds the tree and collects the names of members and
 * handlers, bind lets the owner claim them, and startTimelines plays what starts by itself, by
 * then with its calls connected. Parsed files are shared between loads, while each load builds new
 * nodes.
 */
#include "engine/layout/Layout.h"

#include "engine/base/Log.h"
#include "engine/layout/LayoutFile.h"
#include "engine/scene/Director.h"
#include "engine/system/Files.h"
#include "engine/widgets/ScrollView.h"

#include <algorithm>
#include <cstdlib>
#include <cxxabi.h>
#include <map>
#include <unordered_map>

namespace engine {

namespace {

std::unordered_map<std::string, std::shared_ptr<const LayoutFile>>& parsedFiles() {
    static std::unordered_map<std::string, std::shared_ptr<const LayoutFile>> files;
    return files;
}

std::map<std::string, std::function<Node*()>, std::less<>>& classes() {
    static std::map<std::string, std::function<Node*()>, std::less<>> classes;
    return classes;
}

std::function<std::string(std::string_view)>& textSource() {
    static std::function<std::string(std::string_view)> source;
    return source;
}

// Only a file that parses is remembered. A missing or broken one is read again, and logged again,
// at the next load.
std::shared_ptr<const LayoutFile> fileAt(const std::string& path) {
    auto known = parsedFiles().find(path);
    if (known != parsedFiles().end()) return known->second;
    auto text = Files::shared().read(path);
    if (!text) {
        logError("{}: there is no such layout", path);
        return nullptr;
    }
    auto file = LayoutFile::parse(path, *text);
    if (file) parsedFiles()[path] = file;
    return file;
}

}  // namespace

// The key is looked up at each call, so a new source counts from the next call on. Without a
// source the key itself is the text.
std::string LayoutText::current() const { return isKey && textSource() ? textSource()(text) : text; }

SpriteFrame* LayoutPicture::frame() const {
    auto* frame = SpriteFrame::find(name);
    if (!frame) logWarning("there is no picture \"{}\"", name);
    return frame;
}

/// Builds the tree of one layout with the files it includes, and keeps their names at hand until the owner was asked.
class LayoutReader {
public:
    Node* read(const std::string& path, const LayoutPlace& place);
    void bind(Node* root, LayoutOwner* owner);
    void startTimelines();

private:
    friend class LayoutBinder;

    struct Member {
        std::string_view name;
        Node* node;
    };
    // A name that an element's event or a timeline's call asks for. What to connect is stored as a
    // function, because the owner's handler comes only in bind; `known` is set once it has come.
    struct Handler {
        std::string_view name;
        std::function<void(Object* target, const Control::Handler& handler)> connect;
        bool known = false;
    };

    Node* build(const LayoutElement& element, const LayoutPlace& place, LayoutAnimation& animation);

    std::vector<std::shared_ptr<const LayoutFile>> m_files;  // the names are theirs
    std::vector<const LayoutFile*> m_open;                   // from the outermost to the one being built
    std::vector<LayoutAnimation*> m_animations;
    Node* m_root = nullptr;
    std::vector<Member> m_members;
    std::vector<Handler> m_handlers;
};

// Builds one file; build calls it again for each include. Null when the file is missing, broken or
// already open further out.
Node* LayoutReader::read(const std::string& path, const LayoutPlace& place) {
    auto file = fileAt(path);
    if (!file) return nullptr;
    // The cache gives the same pointer for the same path, so comparing pointers finds a circle.
    // Since a file leaves m_open once it is built, it may be included twice side by side.
    if (std::ranges::find(m_open, file.get()) != m_open.end()) {
        logError("{}: this layout includes itself", path);
        return nullptr;
    }
    m_files.push_back(file);
    m_open.push_back(file.get());
    auto* animation = make<LayoutAnimation>();
    animation->setVisible(false);
    // The tracks in m_moving point into this file, so the animation must hold it, even after
    // forgetLayouts has emptied the cache.
    animation->m_file = file;
    Node* root = build(file->root, place, *animation);
    m_open.pop_back();
    if (!root) return nullptr;

    // The root keeps the animation: kept in turn, it would never die.
    for (auto& moving : animation->m_moving)
        if (moving.node == root) moving.kept = nullptr;
    // Each call starts as an empty function, so one that nobody binds can still be run. The
    // handler keeps an index and not an address, as later push_backs may move the calls.
    for (auto& call : file->calls) {
        size_t index = animation->m_calls.size();
        animation->m_calls.push_back({call.frame, [] {}});
        m_handlers.push_back({call.handler, [=](Object*, const Control::Handler& handler) {
                                  animation->m_calls[index].function = [=] { handler(animation, ControlEvent::ValueChanged); };
                              }});
    }
    root->addChild(animation);
    m_animations.push_back(animation);
    return root;
}

// For an include, read has already applied the setters of the included root, so those of the
// including element come on top. Its tracks go to the animation of the including file. Null when
// an include fails; the parent then goes on without that child.
Node* LayoutReader::build(const LayoutElement& element, const LayoutPlace& place, LayoutAnimation& animation) {
    Node* node = element.create ? element.create() : read(element.file, place);
    if (!node) return nullptr;
    for (auto& set : element.setters) set(*node, place);
    for (auto& track : element.tracks) animation.m_moving.push_back({node, node, &track});
    if (!element.member.empty()) m_members.push_back({element.member, node});
    for (auto& event : element.events)
        m_handlers.push_back({event.handler, [node, connect = event.connect](Object* target, const Control::Handler& handler) {
                                  connect(*node, target, handler);
                              }});
    if (element.children.empty()) return node;

    // Children of a scroll view are placed by its container, though they are added through the
    // view itself.
    auto* scroll = dynamic_cast<ScrollView*>(node);
    LayoutPlace inside{scroll ? scroll->getContainer() : node, place.window};
    for (auto& child : element.children)
        if (Node* built = build(child, inside, animation)) node->addChild(built);
    return node;
}

// Without an owner nothing is connected and no unhandled name is logged.
void LayoutReader::bind(Node* root, LayoutOwner* owner) {
    if (!owner) return;
    m_root = root;
    LayoutBinder binder(*this);
    owner->bindLayout(binder);
    for (auto& handler : m_handlers)
        if (!handler.known) logWarning("{}: nobody handles \"{}\"", m_files[0]->path, handler.name);
}

void LayoutReader::startTimelines() {
    for (auto* animation : m_animations) {
        auto& timelines = animation->m_file->timelines;
        // Only the first self-starting timeline of each file is played, and none where the owner
        // has already started one while binding.
        auto first = std::ranges::find(timelines, true, &LayoutTimeline::startsItself);
        if (first != timelines.end() && !animation->isPlaying()) animation->play(first->name);
    }
}

// From "m_list, m_title" this takes "m_list" and removes 8 characters, which leaves "m_title". The
// last name has nothing behind it, so the length is capped at what remains.
std::string_view LayoutBinder::takeFirst(std::string_view& names) {
    auto first = names.substr(0, names.find(','));
    names.remove_prefix(std::min(first.size() + 2, names.size()));  // with the comma and the space behind it
    return first;
}

// Names given by `member` come before the nodes' own names. Where several members share a name,
// the first one collected wins.
Node* LayoutBinder::take(std::string_view name) {
    auto found = std::ranges::find(m_reader.m_members, name, &LayoutReader::Member::name);
    return found == m_reader.m_members.end() ? m_reader.m_root->findNode(name) : found->node;
}

static std::string className(const std::type_info& type) {
    // __cxa_demangle allocates with malloc, hence std::free. It returns null on failure, and the
    // raw name is used instead.
    std::unique_ptr<char, void (*)(void*)> readable(abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr), std::free);
    return readable ? readable.get() : type.name();
}

void LayoutBinder::reportMissing(std::string_view name, Node* found, const std::type_info& wanted) {
    auto& path = m_reader.m_files[0]->path;
    if (!found) logWarning("{}: there is no member \"{}\"", path, name);
    else logWarning("{}: the member \"{}\" is a {}, not a {}", path, name, className(typeid(*found)), className(wanted));
}

// Offers only nodes that have a `member` name, not those that take would find by their node name.
void LayoutBinder::membersWithPrefix(std::string_view prefix, const std::function<void(std::string_view, Node*)>& take) {
    for (auto& member : m_reader.m_members)
        if (member.name.starts_with(prefix)) take(member.name, member.node);
}

void LayoutBinder::bindHandler(std::string_view name, Object* target, Control::Handler handler) {
    // The layout may outlive its owner by a moment, and a handler may end both.
    auto safely = [weak = Weak<Object>(target), handler = std::move(handler)](Object* sender, ControlEvent event) {
        if (auto kept = weak.keep()) handler(sender, event);
    };
    bool known = false;
    // The same name may stand at several events and calls; each of them gets the handler.
    for (auto& wanted : m_reader.m_handlers) {
        if (wanted.name != name) continue;
        wanted.connect(target, safely);
        wanted.known = known = true;
    }
    if (!known) logWarning("{}: nothing calls \"{}\"", m_reader.m_files[0]->path, name);
}

LoadedLayout loadLayout(std::string_view path, LayoutOwner* owner, Size size) {
    LayoutReader reader;
    // An empty size stands for the window. The outermost root has no parent to be placed in, hence
    // the null.
    Node* root = reader.read(std::string(path), {nullptr, size == Size{} ? Director::shared().getWinSize() : size});
    if (!root) return {};
    reader.bind(root, owner);
    reader.startTimelines();
    return {root, LayoutAnimation::of(root)};
}

bool layoutExists(std::string_view path) { return parsedFiles().contains(std::string(path)) || Files::shared().exists(path); }

// Trees that are already loaded keep their own file and play on.
void forgetLayouts() { parsedFiles().clear(); }

// A later registration replaces an earlier one. Files look classes up while they are parsed, so a
// cached layout keeps the creator it found then, until forgetLayouts.
void registerLayoutClass(std::string_view name, std::function<Node*()> create) {
    classes().insert_or_assign(std::string(name), std::move(create));
}

std::function<Node*()> layoutClass(std::string_view name) {
    auto found = classes().find(name);
    return found == classes().end() ? nullptr : found->second;
}

void setLayoutTextSource(std::function<std::string(std::string_view key)> source) { textSource() = std::move(source); }

}  // namespace engine
