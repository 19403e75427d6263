/*
 * Draws a SoldierChoice as a list with one slider row per type and a total against the limit. A
 * moved slider goes from the row to the view's onCountChosen, on to the choice, and the granted
 * number comes back to the slider. The totals are redrawn when the news of a changed load arrives,
 * while a change of the army takes stock again and rebuilds the rows.
 */
#include "game/troops/march/SoldierChoiceView.h"

#include "game/base/Refills.h"
#include "game/base/text/NumberTexts.h"
#include "game/common/Bonuses.h"
#include "game/models/city/ArmyInfo.h"
#include "game/troops/ArmyController.h"
#include "game/troops/News.h"
#include "game/ui/controls/CountSlider.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/pictures/Sprites.h"

#include <cfloat>

using namespace engine;

namespace {

class SoldierCell : public ListRow {
public:
    SoldierCell() {
        setLayout("March2");
        m_count = CountSlider::create(m_sliderNode);
        // The slider is set back to what was granted, which may be less than was asked: with room
        // for 40, a pull to 60 ends at 40.
        m_count->onChange([this](int64_t count) { m_count->setCount(m_view->onCountChosen(m_soldierId, int(count))); });
        onTap(m_headTouchNode, [this] { m_view->onHeadTapped(m_soldierId); });
    }

    void setData(const std::string& soldierId, SoldierChoiceView* view) {
        // The slider's callback and the tap on the head read these two fields, so they are filled
        // before the slider is touched.
        m_soldierId = soldierId;
        m_view = view;
        int most = view->choice().mostOf(soldierId);
        m_count->setSubject(soldierId);
        m_count->setRange(0, most);
        m_count->setCount(view->choice().countOf(soldierId));
        m_mostLabel->setString(CC_CMDITOA(most));
        auto* type = ArmyController::findSoldiers(soldierId);
        if (!type) return;
        m_nameLabel->setString(type->getName());
        showIcon(m_picNode, type->getHeadIcon(), 110);
        // Numerals of an earlier type are removed first, or they would pile up when the row gets
        // new data.
        m_levelNode->removeAllChildren();
        m_levelNode->addChild(CCCommonUtils::getRomanSprite(rankOf(*type)));
    }

private:
    void bindLayout(LayoutBinder& layout) override {
        layout.members(BY_NAME(m_nameLabel, m_mostLabel, m_picNode, m_levelNode, m_sliderNode, m_headTouchNode));
    }

    std::string m_soldierId;
    SoldierChoiceView* m_view = nullptr;
    CCSafeObject<CountSlider> m_count;
    CCSafeObject<Label> m_nameLabel, m_mostLabel;
    CCSafeObject<Node> m_picNode, m_levelNode, m_sliderNode, m_headTouchNode;
};

}  // namespace

bool SoldierChoiceView::init(std::string_view layout) {
    if (!setLayout(layout)) return false;
    m_list = ListView::create(m_infoList);
    m_list->setEmptyNote(m_hintText);
    m_choice.takeStock();
    fillBy(&SoldierChoiceView::showState);
    refillAfter(this, StateKind::Army);  // a raid takes men while the player chooses
    observe(News::marchLoadChanged, &SoldierChoiceView::updateLoadInfo);
    return true;
}

// The comparison with FLT_EPSILON instead of zero keeps a tiny rounding remainder from counting as
// an effect.
bool SoldierChoiceView::isMarchEnlarged() { return CCCommonUtils::getEffectValueByNum(Effect::MarchSizePercent) > FLT_EPSILON; }

// Rows receive only the id and this view, and ask the view's choice for their numbers, so stock
// must be taken before they are shown.
void SoldierChoiceView::showRows() { m_list->show<SoldierCell>(m_choice.types(), this); }

void SoldierChoiceView::updateLoadInfo() {
    // The number and the limit sit in separate labels, "120/" and "500", so that the limit can
    // have a colour of its own.
    m_msg1Label->setString(CC_CMDITOA(m_choice.total()) + "/");
    m_msg3Label->setString(CC_CMDITOA(m_choice.limit()));
}

void SoldierChoiceView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_infoList, m_hintText, m_msg1Label, m_msg2Label, m_msg3Label, m_marchBtn, m_quickBtn, m_formationBtn1,
                           m_formationBtn2));
}

/// Takes stock anew: another screen may have chosen soldiers meanwhile, or enlarged the march.
void SoldierChoiceView::showState() {
    m_choice.takeStock();
    showRows();
    updateLoadInfo();
    m_msg3Label->setColor(isMarchEnlarged() ? Color3{86, 180, 29} : Color3{255, 247, 255});
    if (!isMarchEnlarged()) getAnimationManager()->play("Default Timeline");  // the plus beckons
}
