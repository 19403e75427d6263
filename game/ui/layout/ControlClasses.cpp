#include "game/ui/layout/ControlClasses.h"

#include "engine/layout/Layout.h"
#include "game/ui/controls/ButtonNode.h"
#include "game/ui/controls/CCSliderBar.h"
#include "game/ui/controls/CCStarBar.h"
#include "game/ui/controls/CheckBoxZem.h"
#include "game/ui/lists/CCMultiColTableView.h"
#include "game/ui/popups/PopupBaseView.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/ui/text/CCEditText.h"
#include "game/ui/text/CCLabelQoBMFont.h"
#include "game/ui/text/InputFieldMultiLine.h"

using namespace engine;

namespace {

constexpr const char* textFrame = "UI_Alliance_TextBox.png";

Node* createSliderBar() {
    auto picture = [](const char* name) { return CCLoadSprite::createSprite(name); };
    return CCSliderBar::createSlider(CCLoadSprite::createScale9Sprite("huadongtiao_di.png"), picture("huadongtiao_small.png"),
                                     picture("btn_huadongtiao.png"), picture("btn_huadongtiao.png"));
}

void closePopupAround(Node* node) {
    for (; node; node = node->getParent())
        if (auto* popup = dynamic_cast<PopupBaseView*>(node)) return popup->closeSelf();
}

Node* createCloseButton() {
    auto* button = ControlButton::create();
    button->addHandler(ControlEvent::TouchUpInside, button, [button](Object*, ControlEvent) { closePopupAround(button); });
    return button;
}

}  // namespace

void registerControlClasses() {
    registerLayoutClass("CCMultiColTableView", [] { return CCMultiColTableView::create(nullptr, {}); });
    registerLayoutClass("InputFieldMultiLine", [] { return InputFieldMultiLine::create({}, textFrame, 24); });
    registerLayoutClass("CCEditText", [] { return CCEditText::create({}, textFrame, true); });
    registerLayoutClass("CCEditLabel", [] { return CCEditLabel::create({}, InputMode::Any); });
    registerLayoutClass("CCLabelQoBMFont", [] { return CCLabelQoBMFont::create(); });
    registerLayoutClass("CheckBoxZem", [] { return CheckBoxZem::create(false, "btn_small_blue.png"); });
    registerLayoutClass("CCSliderBar", createSliderBar);
    registerLayoutClass("CloseButton", createCloseButton);
    registerLayoutClass("CCStarBar", [] { return CCStarBar::createStarBar(5); });
    registerLayoutClass("ButtonNode", [] { return ButtonNode::create({}); });
}
