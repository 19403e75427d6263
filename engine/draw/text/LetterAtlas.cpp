/*
 * Packs the shapes of letters into square textures and tells where each one landed. `add` gets a
 * place from `shelfFor`, writes the coverage into the last page's memory and returns a rectangle
 * around the letter's origin with its texture coordinates. Nothing reaches the graphics chip until
 * a page's `prepare` runs. The shelves describe the last page alone, so pages and shelves must
 * change together.
 */
#include "engine/draw/text/LetterAtlas.h"

#include <GLES2/gl2.h>

namespace engine {

/// A texture that letters are written into while it is in use: only the rows that changed go to the graphics chip.
class LetterPage : public Texture {
public:
    static constexpr int side = 1024;

    LetterPage() : Texture(Size{side, side}), m_coverage(size_t(side) * side) {}

    void write(const LetterShape& shape, int x, int y) {
        for (int row = 0; row < shape.height; ++row)
            std::copy_n(&shape.coverage[size_t(row) * shape.width], shape.width, &m_coverage[size_t(y + row) * side + x]);
        // One band covers all changes: after writes to rows 0 to 20 and 100 to 110, the rows
        // between them are sent, too.
        m_firstChanged = std::min(m_firstChanged, y);
        m_endOfChanged = std::max(m_endOfChanged, y + shape.height);
    }

    void prepare() override {
        if (!m_name) {
            handOver(whitePixels(0, side).data());
        } else if (m_firstChanged < m_endOfChanged) {
            auto pixels = whitePixels(m_firstChanged, m_endOfChanged);
            glBindTexture(GL_TEXTURE_2D, m_name.name);
            glTexSubImage2D(GL_TEXTURE_2D, 0, 0, m_firstChanged, side, m_endOfChanged - m_firstChanged, GL_RGBA, GL_UNSIGNED_BYTE,
                            pixels.data());
        }
        // An empty band, 1024 to 0, fails the test above until the next `write`.
        m_firstChanged = side;
        m_endOfChanged = 0;
    }

private:
    std::vector<uint8_t> whitePixels(int firstRow, int endRow) const {
        std::vector<uint8_t> pixels(size_t(endRow - firstRow) * side * 4);
        const uint8_t* from = &m_coverage[size_t(firstRow) * side];
        // Coverage fills all four channels: 128 becomes half-transparent white whose colour is
        // already multiplied by its alpha.
        for (size_t i = 0; i < pixels.size(); ++i) pixels[i] = from[i / 4];
        return pixels;
    }

    std::vector<uint8_t> m_coverage;
    int m_firstChanged = side;
    int m_endOfChanged = 0;
};

LetterAtlas::LetterAtlas() = default;
LetterAtlas::~LetterAtlas() = default;

bool LetterAtlas::isFull() const {
    constexpr size_t mostPages = 8;
    return m_pages.size() > mostPages;
}

bool LetterAtlas::isCrowded() const {
    return m_pages.size() > 1 || (!m_shelves.empty() && m_shelves.back().y > LetterPage::side / 2);
}

void LetterAtlas::clear() {
    pictures.clear();
    solid = {};
    m_pages.clear();
    // A shelf left behind would send `add` to a page that is gone.
    m_shelves.clear();
}

LetterPicture LetterAtlas::add(const LetterShape& shape) {
    if (shape.coverage.empty()) return {};
    constexpr int margin = 1;  // transparent, so that smooth edges stay smooth and neighbours apart
    int width = shape.width + 2 * margin, height = shape.height + 2 * margin;
    Shelf& shelf = shelfFor(width, height);
    int x = std::exchange(shelf.used, shelf.used + width), y = shelf.y;
    LetterPage* page = m_pages.back();
    page->write(shape, x + margin, y + margin);
    constexpr float side = LetterPage::side;
    // The rectangle includes the margin: a shape with top 10 and height 12 reaches from -3 to 11,
    // which is 14 pixels, as high as its place on the shelf.
    return {page,
            float(shape.left - margin),
            float(shape.top - shape.height - margin),
            float(shape.left + shape.width + margin),
            float(shape.top + margin),
            float(x) / side,
            float(y) / side,
            float(x + width) / side,
            float(y + height) / side};
}

/// A shelf with room for a picture that is nearly as high, or a new one: at the end, and on a new page where the last is full.
LetterAtlas::Shelf& LetterAtlas::shelfFor(int width, int height) {
    int bottom = 0;
    for (auto& shelf : m_shelves) {
        // For a height of 20, shelves from 20 to 27 will do; higher ones would waste too much
        // room.
        bool isFitting = shelf.height >= height && shelf.height <= height + height / 4 + 2;
        if (isFitting && shelf.used + width <= LetterPage::side) return shelf;
        bottom = shelf.y + shelf.height;
    }
    if (m_pages.empty() || bottom + height > LetterPage::side) {
        m_pages.push_back(make<LetterPage>());
        m_shelves.clear();
        bottom = 0;
    }
    return m_shelves.emplace_back(Shelf{bottom, height, 0});
}

}  // namespace engine
