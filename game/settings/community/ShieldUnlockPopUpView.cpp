/*
 * Lists the blocked players and lets each be unblocked from his row. The list lives in
 * chatShieldInfo, not in the view: fill() draws it or asks for it, and News::blockedChanged has
 * refreshView() draw it again.
 */
#include "game/settings/community/ShieldUnlockPopUpView.h"

#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/chat/ModerationCommands.h"
#include "game/chat/News.h"
#include "game/common/texts/NameTexts.h"
#include "game/models/mail/ChatShieldInfo.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/texts/lord/Community.h"
#include "game/ui/lists/TextRow.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/text/FittedText.h"

using namespace engine;

namespace {

class ShieldUnlockCellView : public ListRow {
public:
    ShieldUnlockCellView() { setLayout("ShieldUnlockCellBG"); }

    void setData(const ShieldInfo* blocked) {
        // Copied because the button is tapped long after setData() has returned; the row keeps no
        // pointer to the record.
        m_uuid = blocked->uuid;
        showPortrait(m_picContainer, blocked->uid, blocked->pic, blocked->picVer, 81);
        showFitted(m_nameText, nameWithAlliance(blocked->abbr, blocked->name));
        m_power->setString(CC_CMDITOA(blocked->power));
    }

private:
    void bindLayout(LayoutBinder& layout) override {
        layout.members(BY_NAME(m_picContainer, m_nameText, m_power));
        layout.handler("onUnBlockClick", this, &ShieldUnlockCellView::onUnBlockClick);
    }

    // The row does not remove itself; it goes when the news of a changed list redraws the view.
    void onUnBlockClick() { sendAndWait(new ChatUnLockCommand(m_uuid)); }

    std::string m_uuid;
    CCSafeObject<Node> m_picContainer;
    CCSafeObject<Label> m_nameText, m_power;
};

}  // namespace

bool ShieldUnlockPopUpView::init() {
    if (!SettingsList::init(Text::blockedPlayers)) return false;
    fillBy(&ShieldUnlockPopUpView::fill);
    observe(News::blockedChanged, &ShieldUnlockPopUpView::refreshView);
    return true;
}

void ShieldUnlockPopUpView::fill() {
    // Until the list is loaded nothing is drawn, so an empty list that has merely not arrived is
    // not shown here as "nobody is blocked".
    if (state().chatShieldInfo.loaded) refreshView();
    else (new ChatLockInfoCommand())->sendAndRelease();
}

void ShieldUnlockPopUpView::refreshView() {
    auto& blocked = state().chatShieldInfo.list;
    if (blocked.empty()) m_list->show<TextRow>(std::array{textFor(Text::nobodyIsBlocked)}, TextRow::Plain);
    else m_list->show<ShieldUnlockCellView>(blocked);
}
