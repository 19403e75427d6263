/*
 * Shows what is left of the city's defence as a bar with a line of advice, together with two rows:
 * one mends the wall for nothing, the other ends a fire for gold. The figures are read from
 * CityFire whenever a showStatus runs, so neither the view nor its rows keep a copy of them. Each
 * row hands CityFire a callback through which its own state is drawn again.
 */
#include "game/buildings/status/NewCityDefense.h"

#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/TimeTexts.h"
#include "game/buildings/status/CityFire.h"
#include "game/texts/castle/CityInfo.h"
#include "game/texts/Hud.h"
#include "game/ui/controls/Buttons.h"
#include "game/ui/controls/Prices.h"

using namespace engine;

namespace {

bool isDamaged() { return CityFire::defence() < CityFire::fullDefence(); }

/// Whether it is worth its price to put the fire out is for the player to say: he reads what it would take.
std::string fireText() {
    int64_t toBurn = CityFire::defenceToBurn();
    // With 300 still to burn out of a defence of 1000 the text names 300. With 1000 or more the
    // fire would take all that is left, so the player is urged to hurry instead. The lower bound
    // of 1 keeps a loss of 0 from being named.
    return toBurn < CityFire::defence() ? textFor(Text::fireWillTakeDefence, CC_CMDITOA(std::max<int64_t>(toBurn, 1)))
                                        : textFor(Text::putOutFireSoon);
}

class RepairCell : public CityStatusCell {
public:
    void setData() {
        m_nameLabel->setString(textFor(Text::repairWallTitle));
        m_desLabel->setString(textFor(Text::peopleMendWallFreely));
        showIconAndButton("item_town_xiufu.png", false);
    }

private:
    void showStatus() override {
        int64_t wait = CityFire::secondsToRepair();
        CCCommonUtils::setButtonTitle(m_useBtn, wait > 0 ? CC_SECTOA(wait) : textFor(Text::repairBuilding));
        // The wait must be over, no request may be under way, and some defence must be missing.
        // Without m_isPending a second tap could ask for the repair again before the first has
        // ended.
        m_useBtn->setEnabled(wait == 0 && !m_isPending && isDamaged());
    }
    void onButtonClick() override {
        // Set before the call, so that a callback that came at once would still have the last
        // word.
        setPending(true);
        CityFire::repair(Callback::create(this, [this](Object*) { setPending(false); }));
    }
    void setPending(bool isPending) {
        m_isPending = isPending;
        showStatus();
    }

    bool m_isPending = false;
};

class ExtinguishCell : public CityStatusCell {
public:
    void setData() {
        m_btnMsgLabel->setString(textFor(Text::putOutCityFire));
        showGoldPrice(m_inBtnGoldNum, CityFire::extinguishPrice());
        showIconAndButton("item_town_miehuo.png", true);
    }

private:
    void showStatus() override {
        bool burns = CityFire::isBurning();
        m_nameLabel->setString(textFor(burns ? Text::cityOnFire : Text::noCityFire));
        // The loss is told by the minute: 600 an hour reads as 10.
        m_desLabel->setString(
            burns ? textFor(Text::cityFireTakesDefence, CC_CMDITOA(CityFire::burnPerHour() / 60), CityFire::roughTimeOfFire())
                  : textFor(Text::cityIsNotBurning));
        m_buyBtn->setEnabled(burns);
    }
    void onButtonClick() override { CityFire::askToExtinguish(Callback::create(this, &ExtinguishCell::showStatus)); }
};

}  // namespace

bool NewCityDefense::init(std::string_view title) {
    ListRows rows;
    rows.add<RepairCell>();
    rows.add<ExtinguishCell>();
    return CityStatusView::init(title, std::move(rows));
}

void NewCityDefense::showStatus() {
    int64_t defence = CityFire::defence(), full = CityFire::fullDefence();
    showBar(textFor(Text::cityDefenceOfMaximum, CC_CMDITOA(defence), CC_CMDITOA(full)), double(defence), double(full));
    // Fire is asked about first, because a burning city is often damaged too and the fire is the
    // more urgent news.
    m_descriptionText->setString(CityFire::isBurning() ? fireText()
                                 : isDamaged()         ? textFor(Text::repairWallBeforeEnemies)
                                                       : textFor(Text::wallIsWhole));
}
