#include "engine/draw/TextureCache.h"

#include "engine/system/Files.h"
#include "engine/system/Tasks.h"

#include <fcntl.h>
#include <mutex>
#include <sys/stat.h>
#include <unistd.h>

namespace engine {

namespace {

/// Players open the same few screens again and again: the latest pictures that nobody shows any more need not be read anew then.
constexpr size_t mostSpareBytes = 80 << 20;

/// A picture that was made from a file, and can be so again.
class FileTexture : public Texture {
public:
    FileTexture(Image image, std::string_view name, std::string path) : Texture(std::move(image), name), path(std::move(path)) {}

    /// Whether the file holds another picture by now.
    virtual bool isReplaced() const { return false; }

    void noteUse() { m_lastUse = ++s_uses; }
    /// Grows with each use of any picture.
    uint64_t lastUse() const { return m_lastUse; }
    /// The bytes that the picture counts for among the spare ones, never few: hundreds of small portraits would hold more files
    /// open than a phone allows.
    size_t room() const {
        constexpr size_t least = 256 << 10;
        return std::max(size_t(m_size.width * m_size.height) * 4, least);
    }

    const std::string path;

protected:
    FileTexture(Size size, std::string path) : Texture(size), path(std::move(path)) {}

private:
    static inline uint64_t s_uses = 0;
    uint64_t m_lastUse = ++s_uses;
};

/// A picture that did not come with the program: its file may be replaced or deleted while frames of it are on the screen. It
/// holds on to the file that it was made from.
class DownloadedTexture : public FileTexture {
public:
    DownloadedTexture(Image image, std::string path, int file)
        : FileTexture(Size{float(image.width), float(image.height)}, std::move(path)), m_image(std::move(image)), m_file(file) {}
    ~DownloadedTexture() override { close(m_file); }

    void prepare() override {
        if (m_name) return;
        if (m_image.empty()) m_image = Image::decode(readFile(fmt::format("/proc/self/fd/{}", m_file)).value_or(""));
        bool fits = Size{float(m_image.width), float(m_image.height)} == m_size;
        handOver(fits ? m_image.pixels.data() : nullptr);
        m_image = {};
    }
    bool isReplaced() const override {
        struct stat own, present;
        return fstat(m_file, &own) == 0 && stat(path.c_str(), &present) == 0 && own.st_ino != present.st_ino;
    }

private:
    Image m_image;  // until the chip has it
    const int m_file;
};

/// Tells a file from the one that replaces it; 0 for none.
ino_t inodeOf(const std::string& file) {
    struct stat present;
    return stat(file.c_str(), &present) == 0 ? present.st_ino : 0;
}

/// A picture that another thread is to read, or the main thread, if that needs it sooner.
class ComingImage {
public:
    explicit ComingImage(std::string file) : m_file(std::move(file)), m_inode(inodeOf(m_file)) {}

    /// Reads the picture once. Whoever comes second waits for the first.
    void read() {
        std::call_once(m_isRead, [this] { m_image = decoded(); });
    }
    Image take() {
        read();
        bool isReplaced = inodeOf(m_file) != m_inode;  // by a download, meanwhile
        return isReplaced ? decoded() : std::move(m_image);
    }

private:
    Image decoded() const {
        auto content = readFile(m_file);
        return content ? Image::decode(*content) : Image{};
    }

    const std::string m_file;
    const ino_t m_inode;
    std::once_flag m_isRead;
    Image m_image;
};

/// By path.
std::unordered_map<std::string, std::shared_ptr<ComingImage>>& comingImages() {
    static std::unordered_map<std::string, std::shared_ptr<ComingImage>> images;
    return images;
}

Texture* createFromFile(Image image, std::string_view path) {
    auto fullPath = Files::shared().fullPath(path);
    bool isDownloaded = path.starts_with('/') || fullPath.starts_with(Files::shared().getWritablePath());
    int file = isDownloaded ? open(fullPath.c_str(), O_RDONLY | O_CLOEXEC) : -1;
    if (file < 0) return make<FileTexture>(std::move(image), path, fullPath);
    return make<DownloadedTexture>(std::move(image), fullPath, file);
}

/// Whether nobody but the cache holds it.
bool isSpare(const Ref<Texture>& texture) { return texture->referenceCount() == 1; }

/// Whether a picture is still what its name means: not when its file was replaced. A spare one is also given up when the file
/// is gone, or the name leads to another folder by now.
bool isCurrent(const Ref<Texture>& texture, std::string_view name) {
    auto* fromFile = dynamic_cast<const FileTexture*>(texture.get());
    if (!fromFile) return true;
    return !fromFile->isReplaced() && !(isSpare(texture) && Files::shared().fullPath(name) != fromFile->path);
}

}  // namespace

TextureCache& TextureCache::shared() {
    static TextureCache cache;
    return cache;
}

Texture* TextureCache::find(const std::string& path) {
    auto found = m_textures.find(path);
    if (found == m_textures.end() || !isCurrent(found->second, path)) return nullptr;
    if (auto* fromFile = dynamic_cast<FileTexture*>(found->second.get())) fromFile->noteUse();
    return found->second;
}

Texture* TextureCache::get(std::string_view path) {
    std::string key(path);
    if (auto* known = find(key)) return known;
    auto coming = comingImages().extract(key);
    Image image = coming ? coming.mapped()->take() : Image::load(path);
    if (image.empty()) return nullptr;
    auto* texture = createFromFile(std::move(image), path);
    m_textures[key] = texture;
    return texture;
}

void TextureCache::getInBackground(std::string path, std::function<void(Texture*)> done) {
    if (Ref<Texture> known = find(path)) {
        runOnMainThread([known, done = std::move(done)] { done(known); });
        return;
    }
    auto& waiting = m_waiting[path];
    waiting.push_back(std::move(done));
    if (waiting.size() > 1) return;

    auto coming = comingImages()[path] = std::make_shared<ComingImage>(Files::shared().fullPath(path));
    runInBackground([coming] { coming->read(); },
                    [this, path] {
                        Ref<Texture> texture = get(path);
                        comingImages().erase(path);
                        if (!texture) logWarning("no picture {}", path);
                        for (auto& tell : std::exchange(m_waiting[path], {})) tell(texture);
                    });
}

void TextureCache::add(std::string_view name, Texture* texture) { m_textures[std::string(name)] = texture; }

void TextureCache::remove(std::string_view path) { m_textures.erase(std::string(path)); }

/// Removes the pictures that nobody uses, but for the latest. Screens clean up behind them all the time, so this asks the disk
/// nothing: `find` does, for the one picture that is wanted.
void TextureCache::removeUnused() {
    std::vector<FileTexture*> spare;
    for (auto& [name, texture] : m_textures) {
        auto* fromFile = dynamic_cast<FileTexture*>(texture.get());
        if (!fromFile) continue;
        if (isSpare(texture)) spare.push_back(fromFile);
        else fromFile->noteUse();
    }
    std::ranges::sort(spare, std::greater(), &FileTexture::lastUse);
    std::vector<Ref<Texture>> kept;  // held here, too, they pass for used
    size_t taken = 0;
    for (auto* texture : spare)
        if ((taken += texture->room()) <= mostSpareBytes) kept.emplace_back(texture);
    removeAllUnused();
}

void TextureCache::removeAllUnused() {
    std::erase_if(m_textures, [](auto& entry) { return isSpare(entry.second); });
}

}  // namespace engine
