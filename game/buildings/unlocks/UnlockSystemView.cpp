/*
 * Shows a popup with a row for each feature that UnlockSystemController holds. Each fill first
 * lets watchVec sort that shared list and then draws from it. As watchVec also marks what is open
 * as seen, a feature stands among the new ones for one fill and falls behind the locked ones at
 * the next.
 */
#include "game/buildings/unlocks/UnlockSystemView.h"

#include "game/base/LocalController.h"
#include "game/buildings/unlocks/UnlockSystemController.h"
#include "game/texts/castle/ResearchScreens.h"
#include "game/ui/lists/ListRows.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/text/RichTexts.h"

using namespace engine;

namespace {

class UnlockSystemCell : public ListRow {
public:
    UnlockSystemCell() { setLayout("gongneng_jiesuo.csb"); }

    void setData(const UnlockSystemInfo* feature) {
        showIcon(m_picture, feature->icon, 110);
        m_title->setString(textFor(feature->title));
        m_description->setString(textFor(feature->introStr));

        auto condition = textFor(feature->unlockStr);
        // Without this a second call on the same cell would leave the rich text of the first in
        // place.
        m_condition->removeAllChildren();
        // For an open feature the label's own text is empty and it only carries the rich text,
        // which repeats the condition and adds in green that the feature is open.
        m_condition->setString(feature->isUnlocked() ? "" : condition);
        if (!feature->isUnlocked()) return;
        auto* text = CCCommonUtils::getRichText(
            fmt::format("{}<a color=\"16,134,88\">{}</a>", condition, textFor(Text::featureIsOpen)), 370, 20, {102, 54, 15, 255},
            {0, 1});
        text->setPosition(0, m_condition->getContentSize().height);
        m_condition->addChild(text);
    }

private:
    void bindLayout(LayoutBinder& layout) override {
        layout.member("Image_3", m_picture);
        layout.member("Text_6", m_title);
        layout.member("Text_5", m_description);
        layout.member("Text_2", m_condition);
    }

    CCSafeObject<Node> m_picture;
    CCSafeObject<Label> m_title, m_description, m_condition;
};

}  // namespace

bool UnlockSystemView::init() {
    if (!setLayout("Popup_information.csb")) return false;
    closeOnTapOutside(findNode("Image_1"));
    m_list = ListView::create(findNode("Panel_1"));
    fillBy(&UnlockSystemView::showFeatures);
    return true;
}

void UnlockSystemView::showFeatures() {
    unlocks().watchVec();
    m_list->show<UnlockSystemCell>(unlocks().features);
}

void UnlockSystemView::bindLayout(LayoutBinder& layout) {
    layout.handler("onCloseClick", this, &UnlockSystemView::closeWithSound);
}
