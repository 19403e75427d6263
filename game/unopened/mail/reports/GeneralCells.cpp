/*
 * Fills three kinds of cells for reports, each with a general's picture, name and level and the
 * figures that belong to it. The first two are filled by their constructors and stay as they are,
 * while the third is a list row that can be filled again. In each of them the layout is set first,
 * because that binds the members which the next lines write to.
 */
#include "game/unopened/mail/reports/GeneralCells.h"

#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/common/Items.h"
#include "game/common/texts/Names.h"
#include "game/mail/reports/BattleReport.h"
#include "game/models/items/RewardInfo.h"
#include "game/ui/pictures/Icons.h"
#include "game/unopened/lord/GeneralHeadPic.h"

using namespace engine;
using CCCommonUtils::getIcon;
using CCCommonUtils::getNameById;

// The numbers must not be null, as the experience is read straight from them. They are used only
// here and not kept.
GeneralInfoCell::GeneralInfoCell(const GeneralInfo& general, const Dictionary* numbers, bool hidesForces) {
    setLayout("BattleReportGeneralCCB");
    m_headContainer->addChild(GeneralHeadPic::create(general.generalId, general.color, RewardType::General));
    m_nameText->setString(getNameById(general.generalId));
    m_lvText->setString(levelText(general.level));
    for (auto& label : {m_nameText, m_lvText}) label->setColor(CCCommonUtils::getItemColor(general.color));
    auto figures = TroopFigures::of(numbers);
    m_expText->setString(CC_CMDITOA(numbers->integer64("exp")));
    m_killNumText->setString(CC_CMDITOA(figures.kills));
    m_loseNumText->setString(CC_CMDITOA(figures.dead));
    m_surplusNumText->setString(CC_CMDITOA(figures.left));
    // The figures are written in either case; the flag only decides whether their node can be
    // seen.
    m_forceNode->setVisible(!hidesForces);
}

void GeneralInfoCell::bindLayout(LayoutBinder& layout) {
    layout.members(
        BY_NAME(m_headContainer, m_nameText, m_lvText, m_expText, m_forceNode, m_killNumText, m_loseNumText, m_surplusNumText));
}

DetectGeneralInfoCell::DetectGeneralInfoCell(const std::string& generalId, int level, const std::string& armyId, int64_t count) {
    setLayout("DetectGeneralInfoCellCCB");
    constexpr float headSize = 86;
    // General and soldiers get pictures of the same size. These are plain icons without the frame
    // and colour of a quality, since this cell isn't told a colour.
    showIcon(m_headContainer, getIcon(generalId), headSize);
    showIcon(m_armyIconContainer, getIcon(armyId), headSize);
    m_nameText->setString(getNameById(generalId));
    m_levelText->setString(levelText(level));
    m_numText->setString(CC_CMDITOA(count));
}

void DetectGeneralInfoCell::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_headContainer, m_nameText, m_levelText, m_armyIconContainer, m_numText));
}

void OccupyMailGeneralCell::setData(const std::string& genId, int64_t troopCount, int color, int level) {
    m_nameText->setString(getNameById(genId));
    m_lvText->setString(levelText(level));
    m_numText->setString(CC_CMDITOA(troopCount));
    // The row may already hold the head of another general, which would stay beneath the new one.
    // The texts need no such step, as setting them replaces the old ones.
    m_headContainer->removeAllChildren();
    m_headContainer->addChild(GeneralHeadPic::create(genId, color, RewardType::General));
}

void OccupyMailGeneralCell::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_headContainer, m_lvText, m_nameText, m_numText));
}
