#include "game/ui/text/TextSize.h"

#include "engine/draw/text/Fonts.h"

#include <utf8.h>

using namespace engine;

Size textSize(std::string_view line, float fontSize) {
    Font& font = Fonts::shared().get(writtenFont);
    return {font.widthOf(utf8::utf8to32(utf8::replace_invalid(line))) * fontSize, (font.ascent + font.descent) * fontSize};
}
