/*
 * Builds the cells from which the scouting pages are put together. Each constructor loads its
 * layout first, which binds the members, and then fills them from the report or the mail.
 * `AllianceHelpCell` alone changes its height, since it stacks a line for each kind of soldiers
 * under its head. Taps are handled after the constructor has ended, so their handlers keep their
 * own copies or use the cell's members.
 */
#include "game/mail/reports/scouting/DetectCells.h"

#include "game/base/text/FigureTexts.h"
#include "game/common/texts/Names.h"
#include "game/common/texts/NameTexts.h"
#include "game/lord/cards/RoleInfoView.h"
#include "game/lord/skills/GeneralSkillListPopUpView.h"
#include "game/mail/reports/ReportCells.h"
#include "game/mail/reports/ReportedPlace.h"
#include "game/mail/reports/ReportWording.h"
#include "game/models/mail/MailInfo.h"
#include "game/texts/items/ItemUse.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/text/FittedText.h"
#include "game/world/model/TileKinds.h"

using namespace engine;
using CCCommonUtils::getIcon;
using CCCommonUtils::getNameById;
using enum WorldCityType;

namespace {

constexpr float headSize = 86;

void showFace(Node* holder, const Dictionary& lord) {
    showPortrait(holder, lord.text("uid"), lord.text("pic"), lord.integer("picVer"), headSize);
}

}  // namespace

DetectPlayerInfoCell::DetectPlayerInfoCell(const Dictionary* user, const MailInfo& mail) {
    setLayout("DetectPlayerCell");
    // Just one of the two nodes is seen. Without a user the constructor ends here, before anything
    // is read from him.
    m_failNode->setVisible(!user);
    m_palyInfoNode->setVisible(user);
    if (!user) return;

    auto place = WorldCityType(mail.pointType);
    // A `noDef` of 1 means a building's picture instead of a lord's portrait; the name below is
    // written in both cases.
    if (user->integer("noDef") == 1) showBuilding(*user, place);
    else showLord(*user);
    showFitted(m_playName, scoutedHolder(*user, place));
    // Without a `pointId` there are no coordinates to show and nowhere for a tap to go.
    if (!user->has("pointId")) return;
    auto tile = ReportedPlace::of(mail, user->integer("pointId"));
    m_playPoint->setString(placeText(tile.point()));
    // The tile is captured by value, because the tap comes when this local is long gone.
    onTap(m_posBG, [tile] { tile.goThere(); });
}

void DetectPlayerInfoCell::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_palyInfoNode, m_playHeadNode, m_playName, m_playLv, m_posBG, m_playPoint, m_failNode));
}

void DetectPlayerInfoCell::showBuilding(const Dictionary& user, WorldCityType place) {
    // Without a level no picture is shown, nor is one for places other than the two below.
    if (!user.has("level")) return;
    if (place == AllianceFortress) showIcon(m_playHeadNode, "territory_building_lv0.png", headSize);
    if (place == AllianceBanner) showIcon(m_playHeadNode, "territory_tower0.png", headSize);
}

void DetectPlayerInfoCell::showLord(const Dictionary& user) {
    showFace(m_playHeadNode, user);
    if (user.has("level")) m_playLv->setString(levelText(user.text("level")));
}

DetectedByPlayerCell::DetectedByPlayerCell(const MailInfo& mail) {
    setLayout("DetectedByPlayerCell");
    showPortrait(m_playHeadNode, mail.fromUid, mail.pic, mail.picVer, headSize);
    m_tipText->setString(mail.showContent);
    // A mail without a sender's uid gets no tap. The uid is copied, so that the handler does not
    // depend on the mail.
    if (!mail.fromUid.empty()) onTap(m_headBG, [uid = mail.fromUid] { RoleInfoView::createInfoByUid(uid); });
}

void DetectedByPlayerCell::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_headBG, m_playHeadNode, m_tipText)); }

MailItemCell::MailItemCell(const std::string& name, const std::string& icon, const std::string& abilityId, GeneralInfo* general)
    : m_abilityId(abilityId), m_general(general) {
    setLayout("MailItemRender");
    m_nameTxt->setString(name);
    showIcon(m_icon, icon, 85);
    // Only a cell with an ability reacts to taps, so `clickAbilityHandle` can rely on
    // `m_abilityId` being filled.
    if (!abilityId.empty()) onTap(m_btn, &MailItemCell::clickAbilityHandle);
}

void MailItemCell::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_btn, m_icon, m_nameTxt)); }

void MailItemCell::clickAbilityHandle() {
    // The skills open only if this call returns false.
    if (!GeneralSkillListPopUpView::tellIfNotOpenYet())
        openFullView(GeneralSkillListPopUpView::createForStranger(m_general, m_abilityId));
}

DetectSiceneInfoCell::DetectSiceneInfoCell(const Dictionary* entry) {
    setLayout("DetectSiceneInfoCellCCB");
    m_nameText->setString(getNameById(entry->text("id")) + " " + levelText(entry->text("level")));
    showIcon(m_iconContainer, getIcon(entry->text("id")), 68);
}

void DetectSiceneInfoCell::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_iconContainer, m_nameText)); }

AllianceHelpCell::AllianceHelpCell(const Dictionary* lord, const Array* troops) {
    auto* head = setLayout("DetectHelperCell");
    showFace(m_icon, *lord);
    showFitted(m_nameTxt, nameWithAlliance(lord->text("abbr"), lord->text("name")));
    m_lvText->setString(levelText(lord->text("level")));

    // The lines are stacked from the bottom up, starting with the last troops, so that the first
    // end up right below the head. Three lines of 40 stand at 80, 40 and 0, and the head moves to
    // 120.
    float height = 0;
    // The test comes before the decrement, so the unsigned index ends at 0 without wrapping round,
    // and an empty list is skipped.
    for (size_t i = troops->size(); i-- > 0;) {
        auto* soldiers = troops->as<Dictionary>(i);
        // An entry that is no dictionary is passed over and leaves no gap.
        if (!soldiers) continue;
        auto* line = make<DetectArmyCell>();
        line->setData(soldiers->text("armyId"), soldiers->integer("count"), true);
        line->setAnchorPoint({0, 0});
        line->setPositionY(height);
        addChild(line);
        height += line->getContentSize().height;
    }
    head->setPositionY(height);
    // The cell grows by the same height by which the head was raised.
    setContentSize({getContentSize().width, getContentSize().height + height});
}

void AllianceHelpCell::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_icon, m_nameTxt, m_lvText)); }
