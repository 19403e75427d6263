/*
 * Fills a small popup about a coming war with a picture, a title and a description, which the two
 * create functions choose. The description goes in as a paragraph row of a list, and a tap outside
 * the panel closes the popup as its close button does.
 */
#include "game/world/throne/WarNoticeInfoView.h"

#include "game/base/LocalController.h"
#include "game/texts/world/Wars.h"
#include "game/ui/dialogs/Support.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/lists/ParchmentRows.h"
#include "game/ui/pictures/Icons.h"

using namespace engine;

void showWarHelp() { CCCommonUtils::showHelpShiftFAQ(HelpTopic::Kingdom); }

bool WarNoticeInfoView::init(std::string_view picture, std::string_view titleKey, std::string_view textKey) {
    if (!setLayout("WarNoticeInfo")) return false;
    showIcon(m_picture, picture, 100);
    m_titleLabel->setString(textFor(titleKey));
    auto* text = ListView::create(m_listNode);
    text->setBoard(m_touchNode);
    text->show<ParagraphRow>(std::array{textFor(textKey)});
    closeOnTapOutside(m_touchNode);
    return true;
}

void WarNoticeInfoView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_touchNode, m_titleLabel, m_listNode, m_picture));
    layout.handler("Btnwangchengno", this, &WarNoticeInfoView::onCloseClick);
    layout.handler("onClickHelpBtn", this, &WarNoticeInfoView::onClickHelpBtn);
}

TrebuchetView* TrebuchetView::create(const ZodiacActivityBuildInfo& building) {
    // The server need not give a trebuchet a number, and thus a name.
    if (building.name.empty())
        return makeInitialised<TrebuchetView>("icon_trebuchet.png", Text::throneTrebuchet, Text::trebuchetDescription);
    // Name and description go in as text keys, not as finished text, because init looks both up
    // through textFor.
    return makeInitialised<TrebuchetView>("icon_castle.png", building.name, building.dec);
}
