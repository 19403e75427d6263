#pragma once

#include <string>
#include <string_view>

namespace engine {

/// Between the encodings of text. Broken characters become U+FFFD, so that no text from outside can stop the program.
std::u16string utf16Of(std::string_view utf8);
std::string utf8Of(std::u16string_view utf16);

/// A text without the blanks at both its ends, whatever script they come from: nothing is left of a text that nobody can see.
std::string trimmed(std::string_view utf8);

}  // namespace engine
