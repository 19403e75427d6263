/*
 * Shows a village's own building and its parts as cells, with a bar for the upgrade that is
 * running. A tap on a cell opens the upgrade popup, or tells that the highest level is reached;
 * the bar's buttons end the work for nothing or for gold, or offer items to speed it up. Cells and
 * view keep the tile and look the village up at each update, since levels, time and price change
 * while the view is open. Once the village is lost, the view closes itself.
 */
#include "game/world/villages/VillageManagePopView.h"

#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/TimeTexts.h"
#include "game/models/city/BuildingInfo.h"
#include "game/models/State.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/quests/tutorial/TaskGuideController.h"
#include "game/texts/castle/RoomBuild.h"
#include "game/texts/castle/Rooms.h"
#include "game/texts/Dialogs.h"
#include "game/texts/world/Villages.h"
#include "game/ui/controls/Prices.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/world/TileTexts.h"
#include "game/world/villages/Village.h"
#include "game/world/villages/VillageActions.h"
#include "game/world/villages/VillagePieces.h"
#include "game/world/villages/VillageUp.h"

using namespace engine;

namespace {

bool doesQuestPointAt(int type) {
    auto* guide = TaskGuideController::share();
    return guide->target != TaskGuideController::nothing && guide->targetBuildType == type;
}

void openUpgrade(const Village& village, int type) {
    if (village.isAtHighestLevel(type)) return CCCommonUtils::flyText(textFor(Text::buildingHasHighestLevel));
    // The quest has reached its goal with this tap, so its mark goes before the popup opens, and
    // the cleared target keeps cells from being marked again.
    if (doesQuestPointAt(type)) {
        TaskGuideController::share()->removeTaskGuide();
        TaskGuideController::share()->target = TaskGuideController::nothing;
    }
    openPopup(VillageUp::create(village.building(type).pos, village.tile()));
    if (type == BuildingType::VillageFields) tellGuide("VI_farm");
}

class BuildingCell : public ListRow {
public:
    BuildingCell() { setLayout("village_newnode.csb"); }

    void setData(int type, int tile) {
        m_type = type;
        m_tile = tile;
        m_name->setString(nameOfVillageBuilding(type));
        onVillageTap(this, m_button, tile, [type](auto& village) { openUpgrade(village, type); });
        if (doesQuestPointAt(type)) TaskGuideController::share()->addForTaskGuide(m_button);
        scheduleUpdate();
        update(0);
    }

    Node* button() const { return m_button; }

    void update(float) override {
        auto village = Village::at(m_tile);
        if (!village) return;
        auto& building = village->building(m_type);
        m_level->setString(levelText(building.level));
        keepIcon(m_icon, building.pic + "_big.png", 128);
        auto work = village->workOn(m_type);
        m_work->setVisible(work.has_value());
        if (work) showWork(*work);
    }

private:
    void bindLayout(LayoutBinder& layout) override {
        layout.member("Button_1", m_button);
        layout.member("village_icon1", m_icon);
        layout.member("Text_lvzi", m_name);
        layout.member("Text_lv", m_level);
        layout.member("Node_1", m_work);
        layout.member("Text_time", m_time);
        layout.member("Image_2", m_freeNote);
        layout.member("Text_8", m_freeText);
    }

    void showWork(const Village::Work& work) {
        constexpr int soon = 15 * 60;
        // Counts to the moment when the rest is free, not to the end of the work: 1000 seconds of
        // work with freeSpdT at 300 leave 700. That is within the 15 minutes, so the note appears,
        // and rounding up (759 / 60) makes it say 12 minutes. At zero or below it says that the
        // work is free now.
        int wait = work.secondsUntilFree();
        m_time->setString(CC_SECTOA(work.seconds));
        m_freeNote->setVisible(wait <= soon);
        m_freeText->setString(wait > 0 ? textFor(Text::freeInMinutes, CC_ITOA((wait + 59) / 60)) : textFor(Text::freeNow));
    }

    int m_type = 0, m_tile = 0;
    CCSafeObject<ControlButton> m_button;
    CCSafeObject<Node> m_icon, m_work;
    CCSafeObject<Label> m_name, m_level, m_time, m_freeText;
    CCSafeObject<NineSlice> m_freeNote;
};

}  // namespace

bool VillageManagePopView::init(int tile) {
    m_tile = tile;
    if (!Village::at(tile) || !setLayout("village_new.csb")) return false;
    setTitleName(textFor(Text::manageVillage));
    m_place->setString(placeText(tile));

    ListRows cells;
    // The village itself must stay the first cell, as getGuideNode counts on the fields being at
    // index 1.
    cells.add<BuildingCell>(int(BuildingType::Village), tile);
    cells.addAll<BuildingCell>(Village::parts, tile);
    m_grid = ListView::create(m_gridPlace);
    m_grid->show(std::move(cells));

    onVillageTap(this, m_free, tile, [](auto& village) {
        // Tests the price again, as the button shows what held at the last update. The guide is
        // told whether or not the work was ended.
        VillageActions::finishForFree(village);
        tellGuide("VI_free");
    });
    onVillageTap(this, m_paid, tile, VillageActions::finishWork);
    onVillageTap(this, m_withItems, tile, VillageActions::speedUpWithItems);
    // Scheduled updates begin in onEnter, so this first one fills in owner, level and work bar
    // beforehand.
    update(0);
    return true;
}

void VillageManagePopView::bindLayout(LayoutBinder& layout) {
    layout.member("name", m_owner);
    layout.member("lv", m_level);
    layout.member("xy", m_place);
    layout.member("Panel_3", m_gridPlace);
    layout.member("Node_2", m_workBar);
    layout.member("Button_mianfei", m_free);
    layout.member("Button_2", m_paid);
    layout.member("Text_money", m_price);
    layout.member("Button_1", m_withItems);
}

// Names other than "free" and "farm" end in null.
Node* VillageManagePopView::getGuideNode(std::string_view name) const {
    if (name == "free") return m_free;
    auto* farm = name == "farm" ? m_grid->rowAt<BuildingCell>(1) : nullptr;  // behind the village itself
    return farm ? farm->button() : nullptr;
}

void VillageManagePopView::onEnter() { scheduleUpdate(); }

void VillageManagePopView::update(float) {
    auto village = Village::at(m_tile);
    if (!village) return closeSelf();
    m_owner->setString(player().name);
    m_level->setString(CC_ITOA(village->record().level));
    auto work = village->work();
    m_workBar->setVisible(work.has_value());
    // Without work there is no price to show, and reading one from the empty optional would be
    // undefined.
    if (!work) return;
    // Zero shows the free button and more than zero the paid one, so the two never stand side by
    // side.
    m_free->setVisible(work->gold() == 0);
    m_paid->setVisible(work->gold() > 0);
    showGoldPrice(m_price, work->gold());
}
