/*
 * Shows the calls for help that are open in the player's alliance and sends his answers to the
 * server. `fetchHelps` asks for the whole list, `updateData` stores it in `m_helps`, and
 * `showHelps` makes rows of it; between fetches, three kinds of news change the same list. A row's
 * button leads through `help` to the server, and its success comes back as the news that the call
 * has ended. Whatever changes `m_helps` must call `showHelps` afterwards, or rows and button stay
 * as they were.
 */
#include "game/alliance/AllianceHelpView.h"

#include "engine/widgets/ProgressBar.h"
#include "game/alliance/AllianceManager.h"
#include "game/alliance/commands/HelpCommands.h"
#include "game/alliance/HelpCalls.h"
#include "game/alliance/News.h"
#include "game/alliance/OwnAlliance.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/FigureTexts.h"
#include "game/common/Percent.h"
#include "game/models/lord/PlayerInfo.h"
#include "game/models/State.h"
#include "game/net/NetController.h"
#include "game/net/SendAndThen.h"
#include "game/texts/alliance/AllianceEconomy.h"
#include "game/texts/alliance/AllianceHome.h"
#include "game/ui/animations/Torches.h"
#include "game/ui/dialogs/Support.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/ui/text/FittedText.h"

using namespace engine;

namespace {

// A row keeps the call's id instead of a pointer to its record, because the vector behind the list
// is cleared and rearranged while rows are on the screen.
class AllianceHelpViewCell : public ListRow {
public:
    AllianceHelpViewCell() { setLayout("AllianceHelpViewCell"); }

    void setData(const AllianceHelp& help, AllianceHelpView* view) {
        m_view = view;
        m_helpId = help.helpId;
        showPortrait(m_picNode, help.senderId, help.pic, help.picVer, 95);
        showFitted(m_nameLabel, help.name);
        m_descTxt->setString(help.getText());
        m_progressTxt->setString(textFor(Text::allianceHelpProgress) + " " + shareText(help.currentHelp, help.amount));
        m_progress->setPercent(percentOf(help.currentHelp, help.amount));
        m_helpBtn->setVisible(help.canBeHelped());
    }

private:
    void bindLayout(LayoutBinder& layout) override {
        layout.members(BY_NAME(m_picNode, m_nameLabel, m_descTxt, m_progress, m_progressTxt, m_helpBtn));
        layout.handler("onHelpClick", this, &AllianceHelpViewCell::onHelpClick);
    }

    void onHelpClick() { m_view->help(m_helpId); }

    AllianceHelpView* m_view = nullptr;
    std::string m_helpId;
    CCSafeObject<Node> m_picNode;
    CCSafeObject<Label> m_nameLabel, m_descTxt, m_progressTxt;
    CCSafeObject<ProgressBar> m_progress;
    CCSafeObject<ControlButton> m_helpBtn;
};

}  // namespace

// The order matters: the layout fills the members that the list is built on, and the list must
// exist before a reply or a piece of news reaches `showHelps`. Without its layout the view gives
// up before it touches any of them.
bool AllianceHelpView::init() {
    if (!setLayout("AllianceHelpView")) return false;
    setTitleName(textFor(Text::allianceHelp));
    lightLivelyTorches({m_fireNode1, m_fireNode2});
    m_list = ListView::create(m_infoList);
    m_list->setEmptyNote(m_tipTxt);
    fillBy(&AllianceHelpView::fetchHelps);
    observe(News::helpCalled, &AllianceHelpView::addOneHelp);
    observe(News::helpCallEnded, &AllianceHelpView::removeOneHelp);
    observe(News::helpGiven, &AllianceHelpView::updateHelpData);
    return true;
}

void AllianceHelpView::bindLayout(LayoutBinder& layout) {
    MembersOnlyView::bindLayout(layout);
    layout.members(BY_NAME(m_infoList, m_tipTxt, m_helpAll, m_fireNode1, m_fireNode2));
    layout.handler("onClickHellpAll", this, &AllianceHelpView::onClickHellpAll);
    layout.handler("onHelpBtnClick", this, &AllianceHelpView::onHelpBtnClick);
}

/// Helps an ally. If the server turns that down, the call has most likely ended, so the list is fetched again.
void AllianceHelpView::help(const std::string& helpId) {
    auto* command = new AllianceRenderHelpCommand(helpId);
    command->setFailCallback(Callback::create(this, &AllianceHelpView::fetchHelps));
    // The id is copied into the callback: the argument refers to the row's own string, which may
    // hold another call by the time the reply comes.
    sendAndWait(command, this, [this, helpId](Object*) {
        helpCalls().answer(helpId);
        // What has left the list meanwhile was counted by the news of its end.
        bool isListed = std::ranges::count(m_helps, helpId, &AllianceHelp::helpId) > 0;
        // Lowered by hand only if the transport does not count "helpcount" itself; otherwise one
        // answer would be taken off twice. With 5 open calls, 4 remain.
        if (isListed && !transport().isCounted("helpcount")) setHelpCount(ownAlliance().helpcount - 1);
        // This news has `removeOneHelp` take the row away, so the test for a listed call has to
        // come before it.
        post(News::helpCallEnded, TextValue::create(helpId));
    });
}

void AllianceHelpView::fetchHelps() {
    if (!admit(player().isInAlliance())) return;
    auto* command = new AllianceShowHelpCommand;
    command->waitOver(m_infoList);
    sendAndHear(command, this, &AllianceHelpView::updateData);
}

// Replaces the whole list by the server's. A failed or malformed reply leaves the former list and
// count standing.
void AllianceHelpView::updateData(NetResult* result) {
    auto* calls = dynamic_cast<Array*>(result->getData());
    if (!player().isInAlliance() || !result->isSuccess() || !calls) return;  // only an answer can say that nobody needs help
    m_helps.clear();
    for (auto* call : recordsOf(calls)) add(AllianceHelp(call));
    // The count is taken anew from the list, without the player's own calls: 2 of his and 3 of his
    // allies give 3.
    setHelpCount(int(std::ranges::count_if(m_helps, &AllianceHelp::canBeHelped)));
    showHelps();
}

void AllianceHelpView::addOneHelp(const Dictionary& call) {
    AllianceHelp help(&call);
    // The pushed record's own "stats" is overwritten: 1 for another member's call, which can be
    // helped, and 0 for the player's own.
    help.stats = help.senderId != player().uid;
    add(help);
    showHelps();
}

/// Removes a call that has ended. This view names it by its id; a push brings its record.
void AllianceHelpView::removeOneHelp(Object* ended) {
    std::string helpId;
    if (auto* call = dynamic_cast<Dictionary*>(ended)) helpId = call->text("helpId");
    else if (auto* id = dynamic_cast<Value*>(ended)) id->copyTo(helpId);
    // An own call with this id stays, since it cannot be helped from here; `updateHelpData`
    // removes it once its count is full.
    std::erase_if(m_helps, [&](auto& help) { return help.helpId == helpId && help.canBeHelped(); });
    showHelps();
}

void AllianceHelpView::updateHelpData(const Dictionary& progress) {
    auto help = std::ranges::find(m_helps, progress.text("helpId"), &AllianceHelp::helpId);
    if (help == m_helps.end()) return;
    int count = progress.integer("nowCount");
    // A call goes when the message says it is full, or when an ally's reaches the amount known
    // here. Take an amount of 10: 10 of 10 removes any call, while 10 of 12 removes an ally's and
    // leaves an own one with its former count.
    if (count == progress.integer("maxCount") || (count >= help->amount && help->canBeHelped())) m_helps.erase(help);
    else if (count < help->amount) help->currentHelp = count;
    showHelps();
}

// Own calls go to the front, the latest first, and allies' to the end in the order they came. Ally
// A, own B, own C and ally D end up as C, B, A, D.
void AllianceHelpView::add(const AllianceHelp& help) {
    m_helps.insert(help.canBeHelped() ? m_helps.end() : m_helps.begin(), help);
}

void AllianceHelpView::showHelps() {
    m_list->show<AllianceHelpViewCell>(m_helps, this);
    // Own calls alone leave the button disabled, as there is nobody to help.
    m_helpAll->setEnabled(std::ranges::any_of(m_helps, &AllianceHelp::canBeHelped));
}

// Clears the allies' calls from the screen before the server has answered. If it refuses, the
// callback fetches the list again and so brings back those still open.
void AllianceHelpView::onClickHellpAll() {
    std::erase_if(m_helps, std::mem_fn(&AllianceHelp::canBeHelped));
    showHelps();
    alliances().sendHelpAllToServer(Callback::create(this, &AllianceHelpView::fetchHelps));
    playSoundEffect("currency");
}

void AllianceHelpView::onHelpBtnClick() { CCCommonUtils::showHelpShiftSingleFAQ(HelpTopic::AllianceHelp); }
