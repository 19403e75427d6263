/*
 * Turns TMX text into a TileMapData that the nodes showing it share. load looks a map up by its
 * full path and otherwise reads the file; parse hands the XML to Reader, which takes the map's
 * measures first, because layers and objects are checked and placed by them. A layer with the
 * wrong number of tiles fails the whole map, while a missing tile set is only logged. Pictures
 * wait until TileSet::tile is asked for them. size and place hold the geometry of the three
 * shapes, with y upwards.
 */
#include "engine/map/TileMapData.h"

#include "engine/base/Log.h"
#include "engine/draw/TextureCache.h"
#include "engine/system/Files.h"

#include <bit>
#include <charconv>
#include <cstring>
#include <openssl/evp.h>
#include <optional>
#include <tinyxml2.h>
#include <zlib.h>

namespace engine {

namespace {

using tinyxml2::XMLElement;

constexpr int largestSide = 8192;         // in tiles: more is a broken file
constexpr uint32_t largestSet = 1 << 20;  // pictures

// Holds plain pointers that don't keep a map alive; a map's destructor takes its entry out. The
// table itself is never destroyed, so maps that go at the program's exit still find it.
std::unordered_map<std::string, TileMapData*>& loadedMaps() {
    static auto& maps = *new std::unordered_map<std::string, TileMapData*>;
    return maps;
}

// A missing attribute reads as "", because making a string from null is undefined.
std::string attribute(const XMLElement& element, const char* name) {
    auto* text = element.Attribute(name);
    return text ? text : "";
}

template <class Function>
void forEachChild(const XMLElement& element, const char* name, Function function) {
    for (auto* child = element.FirstChildElement(name); child; child = child->NextSiblingElement(name)) function(*child);
}

void readProperties(const XMLElement& element, Dictionary& properties) {
    auto* list = element.FirstChildElement("properties");
    if (!list) return;
    forEachChild(*list, "property", [&](const XMLElement& property) {
        // A value may also stand as the element's text, as longer ones with line breaks do.
        auto* value = property.Attribute("value");
        properties.set(attribute(property, "name"), value ? value : property.GetText() ? property.GetText() : "");
    });
}

Dictionary* propertiesOf(const XMLElement& element) {
    auto* properties = Dictionary::create();
    readProperties(element, *properties);
    return properties;
}

std::vector<uint8_t> decodeBase64(std::string_view text) {
    std::vector<uint8_t> bytes(text.size() / 4 * 3 + 64);
    std::unique_ptr<EVP_ENCODE_CTX, decltype(&EVP_ENCODE_CTX_free)> context(EVP_ENCODE_CTX_new(), EVP_ENCODE_CTX_free);
    EVP_DecodeInit(context.get());
    int written = 0, rest = 0;
    auto* input = reinterpret_cast<const unsigned char*>(text.data());
    // Both calls return a negative number for bad text, which then gives an empty list.
    bool sound = EVP_DecodeUpdate(context.get(), bytes.data(), &written, input, int(text.size())) >= 0 &&
                 EVP_DecodeFinal(context.get(), bytes.data() + written, &rest) >= 0;
    bytes.resize(sound ? size_t(written + rest) : 0);
    return bytes;
}

/// Unpacks zlib or gzip data that must fill `size` bytes, neither more nor less.
std::vector<uint8_t> unpack(const std::vector<uint8_t>& packed, size_t size) {
    std::vector<uint8_t> bytes(size);
    constexpr int largestWindow = 15, eitherFormat = 32;
    z_stream stream{};
    // Adding 32 to the window bits makes zlib tell the two formats apart by their headers.
    if (inflateInit2(&stream, largestWindow + eitherFormat) != Z_OK) return {};
    stream.next_in = const_cast<uint8_t*>(packed.data());
    stream.avail_in = uInt(packed.size());
    stream.next_out = bytes.data();
    stream.avail_out = uInt(size);
    // Both tests are needed: data longer than `size` doesn't reach Z_STREAM_END, and shorter data
    // leaves room in the output.
    bool complete = inflate(&stream, Z_FINISH) == Z_STREAM_END && stream.avail_out == 0;
    inflateEnd(&stream);
    if (!complete) bytes.clear();
    return bytes;
}

std::vector<TileId> readCsv(std::string_view text, size_t count) {
    std::vector<TileId> tiles;
    tiles.reserve(count);
    const char *at = text.data(), *end = at + text.size();
    // Reads up to one number beyond count, so that readLayer notices a surplus without the whole
    // text being read.
    while (at < end && tiles.size() <= count) {
        if (*at < '0' || *at > '9') {
            ++at;
            continue;
        }
        TileId tile = 0;
        // ptr lies behind the digits even when the number is too large for a TileId, so the loop
        // moves on; the tile is then 0.
        at = std::from_chars(at, end, tile).ptr;
        tiles.push_back(tile);
    }
    return tiles;
}

std::vector<TileId> readTiles(const XMLElement& data, size_t count) {
    auto encoding = attribute(data, "encoding"), compression = attribute(data, "compression");
    std::string_view text = data.GetText() ? data.GetText() : "";
    if (encoding == "csv") return readCsv(text, count);

    std::vector<TileId> tiles;
    if (encoding == "base64") {
        auto bytes = decodeBase64(text);
        // A failure, also from a compression other than zlib or gzip, leaves no bytes, and
        // readLayer then refuses the layer.
        if (!compression.empty()) bytes = unpack(bytes, count * sizeof(TileId));
        static_assert(std::endian::native == std::endian::little);
        tiles.resize(bytes.size() / sizeof(TileId));
        // memcpy must not be given null, not even for zero bytes, and an empty vector's data may
        // be null.
        if (!tiles.empty()) std::memcpy(tiles.data(), bytes.data(), tiles.size() * sizeof(TileId));
    } else {
        tiles.reserve(count);
        forEachChild(data, "tile", [&](const XMLElement& tile) { tiles.push_back(tile.UnsignedAttribute("gid")); });
    }
    return tiles;
}

Array* terrainNumbers(std::string_view text) {
    auto* numbers = Array::create();
    // The <= counts the empty piece after a last comma: "0,,2," gives 0, -1, 2, -1.
    for (size_t start = 0; start <= text.size();) {
        size_t end = std::min(text.find(',', start), text.size());
        auto number = text.substr(start, end - start);
        numbers->add(number.empty() ? -1 : int32_t(integerOf(number)));  // -1: a corner without terrain
        start = end + 1;
    }
    return numbers;
}

}  // namespace

Dictionary* TileSet::propertiesOf(TileId id) const {
    auto found = m_tileProperties.find((id & tileNumber) - first);
    return found == m_tileProperties.end() ? Dictionary::create() : found->second.get();
}

const TileSet::Tile* TileSet::tile(TileId id) const {
    // An id below first wraps to a huge number, as 5 - 10 gives 4294967291, so one comparison
    // refuses ids on both sides.
    uint32_t index = (id & tileNumber) - first;
    if (index >= count) return nullptr;
    // Sized once for the whole set, because callers get pointers into it; count must be final
    // before the first call.
    if (m_tiles.empty()) m_tiles.resize(count);
    auto& tile = m_tiles[index];
    // Marked before the search, so a picture that can't be had is looked for once and not at each
    // drawing.
    if (!std::exchange(tile.lookedUp, true)) {
        tile.frame = findFrame(index);
        if (tile.frame) tile.corners = FrameCorners(*tile.frame);
    }
    return tile.frame ? &tile : nullptr;
}

SpriteFrame* TileSet::findFrame(uint32_t index) const {
    if (m_picture.empty()) {
        auto own = m_ownPictures.find(index);
        if (own == m_ownPictures.end()) return nullptr;
        // "tiles/grass.png" gives "grass.png", which is tried as a frame before the file itself.
        // Without a slash, npos + 1 is 0 and the whole text is kept.
        auto fileName = own->second.substr(own->second.rfind('/') + 1);
        if (auto* frame = FrameCache::shared().getFrame(fileName)) return frame;
        auto* texture = TextureCache::shared().get(own->second);
        return texture ? SpriteFrame::create(texture) : nullptr;
    }
    auto* texture = TextureCache::shared().get(m_picture);
    if (!texture) return nullptr;
    // With 4 columns, margin 1, spacing 2 and tiles of 32, index 5 is column 1 of row 1 and starts
    // at (35, 35). readGrid keeps m_columns at 1 or more, so the division holds.
    Vec2 corner{m_margin + float(int(index) % m_columns) * (tileSize.width + m_spacing),
                m_margin + float(int(index) / m_columns) * (tileSize.height + m_spacing)};
    return SpriteFrame::create(texture, {corner, tileSize});
}

// Nested in TileMapData, a friend of TileSet, and so able to fill the sets' private fields.
// `directory` is the base for paths in the map's own file.
struct TileMapData::Reader {
    TileMapData& map;
    std::string directory;

    bool readMap(const XMLElement& root) {
        auto shape = attribute(root, "orientation");
        map.shape = shape == "isometric" ? Shape::Isometric : shape == "staggered" ? Shape::Staggered : Shape::Orthogonal;
        map.width = root.IntAttribute("width");
        map.height = root.IntAttribute("height");
        map.tileSize = {root.FloatAttribute("tilewidth"), root.FloatAttribute("tileheight")};
        if (map.width <= 0 || map.height <= 0 || map.width > largestSide || map.height > largestSide) return false;
        // Written as a negated test so that NaN is refused too.
        if (!(map.tileSize.width > 0 && map.tileSize.height > 0)) return false;

        readProperties(root, *map.properties);
        forEachChild(root, "tileset", [&](const XMLElement& element) { readTileSet(element); });
        bool complete = true;
        // readLayer stands before && so that it still runs, and logs, for layers after one that
        // failed.
        forEachChild(root, "layer", [&](const XMLElement& element) { complete = readLayer(element) && complete; });
        forEachChild(root, "objectgroup", [&](const XMLElement& element) { readObjects(element); });
        return complete;
    }

    void readTileSet(const XMLElement& element) {
        auto first = TileId(std::max(element.IntAttribute("firstgid", 1), 1));
        auto source = attribute(element, "source");
        if (source.empty()) return addTileSet(element, first, directory);

        // Pictures named in a separate set file are relative to that file, hence directoryOf(path)
        // below, but the first number comes from the map.
        auto path = Files::shared().beside(directory, source);
        auto text = Files::shared().read(path);
        tinyxml2::XMLDocument document;
        // When nothing could be read, the document stays empty and ends in the same warning as one
        // without a tile set.
        if (text) document.Parse(text->data(), text->size());
        if (auto* set = document.FirstChildElement("tileset")) addTileSet(*set, first, directoryOf(path));
        else logWarning("no tile set {}", path);
    }

    void addTileSet(const XMLElement& element, TileId first, const std::string& setDirectory) {
        Ref<TileSet> set = make<TileSet>();
        set->first = first;
        set->name = attribute(element, "name");
        set->tileSize = {element.FloatAttribute("tilewidth"), element.FloatAttribute("tileheight")};
        // The file's y grows downwards, the engine's upwards: a y of 8 becomes -8.
        if (auto* offset = element.FirstChildElement("tileoffset"))
            set->offset = {offset->FloatAttribute("x"), -offset->FloatAttribute("y")};
        readProperties(element, *set->properties);
        // readGrid sets count and readSingleTiles may raise it, so their order matters.
        readGrid(element, *set, setDirectory);
        readTerrains(element, *set);
        readSingleTiles(element, *set, setDirectory);
        map.tileSets.push_back(set);
    }

    static std::string pictureOf(const XMLElement& image, const std::string& setDirectory) {
        return Files::shared().beside(setDirectory, attribute(image, "source"));
    }

    /// Reads how the tiles lie in the picture that they share, if they do.
    static void readGrid(const XMLElement& element, TileSet& set, const std::string& setDirectory) {
        set.m_margin = element.FloatAttribute("margin");
        set.m_spacing = element.FloatAttribute("spacing");
        int columns = element.IntAttribute("columns"), count = element.IntAttribute("tilecount");
        if (auto* image = element.FirstChildElement("image")) {
            set.m_picture = pictureOf(*image, setDirectory);
            auto fitting = [&](const char* side, float tile) {
                // A row of n tiles has n - 1 gaps, so one spacing is added first: width 133,
                // margin 1, spacing 1 and tiles of 32 give 132 / 33 = 4.
                float room = image->FloatAttribute(side) - 2 * set.m_margin + set.m_spacing;
                return tile > 0 ? int(room / (tile + set.m_spacing)) : 0;
            };
            if (columns <= 0) columns = fitting("width", set.tileSize.width);
            if (count <= 0) count = columns * fitting("height", set.tileSize.height);
        }
        set.m_columns = std::max(columns, 1);
        // Negative counts become 0 before the cast, which would make them huge.
        set.count = std::min(uint32_t(std::max(count, 0)), largestSet);
    }

    static void readTerrains(const XMLElement& element, TileSet& set) {
        auto* terrains = element.FirstChildElement("terraintypes");
        if (!terrains) return;
        // The order of the terrains gives the numbers that a tile's "terrain" list refers to.
        int number = 0;
        forEachChild(*terrains, "terrain", [&](const XMLElement& terrain) {
            auto* kind = engine::propertiesOf(terrain);
            kind->set("name", attribute(terrain, "name"));
            set.terrains->set(number++, kind);
        });
    }

    /// Reads what single tiles have of their own.
    static void readSingleTiles(const XMLElement& element, TileSet& set, const std::string& setDirectory) {
        forEachChild(element, "tile", [&](const XMLElement& tile) {
            auto index = tile.UnsignedAttribute("id");
            // Ids may have gaps: tiles 0 and 7 need a count of 8. The cap comes before the + 1, so
            // the sum can't overflow.
            set.count = std::max(set.count, std::min(index, largestSet - 1) + 1);
            auto* properties = engine::propertiesOf(tile);
            if (tile.Attribute("terrain")) properties->set("terrain", terrainNumbers(tile.Attribute("terrain")));
            if (!properties->empty()) set.m_tileProperties[index] = properties;
            if (auto* image = tile.FirstChildElement("image")) set.m_ownPictures[index] = pictureOf(*image, setDirectory);
        });
    }

    bool readLayer(const XMLElement& element) {
        Layer layer;
        layer.name = attribute(element, "name");
        layer.visible = element.IntAttribute("visible", 1) != 0;
        layer.opacity = element.FloatAttribute("opacity", 1);
        layer.offset = {element.FloatAttribute("offsetx"), -element.FloatAttribute("offsety")};
        layer.properties = engine::propertiesOf(element);
        auto count = size_t(map.width) * size_t(map.height);
        if (auto* data = element.FirstChildElement("data")) layer.tiles = readTiles(*data, count);
        // TileLayer::getTile indexes this list without looking at its length, so the count must
        // match exactly. A layer without data has no tiles and is refused.
        if (layer.tiles.size() != count) {
            logWarning("layer {} does not have {} tiles", layer.name, count);
            return false;
        }
        // The vector may move its layers as it grows, and a TileLayer refers to one of them, so
        // the list must be complete before nodes are made.
        map.layers.push_back(std::move(layer));
        return true;
    }

    /// Reads a group of objects. Nothing in the game asks a map for them.
    void readObjects(const XMLElement& element) {
        ObjectGroup group{attribute(element, "name"), Array::create(), engine::propertiesOf(element)};
        forEachChild(element, "object", [&](const XMLElement& description) {
            auto* object = engine::propertiesOf(description);
            // Set after the object's own properties, so that these win over properties of the same
            // name.
            object->set("name", attribute(description, "name"));
            object->set("type", attribute(description, "type"));
            // Isometric maps measure objects along the ground, in tile heights on both axes.
            float unitX = map.shape == Shape::Isometric ? map.tileSize.height : map.tileSize.width;
            Vec2 pixels{description.FloatAttribute("x"), description.FloatAttribute("y")};
            // On an isometric map of 10 by 10 tiles of 64 by 32, pixels (96, 64) are tile (3, 2)
            // and lie at (352, 240). Staggered maps only have y turned over.
            Vec2 place = map.shape == Shape::Staggered ? Vec2{pixels.x, map.size().height - pixels.y}
                                                       : map.place({pixels.x / unitX, pixels.y / map.tileSize.height});
            object->set("x", place.x);
            object->set("y", place.y);
            object->set("width", description.FloatAttribute("width"));
            object->set("height", description.FloatAttribute("height"));
            group.objects->add(object);
        });
        map.objectGroups.push_back(std::move(group));
    }
};

TileMapData* TileMapData::load(std::string_view path) {
    auto fullPath = Files::shared().fullPath(path);
    if (auto found = loadedMaps().find(fullPath); found != loadedMaps().end()) return found->second;
    auto text = Files::shared().read(path);
    auto* map = text ? parse(*text, directoryOf(fullPath)) : nullptr;
    if (!map) {
        logWarning("no map {}", path);
        return nullptr;
    }
    // Set only for maps that enter loadedMaps, so one that came straight from parse leaves the
    // table alone when it goes.
    map->m_path = fullPath;
    loadedMaps()[fullPath] = map;
    return map;
}

TileMapData* TileMapData::parse(std::string_view text, std::string_view directory) {
    tinyxml2::XMLDocument document;
    document.Parse(text.data(), text.size());
    auto* root = document.FirstChildElement("map");
    auto* map = make<TileMapData>();
    return root && Reader{*map, std::string(directory)}.readMap(*root) ? map : nullptr;
}

TileMapData::~TileMapData() {
    if (!m_path.empty()) loadedMaps().erase(m_path);
}

Size TileMapData::size() const {
    float across = float(width), down = float(height);
    switch (shape) {
        case Shape::Isometric: return {(across + down) * tileSize.width / 2, (across + down) * tileSize.height / 2};
        // Odd rows, if there are any, stand out by half a tile. Each row adds half a tile's
        // height, and the last shows its lower half too: 10 by 6 tiles of 64 by 32 give 672 by
        // 112.
        case Shape::Staggered: return {(across + (height > 1 ? 0.5f : 0)) * tileSize.width, (down + 1) * tileSize.height / 2};
        case Shape::Orthogonal: break;
    }
    return {across * tileSize.width, down * tileSize.height};
}

Vec2 TileMapData::place(Vec2 tile) const {
    float top = size().height;
    switch (shape) {
        case Shape::Isometric:
            // Adding height puts the left corner of the leftmost tile, (0, height - 1), at x 0.
            // With 10 by 6 tiles of 64 by 32, (3, 2) gives (224, 176).
            return {(tile.x - tile.y + float(height)) * tileSize.width / 2, top - (tile.x + tile.y) * tileSize.height / 2};
        case Shape::Staggered: {
            // Odd rows stand half a tile to the right. Within a tile, x and y run along its edges as on an isometric map.
            float column = std::floor(tile.x), row = std::floor(tile.y), inX = tile.x - column, inY = tile.y - row;
            // fmod keeps the sign, so without fabs row -1, which a window can ask for, would not
            // count as odd.
            float shift = std::fmod(std::fabs(row), 2.f) == 1 ? 0.5f : 0;
            return {(column + shift + 0.5f + (inX - inY) / 2) * tileSize.width, top - (row + inX + inY) * tileSize.height / 2};
        }
        case Shape::Orthogonal: break;
    }
    return {tile.x * tileSize.width, top - tile.y * tileSize.height};
}

TileSet* TileMapData::tileSetOf(TileId id) const {
    id &= tileNumber;
    // The first set that has the number wins. 0 finds none, since the sets read from a file start
    // at 1 or later.
    for (auto& set : tileSets)
        if (set->has(id)) return set;
    return nullptr;
}

}  // namespace engine
