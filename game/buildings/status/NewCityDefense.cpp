#include "game/buildings/status/NewCityDefense.h"

#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/TimeTexts.h"
#include "game/buildings/status/CityFire.h"
#include "game/ui/controls/Buttons.h"
#include "game/ui/controls/Prices.h"
#include "game/ui/dialogs/YesNoDialog.h"

using namespace engine;

namespace {

bool isDamaged() { return CityFire::defence() < CityFire::fullDefence(); }

class RepairCell : public CityStatusCell {
public:
    void setData() {
        m_nameLabel->setString(textFor("X000256"));
        m_desLabel->setString(textFor("102343"));
        showIconAndButton("item_town_xiufu.png", false);
    }

private:
    void showStatus() override {
        int64_t wait = CityFire::secondsToRepair();
        CCCommonUtils::setButtonTitle(m_useBtn, wait > 0 ? CC_SECTOA(wait) : textFor("115334"));
        m_useBtn->setEnabled(wait == 0 && !m_isPending && isDamaged());
    }
    void onButtonClick() override {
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
        m_btnMsgLabel->setString(textFor("102340"));
        showGoldPrice(m_inBtnGoldNum, CityFire::extinguishPrice());
        showIconAndButton("item_town_miehuo.png", true);
    }

private:
    void showStatus() override {
        bool burns = CityFire::isBurning();
        m_nameLabel->setString(textFor(burns ? "102335" : "X000257"));
        m_desLabel->setString(burns ? textFor("X000258", CC_CMDITOA(CityFire::burnPerHour() / 60), CityFire::roughTimeOfFire())
                                    : textFor("X000259"));
        m_buyBtn->setEnabled(burns);
    }
    void onButtonClick() override {
        YesNoDialog::showButtonAndGold(textFor("102334"), Callback::create(this, &ExtinguishCell::extinguish), textFor("102340"),
                                       CityFire::extinguishPrice());
    }
    void extinguish() { CityFire::extinguish(Callback::create(this, &ExtinguishCell::showStatus)); }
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
    showBar(textFor("102170", CC_CMDITOA(defence), CC_CMDITOA(full)), double(defence), double(full));
    m_descriptionText->setString(textFor(CityFire::isBurning() ? "X000252" : isDamaged() ? "X000254" : "X000255"));
}
