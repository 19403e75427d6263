/*
 * Converts between UTF-16 and modified UTF-8 one 16-bit unit at a time, so each half of a
 * surrogate pair becomes three bytes of its own.
 */
#include "host/java/ModifiedUtf8.h"

#include <stdexcept>

namespace java {

std::string modifiedUtf8Of(std::u16string_view text) {
    std::string bytes;
    for (char16_t unit : text) {
        // Zero fails this test and takes the two-byte branch as C0 80, so the result holds no zero
        // byte.
        if (unit != 0 && unit < 0x80) {
            bytes += char(unit);
        } else if (unit < 0x800) {
            bytes += {char(0xC0 | unit >> 6), char(0x80 | (unit & 0x3F))};
        } else {
            bytes += {char(0xE0 | unit >> 12), char(0x80 | (unit >> 6 & 0x3F)), char(0x80 | (unit & 0x3F))};
        }
    }
    return bytes;
}

std::u16string utf16OfModifiedUtf8(std::string_view bytes) {
    std::u16string text;
    for (size_t i = 0; i < bytes.size();) {
        auto first = uint8_t(bytes[i++]);
        // A four-byte lead such as F0 yields -1, which skips the loop and reaches the throw.
        int following = first < 0x80 ? 0 : (first & 0xE0) == 0xC0 ? 1 : (first & 0xF0) == 0xE0 ? 2 : -1;
        unsigned unit = following == 0 ? first : following == 1 ? first & 0x1F : first & 0x0F;
        for (int k = 0; k < following; ++k) {
            if (i == bytes.size() || (uint8_t(bytes[i]) & 0xC0) != 0x80) following = -1;
            else unit = unit << 6 | (bytes[i++] & 0x3F);
        }
        if (following < 0) throw std::logic_error("text handed to Java is not modified UTF-8");
        text += char16_t(unit);
    }
    return text;
}

}  // namespace java
