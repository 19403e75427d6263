/*
 * Shows what the player holds in a grid of four columns, materials or pieces of equipment as the
 * marked tab says. Each refresh gathers the entries afresh, pads them to whole rows and hands them
 * to the list, where a cell draws itself from one entry. A tap on a piece opens its card; a tap on
 * a material offers it for sale or, if it has no price, explains it. A finished sale is posted as
 * news, which the view observes, so the grid is rebuilt from the controllers and not patched in
 * place.
 */
#include "game/equipment/bag/EquipmentBagView.h"

#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/Refills.h"
#include "game/base/text/NumberTexts.h"
#include "game/castle/WorkshopRecipes.h"
#include "game/common/texts/Names.h"
#include "game/equipment/bag/EquipInfoView.h"
#include "game/equipment/EquipmentController.h"
#include "game/equipment/EquipmentLook.h"
#include "game/equipment/News.h"
#include "game/items/mall/StoreBuyConfirmDialog.h"
#include "game/items/ToolCommands.h"
#include "game/items/ToolController.h"
#include "game/models/city/BuildingInfo.h"
#include "game/models/city/ResourceInfo.h"
#include "game/models/items/ToolInfo.h"
#include "game/net/SendAndThen.h"
#include "game/texts/items/Equipment.h"
#include "game/ui/animations/Torches.h"
#include "game/ui/dialogs/Support.h"
#include "game/ui/dialogs/TipsViews.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

namespace {

// The values follow the order in which `init` binds the two tab buttons, so the two must change
// together.
enum BagTab { Materials, Equipment };

/// A piece, or without a uuid a material, or nothing.
struct BagEntry {
    int itemId = 0;
    std::string uuid;
};

std::vector<BagEntry> heldMaterials() {
    std::vector<BagEntry> held;
    for (int id : tools().m_type9Tools)
        if (toolOf(id).getCNT() > 0) held.push_back({id, ""});
    // Higher ids come first, so where ids rise with quality the best of a kind leads.
    std::ranges::sort(held, std::greater(), &BagEntry::itemId);
    return held;
}

/// Site by site: the worn piece, then the others from the best down.
std::vector<BagEntry> ownedPieces() {
    std::vector<BagEntry> owned;
    for (int site = 0; site < EquipmentInfo::sites; ++site) {
        auto uuids = equipment().FindEquipmentsByType(site);
        // Level weighs first and colour only breaks a tie: level 10 of colour 1 stands before
        // level 5 of colour 5. Pieces equal in both keep the order the controller gave.
        std::ranges::stable_sort(uuids, std::greater(), [](auto& uuid) {
            return std::pair(equipment().getPiece(uuid).level, equipment().getPiece(uuid).color);
        });
        // Put in after the sorting, so that the worn piece leads its site even when a spare one is
        // better.
        if (auto worn = equipment().FindOnEquipBySite(site); !worn.empty()) uuids.insert(uuids.begin(), worn);
        for (auto& uuid : uuids) owned.push_back({equipment().getPiece(uuid).id, uuid});
    }
    return owned;
}

/// One place of the bag.
class EquipmentBagCell : public ListRow {
public:
    EquipmentBagCell() { setLayout("EquipmentBagCell"); }

    void setData(const BagEntry& entry) {
        // What an earlier entry left is cleared first, because an empty place takes neither branch
        // below and would keep the old picture.
        m_entry = entry;
        m_picNode->removeAllChildren();
        m_badgeNode->removeAllChildren();
        m_numLabel->setString("");
        m_yesSpr->setVisible(equipment().m_wornEquipMap.contains(entry.uuid));
        if (!entry.uuid.empty()) equipment().addParticleByEqId(showInFrame(m_picNode, entry.itemId, 127), entry.itemId);
        else if (entry.itemId != 0) showMaterial(toolOf(entry.itemId));
    }

    void onTapped() override {
        playSoundEffect("currency");
        // An empty place has neither uuid nor id, so its tap makes the sound and does nothing
        // more.
        if (!m_entry.uuid.empty()) openPopup(EquipInfoView::create(m_entry.uuid));
        else if (m_entry.itemId != 0) offerSale(toolOf(m_entry.itemId));
    }

private:
    void bindLayout(LayoutBinder& layout) override { layout.members(BY_NAME(m_picNode, m_badgeNode, m_numLabel, m_yesSpr)); }

    void showMaterial(const ToolInfo& material) {
        showIcon(m_picNode, CCCommonUtils::getIcon(material.itemId), 110);
        if (!material.iconLv.empty()) showIcon(m_badgeNode, material.iconLv + ".png", 44);
        m_numLabel->setString(CC_CMDITOA(material.getCNT()));
    }

    void offerSale(const ToolInfo& material) {
        int id = material.itemId, price = WorkshopRecipes::woodForSaleOf(id);
        // A price below 1 means that the material can't be sold.
        if (price < 1) return explain(material);
        // The id is copied into the callback and not read from `m_entry` later, since a refresh
        // may give this cell another entry while the dialog is open. The count is known only when
        // the player confirms.
        auto* onYes = Callback::create(this,
                                       [this, id](Object* order) { onSellTool(id, StoreBuyConfirmDialog::countIn(order)); });
        auto* dialog = StoreBuyConfirmDialog::show(StoreBuyConfirmDialog::articleOf(material), {Resource::Wood, price}, onYes,
                                                   m_picNode->toWorld({}), StoreBuyConfirmDialog::Selling);
        // The slider reaches up to all that is held, but at least to 1 should the count be 0.
        if (dialog) dialog->showSliderBar(std::max(material.getCNT(), 1));
    }

    /// Tells what a material is that nobody buys.
    static void explain(const ToolInfo& material) {
        auto text = material.getDescription() + "\n\n" + textFor(Text::materialNotSold);
        openPopup(TipsNewView::create(material.getName(), text, HorizontalAlignment::Center));
    }

    void onSellTool(int itemId, int count) {
        playSoundEffect("diamonds");
        auto* command = new ToolSellCommand(std::to_string(itemId), count);
        command->waitOver();
        sendAndHear(command, this, [](Object*) { post(News::piecesGone); });
    }

    BagEntry m_entry;
    CCSafeObject<Node> m_picNode, m_badgeNode;
    CCSafeObject<Label> m_numLabel;
    CCSafeObject<Sprite> m_yesSpr;
};

}  // namespace

bool EquipmentBagView::init() {
    if (!setLayout("EquipmentBagView")) return false;
    setTitleName(textFor(Text::equipmentBag));
    m_list = ListView::create(m_infoList);
    m_tabs.bind(this, {m_mateBtn, m_equiBtn}, &EquipmentBagView::onTab);
    // Marked before the first filling, because `refreshView` asks the tabs which entries to
    // gather.
    m_tabs.mark(Materials);
    for (auto& torch : {m_fireNode1, m_fireNode2}) lightTorch(torch);

    fillBy(&EquipmentBagView::refreshView);
    refillAfter(this, StateKind::Goods);
    for (auto news : {News::materialsCombined, News::piecesGone, News::wardrobeChanged})
        observe(news, &EquipmentBagView::refreshView);
    observe(News::wornPowerChangedInBag, &EquipmentBagView::showPowerChange);
    return true;
}

void EquipmentBagView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_infoList, m_mateBtn, m_equiBtn, m_fireNode1, m_fireNode2));
    layout.handler("onClickHelpBtn", this, &EquipmentBagView::onClickHelpBtn);
}

// The number goes unused, as `refreshView` asks the tabs itself. Only a tap on a tab sends the
// list back to its start; a refresh through news does not ask for that.
void EquipmentBagView::onTab(int) {
    refreshView();
    m_list->scrollToStart();
}

void EquipmentBagView::refreshView() {
    constexpr size_t columns = 4, fewestRows = 10;
    auto entries = m_tabs.selected() == Equipment ? ownedPieces() : heldMaterials();
    // Rounds up to whole rows and shows ten at the least: 45 entries need 12 rows and become 48
    // places, while 5 entries need 2 rows and still become 40. The added entries are default ones,
    // which the cells draw as empty places.
    entries.resize(std::max((entries.size() + columns - 1) / columns, fewestRows) * columns);
    m_list->show<EquipmentBagCell>(entries);
}

void EquipmentBagView::onClickHelpBtn() { CCCommonUtils::showHelpShiftSingleFAQ(HelpTopic::EquipmentBag); }
