/*
 * Rebuilds a row of page dots centred on the holder's origin.
 */
#include "game/ui/controls/PageDots.h"

#include "game/ui/sheets/CCLoadSprite.h"

void showPageDots(engine::Node* holder, int count, int current) {
    constexpr float step = 30;
    holder->removeAllChildren();
    for (int page = 0; page < count; ++page) {
        auto* dot = CCLoadSprite::createSprite(page == current ? "vip_dian1.png" : "vip_dian.png");
        // Three pages lie at -30, 0 and 30, two at -15 and 15; the float divisor keeps the half
        // step.
        dot->setPositionX(step * (page - (count - 1) / 2.f));
        holder->addChild(dot);
    }
}
