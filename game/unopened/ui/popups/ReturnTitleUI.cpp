/*
 * Loads the title bar from its layout, fills in what the caller gives, and sets it against the top
 * edge of the window.
 */
#include "game/unopened/ui/popups/ReturnTitleUI.h"

#include "engine/base/Log.h"
#include "engine/draw/Sprite.h"
#include "engine/widgets/Label.h"
#include "game/base/WindowSize.h"
#include "game/ui/layout/Layouts.h"

using namespace engine;

Node* ReturnTitleUI::create(std::string_view title, Texture* picture, Widget::TouchHandler onBack) {
    auto* bar = CCCommonUtils::createNode("commonTitle.csb");
    if (!bar) return nullptr;
    auto* shown = bar->find<Sprite>("pic");
    if (picture && shown) shown->setTexture(picture);
    auto* label = bar->find<Label>("title");
    if (!title.empty() && label) label->setString(title);
    auto* back = bar->find<Widget>("backBtn");
    if (expect(back, "a button that leads back")) back->setTouchHandler(std::move(onBack));

    auto* background = bar->findNode("dikuang_title");
    // Without a background there is no size to go by, so the bar keeps the layout's place.
    if (!expect(background, "a background for the title")) return bar;
    Size size = background->getContentSize();
    // The height counts with its scale: in a window 1000 high, a background of 80 scaled by 1.5
    // puts the bar at 940.
    bar->setPosition(size.width / 2, windowSize().height - size.height * background->getScaleY() / 2);
    bar->setContentSize(size);
    return bar;
}
