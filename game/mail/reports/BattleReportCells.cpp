/*
 * Fills the blocks that show one side of a battle: a lord or boss with what he has done and lost,
 * a list of bonuses, and a side of an attack by monsters. Each constructor sets its layout first
 * and then writes into the bound labels and nodes, mostly what BattleSide reads from the mail. The
 * side blocks share portrait and coordinates through BattleSideCell, while the bonus block gets
 * finished effects and knows no side. Blocks whose text varies in length are resized once it is
 * written, and their background and top follow.
 */
#include "game/mail/reports/BattleReportCells.h"

#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/common/MonsterLook.h"
#include "game/common/Percent.h"
#include "game/common/texts/Names.h"
#include "game/lord/identity/FallChangeView.h"
#include "game/texts/Effects.h"
#include "game/texts/mail/BattleReports.h"
#include "game/texts/mail/Letters.h"
#include "game/texts/mail/MailThreads.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/ui/text/FittedText.h"
#include "game/ui/text/TextColors.h"
#include "game/world/Conquests.h"

using namespace engine;
using CCCommonUtils::getNameById;

// The monster's picture decides: only when monsterPicture is empty are the leader's uid and
// portrait fields used, so an empty text has to keep meaning a lord.
void BattleSideCell::showLeader(Node* holder, float size) const {
    auto& leader = m_side.leader();
    if (auto monster = m_side.monsterPicture(); !monster.empty()) showIcon(holder, monster, size);
    else showPortrait(holder, m_side.uid(), leader.text("pic"), leader.integer("picVer"), size);
}

// For index 0 the label is emptied and the box gets no tap. Otherwise the lambda keeps its own
// copy of the place, since the tap comes when the caller's temporary is long gone.
void BattleSideCell::showPlace(Label* label, Node* box, const ReportedPlace& place) {
    if (place.index == 0) return label->setString("");  // as bosses, who stand nowhere
    label->setString(place.in(Text::reportRowCoordinates));
    onTap(box, [place] { place.goThere(); });
}

PlayerInfoCell::PlayerInfoCell(const BattleSide& side) : BattleSideCell(side) {
    // Has to come first, as everything below uses members that bindLayout ties to the layout.
    setLayout("BattleReportPlayerInfoCellCCB");
    showPlace(m_posText, m_posBG, ReportedPlace::of(side.mail(), side.leader().integer("pointId")));
    if (auto npcId = side.leader().text("npcId"); npcId.empty()) showLord();
    else showBoss(npcId);
    // Comes after showLord or showBoss, because for a team it replaces the name they have written.
    addShowTeamInfo();
    m_fallNode->setVisible(isConquered(side.uid()));
    onTap(m_iconBtn, &PlayerInfoCell::playHeadClick);
}

void PlayerInfoCell::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_nameText, m_iconBtn, m_posBG, m_posText, m_playerNode, m_picNode, m_powerText, m_bossNode, m_bossPic,
                           m_expBar, m_killNumText, m_loseNumText, m_woundedNumText, m_surplusNumText, m_trapLossTxt,
                           m_trapLossNum));
    // Bound apart from the others, since its name in the layout has no "m_" in front.
    layout.member("fallNode", m_fallNode);
}

void PlayerInfoCell::showLord() {
    showFitted(m_nameText, m_side.name());
    showLeader(m_picNode, 86);
    // A loss keeps the layout's colour and is shown below zero, so 1500 is written as -1500.
    // Without a loss the ink colour and words take the place of a number.
    auto lost = m_side.powerLost();
    if (lost == 0) m_powerText->setColor(inkColor);
    m_powerText->setString(textFor(Text::overallPower) + ": " + (lost == 0 ? textFor(Text::reportNoLoss) : CC_CMDITOA(-lost)));
}

void PlayerInfoCell::showBoss(const std::string& npcId) {
    m_playerNode->setVisible(false);
    m_bossNode->setVisible(true);
    m_nameText->setString(getNameById(npcId));
    showIcon(m_bossPic, rowFor(npcId)->text("icon_monster") + "_common.png", 86);
    // The strength comes from defReport, whichever side this block was made for. With 20 dead, 30
    // hurt and 50 left the total is 100, and the bar stands at 50.
    auto strength = TroopFigures::sumOf(m_side.mail().defReport);
    m_expBar->setPercent(percentOf(strength.left, strength.total()));
}

void PlayerInfoCell::addShowTeamInfo() {
    auto figures = m_side.figures();
    m_killNumText->setString(CC_CMDITOA(figures.kills));
    m_loseNumText->setString(CC_CMDITOA(figures.dead));
    m_woundedNumText->setString(CC_CMDITOA(figures.hurt));
    m_surplusNumText->setString(CC_CMDITOA(figures.left));
    if (m_side.isTeam()) m_nameText->setString(textFor(Text::battleTeamOf, m_side.leader().text("name")));
    // These are the defender's traps, so the attacker's block shows 0 beside the same caption.
    // Without a list both labels stay as the layout has them.
    if (auto& traps = m_side.mail().defFortLost) {
        m_trapLossTxt->setString(textFor(Text::reportTrapsLost));
        m_trapLossNum->setString(CC_CMDITOA(m_side.isAttacker() ? 0 : BattleReport::getTotalDead(traps)));
    }
}

// Goes by the defender's uid even on the attacker's block, whereas m_fallNode depends on the
// block's own leader. Without a conquered defender the tap ends before the sound.
void PlayerInfoCell::playHeadClick() {
    auto& defender = m_side.mail().defUser;
    if (!defender || !isConquered(defender->text("uid"))) return;
    playSoundEffect("determine");
    openPopup(FallChangeView::create(defender->text("uid")));
}

PlayerEffectCell::PlayerEffectCell(const std::vector<BattleReportWarEffect>& effects) {
    setLayout("BattleReportPlayerInfoCellCCB_1");
    float y = 0;
    // Each call returns the y for the next row, so y sinks from 0. Values are rounded to whole
    // numbers first: 12.6 becomes 13, followed by "%" unless it is a plain number.
    for (auto& effect : effects)
        y = createContent(effect.name, changeText(std::llround(effect.value)) + (effect.isPlainNumber ? "" : "%"), y);
    // By now y is 0 or less, so subtracting it adds the height of the rows: at -58 the cell grows
    // by 58.
    setContentSize({getContentSize().width, getContentSize().height - y});
    m_sprBG->setContentSize(getContentSize());
    m_top->setPositionY(getContentSize().height);
}

void PlayerEffectCell::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_sprBG, m_top, m_nodeList)); }

// Both labels hang from the same y and wrap within their widths, so the taller one sets the height
// of the row. From y = 0, a name 48 high beside a value 24 high gives 0 - 48 - 5 = -53.
float PlayerEffectCell::createContent(const std::string& name, const std::string& value, float y) {
    constexpr float spacing = 5;
    auto addLabel = [&](const std::string& text, Color3 color, float x, float width, HorizontalAlignment alignment) {
        auto* label = Label::create(text, 20);
        label->setColor(color);
        label->setAlignment(alignment);
        label->setDimensions({width, 0});
        label->setAnchorPoint({0, 1});
        label->setPosition(x, y);
        m_nodeList->addChild(label);
        return label->getContentSize().height;
    };
    float height = addLabel(name, inkColor, 15, 180, HorizontalAlignment::Left);
    return y - std::max(height, addLabel(value, {0, 53, 21}, 195, 83, HorizontalAlignment::Right)) - spacing;
}

MonsterInfoCell::MonsterInfoCell(const BattleSide& side) : BattleSideCell(side) {
    setLayout("BattleMonsterInfoCell");
    showPlace(m_posText, m_posBG, {side.leader().integer("pointId")});
    showLeader(m_picNode, 80);
    if (side.leader().flag("monster")) addMonsterFrame();
    if (side.isAttacker()) showMonsters();
    else showDefender();
}

void MonsterInfoCell::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_bg, m_top, m_title, m_posBG, m_posText, m_frameNode, m_groundNode, m_picNode, m_txt1, m_txtv1,
                           m_txt2, m_txtv2, m_txt3, m_txtv3, m_txtTip));
}

// The uid of a monster is the key of a table row, whose "monster" entry selects frame and ground.
// The constructor therefore calls this only for leaders flagged as monsters.
void MonsterInfoCell::addMonsterFrame() {
    MonsterLook look(rowFor(m_side.uid())->text("monster"));
    showIcon(m_frameNode, look.frame, 100);
    showIcon(m_groundNode, look.ground, 92);
}

void MonsterInfoCell::showMonsters() {
    auto& mail = m_side.mail();
    // Sums the side's own lines only, without helpers or the kills that figures() adds. With 30
    // dead, 10 hurt and 80 left the total is 120, and the share of losses reads "25.0%".
    auto figures = TroopFigures::sumOf(m_side.troops());
    m_title->setString(getNameById(m_side.uid()) + "  " + levelText(mail.monsterLevel));
    m_txt1->setString(textFor(Text::siegeReportMonsters));
    m_txt2->setString(textFor(Text::siegeReportSlain));
    m_txt3->setString(textFor(Text::siegeReportMonsterLosses));
    m_txtv1->setString(CC_CMDITOA(figures.total()));
    m_txtv2->setString(CC_CMDITOA(figures.dead));
    m_txtv3->setString(fmt::format("{:.1f}%", percentOf(figures.dead, figures.total())));

    auto summary = textFor(Text::siegeReportShareDestroyed, CC_ITOA(mail.winPercent) + "%");
    if (mail.failTimes >= 1) summary += "\n" + textFor(Text::siegeReportFailedDefences, CC_ITOA(mail.failTimes));
    m_txtTip->setString(summary);
    // The height of the tip is known only after its text is set. A tip 48 high makes the cell 60
    // higher, and the background and top then take the size already grown.
    setContentSize({getContentSize().width, getContentSize().height + m_txtTip->getContentSize().height + 12});
    m_bg->setContentSize(getContentSize());
    m_top->setPositionY(getContentSize().height);
}

// Uses the same three captions for other figures, and leaves the tip and the height of the layout
// alone.
void MonsterInfoCell::showDefender() {
    auto figures = TroopFigures::sumOf(m_side.troops());
    m_title->setString(m_side.leader().text("name"));
    m_txt1->setString(textFor(Text::siegeReportPowerLost));
    m_txt2->setString(textFor(Text::reportWounded));
    m_txt3->setString(textFor(Text::reportLost));
    m_txtv1->setString(CC_CMDITOA(m_side.powerLost()));
    m_txtv2->setString(CC_CMDITOA(figures.hurt));
    m_txtv3->setString(CC_CMDITOA(figures.dead));
}
