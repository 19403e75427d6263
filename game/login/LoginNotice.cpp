/*
 * Splits a notice text into its parts and shows it as a node that swallows touches, with one to
 * three buttons. The constructor parses the text once, puts the body in the place of the layout's
 * own label, then arranges the buttons by which parts are filled. If the layout can't be created,
 * the node stays empty and `onNext` is never run.
 */
#include "game/login/LoginNotice.h"

#include "engine/input/EventDispatcher.h"
#include "engine/widgets/ControlButton.h"
#include "engine/widgets/Label.h"
#include "game/base/java/CCDevice.h"
#include "game/base/LocalController.h"
#include "game/base/text/Strings.h"
#include "game/settings/community/QQGroupJoinView.h"
#include "game/texts/Login.h"
#include "game/ui/layout/Layouts.h"
#include "game/ui/text/ScrollingText.h"

using namespace engine;

NoticeText::NoticeText(std::string_view notice) {
    auto fields = CCCommonUtils::split(notice, "|");
    body = fields.front();
    if (fields.size() < 2 || fields.size() > 3) return;
    // Of two fields, the second is a group if it holds a semicolon, else a link: "Hi|g1;Fans;k9"
    // gives group "g1", key "k9" and no link.
    bool hasGroup = fields.size() == 3 || fields[1].find(';') != std::string::npos;
    if (hasGroup) {
        auto parts = CCCommonUtils::split(fields[1], ";");
        // Pads a short group field with empty strings, so that `parts[2]` exists even for
        // "g1;Fans".
        parts.resize(3);
        group = parts[0];
        groupKey = parts[2];
    }
    if (fields.size() == 3 || !hasGroup) link = fields.back();
}

LoginNotice::LoginNotice(std::string_view text, std::string_view buttonTitle, Callback* onNext) {
    auto* layout = CCCommonUtils::createNode("Notice.csb");
    if (!layout) return;
    addChild(layout);
    auto* touches = TouchListener::createSwallowing();  // the gate may stand open behind it
    touches->onBegan = [](Touch*) { return true; };
    EventDispatcher::shared().addListener(touches, this);
    NoticeText notice(text);
    showBody(notice.body);
    placeButtons(notice);
    if (auto* title = find<Label>("Text_3")) title->setString(buttonTitle);
    if (auto* title = find<Label>("Text_3_0")) title->setString(textFor(Text::noticeJoinUs));
    // The handler holds its own reference to `onNext`, which must not be null. It runs before the
    // removal, since removing the node may destroy the handler with all it has captured.
    onTap("Button_1", [this, next = Ref<Callback>(onNext)] {
        next->run();
        removeFromParent();
    });
    // The notice is captured by copy here and below, as the local one ends with the constructor.
    onTap("Button_1_0", [notice] { QQGroupJoinView::join(notice.groupKey); });
    onTap("Button_1_0_0", [notice] { CCDevice::openURL(notice.link); });
}

/// Shows the text in the place and the style of the layout's label. A long one is scrolled.
void LoginNotice::showBody(std::string_view body) {
    auto* pattern = find<Label>("Text_2");
    if (!pattern) return;
    auto size = pattern->getContentSize();
    auto* label = Label::create(body, pattern->getFont(), pattern->getFontSize());
    label->setColor(pattern->getColor());
    label->setLineHeight(pattern->getFontSize() + 10);

    auto* place = make<Node>();
    place->setContentSize(size);
    // With a zero anchor at the origin of the pattern's bounding box, the place begins where the
    // label did, whatever the label's own anchor.
    place->setAnchorPoint({});
    place->setPosition(pattern->getBoundingBox().origin);
    pattern->getParent()->addChild(place);
    showScrollingText(place, label);
    pattern->setVisible(false);
}

void LoginNotice::placeButtons(const NoticeText& notice) {
    Node *next = findNode("Node_1"), *group = findNode("Node_2"), *link = findNode("Node_3");
    if (!next || !group || !link) return;
    group->setVisible(!notice.group.empty());
    link->setVisible(!notice.link.empty());
    if (group->isVisible() && link->isVisible()) return;  // as the layout has them
    constexpr float left = 235, middle = 320, right = 405;
    // With one extra button, it goes to 235 and this one to 405; alone, this one stands between
    // them at 320. Both others may then be set to the left, since at most one of them is visible.
    next->setPositionX(group->isVisible() || link->isVisible() ? right : middle);
    group->setPositionX(left);
    link->setPositionX(left);
}

void LoginNotice::onTap(std::string_view button, std::function<void()> function) {
    if (auto* control = find<Control>(button))
        control->addHandler(ControlEvent::TouchUpInside, this, [function](Object*, ControlEvent) { function(); });
}
