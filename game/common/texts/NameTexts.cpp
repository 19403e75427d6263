#include "game/common/texts/NameTexts.h"

#include "game/base/text/Utf8Utils.h"

std::string nameWithAlliance(std::string_view abbreviation, std::string_view name) {
    return abbreviation.empty() ? std::string(name) : fmt::format("({}){}", abbreviation, name);
}

std::string shortened(std::string_view text, int mostCharacters) {
    return Utf8Utils::strlen(text) <= mostCharacters ? std::string(text) : Utf8Utils::utf8sub(text, 0, mostCharacters) + "...";
}
