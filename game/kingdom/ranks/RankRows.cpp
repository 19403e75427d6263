/*
 * Fills the rows of the leaderboards, for players and for alliances. A row's `setData` first
 * settles the place, as a medal or a number, then the name, the second line and the figure by
 * which the list is ranked. The value kind handed in by the list decides which field becomes that
 * figure. Cells are used again for other entries, so the place is set in full each time.
 */
#include "game/kingdom/ranks/RankRows.h"

#include "game/alliance/AllianceFlagPar.h"
#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/Strings.h"
#include "game/common/texts/NameTexts.h"
#include "game/models/State.h"
#include "game/texts/lord/Kingdom.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/text/FittedText.h"

using namespace engine;

namespace {

// Also used by `makeCompact` to find where the picture's left edge would be.
constexpr float pictureSize = 76;

std::string valueOf(const PlayerRankInfo& player, int kind) {
    switch (kind) {
        case PlayerRankListCell::Power: return CC_CMDITOA(player.power);
        case PlayerRankListCell::Kills: return CC_CMDITOA(player.armyKill);
        case PlayerRankListCell::CastleLevel:
        // Both kinds read the same field, so which level it holds depends on the ranking that
        // filled the entry.
        case PlayerRankListCell::LordLevel: return CC_CMDITOA(player.level);
        case PlayerRankListCell::Chapter:  // 3007 reads "3-7"
            // The first remainder drops any digits above the chapter, so 103007 reads "3-7" as
            // well.
            return fmt::format("{}-{}", player.cityMonsterChapter / 1000 % 100, player.cityMonsterChapter % 100);
        default: return CC_CMDITOA(player.num);
    }
}

std::string valueOf(const AllianceRankInfo& alliance, int kind) {
    if (kind == AllianceRankListCell::Territory) return CC_ITOA(alliance.territoryNum);
    return CC_CMDITOA(kind == AllianceRankListCell::Power ? alliance.fightpower : alliance.armyKill);
}

/// An alliance that has chosen no flag has that of its level.
std::string flagOf(const AllianceRankInfo& alliance) {
    if (!alliance.icon.empty()) return alliance.icon + ".png";
    auto flags = CCCommonUtils::splitString(rowFor("alliance_level")->text("icon"), ";");
    // Levels count from 1 and are held within the list: with five flags, level 0 takes the first
    // and level 9 the fifth. The check for an empty list comes first, since there would be nothing
    // to index.
    return flags.empty() ? "Allance_flay.png" : flags[std::clamp(alliance.allianceLevel, 1, int(flags.size())) - 1] + ".png";
}

}  // namespace

void RankRow::bindLayout(LayoutBinder& layout) {
    for (int i = 0; i < medals; ++i) {
        // The layout counts these nodes from 1, the arrays from 0.
        layout.member(fmt::format("m_numspr{}", i + 1), m_medals[i]);
        layout.member(fmt::format("m_sprBG{}", i + 1), m_colours[i]);
    }
    layout.members(BY_NAME(m_sprBG4, m_numText, m_text1, m_text2));
}

// `index` counts from 0: 1 shows the second medal, 3 shows the number 4. Each node is switched
// both on and off, so a cell used again keeps nothing of its former place.
void RankRow::showPlace(int index, bool isOwn) {
    for (int i = 0; i < medals; ++i) {
        m_medals[i]->setVisible(i == index);
        m_colours[i]->setVisible(i == index && !isOwn);
    }
    m_sprBG4->setVisible(isOwn);
    m_numText->setVisible(index >= medals);
    m_numText->setString(CC_ITOA(index + 1));
}

void FigureRankRow::bindLayout(LayoutBinder& layout) {
    RankRow::bindLayout(layout);
    layout.members(BY_NAME(m_headNode, m_text3));
    layout.member("huodong_di", m_plainGround);
}

void FigureRankRow::makeCompact() {
    m_plainGround->setVisible(true);
    m_headNode->setVisible(false);
    m_text2->setVisible(false);
    float middle = getContentSize().height / 2;
    // The hidden picture node still gives the position: the name starts 38 to the left of it, half
    // a picture's width.
    m_text1->setPosition(m_headNode->getPositionX() - pictureSize / 2, middle);
    m_text3->setPositionY(middle);
}

void PlayerRankListCell::setData(const PlayerRankInfo* player, int index, int valueKind, bool compact) {
    showPlayer(player->uid, player->pic, player->picVer, index);
    bool hasAlliance = !player->allianceName.empty();
    showFitted(m_text1, nameWithAlliance(hasAlliance ? player->abbr : "", player->name));
    // An empty text is set on purpose, to clear the alliance of the player shown before in this
    // cell.
    showFitted(m_text2, hasAlliance ? textFor(Text::leaderboardLordsAlliance, player->allianceName) : "");
    m_text3->setString(valueOf(*player, valueKind));
    if (compact) makeCompact();
}

void PlayerRankListCell::setData(const AllianceWeekInfo* player, int index, bool namesAlliance) {
    showPlayer(player->uid, player->pic, 0, index);
    showFitted(m_text1, nameWithAlliance(namesAlliance ? player->abbr : "", player->name));
    // This form has no alliance line, so the name moves level with the figure.
    m_text1->setPositionY(m_text3->getPositionY());
    m_text3->setString(CC_CMDITOA(player->weekValue));
}

void PlayerRankListCell::showPlayer(const std::string& uid, const std::string& pic, int picVer, int index) {
    showPortrait(m_headNode, uid, pic, picVer, pictureSize);
    // The own row is tested here because in `setData` the parameter `player` hides the function of
    // that name.
    showPlace(index, uid == player().uid);
}

void AllianceRankListCell::setData(const AllianceRankInfo* alliance, int index, int valueKind, bool compact) {
    showPlace(index, alliance->uid == ownAlliance().uid);
    showFitted(m_text1, nameWithAlliance(alliance->abbr, alliance->name));
    showFitted(m_text2, textFor(Text::leaderboardAllianceLeader) + alliance->leader);
    m_text3->setString(valueOf(*alliance, valueKind));
    // Leaves before the flag and the icon are made, since the compact form hides the picture.
    if (compact) return makeCompact();
    showAllianceFlag(m_headNode, flagOf(*alliance), pictureSize);
    // Power and kills share one icon; only territory has another.
    showIcon(m_valueIcon, valueKind == Territory ? "lingdi_paihang_icon.png" : "icon_combat.png", 30);
}

void AllianceRankListCell::bindLayout(LayoutBinder& layout) {
    FigureRankRow::bindLayout(layout);
    layout.member("icon_zhandouli", m_valueIcon);
}
