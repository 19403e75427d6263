/*
 * Cuts texts into pieces, and builds on that to replace, number, compare and read points.
 * `splitString` takes its separator as a set of characters, `split` as one whole pattern.
 * Replacing and comparing versions rest on `split`, because it keeps empty pieces and with them
 * the place of each.
 */
#include "game/base/text/Strings.h"

#include "game/base/text/Utf8Utils.h"

#include <fmt/ranges.h>
#include <openssl/evp.h>
#include <span>

using namespace engine;

namespace CCCommonUtils {

// The cast gives null for null as well as for an object of another type, so both end in a new
// dictionary.
Dictionary* castDict(Object* object) {
    auto* dictionary = dynamic_cast<Dictionary*>(object);
    return dictionary ? dictionary : Dictionary::create();
}

std::vector<std::string> splitString(std::string_view text, std::string_view separator) {
    std::vector<std::string> pieces;
    // Skips separators in front of each piece, so that several in a row leave nothing: "|3||5"
    // gives "3" and "5".
    for (size_t start; (start = text.find_first_not_of(separator)) != std::string_view::npos;) {
        text.remove_prefix(start);
        auto piece = text.substr(0, text.find_first_of(separator));
        pieces.emplace_back(piece);
        text.remove_prefix(piece.size());
    }
    return pieces;
}

std::vector<std::string> split(std::string_view text, std::string_view separator) {
    std::vector<std::string> pieces;
    // An empty separator would be found at 0 again and again without end, so the text then stays
    // in one piece.
    for (size_t end; !separator.empty() && (end = text.find(separator)) != std::string_view::npos;) {
        pieces.emplace_back(text.substr(0, end));
        text.remove_prefix(end + separator.size());
    }
    pieces.emplace_back(text);
    return pieces;
}

std::string replaceString(std::string_view text, std::string_view from, std::string_view to) {
    auto pieces = split(text, from);
    // There is a first piece even for an empty text, since `split` adds what is left at its end.
    std::string result = pieces.front();
    for (size_t i = 1; i < pieces.size(); ++i) result.append(to).append(pieces[i]);
    return result;
}

std::string numbered(std::string_view pattern, int number) { return replaceString(pattern, "%d", std::to_string(number)); }

std::string subStrByUtf8(std::string_view text, int start, int length) { return Utf8Utils::utf8sub(text, start, length); }

Vec2 getPointByString(std::string_view text, std::string_view separator) {
    auto pieces = splitString(text, separator);
    if (pieces.empty()) return {};
    // A single piece is both first and last: "320" gives 320 twice.
    return {float(numberOf(pieces.front())), float(numberOf(pieces.back()))};
}

std::string md5(std::string_view text) {
    unsigned char digest[EVP_MAX_MD_SIZE];
    unsigned int size = 0;
    EVP_Digest(text.data(), text.size(), digest, &size, EVP_md5(), nullptr);
    // Two digits for each byte keep its leading zero, so the length is the same for every text.
    return fmt::format("{:02x}", fmt::join(std::span(digest, size), ""));
}

int compareVersions(std::string_view left, std::string_view right) {
    auto leftParts = split(left, "."), rightParts = split(right, ".");
    for (size_t i = 0; i < std::max(leftParts.size(), rightParts.size()); ++i) {
        // A missing part counts as 0, so "1.2" equals "1.2.0". As numbers, 10 is above 9, so
        // "1.10" comes after "1.9".
        auto l = i < leftParts.size() ? integerOf(leftParts[i]) : 0;
        auto r = i < rightParts.size() ? integerOf(rightParts[i]) : 0;
        if (l != r) return l < r ? -1 : 1;
    }
    return 0;
}

}  // namespace CCCommonUtils
