/*
 * Lists the battle times and signs the alliance up for the one that is tapped. Placeholder rooms
 * fill the list until getData() puts those of the reply in their place. A tap runs askToSignUp(),
 * then confirmFun() when the player agrees, then successCallBack() with the server's reply, and
 * the room's index is handed along the whole way. A success goes into the shared DragonBattleState
 * and into m_signedRoom, which marks the row.
 */
#include "game/legacy/dragon_battle/DragonBattleWarListView.h"

#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/TimeTexts.h"
#include "game/events/ActivityController.h"
#include "game/events/model/DragonBattleState.h"
#include "game/legacy/dragon_battle/DragonBattleCommands.h"
#include "game/legacy/dragon_battle/DragonHistoryView.h"
#include "game/legacy/dragon_battle/DragonManageView.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/texts/legacy/DragonBattle.h"
#include "game/ui/dialogs/Support.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/popups/ViewOpening.h"

using namespace engine;

namespace {

class DragonWarCell : public ListRow {
public:
    DragonWarCell() { setLayout("DragonWarCell"); }
    void setData(const Dictionary* room, std::optional<int> signedRoom) {
        // The day comes from the clock and is the same in each row; the room itself supplies only
        // the two times.
        auto today = CCCommonUtils::timeStampToYMD(unixTime());
        m_txt1->setString(fmt::format("{}:     {}      {}", textFor(Text::dragonBattleDate), today,
                                      textFor(Text::dragonBattleFromTo, room->text("beginTime"), room->text("endtime"))));
        m_txt2->setString(textFor(Text::dragonBattleAlliancesCount, CC_ITOA(room->integer("num"))));
        // An empty signedRoom is equal to no number, so before a sign-up no row is marked, not
        // even a room whose index is 0.
        m_signNode->setVisible(signedRoom == room->integer("index"));
    }

private:
    void bindLayout(LayoutBinder& layout) override { layout.members(BY_NAME(m_txt1, m_txt2, m_signNode)); }

    CCSafeObject<Label> m_txt1, m_txt2;
    CCSafeObject<Node> m_signNode;
};

}  // namespace

bool DragonBattleWarListView::init() {
    constexpr int placeholders = 4;
    if (!setLayout("DragonBattleWarListView")) return false;
    setTitleName(textFor(Text::dragonBattle));
    m_list = ListView::create(m_infoList);
    m_list->onRowTap([this](int row) { askToSignUp(row); });
    // These dictionaries are empty, and the missing index is what makes askToSignUp() ignore a tap
    // on them.
    for (int row = 0; row < placeholders; ++row) m_rooms->add(Dictionary::create());
    showRooms();
    fillBy(&DragonBattleWarListView::askForRooms);
    return true;
}

void DragonBattleWarListView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_infoList));
    layout.handler("onClickHelp", this, &DragonBattleWarListView::onClickHelp);
    layout.handler("onManageClick", this, &DragonBattleWarListView::onManageClick);
    layout.handler("onWarRankClick", this, &DragonBattleWarListView::onWarRankClick);
}

void DragonBattleWarListView::askForRooms() {
    sendAndThen(new DragonBattleApplyInfoCommand, this, &DragonBattleWarListView::getData);
}

void DragonBattleWarListView::getData(NetResult* result) {
    // A reply without rooms leaves the present ones in the list.
    if (auto* rooms = result->getParams()->as<Array>("rooms")) m_rooms = rooms;
    showRooms();
}

void DragonBattleWarListView::showRooms() { m_list->show<DragonWarCell>(m_rooms.get(), m_signedRoom); }

// The row is only a position in m_rooms. The number to send is the room's own index, which may
// differ from it.
void DragonBattleWarListView::askToSignUp(int row) {
    auto* room = m_rooms->dictionary(size_t(row));
    if (!room->has("index")) return;
    YesNoDialog::show(textFor(Text::askForDragonBattle, "2", "3"),
                      [self = Ref(this), index = room->integer("index")] { self->confirmFun(index); });
}

void DragonBattleWarListView::confirmFun(int room) {
    auto* command = new DragonBattleApplyCommand(room);
    command->waitOver();
    sendAndThen(command, [self = Ref(this), room](Dictionary* reply) { self->successCallBack(room, *reply); });
}

void DragonBattleWarListView::successCallBack(int room, const Dictionary& reply) {
    // Only a state that is present and 0 counts as success. Testing for the key first keeps a
    // reply without it from passing, whatever integer() gives for a missing key.
    if (!reply.has("state") || reply.integer("state") != 0) return;
    DragonBattleState& battle = events();
    // This stage and the apply state of 1 are the pair that DragonBattleJoinView::showBtn()
    // requires for its info button.
    battle.dragonState = DragonStage::Matched;
    battle.dragonTeamApplyState = 1;
    m_signedRoom = room;
    // Drawing all rows again moves the mark, as setData() compares each room with the one signed
    // room.
    showRooms();
}

void DragonBattleWarListView::onClickHelp() { CCCommonUtils::showHelpShiftSingleFAQ(HelpTopic::DragonBattle); }
void DragonBattleWarListView::onManageClick() { openFullView(DragonManageView::create()); }
void DragonBattleWarListView::onWarRankClick() { openFullView(DragonHistoryView::create()); }
