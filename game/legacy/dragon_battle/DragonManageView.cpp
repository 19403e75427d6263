/*
 * Lists the alliance's members, each with a button that moves them into or out of the battle team.
 * init() shows placeholders, then fetchTeam() asks for the team and getData() puts in the real
 * rows and the count. A press is handled inside the row, which sends the new state and updates the
 * member's dictionary once the server accepts. Those dictionaries hold who fights, and the rows
 * are drawn from them.
 */
#include "game/legacy/dragon_battle/DragonManageView.h"

#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/legacy/dragon_battle/DragonBattleCommands.h"
#include "game/net/SendAndThen.h"
#include "game/texts/legacy/DragonBattle.h"
#include "game/ui/text/FittedText.h"

using namespace engine;

namespace {

class DragonMemberCell : public ListRow {
public:
    DragonMemberCell() { setLayout("DragonMemberCell"); }
    void setData(Dictionary* member) {
        m_member = member;
        m_txt1->setString(CC_ITOA(member->integer("rank")));
        showFitted(m_txt2, member->text("name"));
        m_txt3->setString(CC_CMDITOAD(member->number("power")));
        // The title names what a press will do, not the present state: a member with a fight of 1
        // gets the text for taking out.
        m_battleBtn->setTitle(textFor(member->integer("fight") != 0 ? Text::dragonTeamTakeOut : Text::dragonTeamPutIn));
    }

private:
    void bindLayout(LayoutBinder& layout) override {
        layout.members(BY_NAME(m_txt1, m_txt2, m_txt3, m_battleBtn));
        layout.handler("onClickBatlle", this, &DragonMemberCell::onClickBatlle);
    }

    void onClickBatlle() {
        auto uid = m_member->text("uid");
        // A placeholder has no uid, so pressing its button sends nothing.
        if (uid.empty()) return;
        // Asks for the opposite of the present state, so a fight of 0 is sent as 1. The lambda
        // keeps this value, as the reply is read only for its code.
        bool fights = m_member->integer("fight") == 0;
        auto* command = new DragonBattleAlliancePlayCommand(uid, fights);
        command->waitOver(m_battleBtn);
        // The row may show another member by the time of the reply.
        sendAndThen(command, [row = Ref(this), member = m_member, fights](Dictionary* reply) {
            if (!reply->has("code") || reply->integer("code") != 0) return;
            // If the row has passed from member A to member B, A's dictionary gets the new state
            // and the row is drawn again from B's.
            member->set("fight", int(fights));
            row->setData(row->m_member);
        });
    }

    CCSafeObject<Dictionary> m_member;
    CCSafeObject<Label> m_txt1, m_txt2, m_txt3;
    CCSafeObject<ControlButton> m_battleBtn;
};

}  // namespace

bool DragonManageView::init() {
    constexpr int placeholders = 3;
    if (!setLayout("DragonManageView")) return false;
    setTitleName(textFor(Text::dragonTeamManagement));
    // These figures stand until getData() puts in the server's; the minimum below them stays as it
    // is.
    m_txt1->setString(textFor(Text::dragonTeamSize, "3", "5"));
    m_txt2->setString(textFor(Text::dragonTeamMinimum, "3"));
    m_list = ListView::create(m_infoList);
    // The one empty dictionary is created once and shared by all three rows. That works because a
    // press returns before it would write to it.
    m_list->show<DragonMemberCell>(std::vector(placeholders, Dictionary::create()));
    fillBy(&DragonManageView::fetchTeam);
    return true;
}

void DragonManageView::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_txt1, m_txt2, m_infoList)); }

void DragonManageView::fetchTeam() {
    sendAndWait(new DragonBattleAllianceInfoCommand, m_infoList, this, &DragonManageView::getData);
}

void DragonManageView::getData(NetResult* result) {
    auto* team = result->getParams();
    // Without a list in the reply the present rows stay, but the count is still set.
    if (auto* members = team->as<Array>("list")) m_list->show<DragonMemberCell>(members);
    m_txt1->setString(textFor(Text::dragonTeamSize, CC_ITOA(team->integer("fightNum")), CC_ITOA(team->integer("maxFightNum"))));
}
