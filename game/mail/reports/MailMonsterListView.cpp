/*
 * Turns a group of reports about fights with monsters into list rows. rowsOf picks one of three
 * cells by the state of the report, and addFight gives the row its height before the cell is
 * filled. The cells share a base that shows the head, the monster and the replay button, and a
 * Losses part for the casualties. Rewards from two lists are merged into one list of gains, which
 * also decides how tall a victory row is. The height is worked out once for the row and again
 * inside the cell, so both must come from the same heightOf.
 */
#include "game/mail/reports/MailMonsterListView.h"

#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/common/texts/Names.h"
#include "game/items/rewards/RewardController.h"
#include "game/mail/News.h"
#include "game/mail/reports/ReportRow.h"
#include "game/mail/reports/ReportWording.h"
#include "game/mail/reports/SharedReports.h"
#include "game/models/city/ResourceInfo.h"
#include "game/models/mail/MailFolderInfo.h"
#include "game/quests/advice/PromoteInfoView.h"
#include "game/texts/army/Barracks.h"
#include "game/texts/mail/BattleReports.h"
#include "game/texts/mail/Mail.h"
#include "game/texts/mail/MailThreads.h"
#include "game/ui/pictures/Sprites.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/ui/text/TextColors.h"
#include "game/world/model/MonsterType.h"

using namespace engine;

namespace {

// The height of one reward line. It serves both for the row's height and for the spacing in
// showGains, so the two stay in step.
constexpr float rewardStep = 70;

// The "value" of a reward has two shapes: a plain number for most types, but a dictionary with the
// id and the amount for an item. The type must therefore be checked before it is read.
ReportedGain gainOf(const Dictionary* reward) {
    int type = reward->integer("type");
    if (type != Resource::Item) {
        // The lookups of picture and name take an int, while the amount shown below is read again
        // in 64 bits, so that a large one is not cut.
        int value = reward->integer("value");
        return {rewardKeeper().getPicByType(type, value), rewardKeeper().getNameByType(type, value),
                changeText(reward->integer64("value"))};
    }
    auto* item = reward->dictionary("value");
    // An item gets no picture name here but its itemId. Its amount comes from "rewardAdd" if the
    // record has that key, even if it holds 0, and otherwise from "count".
    int id = item->integer("itemId");
    return {.name = rewardKeeper().getNameByType(type, id),
            .amount = changeText(item->integer64(item->has("rewardAdd") ? "rewardAdd" : "count")),
            .itemId = id};
}

std::vector<ReportedGain> gainsOf(const MailMonsterInfo& report) {
    std::vector<ReportedGain> gains;
    for (auto* reward : recordsOf(report.rateReward)) gains.push_back(gainOf(reward));
    // emplace_back returns the gain now in the list, so the remark is added to the stored name. It
    // tells these gains from the ordinary ones above them.
    for (auto* reward : recordsOf(report.monthReward))
        gains.emplace_back(gainOf(reward)).name += "  " + textFor(Text::monthCardRemark);
    return gains;
}

Color3 colourOf(int outcome) {
    if (outcome == MailMonsterInfo::Counted) return inkColor;  // nobody has fought
    return outcome == MailMonsterInfo::MonsterSurvived ? alarmInkColor : goodInkColor;
}

// Counts the same list that the cell will show, so the height fits its lines. With no rewards it
// is 0.
float rewardsHeightOf(const MailMonsterInfo& report) { return float(gainsOf(report).size()) * rewardStep; }

/// What a fight has cost: the part "MailMonsterLosses" of a layout.
class Losses {
public:
    void bind(LayoutBinder& layout) {
        layout.members(BY_NAME(m_woundedTitleText, m_woundedText, m_powerText, m_killText, m_numText, m_deadText, m_noBedsText));
    }
    void show(const MailMonsterInfo& report) const {
        m_woundedTitleText->setString(textFor(Text::soldiersHeading));
        m_woundedText->setString(CC_CMDITOA(report.total));
        // A loss is stored as a positive number and shown as a negative one: 1200 is written as
        // minus 1200. Zero is written in words.
        m_powerText->setString(report.powerLost == 0 ? textFor(Text::reportNoLoss) : CC_CMDITOA(-report.powerLost));
        m_powerText->setColor(inkFor(report.powerLost));
        m_killText->setString(CC_CMDITOA(report.survived));
        m_numText->setString(CC_CMDITOA(report.hurt));
        m_numText->setColor(inkFor(report.hurt));
        // The report does not give the dead, so they are what remains: of 1000 who fought, with
        // 700 left and 250 wounded, 50 are dead. If the parts exceed the total, the result is held
        // at 0 and not shown as negative.
        int64_t dead = std::max<int64_t>(report.total - report.survived - report.hurt, 0);
        m_deadText->setString(CC_CMDITOA(dead));
        m_deadText->setColor(inkFor(dead));
        m_noBedsText->setVisible(dead > 0);  // the wounded die of nothing else
    }

private:
    static Color3 inkFor(int64_t loss) { return loss == 0 ? inkColor : alarmInkColor; }

    /// `m_woundedText` tells how many have fought, `m_killText` how many are left, and `m_numText` how many are wounded.
    CCSafeObject<Label> m_woundedTitleText, m_woundedText, m_powerText, m_killText, m_numText, m_deadText, m_noBedsText;
};

/// What all fights show: the monster, and the button for the replay.
class MailMonsterCell : public ReportRow {
public:
    Node* getGuideNode() const { return m_btnNode; }

protected:
    void bindLayout(LayoutBinder& layout) override {
        ReportRow::bindLayout(layout);
        layout.members(BY_NAME(m_titleText, m_headNode, m_nameText, m_tipText, m_btnNode));
        layout.handler("battleReplay", this, &MailMonsterCell::battleReplay);
    }

    void showFight(MailMonsterInfo* report, const std::string& groupUid, float height) {
        constexpr float pictureSize = 150;
        // Must be set before the texts below, because nameAndLevel reads the monster from
        // m_report.
        m_report = report;
        m_groupUid = groupUid;
        showHead(height, ReportedPlace::of(*report, report->xy), report->createTime);
        m_titleText->setString(MonsterFight::of(*report).result);
        m_titleText->setColor(colourOf(report->state));
        m_nameText->setString(nameAndLevel());
        auto* picture = CCLoadSprite::createSprite("icon_" + rowFor(report->monsterId)->text("monster") + ".png", true,
                                                   CCLoadSpriteType::MonsterLayer);
        CCCommonUtils::setSpriteMaxSize(picture, pictureSize);
        // Without this, filling the cell again would lay the new picture over the old one.
        m_headNode->removeAllChildren();
        m_headNode->addChild(picture);
    }

    std::string name() const { return CCCommonUtils::getNameById(m_report->monsterId); }
    int level() const { return rowFor(m_report->monsterId)->integer("level"); }
    std::string nameAndLevel() const { return MonsterFight::of(*m_report).monster; }

    CCSafeObject<Label> m_tipText;
    CCSafeObject<Node> m_btnNode;

private:
    void battleReplay() {
        if (m_report->state != MailMonsterInfo::MonsterSurvived) playSoundEffect("currency");
        SharedReports::viewBattleReportToBattleScene(m_groupUid, nameAndLevel(), m_report->uid);
    }

    // Kept along with the group's uid because a tap on the replay button comes after setData has
    // returned.
    CCSafeObject<MailMonsterInfo> m_report;
    std::string m_groupUid;
    CCSafeObject<Node> m_headNode;
    CCSafeObject<Label> m_titleText, m_nameText;
};

class MailMonsterVictoryCell : public MailMonsterCell {
public:
    // The fixed part takes 450 and each gain 70 more: three gains make 450 + 210 = 660.
    // MailMonsterFirstKillCell inherits this formula.
    static float heightOf(const MailMonsterInfo& report) { return 450 + rewardsHeightOf(report); }

    // A subclass with another layout passes its name up here, so that the layout is set once. That
    // layout needs the same named parts, since they are bound in the same way.
    explicit MailMonsterVictoryCell(std::string_view layout = "MailMonster2Cell") { setLayout(layout); }
    void setData(MailMonsterInfo* report, const std::string& groupUid) {
        showFight(report, groupUid, heightOf(*report));
        m_losses.show(*report);
        showGains(m_rewardNode, gainsOf(*report), rewardStep);
    }

private:
    void bindLayout(LayoutBinder& layout) override {
        // The base must bind its own members too. Without this call the title, the picture node
        // and the replay button would stay unbound.
        MailMonsterCell::bindLayout(layout);
        m_losses.bind(layout);
        layout.members(BY_NAME(m_rewardNode));
    }

    Losses m_losses;
    CCSafeObject<Node> m_rewardNode;
};

class MailMonsterFirstKillCell : public MailMonsterVictoryCell {
public:
    MailMonsterFirstKillCell() : MailMonsterVictoryCell("MailMonster1Cell") {}
    void setData(MailMonsterInfo* report, const std::string& groupUid) {
        MailMonsterVictoryCell::setData(report, groupUid);
        auto* news = MonsterType(report->monsterId).opensNextLevel() ? Text::nextMonsterLevelUnlocked : Text::firstMonsterBeaten;
        // Both wordings are given the level beaten and the one after it: for a monster of level 5
        // they get 5 and 6.
        m_tipText->setString(textFor(news, CC_ITOA(level()), CC_ITOA(level() + 1)));
    }
};

/// The monster has won, or was gone.
class MailMonsterFailCell : public MailMonsterCell {
public:
    // A monster that was gone leaves only a short message, so its row is about half as tall.
    // Rewards add nothing here, as this cell shows no gains.
    static float heightOf(const MailMonsterInfo& report) { return report.state == MailMonsterInfo::Counted ? 225 : 445; }

    MailMonsterFailCell() { setLayout("MailMonsterCell"); }
    void setData(MailMonsterInfo* report, const std::string& groupUid) {
        bool missed = report->state == MailMonsterInfo::Counted;
        showFight(report, groupUid, heightOf(*report));
        m_tipText->setString(missed ? "" : textFor(Text::monsterWasTooStrong, CC_ITOA(level()), name()));
        m_missText->setString(textFor(Text::monsterWasGone, nameAndLevel()));
        m_losses.show(*report);
        // Both messages have been filled above, and exactly one of the two parts is shown. When
        // the monster was gone there was no fight, so the replay button goes too.
        m_nodeMiss->setVisible(missed);
        m_nodeFail->setVisible(!missed);
        m_btnNode->setVisible(!missed);
    }

private:
    void bindLayout(LayoutBinder& layout) override {
        MailMonsterCell::bindLayout(layout);
        m_losses.bind(layout);
        layout.members(BY_NAME(m_nodeFail, m_nodeMiss, m_missText));
        layout.handler("battlefail", this, &MailMonsterFailCell::battlefail);
    }
    void battlefail() { openPopup(PromoteInfoView::create(PromoteInfoView::Battles)); }

    Losses m_losses;
    CCSafeObject<Node> m_nodeFail, m_nodeMiss;
    CCSafeObject<Label> m_missText;
};

// Works for cells that offer a static heightOf and a setData taking the report and the group's
// uid. Being static, heightOf can be asked without a cell at hand.
template <class Cell>
void addFight(ListRows& rows, MailMonsterInfo* report, const std::string& groupUid) {
    rows.add<Cell>(report, groupUid).setHeight(Cell::heightOf(*report));
}

}  // namespace

bool MailMonsterListView::init(MailMonsterCellInfo* mail) {
    return initList(mail, {MailList::Monsters, Text::monsterReports, "Mail_monster.png", News::monsterReportsChanged});
}

// The name is ignored: the button of the first row is returned for any of them.
Node* MailMonsterListView::getGuideNode(std::string_view) const {
    auto* newest = m_tabView->rowAt<MailMonsterCell>(0);
    return newest ? newest->getGuideNode() : nullptr;
}

ListRows MailMonsterListView::rowsOf(MailInfo& group) const {
    ListRows rows;
    // The cast is unchecked. It relies on init taking nothing but a MailMonsterCellInfo as the
    // group.
    for (auto& report : static_cast<MailMonsterCellInfo&>(group).folderList) {
        switch (report->state) {
            case MailMonsterInfo::FirstKill: addFight<MailMonsterFirstKillCell>(rows, report, group.uid); break;
            case MailMonsterInfo::MonsterSurvived:
            case MailMonsterInfo::Counted: addFight<MailMonsterFailCell>(rows, report, group.uid); break;
            // Also takes any state not named above, so a new state will look like a victory until
            // it gets a case of its own.
            default: addFight<MailMonsterVictoryCell>(rows, report, group.uid);
        }
    }
    return rows;
}
