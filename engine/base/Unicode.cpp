#include "engine/base/Unicode.h"

#include <iterator>
#include <utf8.h>

namespace engine {

std::u16string utf16Of(std::string_view text) {
    std::string valid;
    utf8::replace_invalid(text.begin(), text.end(), std::back_inserter(valid));
    return utf8::utf8to16(valid);
}

std::string utf8Of(std::u16string_view text) {
    std::string result;
    for (size_t i = 0; i < text.size(); ++i) {
        char32_t character = text[i];
        bool high = character >= 0xD800 && character < 0xDC00;
        if (high && i + 1 < text.size() && text[i + 1] >= 0xDC00 && text[i + 1] < 0xE000) {
            character = 0x10000 + ((character - 0xD800) << 10) + (text[++i] - 0xDC00);
        } else if (character >= 0xD800 && character < 0xE000) {
            character = 0xFFFD;
        }
        utf8::append(character, std::back_inserter(result));
    }
    return result;
}

}  // namespace engine
