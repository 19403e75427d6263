/*
 * Lists who is blocked from the alliance's board, players on one tab and alliances on the other,
 * and lifts a block from its row. One request fills m_blocks, and both tabs are filtered from it,
 * so changing tabs asks the server nothing. A row does not know the view: once the server has
 * answered its removal, it posts the block's id, and the view, which observes that news, drops the
 * entry and builds the rows anew.
 */
#include "game/alliance/settings/AllianceUnlockView.h"

#include "game/alliance/AllianceFlagPar.h"
#include "game/alliance/commands/HomeCommands.h"
#include "game/alliance/News.h"
#include "game/alliance/OwnAlliance.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/common/texts/NameTexts.h"
#include "game/models/alliance/AllianceInfo.h"
#include "game/models/Fields.h"
#include "game/net/SendAndThen.h"
#include "game/net/Waiting.h"
#include "game/texts/alliance/AllianceEconomy.h"
#include "game/texts/alliance/AllianceHome.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/text/FittedText.h"

using namespace engine;

namespace {

class AllianceUnlockCell : public ListRow {
public:
    AllianceUnlockCell() { setLayout("AllianceUnlockCell"); }

    void setData(const AllianceShieldInfo& block) {
        constexpr float size = 80;
        m_uuid = block.uuid;
        bool isAlliance = block.type == AllianceShieldInfo::Alliance;
        // What the icon means depends on the type: a flag's name for an alliance, a portrait for a
        // player, who also needs uid and picVer. An alliance "Wolves" with the abbreviation "WLF"
        // is shown as "(WLF) Wolves".
        if (isAlliance) showAllianceFlag(m_picContainer, AllianceInfo::flagPicture(block.icon), size);
        else showPortrait(m_picContainer, block.uid, block.icon, block.picVer, size);
        showFitted(m_nameText, isAlliance ? "(" + block.abbr + ") " + block.name : nameWithAlliance(block.abbr, block.name));
    }

private:
    void bindLayout(LayoutBinder& layout) override {
        layout.members(BY_NAME(m_picContainer, m_nameText));
        layout.handler("onUnBlockClick", this, &AllianceUnlockCell::onUnBlockClick);
    }

    void onUnBlockClick() {
        Waiting waiting;
        // The answer's handler holds a copy of the id and not the row, since the list may have
        // replaced its rows by the time the answer comes.
        sendAndThen(new AllianceCommentShieldRemove(m_uuid),
                    [uuid = m_uuid](Dictionary*) { post(News::boardWriterUnblocked, TextValue::create(uuid)); });
    }

    std::string m_uuid;
    CCSafeObject<Node> m_picContainer;
    CCSafeObject<Label> m_nameText;
};

}  // namespace

bool AllianceUnlockView::init() {
    if (!setLayout("AllianceUnlockView")) return false;
    setTitleName(textFor(Text::blockedBoardWriters));
    m_list = ListView::create(m_container);
    // The list takes the tip as its note for when it is empty; getShowData() words it for the
    // chosen tab.
    m_list->setEmptyNote(m_tip);
    m_tabs.bind(this, {m_tab1, m_tab2}, [this](int) {
        getShowData();
        m_list->scrollToStart();
    });
    m_tabs.mark(0);
    fillBy(&AllianceUnlockView::askForBlocks);
    observe(News::boardWriterUnblocked, &AllianceUnlockView::refreshView);
    return true;
}

void AllianceUnlockView::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_tab1, m_tab2, m_container, m_tip)); }

void AllianceUnlockView::askForBlocks() {
    // The rank is checked at each request, before anything is sent, and a player who is no longer
    // an officer is taken out of the view.
    if (!isAllianceOfficer()) return leaveView(this);  // the player has lost his rank
    sendAndWait(new AllianceCommentShieldList, this, this, &AllianceUnlockView::getServerData);
}

void AllianceUnlockView::getServerData(NetResult* result) {
    // Each answer brings the whole list, so the old entries go first; otherwise a second answer
    // would list them twice.
    m_blocks.clear();
    for (auto* entry : recordsOf(result->getParams()->array("list"))) {
        auto& block = m_blocks.emplace_back();
        readAll(entry, {{"uuid", block.uuid},
                        {"type", block.type},
                        {"uid", block.uid},
                        {"allianceId", block.allianceId},
                        {"name", block.name},
                        {"abbr", block.abbr},
                        {"icon", block.icon},
                        {"picVer", block.picVer}});
    }
    getShowData();
}

void AllianceUnlockView::getShowData() {
    bool showsPlayers = m_tabs.selected() == 0;
    ListRows rows;
    // The selected tab decides which type passes. An entry whose type is neither 1 nor 2, such as
    // one left at the default 0, appears on neither tab.
    for (auto& block : m_blocks)
        if (block.type == (showsPlayers ? AllianceShieldInfo::Player : AllianceShieldInfo::Alliance))
            rows.add<AllianceUnlockCell>(block);
    m_list->show(std::move(rows));
    m_tip->setString(textFor(showsPlayers ? Text::boardBlocksNoPlayer : Text::boardBlocksNoAlliance));
}

void AllianceUnlockView::refreshView(const std::string& uuid) {
    // An id that is not in the list removes nothing, and the end check keeps erase() from being
    // given end(). The rows are rebuilt in both cases.
    if (auto block = std::ranges::find(m_blocks, uuid, &AllianceShieldInfo::uuid); block != m_blocks.end()) m_blocks.erase(block);
    getShowData();
}
