/*
 * Typesets a line as a single run and measures it: the width comes from the typeset block, the
 * height from the font alone.
 */
#include "game/ui/text/TextSize.h"

using namespace engine;

TextBlock setLine(std::string_view line, float fontSize, Direction direction) {
    TextRun run{line, {&Fonts::shared().get(writtenFont), fontSize}};
    TextBlock block;
    block.set({&run, 1}, {.direction = direction, .keepsBlanks = true});
    return block;
}

Size textSize(std::string_view line, float fontSize) {
    const Font& font = Fonts::shared().get(writtenFont);
    return {setLine(line, fontSize).size().width, (font.ascent + font.descent) * fontSize};
}
