/*
 * Lists the alliance's past battles and loads them page by page. The first fill and a pull at the
 * end both go through `call`, which lets only one request run at a time. `getServerData` puts the
 * answer into `m_fights` from the place it was asked for and shows the list again, or starts over
 * from the top if the battles have shifted meanwhile. Each row turns one battle into two names, an
 * icon, its age and the outcome for both sides.
 */
#include "game/alliance/war/AllianceWarResultView.h"

#include "game/alliance/AllianceManager.h"
#include "game/alliance/commands/WarCommands.h"
#include "game/alliance/war/WarLooks.h"
#include "game/base/LocalController.h"
#include "game/common/texts/AgeText.h"
#include "game/common/texts/Names.h"
#include "game/common/texts/NameTexts.h"
#include "game/models/State.h"
#include "game/net/NetResult.h"
#include "game/net/SendAndThen.h"
#include "game/texts/alliance/AllianceWar.h"
#include "game/ui/lists/ListRows.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/text/FittedText.h"
#include "game/ui/text/TextColors.h"

using namespace engine;

namespace {

class AllianceWarResultCell : public ListRow {
public:
    AllianceWarResultCell() { setLayout("AllianceWarResultCell"); }

    void setData(const AllianceFightInfo* fight) {
        // A monster attacks in a siege and defends as a boss, so its name replaces a lord's on one
        // side or the other. In the other kinds both sides are lords.
        auto monster = CCCommonUtils::getNameById(fight->monsterId);
        showFitted(m_attTxt,
                   fight->type == AllianceFightInfo::Siege ? monster : nameWithAlliance(fight->attAsn, fight->attackName));
        showFitted(m_defTxt, fight->type == AllianceFightInfo::Boss ? monster : nameWithAlliance(fight->defAsn, fight->defName));
        showIcon(m_iconNode, iconOf(fight->type), 75);
        // The battle's time is brought from milliseconds to seconds and to the game's clock before
        // the age is taken.
        m_timeTxt->setString(textOfAge(gameTime() - state().changeTime(int64_t(fight->time / 1000))));
        showOutcome(*fight);
    }

private:
    void bindLayout(LayoutBinder& layout) override {
        layout.members(BY_NAME(m_winNode, m_lostNode, m_iconNode, m_attTxt, m_resultTxt1, m_defTxt, m_resultTxt2, m_timeTxt));
    }

    static const char* iconOf(int kind) {
        switch (kind) {
            case AllianceFightInfo::Siege: return "tile_pop_icon21.png";
            case AllianceFightInfo::Boss: return "scws.png";
            case AllianceFightInfo::Rally: return "tile_pop_icon7.png";
            default: return "tile_pop_icon4.png";
        }
    }

    void showOutcome(const AllianceFightInfo& fight) {
        bool isWon = fight.win == (fight.selfIsAtt ? AllianceFightInfo::Attacker : AllianceFightInfo::Defender);
        // True as well when both are false: if we defended and lost, the attacker has won. The two
        // result texts go by attacker and defender, the win and lost nodes by our own side.
        bool hasAttackerWon = isWon == fight.selfIsAtt;
        m_winNode->setVisible(isWon);
        m_lostNode->setVisible(!isWon);
        m_resultTxt1->setString(textFor(hasAttackerWon ? Text::bulletinVictory : Text::bulletinDefeat));
        m_resultTxt2->setString(textFor(hasAttackerWon ? Text::bulletinDefeat : Text::bulletinVictory));
        for (auto& label : {m_resultTxt1, m_resultTxt2, m_attTxt, m_defTxt, m_timeTxt})
            label->setColor(isWon ? inkColor : Color3{59, 31, 8});
    }

    WarLooks::WarSheets m_sheets;
    CCSafeObject<Node> m_winNode, m_lostNode, m_iconNode;
    CCSafeObject<Label> m_attTxt, m_resultTxt1, m_defTxt, m_resultTxt2, m_timeTxt;
};

std::vector<CCSafeObject<AllianceFightInfo>> fightsIn(const Array& lines) {
    std::vector<CCSafeObject<AllianceFightInfo>> fights;
    // Empty lines are skipped, so there may be fewer battles than lines.
    for (size_t i = 0; i < lines.size(); ++i)
        if (auto line = lines.text(i); !line.empty()) fights.emplace_back(make<AllianceFightInfo>())->parseInfo(line);
    return fights;
}

}  // namespace

bool AllianceWarResultView::init() {
    if (!setLayout("AllianceWarResultView")) return false;
    setTitleName(textFor(Text::battleBulletin));
    alliances().closeWithMembership(this);
    m_list = ListView::create(m_infoList);
    m_list->setEmptyNote(m_tip);
    m_list->onPullAtEnd([this] {
        // With ten battles or fewer a pull asks for nothing, and from 500 on the list stops
        // growing. From 11 to 499 it asks for another page.
        constexpr size_t surelyAll = 10, mostFights = 500;
        if (m_fights.size() > surelyAll && m_fights.size() < mostFights) callMore();
    });
    fillBy(&AllianceWarResultView::callShown);
    return true;
}

void AllianceWarResultView::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_infoList, m_tip)); }

/// Asks anew for as many battles as the player has pulled up so far.
void AllianceWarResultView::callShown() { call(0, std::max(int(m_fights.size()), AllianceFightBulletinCommand::pageSize)); }
void AllianceWarResultView::callMore() { call(int(m_fights.size()), AllianceFightBulletinCommand::pageSize); }

void AllianceWarResultView::call(int start, int count) {
    // Tests and sets the flag in one step. A call made while another runs is dropped, not kept for
    // later.
    if (std::exchange(m_isAsking, true)) return;
    auto* command = new AllianceFightBulletinCommand(start, count);
    command->waitOver(m_infoList);
    sendAndHear(command, this, [=, this](NetResult* result) {
        // Cleared before the answer is handled, because `getServerData` may call again at once,
        // and that call would otherwise be dropped.
        m_isAsking = false;
        getServerData(*result, size_t(start));
    });
}

void AllianceWarResultView::getServerData(const NetResult& result, size_t start) {
    // After a failure the battles already listed stay as they are.
    if (!result.isSuccess()) return;
    auto page = fightsIn(*result.getParams()->array("result"));
    // A new battle on top moves the others down by one. With 20 listed, the page from 20 on then
    // begins with the battle that already stands last, so with 10 battles in it the first 30 are
    // asked for anew.
    bool hasMovedDown = start > 0 && !page.empty() && isListed(*page.front());  // another battle has ended meanwhile
    if (hasMovedDown) return call(0, int(start + page.size()));
    // Drops whatever stands from `start` on: a start of 0 replaces the whole list, while a further
    // page leaves it whole and adds to its end.
    m_fights.resize(start);
    m_fights.insert(m_fights.end(), page.begin(), page.end());
    m_list->show<AllianceWarResultCell>(m_fights);
}

bool AllianceWarResultView::isListed(const AllianceFightInfo& fight) const {
    // Each answer is parsed into new objects, so battles are compared by their time, kind and
    // names and not by pointer.
    auto isTheSame = [&](auto& other) {
        return other->time == fight.time && other->type == fight.type && other->attackName == fight.attackName &&
               other->defName == fight.defName;
    };
    return std::ranges::any_of(m_fights, isTheSame);
}
