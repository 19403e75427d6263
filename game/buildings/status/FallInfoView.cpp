/*
 * Shows how long the city stays fallen, and offers a way to the attacker and one to the own map.
 * The view and its rows each ask CityFall::secondsLeft() every second, so the title, the bar and
 * the attacker's button change by themselves once the city is free.
 */
#include "game/buildings/status/FallInfoView.h"

#include "game/base/LocalController.h"
#include "game/base/text/TimeTexts.h"
#include "game/buildings/status/CityFall.h"
#include "game/models/State.h"
#include "game/texts/castle/CityInfo.h"
#include "game/ui/controls/Buttons.h"
#include "game/world/WorldTravel.h"

using namespace engine;

namespace {

const UserFallInfo& fall() { return player().fallInfo; }

class FallInfoViewCell : public CityStatusCell {
public:
    enum Way { ToWorld, ToAttacker };

    void setData(Way way) {
        // Stored before showIconAndButton, which calls showStatus and so already needs it.
        m_way = way;
        auto name = textFor(way == ToAttacker ? Text::takeRevenge : Text::findEnemies);
        m_nameLabel->setString(name);
        CCCommonUtils::setButtonTitle(m_useBtn, name);
        m_desLabel->setString(textFor(way == ToAttacker ? Text::goToAttackersPlace : Text::lookForOtherCities));
        showIconAndButton(way == ToAttacker ? "item_town_fuchou.png" : "item_town_diren.png", false);
    }

private:
    // The way to the map stays open, while the attacker's place can be visited only as long as the
    // fall lasts.
    void showStatus() override { m_useBtn->setEnabled(m_way == ToWorld || CityFall::secondsLeft() > 0); }

    void onButtonClick() override {
        if (m_way == ToAttacker) return openWorldTile(fall().getPosIndex());
        showOwnMap();
    }

    Way m_way = ToWorld;
};

}  // namespace

bool FallInfoView::init(std::string_view title) {
    // Kept before the base's init, which starts the timer for showStatus: that falls back on this
    // title when no time is left.
    m_titleWhenFree = title;
    ListRows rows;
    rows.add<FallInfoViewCell>(FallInfoViewCell::ToAttacker);
    rows.add<FallInfoViewCell>(FallInfoViewCell::ToWorld);
    return CityStatusView::init(title, std::move(rows));
}

void FallInfoView::showStatus() {
    int64_t left = CityFall::secondsLeft();
    setTitleName(left > 0 ? textFor(Text::cityHasFallen) : m_titleWhenFree);
    m_timeNode->setVisible(left > 0);
    // The bar compares the seconds left with the length of the whole fall, and is filled in even
    // while its node is hidden.
    showBar(textFor(Text::cityFreeAgainIn, CC_SECTOA(left)), double(left), fall().getFallLastTime());
    m_descriptionText->setString(textFor(Text::fallenCityExplained));
}
