/*
 * Lists the player's villages as cards that fold at a tap, with a count and the castle's bonus
 * above them. The view keeps the folded rows and builds the whole list anew after each tap. A card
 * keeps only the index of its tile and looks the village up on every update, so countdowns and
 * levels stay current without a new list. Taps on its buttons are bound to that same index.
 */
#include "game/unopened/world/villages/VillagePopView.h"

#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/buildings/FunBuildController.h"
#include "game/models/GlobalData.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/texts/castle/Requirements.h"
#include "game/texts/world/Villages.h"
#include "game/ui/controls/Buttons.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/world/villages/Village.h"
#include "game/world/villages/VillageActions.h"
#include "game/world/villages/VillageExplain.h"
#include "game/world/villages/VillagePieces.h"
#include "game/world/WorldController.h"

using namespace engine;

namespace {

// A row for one village. The constructor sets what is the same for all villages, setData ties the
// card to a tile, and update refreshes what changes.
class VillageCard : public ListRow {
public:
    static constexpr bool variesInHeight = true;

    VillageCard() {
        setLayout("villageAdminis_icon.csb");
        m_visit = VillageButton::createIn(m_visitPlace);
        m_manage = VillageButton::createIn(m_managePlace);
        m_inspect = VillageButton::createIn(m_inspectPlace);
        m_collect = VillageButton::createIn(m_collectPlace);
        m_visit->show(Text::goToVillage);
        m_collect->show(Text::collectFromVillage);
    }

    void setData(int tile, bool isFolded) {
        constexpr float foldedHeight = 66, fullHeight = 620;
        // Taps are wired only when the tile changes. m_tile starts at 0, so a real tile must have
        // another index, or the summary would not be created.
        if (std::exchange(m_tile, tile) != tile) wireTaps();
        // The card is put straight into its final state here; playFolding shows the movement
        // afterwards.
        getAnimationManager()->showFrame(isFolded ? 0 : unfoldedFrame);
        setHeight(isFolded ? foldedHeight : fullHeight);
        scheduleUpdate();
        // Fills the card now, so that it does not show the layout's own texts until the next
        // update.
        update(0);
    }

    // Folding runs from frame 20 back to 0, unfolding from 0 to 20.
    void playFolding(bool folds) { getAnimationManager()->playFrames(folds ? unfoldedFrame : 0, folds ? 0 : unfoldedFrame); }

    void update(float) override {
        // When the village is gone the card keeps its last contents.
        if (auto village = Village::at(m_tile)) upDateVillage(*village);
    }

private:
    static constexpr int unfoldedFrame = 20;

    void bindLayout(LayoutBinder& layout) override {
        layout.member("Text_dengji", m_level);
        layout.member("Image_1", m_body);
        layout.members(BY_NAME(m_summaryPlace));
        layout.member("btn1", m_visitPlace);
        layout.member("btn2", m_managePlace);
        layout.member("btn3", m_inspectPlace);
        layout.member("btn4", m_collectPlace);
    }

    void wireTaps() {
        // The summary belongs to one tile, so the former one is removed before another is created.
        // This must come before its info button is wired.
        m_summaryPlace->removeAllChildren();
        m_summary = VillageSummary::createIn(m_summaryPlace, m_tile);
        onVillageTap(this, m_summary->infoButton(), m_tile,
                     [](auto& village) { openFullView(VillageExplain::create(village.tile())); });
        onVillageTap(this, m_visit->button(), m_tile, VillageActions::visit);
        onVillageTap(this, m_manage->button(), m_tile, VillageActions::manage);
        onVillageTap(this, m_inspect->button(), m_tile, VillageActions::inspect);
        onVillageTap(this, m_collect->button(), m_tile,
                     [](auto& village) { VillageActions::collect(village, VillageRound::smallestLoad); });
    }

    void upDateVillage(const Village& village) {
        m_level->setString(levelText(village.record().level));
        m_summary->show(village);
        m_manage->showManagement(village);
        CCCommonUtils::setButtonSprite(m_inspect->button(), village.mayBeInspected() ? "but_blue.png" : "Btn_grey.png");
        // The label and the grey picture follow the same test, and the countdown is renewed with
        // every update.
        if (village.mayBeInspected()) m_inspect->show(Text::inspectVillageFromList);
        else m_inspect->showCountdown(Text::inspectVillageFromList, village.secondsToInspection());
        // Names and parts are matched by position, "yinbi1" with the first entry of
        // Village::parts, so the two orders must change together.
        for (size_t i = 0; auto* name : {"yinbi1", "shenqi2", "fangyu3", "chucun4", "yunshu5"}) {
            int type = Village::parts[i++];
            auto* shown = m_body->find<Node>(name);
            keepIcon(shown->find<Node>("villagecell_tu"), village.building(type).pic + ".png", 66);
            shown->find<Label>("shengji")->setString(nameOfVillageBuilding(type));
            shown->find<Label>("dengji_lv")->setString(levelText(village.building(type).level));
        }
    }

    int m_tile = 0;
    CCSafeObject<VillageSummary> m_summary;
    CCSafeObject<VillageButton> m_visit, m_manage, m_inspect, m_collect;
    CCSafeObject<Label> m_level;
    CCSafeObject<Node> m_body, m_summaryPlace, m_visitPlace, m_managePlace, m_inspectPlace, m_collectPlace;
};

}  // namespace

bool VillagePopView::init() {
    // The base comes first, then the layout, which binds the nodes that the lines below use. If
    // either fails, nothing is listed.
    if (!RoomBase::init() || !setLayout("villageAdminis.csb")) return false;
    setTitleName(textFor(Text::myVillage));
    m_list = ListView::create(m_listPlace);
    m_list->onRowTap([this](int row) { toggleFolding(row); });
    showVillages();
    // Repeated so that the count and the bonus follow a change of villages or castle level while
    // the view is open.
    everySecond(&VillagePopView::showCount);
    return true;
}

void VillagePopView::bindLayout(LayoutBinder& layout) {
    layout.member("Text_zhanlingshu", m_count);
    layout.member("txt_zengyi", m_bonus);
    layout.member("Panel_1", m_listPlace);
    layout.member("village_btn", m_collectAll);
    layout.handler("onHelpClick", this, &VillagePopView::onHelpClick);
    layout.handler("onCollectAllClick", this, &VillagePopView::onCollectAllClick);
}

void VillagePopView::showCount() {
    int castleLevel = city().getMainCityLv();
    m_count->setString(shareText(Village::all().size(), GlobalData::getVillageMaxSize()));
    m_bonus->setString(textFor(Text::villageCastleBonus, levelText(castleLevel)));
}

void VillagePopView::showVillages() {
    ListRows rows;
    // The row number rises with each village and is the key into m_foldedRows, the same number
    // that a tap reports.
    for (int row = 0; auto& village : Village::all()) rows.add<VillageCard>(village.tile(), m_foldedRows.contains(row++));
    m_list->show(std::move(rows));
}

void VillagePopView::toggleFolding(int row) {
    // erase returns 0 when the row was not folded, and then it is inserted: a first tap on row 2
    // adds 2, a second removes it.
    if (!m_foldedRows.erase(row)) m_foldedRows.insert(row);
    showVillages();
    m_list->scrollTo(row);
    // The card is fetched only after showVillages has given the list new rows, and it may be null.
    // It already stands in its new state, so the animation just leads up to it.
    if (auto* card = m_list->rowAt<VillageCard>(row)) card->playFolding(m_foldedRows.contains(row));
}

void VillagePopView::onHelpClick() {
    playSoundEffect("currency");
    YesNoDialog::showYesDialog(textFor(Text::villagesExplained));
}

void VillagePopView::onCollectAllClick() {
    playSoundEffect("currency");
    world().collectAllVillages();
    // This closes the present view too, so what follows uses no member of it.
    popups().removeAllPopupView();
    tellGuide("vl_collectAll");
}
