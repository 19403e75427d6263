/*
 * Builds a cell that shows one unlocked thing and opens a popup about it on request. The
 * constructor turns the building type and the id into an icon name once and keeps it, so the
 * picture in the cell and the one in the popup are the same. The building type decides how the id
 * is read, which sheet is loaded and whether a backing is drawn.
 */
#include "game/legacy/buildings/popups/UnLockItemCell.h"

#include "game/base/LocalController.h"
#include "game/buildings/unlocks/UnlockItemInfoView.h"
#include "game/castle/CrazyParam.h"
#include "game/common/texts/Names.h"
#include "game/legacy/buildings/BuildingGround.h"
#include "game/models/city/BuildingInfo.h"
#include "game/models/State.h"
#include "game/ui/pictures/Sprites.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sheets/CCLoadSprite.h"

using namespace engine;

namespace {

std::string iconOfBuilding(int type) {
    using namespace BuildingType;
    static const std::map<int, const char*> icons{
        {TradingPost, "quest_Market_icon1.png"},   {Hospital, "quest_Hospital_icon1.png"},
        {Storehouse, "quest_Depot_icon1.png"},     {Research, "quest_College_icon1.png"},
        {Forts, "quest_Fortress_icon1.png"},       {BuildingKind::DrillGround, "quest_Turret_icon1.png"},
        {AllianceHall, "quest_Embassy_icon1.png"}, {InfantryCamp, "quest_Barrack_icon1.png"},
        {CavalryCamp, "quest_Stable_icon1.png"},   {ArcheryCamp, "quest_Range_icon1.png"},
        {Armoury, "quest_Blacksmith_icon1.png"},
    };
    // Types outside the table, such as those built in several copies, take the picture that
    // CrazyParam gives.
    auto found = icons.find(type);
    return found == icons.end() ? CrazyParam::housePictureOf(type) : found->second;
}

// What the id means depends on the building: for Main it is itself a building type in digits, for
// a camp it is a key of the army list. A camp's id that the list lacks falls through to the
// general icon, as do the ids of other buildings.
std::string iconOf(int buildingType, const std::string& id) {
    if (buildingType == BuildingType::Main) return iconOfBuilding(intOf(id));
    auto& soldiers = state().armyList;
    auto soldier = BuildingType::isCamp(buildingType) ? soldiers.find(id) : soldiers.end();
    return soldier == soldiers.end() ? CCCommonUtils::getIcon(id) : soldier->second.getHeadIcon();
}

int sheetOf(int buildingType) {
    return buildingType == BuildingType::Research ? 5 : BuildingType::isCamp(buildingType) ? 204 : 101;
}

}  // namespace

UnLockItemCell::UnLockItemCell(int buildingType, const std::string& id)
    : m_sheets{buildingSheet, Sheet::common(sheetOf(buildingType))}, m_id(id), m_icon(iconOf(buildingType, id)) {
    // With the anchor in the lower left corner, a list can place cells side by side at multiples
    // of the width. The pictures sit at (90, 60), the middle of 180 by 120.
    setAnchorPoint({0, 0});
    setContentSize({width, 120});
    auto add = [this](std::string_view name) {
        auto* picture = CCLoadSprite::createSprite(name);
        CCCommonUtils::setSpriteMaxSize(picture, 120, true);
        picture->setPosition(width / 2, 60);
        addChild(picture);
    };
    // Added before the icon, so that it lies behind it.
    if (BuildingType::isCamp(buildingType)) add("bnt_02.png");
    add(m_icon);
}

void UnLockItemCell::showTip() const {
    openPopup(UnlockItemInfoView::create(CCCommonUtils::getNameById(m_id), textFor(rowFor(m_id)->text("description")), m_icon));
}
