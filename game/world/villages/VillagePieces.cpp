/*
 * Supplies the parts that village screens share: texts and pictures of buildings, a button with
 * two faces and a summary panel. The constructors load a layout, which binds the members, and set
 * what stays the same; the show methods then write the village's present state over the last one.
 * Pictures are replaced only when they differ, so repeated calls stay cheap. Tap handlers remember
 * a tile instead of a village and look the village up when the tap comes.
 */
#include "game/world/villages/VillagePieces.h"

#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/TimeTexts.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/income/VillageYield.h"
#include "game/common/Castles.h"
#include "game/common/texts/Names.h"
#include "game/common/texts/ResourceTexts.h"
#include "game/models/items/ToolInfo.h"
#include "game/models/State.h"
#include "game/texts/world/TileMenus.h"
#include "game/texts/world/Villages.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/ui/text/TextColors.h"
#include "game/world/TileTexts.h"
#include "game/world/villages/VillageActions.h"
#include "game/world/WorldController.h"

using namespace engine;

namespace {

// Holds keys and not finished texts; textFor turns them into words at each request.
struct BuildingTexts {
    int type;
    const char *name, *purpose;
};

constexpr BuildingTexts buildings[] = {{BuildingType::Village, Text::villageHall, Text::villageHallExplained},
                                       {BuildingType::VillageFields, Text::villageFields, Text::villageFieldsExplained},
                                       {BuildingType::VillageHouses, Text::villageHouses, Text::villageHousesExplained},
                                       {BuildingType::VillageBarn, Text::villageBarn, Text::villageBarnExplained},
                                       {BuildingType::VillagePalisade, Text::villagePalisade, Text::villagePalisadeExplained},
                                       {BuildingType::VillageWatch, Text::villageWatch, Text::villageWatchExplained}};

// The type has to be one of the table's, as the row found is dereferenced directly. A new kind of
// village building needs its row above before anything asks for its name or purpose.
const BuildingTexts& textsOf(int type) { return *std::ranges::find(buildings, type, &BuildingTexts::type); }

/// The sign of what grows in a village.
std::string yieldPicture(const Village& village) {
    // Keyed by the record's starNum. A value that is not listed gets the picture of the barn.
    static const std::map<int, int> resources{
        {VillageWood, Resource::Wood}, {VillageFood, Resource::Food}, {VillageIron, Resource::Iron}};
    auto* resource = findIn(resources, village.record().starNum);
    return resource ? CCCommonUtils::getResourceIconByType(*resource) : "icon_village_barn.png";
}

// The handler keeps the pointer and makes no copy of the key, so the key must live as long as the
// handler does, as a string constant will.
void onTapTell(Object* owner, Node* node, const char* textKey) {
    onTap(owner, node, [textKey] {
        playSoundEffect("currency");
        YesNoDialog::showYesDialog(textFor(textKey));
    });
}

}  // namespace

std::string nameOfVillageBuilding(int type) { return textFor(textsOf(type).name); }

std::string purposeOfVillageBuilding(int type) { return textFor(textsOf(type).purpose); }

void keepIcon(Node* holder, const std::string& picture, float size) {
    // A name put together from an empty stem is only its ending, such as ".png" or "_big.png", and
    // so begins with a dot or an underscore. The holder is then left as it is.
    bool isOnlyEnding = picture.starts_with('.') || picture.starts_with('_');  // of a building without a picture
    // The icon's node is named after its picture. The next call with the same picture finds that
    // node and does nothing; another picture is not found and gets shown.
    if (!isOnlyEnding && !holder->find<Node>(picture)) showIcon(holder, picture, size)->setName(picture);
}

void showOutput(Label* label, Village::Output output) {
    // Without a bonus the second part is left out together with its space, so the label ends right
    // after the plain yield.
    label->setString(perHour(output.plain) + (output.bonus == 0 ? "" : " " + perHour(changeText(output.bonus))));
    label->setColor(output.bonus == 0 ? inkColor : output.bonus > 0 ? goodInkColor : alarmInkColor);
}

void onVillageTap(Object* owner, Node* node, int tile, std::function<void(const Village&)> act) {
    // The village may be lost between the building of the screen and the tap. The tap then makes
    // its sound and act is not called.
    onTap(owner, node, [tile, act = std::move(act)] {
        playSoundEffect("currency");
        if (auto village = Village::at(tile)) act(*village);
    });
}

// The button

VillageButton* VillageButton::createIn(Node* holder) {
    auto* button = make<VillageButton>();
    holder->addChild(button);
    return button;
}

VillageButton::VillageButton() { setLayout("villagelook_button.csb"); }

void VillageButton::bindLayout(LayoutBinder& layout) {
    layout.member("Button_1", m_button);
    layout.member("Text_one", m_title);
    layout.members(BY_NAME(m_countdown));
    layout.member("Text_1", m_caption);
    layout.member("Text_2", m_time);
    layout.member("Image_1", m_dot);
}

// Title and countdown exclude each other, so this and showCountdown both set the visibility of the
// two. That makes any order of calls work.
void VillageButton::show(std::string_view textKey, bool hasDot) {
    m_title->setString(textFor(textKey));
    m_title->setVisible(true);
    m_countdown->setVisible(false);
    m_dot->setVisible(hasDot);
}

// Nothing here counts by itself: the caller has to pass the remaining seconds again for the time
// to move.
void VillageButton::showCountdown(std::string_view textKey, int seconds) {
    m_caption->setString(textFor(textKey));
    m_time->setString(CC_SECTOA(seconds));
    m_title->setVisible(false);
    m_countdown->setVisible(true);
}

// Fire takes precedence over work. A burning village with an upgrade under way offers to put out
// the fire and shows no countdown; the plain title appears when there is neither.
void VillageButton::showManagement(const Village& village) {
    if (village.isBurning()) show(Text::putOutVillageFire);
    else if (auto work = village.work()) showCountdown(Text::villageIsUpgrading, work->seconds);
    else show(Text::manageVillage);
}

// The summary

VillageSummary* VillageSummary::createIn(Node* holder, int tile) {
    auto* summary = make<VillageSummary>(tile);
    holder->addChild(summary);
    return summary;
}

// Sets the place, the captions and the taps once, as they depend on nothing but the tile. Figures
// and pictures of the village's state wait for show.
VillageSummary::VillageSummary(int tile) {
    // Has to come first, since the members used below are null until the layout is bound.
    setLayout("villagelook_summary.csb");
    setAnchorPoint({0, 0});
    m_place->setString(placeText(tile));
    for (auto& label : {m_outputCaption, m_artifactOutputCaption}) label->setString(textFor(Text::villageOutput) + ":");
    for (auto& label : {m_stockCaption, m_artifactStockCaption}) label->setString(textFor(Text::villageStored) + ":");
    m_garrisonCaption->setString(textFor(Text::villageGarrison) + ":");
    onVillageTap(this, m_picture, tile, VillageActions::visit);
    onVillageTap(this, m_place, tile, VillageActions::visit);
    onTapTell(this, m_info, Text::villageStockExplained);
    onTapTell(this, m_prosperityInfo, Text::villageProsperityExplained);
    onTapTell(this, m_warning, Text::villageProsperityIsLow);
}

void VillageSummary::bindLayout(LayoutBinder& layout) {
    layout.member("villagecell_", m_picture);
    layout.member("villagr_ranshao_buff_6", m_fire);
    layout.member("ranshao_time", m_fireTime);
    layout.member("Text_zuobiao", m_place);
    layout.member("btn_tanhao", m_info);
    layout.member("yin_chanliang", m_outputCaption);
    layout.member("yin_chanliangzhi", m_output);
    layout.member("yin_kucun", m_stockCaption);
    layout.member("yin_kucun_zhi", m_stock);
    layout.members(BY_NAME(m_yieldIcon));
    layout.member("shenqi_tubiao", m_artifactIcon);
    layout.member("shenqi_chanliang", m_artifactOutputCaption);
    layout.member("shenqi_chanliangzhi", m_artifactOutput);
    layout.member("shenqi_kucun", m_artifactStockCaption);
    layout.member("shenqi_kucun_zhi", m_artifactStock);
    layout.member("zhushou", m_garrisonCaption);
    layout.member("zhushou_zhi", m_garrison);
    layout.member("LoadingBar_1", m_bar);
    layout.member("Text_jindu", m_prosperity);
    layout.member("Button_tingchan", m_warning);
    layout.member("btn_tanhao2", m_prosperityInfo);
}

// Expects the village of the tile given to the constructor: the place text and the tap handlers
// are not changed here.
void VillageSummary::show(const Village& village) {
    keepIcon(m_picture, CCCommonUtils::getVillageIconByLevel(village.record().level), 140);
    m_fire->setVisible(village.isBurning());
    m_fireTime->setString(CC_SECTOA(village.secondsOfFire()));
    keepIcon(m_yieldIcon, yieldPicture(village), 44);
    showOutput(m_output, village.output());
    m_stock->setString(shortAmount(village.stock()) + "/" + shortAmount(village.capacity()));
    // The garrison is asked from the world by tile; the other figures come from the village or the
    // city.
    m_garrison->setString(CC_CMDITOA(world().getSoldierNumByPoint(village.tile())));
    showArtifact(village);
    showProsperity(village);
}

// Output and stock follow different conditions. An artifact whose effectTime has passed shows an
// output of 0 but still its stock; without an artifact both are 0 and the icon is the general one.
void VillageSummary::showArtifact(const Village& village) {
    auto& artifact = city().getArtifactType(village.record().itemId);
    // The city hands back an entry in either case, and an itemId of 0 in it means that no artifact
    // is placed.
    bool isPlaced = artifact.itemId > 0;
    bool isAtWork = isPlaced && village.record().effectTime > gameTime();
    m_artifactOutput->setString(perHour(isAtWork ? artifact.speed : 0));
    m_artifactStock->setString(CC_CMDITOA(isPlaced ? city().getArtifactOutPut(village.record().itemId) : 0));
    keepIcon(m_artifactIcon, isPlaced ? CCCommonUtils::getIcon(artifact.itemId) : "village_artifact.png", 44);
}

// Warning and bar picture change only when the limit is crossed. Falling from 41 to 40 shows the
// warning and the red bar; going on to 39 changes just the figures. As m_isLow starts out false, a
// village that is not low at first leaves both as the layout has them.
void VillageSummary::showProsperity(const Village& village) {
    constexpr int low = 40;
    int prosperity = village.prosperity();
    m_prosperity->setString(CC_CMDITOA(prosperity) + "%");
    m_bar->setPercent(float(prosperity));
    bool wasLow = std::exchange(m_isLow, prosperity <= low);
    if (wasLow == m_isLow) return;
    m_warning->setVisible(m_isLow);
    m_bar->setFrame(CCLoadSprite::getSF(m_isLow ? "jindutiao_red.png" : "villagt_jindu_tiao.png"));
}
