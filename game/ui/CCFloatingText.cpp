/*
 * Passes each call on to notBuilt() with a phrase for it; create() adds the text and ignores the
 * size.
 */
#include "game/ui/CCFloatingText.h"

#include "game/app/NotBuilt.h"

CCFloatingText* CCFloatingText::create(std::string_view text, int) { return notBuilt(fmt::format("let a text rise: {}", text)); }
void CCFloatingText::setFloatingType(FloatingTypeEnum) { notBuilt("choose how a text rises"); }
void CCFloatingText::startAnimation() { notBuilt("let a text rise"); }
