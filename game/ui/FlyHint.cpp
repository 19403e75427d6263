/*
 * Passes each call on to notBuilt() with a phrase for it, to which create() and show() add the
 * hint's text.
 */
#include "game/ui/FlyHint.h"

#include "game/app/NotBuilt.h"

void FlyHint::show() { notBuilt("show a hint: " + text); }

FlyHint* FlyHint::create(std::string_view, std::string_view, std::string_view text, float, float, bool) {
    return notBuilt(fmt::format("show a hint: {}", text));
}

void FlyHint::setMailId(std::string_view) { notBuilt("open a mail from its hint"); }
void FlyHint::setFontSize(int) { notBuilt("change a hint's letters"); }
