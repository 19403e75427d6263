/*
 * Shows a popup of territory effects, each a row that unfolds into a table of its values at every
 * alliance level. The view reads the effects from the data table and keeps which rows are
 * unfolded; the cells work out the texts from the player's own level. A tap flips one bit and
 * rebuilds the list, and so does a change in the alliance's state refill it.
 */
#include "game/alliance/territory/TerritoryFunctionView.h"

#include "game/alliance/economy/AllianceLevelText.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/Refills.h"
#include "game/base/text/NumberTexts.h"
#include "game/models/State.h"
#include "game/texts/alliance/AllianceEconomy.h"
#include "game/texts/alliance/Territory.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/pictures/Sprites.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/ui/text/TextColors.h"
#include "game/world/model/WorldCityInfo.h"

using namespace engine;

namespace {

/// 0 without an alliance: the record of one that the player has left keeps its level.
int ownLevel() { return player().isInAlliance() ? ownAlliance().allianceLevel : 0; }

/// 0 for a level that the effect's row does not know.
int64_t valueAt(const Dictionary& effect, int level) { return integerOf(entryForLevel(effect.text("k2"), level)); }
// Puts the value at that level into the effect's own description, so a level without a value reads
// as 0.
std::string describe(const Dictionary& effect, int level) {
    return textFor(effect.text("description"), CC_CMDITOA(valueAt(effect, level)));
}

/// The lowest level at which an effect gives something; 0 for none.
int firstLevelOf(const Dictionary& effect) {
    // Goes upwards and stops at the first value that isn't 0: for 0, 0, 5 it returns 3.
    for (int level = 1; level <= highestAllianceLevel; ++level)
        if (valueAt(effect, level) != 0) return level;
    return 0;
}

class TerritoryFunctionCell : public ListRow {
public:
    static constexpr bool variesInHeight = true;

    TerritoryFunctionCell() {
        setLayout("TerritoryFunctionCell");
        // Taken before any row is unfolded, as `setData` changes the height and adds the table's
        // to this one.
        m_foldedHeight = getContentSize().height;
    }

    void setData(const Dictionary* effect, bool isInForce, bool isUnfolded) {
        m_nameLabel->setString(textFor(effect->text("title")));
        // Effects of a building that is still unfinished keep their texts and only lose the colour
        // of their icon.
        CCCommonUtils::setSpriteGray(showIcon(m_picNode, effect->text("icon"), 110), !isInForce);
        showNowAndNext(*effect);
        showLevels(*effect);
        m_table->setVisible(isUnfolded);
        m_arrow->setRotation(isUnfolded ? 90 : 0);
        setHeight(m_foldedHeight + (isUnfolded ? m_table->getContentSize().height : 0));
    }

private:
    void bindLayout(LayoutBinder& layout) override {
        layout.members(BY_NAME(m_nameLabel, m_desLabel, m_picNode));
        layout.member("txt_xiaji", m_nextLabel);
        layout.member("allancetxt_node", m_table);
        layout.member("allance_jiantou", m_arrow);
        // Titles and values alternate in the layout, counted from 1: level 1 has txt_1 and txt_2,
        // level 3 has txt_5 and txt_6.
        for (int i = 0; i < highestAllianceLevel; ++i) {
            layout.member(fmt::format("txt_{}", 2 * i + 1), m_titles[i]);
            layout.member(fmt::format("txt_{}", 2 * i + 2), m_values[i]);
        }
    }

    void showNowAndNext(const Dictionary& effect) {
        constexpr Color3 red{221, 86, 104}, blue{146, 192, 211}, gold{240, 197, 135};
        int level = ownLevel(), first = firstLevelOf(effect);
        // Locked means that the effect gives nothing at the present level but does at some level.
        // Level 0, a player without an alliance, doesn't count as locked and goes on to the
        // preview of level 1.
        bool isLocked = level >= 1 && level <= highestAllianceLevel && valueAt(effect, level) == 0 && first != 0;
        // A locked effect is described by its first real value instead of 0. With values 0, 0, 5
        // at level 1, the text shows 5 and the red line names the title of level 3.
        m_desLabel->setString(describe(effect, isLocked ? first : level));
        if (isLocked) showNext(textFor(Text::effectUnlockedAtTitle, allianceTitle(first)), red);
        else if (level < highestAllianceLevel)
            showNext(textFor(Text::effectAtNextLevel) + " " + describe(effect, level + 1), blue);
        else showNext(textFor(Text::effectAtHighestLevel), gold);
    }

    void showNext(const std::string& text, Color3 colour) {
        m_nextLabel->setString(text);
        m_nextLabel->setColor(colour);
    }

    void showLevels(const Dictionary& effect) {
        constexpr Color3 present{45, 79, 97};
        for (int level = 1; level <= highestAllianceLevel; ++level) {
            m_titles[level - 1]->setString(allianceTitle(level) + ":");
            m_values[level - 1]->setString(valueAt(effect, level) == 0 ? textFor(Text::noEffectYet) : describe(effect, level));
            // Without an alliance the own level is 0, so no line is marked as the present one.
            m_values[level - 1]->setColor(level == ownLevel() ? present : inkColor);
        }
    }

    float m_foldedHeight = 0;
    CCSafeObject<Label> m_nameLabel, m_desLabel, m_nextLabel;
    CCSafeObject<Label> m_titles[highestAllianceLevel], m_values[highestAllianceLevel];
    CCSafeObject<Node> m_picNode, m_table, m_arrow;
};

}  // namespace

bool TerritoryFunctionView::init(int state) {
    if (!setLayout("TerritoryFunctionView")) return false;
    setTitleName(textFor(Text::territoryEffects));
    // Fixed when the view opens; later refills reuse it.
    m_isInForce = state != AllianceBuildingRef::Rising && state != AllianceBuildingRef::Unfinished;
    m_list = ListView::create(m_infoList);
    m_list->onRowTap([this](int row) { fold(row); });
    fillBy(&TerritoryFunctionView::reloadTab);
    refillAfter(this, StateKind::Alliance);
    return true;
}

void TerritoryFunctionView::bindLayout(LayoutBinder& layout) {
    layout.member("txt_jieji", m_txtJieji);
    layout.members(BY_NAME(m_infoList));
}

/// Lists the effects, the last of the table at the top.
void TerritoryFunctionView::reloadTab() {
    m_txtJieji->setString(allianceTitle(ownLevel()));
    auto effects = recordsOf(groupFor("territory_effect"));
    // Keeps the row numbers within the bitset, whose `test` and `flip` throw beyond its size. It
    // must come before the reversal: of ten effects the first eight stay, and the eighth is on
    // top.
    effects.resize(std::min(effects.size(), mostEffects));
    std::ranges::reverse(effects);

    ListRows rows;
    // `rows.size()` is read before the row is added, so it is the index of the new row.
    for (auto* effect : effects) rows.add<TerritoryFunctionCell>(effect, m_isInForce, m_isUnfolded.test(rows.size()));
    m_list->show(std::move(rows));
}

void TerritoryFunctionView::fold(int row) {
    playSoundEffect("currency");
    // The bit belongs to the position in the reversed list, not to the effect.
    m_isUnfolded.flip(size_t(row));
    reloadTab();
}
