#pragma once

#include "engine/draw/text/Fonts.h"

#include <cstdint>
#include <unordered_map>
#include <vector>

namespace engine {

class LetterPage;

/// A letter's shape in pixels, 255 where it is solid. `left` and `top` lead from its origin on the base line to its upper left
/// corner.
struct LetterShape {
    int left = 0, top = 0, width = 0, height = 0;
    std::vector<uint8_t> coverage;
};

/// Letters of all fonts and sizes side by side in a few large textures, so that texts are drawn together.
class LetterAtlas {
public:
    LetterAtlas();
    ~LetterAtlas();

    LetterPicture add(const LetterShape& shape);
    bool isFull() const;
    /// Whether the letters of another scene might not find room on the first page.
    bool isCrowded() const;
    void clear();

    // What `Fonts` has added, until all is cleared.
    std::unordered_map<uint64_t, LetterPicture> pictures;
    LetterPicture solid;

private:
    struct Shelf {
        int y, height, used;
    };

    Shelf& shelfFor(int width, int height);

    std::vector<Ref<LetterPage>> m_pages;
    std::vector<Shelf> m_shelves;  // of the last page
};

}  // namespace engine
