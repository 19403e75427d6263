/*
 * Fills the view of one village with a list of rows and four buttons, and keeps them up to date.
 * init builds both from the layout; entering the view then asks for the details of each garrison,
 * and each answer adds up the soldiers again and rebuilds the list. The view and its head and part
 * rows hold the tile and look the village up at each update, so they follow changes of level, work
 * and stock. The view closes itself when the village is gone, while the rows merely stop changing.
 */
#include "game/world/villages/VillageExplain.h"

#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/TimeTexts.h"
#include "game/common/texts/Names.h"
#include "game/equipment/ArtifactManagePopView.h"
#include "game/items/ItemId.h"
#include "game/models/city/BuildingInfo.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/quests/tutorial/TaskGuideController.h"
#include "game/texts/castle/Requirements.h"
#include "game/texts/items/Bag.h"
#include "game/texts/world/TileMenus.h"
#include "game/texts/world/Villages.h"
#include "game/ui/lists/ParchmentRows.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/pictures/Sprites.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/world/commands/MarchCommands.h"
#include "game/world/villages/Village.h"
#include "game/world/villages/VillageActions.h"
#include "game/world/villages/VillagePieces.h"

using namespace engine;

namespace {

class HeadRow : public ListRow {
public:
    HeadRow() { setLayout("villagelook_icon.csb"); }

    void setData(int tile) {
        m_tile = tile;
        if (!m_summary) m_summary = VillageSummary::createIn(m_summaryPlace, tile);
        scheduleUpdate();
        // Filled at once, so that the row does not show the layout's own texts until the first
        // scheduled update.
        update(0);
    }

    void update(float) override {
        m_name->setString(player().name + textFor(Text::villageOfPlayer));
        if (auto village = Village::at(m_tile)) m_summary->show(*village);
    }

private:
    void bindLayout(LayoutBinder& layout) override {
        layout.member("Text_mingzi", m_name);
        layout.members(BY_NAME(m_summaryPlace));
    }

    int m_tile = 0;
    CCSafeObject<VillageSummary> m_summary;
    CCSafeObject<Label> m_name;
    CCSafeObject<Node> m_summaryPlace;
};

const char* captionOf(int part) {
    switch (part) {
        case BuildingType::VillageFields: return Text::villagePartOutput;
        case BuildingType::VillageHouses: return Text::villagePartArtifactTime;
        case BuildingType::VillageBarn: return Text::villagePartStored;
        case BuildingType::VillagePalisade: return Text::villagePartDefence;
        default: return Text::villagePartGuards;
    }
}

class PartRow : public ListRow {
public:
    PartRow() { setLayout("villagelook_part.csb"); }

    void setData(int type, int tile) {
        m_type = type;
        m_tile = tile;
        m_name->setString(nameOfVillageBuilding(type));
        m_caption->setString(textFor(captionOf(type)));
        m_boostName->setString(CCCommonUtils::getNameById(std::to_string(ItemId::VillageBoost)));
        m_value->setColor(m_caption->getColor());
        scheduleUpdate();
        update(0);
    }

    void update(float) override {
        auto village = Village::at(m_tile);
        if (!village) return;
        auto& part = village->building(m_type);
        keepIcon(m_icon, part.pic + ".png", 66);
        m_level->setString(levelText(part.level));
        showFigure(*village, part);
        showWork(village->workOn(m_type), part.level);
        // The boost acts on the yield, so it is shown with the fields; zero hides it for the other
        // parts.
        showBoost(m_type == BuildingType::VillageFields ? Village::boostPercent() : 0);
    }

private:
    void bindLayout(LayoutBinder& layout) override {
        layout.member("tubiao", m_icon);
        layout.members(BY_NAME(m_name, m_work));
        layout.member("dengji", m_level);
        layout.member("chanliang", m_caption);
        layout.member("chanliang_zhi", m_value);
        layout.member("Node_2", m_boost);
        layout.member("zhucheng", m_boostName);
        layout.member("zengyi", m_boostPercent);
        layout.member("bainfeibi", m_boostTime);
    }

    // Each figure has a unit of its own: yield by the hour, extra time for artifacts, stock
    // against capacity, and for palisade and watch the part's para1 as furthered by the castle.
    void showFigure(const Village& village, const FunBuildInfo& part) {
        switch (m_type) {
            case BuildingType::VillageFields: return showOutput(m_value, village.output());
            case BuildingType::VillageHouses: return m_value->setString(CC_SECTOA(village.extraArtifactSeconds()));
            case BuildingType::VillageBarn: return m_value->setString(shareText(village.stock(), village.capacity()));
            default: return m_value->setString(CC_CMDITOA(Village::furthered(part.para1)));
        }
    }

    // The work text takes the place of caption and figure: an upgrade from level 4 shows levels 4
    // and 5 and the time left. Without work the text is emptied, so that no old countdown stays
    // behind.
    void showWork(std::optional<Village::Work> work, int level) {
        m_caption->setVisible(!work);
        m_value->setVisible(!work);
        m_work->setString(work ? levelText(level) + " → " + levelText(level + 1) + "    " + CC_SECTOA(work->seconds) : "");
    }

    void showBoost(int percent) {
        m_boost->setVisible(percent > 0);
        if (percent <= 0) return;
        m_boostPercent->setString(fmt::format("{} {}%", textFor(Text::boostTitle), percent));
        m_boostTime->setString(CC_SECTOA(Village::secondsOfBoost()));
    }

    int m_type = 0, m_tile = 0;
    CCSafeObject<Node> m_icon, m_boost;
    CCSafeObject<Label> m_name, m_level, m_caption, m_value, m_work, m_boostName, m_boostPercent, m_boostTime;
};

struct Soldiers {
    int64_t alive = 0, dead = 0;
};

/// The garrison's soldiers of one type.
class TroopInfo : public ListRow {
public:
    TroopInfo() { setLayout("VillageTroopCell"); }

    void setData(const std::string& id, const Soldiers& soldiers) {
        m_nameTxt->setString(CCCommonUtils::getNameById(id));
        // The living and the fallen are counted apart, so the total is their sum: 900 alive and
        // 100 dead read as 1000 and 100.
        m_numTxt->setString(fmt::format("{} {}\n{} {}", textFor(Text::garrisonTotal), CC_CMDITOA(soldiers.alive + soldiers.dead),
                                        textFor(Text::garrisonFallen), CC_CMDITOA(soldiers.dead)));
        showIcon(m_iconNode, CCCommonUtils::getIcon(id), 104);
        // Cleared first, or a row given new data would pile one rank sprite on another.
        m_levelNode->removeAllChildren();
        m_levelNode->addChild(CCCommonUtils::getRomanSprite(rowFor(id)->integer("rank")));
    }

private:
    void bindLayout(LayoutBinder& layout) override { layout.members(BY_NAME(m_iconNode, m_levelNode, m_nameTxt, m_numTxt)); }

    CCSafeObject<Node> m_iconNode, m_levelNode;
    CCSafeObject<Label> m_nameTxt, m_numTxt;
};

}  // namespace

bool VillageExplain::init(int tile) {
    m_tile = tile;
    // The order matters: the layout supplies the places, the list must exist before showRows fills
    // it, and the buttons before a quest can point at one. The village is tested first, so nothing
    // is built for a tile without one.
    if (!Village::at(tile) || !RoomBase::init() || !setLayout("villagelook.csb")) return false;
    m_list = ListView::create(m_listPlace);
    showRows();
    addButtons();
    pointForQuest();
    return true;
}

void VillageExplain::bindLayout(LayoutBinder& layout) {
    layout.member("Panel_1", m_listPlace);
    layout.member("btn1", m_artifactPlace);
    layout.member("btn2", m_managePlace);
    layout.member("btn3", m_inspectPlace);
    layout.member("btn4", m_collectPlace);
}

Node* VillageExplain::getGuideNode(std::string_view) const { return m_collect->button(); }

// Runs each time the view is entered, so the garrisons are asked for afresh. If the village has
// gone by then, the scheduled update closes the view.
void VillageExplain::onEnter() {
    scheduleUpdate();
    auto village = Village::at(m_tile);
    if (!village) return;
    getTroopData(village->garrisons());
    update(0);
}

void VillageExplain::update(float) {
    auto village = Village::at(m_tile);
    if (!village) return closeSelf();
    // exchange stores the new level and hands back the old one, so the title is set again only on
    // a change. m_level starts at 0, which makes a first level above 0 count as a change.
    if (int level = village->record().level; std::exchange(m_level, level) != level)
        setTitleName(textFor(Text::myVillage) + " " + levelText(level));
    m_artifact->show(Text::artifactTitle, Village::hasIdleArtifact());
    m_manage->showManagement(*village);
    m_inspect->button()->setEnabled(village->mayBeInspected());
    if (village->mayBeInspected()) m_inspect->show(Text::inspectVillage);
    else m_inspect->showCountdown(Text::nextVillageVisit, village->secondsToInspection());
    m_collect->show(Text::collectFromVillage, village->isWorthCollecting());
}

void VillageExplain::addButtons() {
    auto add = [this](Node* place, auto act) {
        auto* added = VillageButton::createIn(place);
        onVillageTap(this, added->button(), m_tile, act);
        return added;
    };
    m_artifact = add(m_artifactPlace, [](auto& village) { openFullView(ArtifactManagePopView::create(village.tile())); });
    m_manage = add(m_managePlace, VillageActions::manage);
    m_inspect = add(m_inspectPlace, VillageActions::inspect);
    m_collect = add(m_collectPlace, [](auto& village) {
        tellGuide("vl_collectAll");
        // One unit in the barn is enough here, though isWorthCollecting, which update passes to
        // the same button, sets a threshold of its own.
        VillageActions::collect(village, 1);
    });
}

// Serves two quests, artifact and collecting, and then clears the target, so that the same hint is
// not given a second time.
void VillageExplain::pointForQuest() {
    auto* guide = TaskGuideController::share();
    bool isForArtifact = guide->target == TaskGuideController::Artifact;
    if (!isForArtifact && guide->target != TaskGuideController::Collecting) return;
    guide->addForTaskGuide((isForArtifact ? m_artifact : m_collect)->button());
    guide->target = TaskGuideController::nothing;
}

void VillageExplain::getTroopData(const std::vector<std::string>& garrisons) {
    // Guards that have left are dropped, and try_emplace adds new ones as null without touching
    // details already known. Old figures therefore stay in the list until a new answer replaces
    // them.
    std::erase_if(m_garrisons, [&](auto& known) { return std::ranges::count(garrisons, known.first) == 0; });
    for (auto& uuid : garrisons) {
        m_garrisons.try_emplace(uuid);
        sendAndThen(new WorldMarchDetailUpdateCommand(uuid), this, [this, uuid](NetResult* result) {
            m_garrisons[uuid] = result->getParams();
            showRows();
        });
    }
    showRows();
}

void VillageExplain::showRows() {
    std::map<std::string, Soldiers> soldiers;
    for (auto& garrison : m_garrisons | std::views::values) {
        if (!garrison) continue;
        for (auto* some : recordsOf(garrison->array("soldiers"))) {
            // Soldiers of one type are added up across garrisons: 300 in one march and 200 in
            // another make one row of 500. The map sorts ids as text, so 10 would come before 9.
            auto& ofType = soldiers[some->text("armyId")];
            ofType.alive += some->integer64("count");
            ofType.dead += some->integer64("dead");
        }
    }
    ListRows rows;
    rows.add<HeadRow>(m_tile);
    rows.add<TitleRow>(textFor(Text::villageBuildings));
    rows.addAll<PartRow>(Village::parts, m_tile);
    rows.add<TitleRow>(textFor(Text::villageTroops));
    for (auto& [id, ofType] : soldiers) rows.add<TroopInfo>(id, ofType);
    // Asks for garrisons, not for soldiers: while the details are still on their way, neither
    // troop rows nor this note appear.
    if (m_garrisons.empty()) rows.add<ParagraphRow>(textFor(Text::noSoldiersGuardVillage));
    m_list->show(std::move(rows));
}
