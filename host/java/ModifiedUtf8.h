#pragma once

#include <string>
#include <string_view>

namespace java {

/// The encoding in which JNI hands texts over as bytes: zero takes two bytes, and what lies beyond U+FFFF takes six.
std::string modifiedUtf8Of(std::u16string_view text);
/// Throws `std::logic_error` for bytes that are something else, plain UTF-8 with emoji for instance: phones crash on them.
std::u16string utf16OfModifiedUtf8(std::string_view bytes);

}  // namespace java
