/*
 * Turns what scouts have seen into the blocks of a report's page. `of` makes a builder for the one
 * call, runs its methods in the order in which the blocks are to appear, and hands out the
 * collected blocks. Each method reads its own keys of `m_seen` and adds at most one block. For
 * defenders, reinforcements and research a missing key mostly means that the scouts saw nothing,
 * while a key with nothing in it means that there is nothing; in an alliance's fortress or banner
 * a missing key can stand for 0 instead.
 */
#include "game/mail/reports/scouting/ScoutSections.h"

#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/buildings/FunBuildController.h"
#include "game/common/texts/Names.h"
#include "game/items/rewards/RewardController.h"
#include "game/mail/reports/ReportCells.h"
#include "game/mail/reports/ReportLines.h"
#include "game/mail/reports/scouting/DetectBgCell.h"
#include "game/mail/reports/scouting/DetectCells.h"
#include "game/models/city/BuildingInfo.h"
#include "game/models/mail/MailInfo.h"
#include "game/models/world/WorldCityType.h"
#include "game/texts/army/Care.h"
#include "game/texts/castle/Watchtower.h"
#include "game/texts/mail/BattleReports.h"
#include "game/ui/layout/CCAniNode.h"

using namespace engine;
using CCCommonUtils::getIcon;
using CCCommonUtils::getNameById;

namespace {

/// How many there are, exactly or about.
struct Count {
    static Count of(const Dictionary* part) { return {part->integer64("total"), part->flag("about")}; }
    // A total of 950 reads as "950", or as "~950" when it is rough.
    std::string text() const { return (isRough ? "~" : "") + CC_CMDITOA(total); }

    int64_t total = 0;
    bool isRough = false;
};

// Stands beside the title of a section that is collapsed because there is nothing in it.
constexpr auto none = "0";

std::vector<Node*> tilesOf(const std::vector<const Dictionary*>& records, auto tileOf) {
    std::vector<Node*> tiles;
    for (auto* record : records) tiles.push_back(tileOf(record));
    return tiles;
}

// An empty result means that the report says nothing about reinforcements, which differs from a
// count of 0: `addAllianceHelpInfo` words the two differently. A ready total in `rein_about` is
// preferred to adding up the single armies.
std::optional<Count> countReinforcements(const Dictionary& seen) {
    if (seen.has("rein_about")) return Count::of(seen.dictionary("rein_about"));
    if (!seen.has("rein_about_detail")) return {};
    Count count;
    auto* armies = seen.array("rein_about_detail");
    // The detail is a list of armies, each a list of soldiers: one army of 100 and 50 and another
    // of 25 give 175.
    for (size_t i = 0; i < armies->size(); ++i)
        for (auto* soldiers : recordsOf(armies->array(i)))
            count = {count.total + soldiers->integer("count"), soldiers->flag("about")};
    return count;
}

class ShieldVeil : public CCAniNode {
public:
    // Takes the size of the section it covers, and its lower left corner as anchor, so that it
    // fits when added at the origin.
    explicit ShieldVeil(Size size) {
        setLayout("DetectShieldVeil", size);
        setAnchorPoint({0, 0});
    }
};

}  // namespace

std::vector<Node*> ScoutSections::of(const MailInfo& mail) {
    ScoutSections sections(mail);
    sections.addPlayerInfo();
    sections.addResourceInfo();
    sections.addCityDefence();
    sections.addSelfHeroInfo();
    sections.addAllianceHelpInfo();
    sections.addFortInfo();
    sections.addTowerInfo();
    sections.addScienceInfo();
    sections.addTalentInfo();
    sections.addAbilityInfo();
    return sections.m_blocks;
}

// A mail without content is read as an empty dictionary, so the methods need not test for null;
// they find their keys missing.
ScoutSections::ScoutSections(const MailInfo& mail)
    : m_mail(mail), m_seen(mail.detectContent ? *mail.detectContent : *Dictionary::create()) {}

void ScoutSections::addPlayerInfo() {
    if (auto* user = m_seen.as<Dictionary>("user")) m_blocks.push_back(DetectPlayerInfoCell::create(user, m_mail));
}

void ScoutSections::addResourceInfo() {
    auto* stock = m_seen.as<Dictionary>("resource");
    if (!stock) return;
    auto* section = addCountedSection(Text::scoutedResources, textFor(Text::scoutedStockAndOutput));
    // The stock is passed as a text ending in a plus sign, such as "500 + ", along with the amount
    // not yet collected.
    for (auto* entry : recordsOf(rewardKeeper().getRewardArr(stock)))
        section->add<DetectRewardPreviewCell>(entry->integer("type"), entry->integer64("notCollect"), 0,
                                              CC_CMDITOA(entry->integer64("value")) + " + ");
    // The veil comes last, when the section has its final height. It is a plain child and not a
    // line, so it lies over the rows and adds no height.
    if (stock->flag("isResourceShieldState")) section->addChild(make<ShieldVeil>(section->getContentSize()));
}

void ScoutSections::addCityDefence() {
    // The wall's figures lie in `resource` too, beside the stock, but get a section of their own
    // and only if `cityDefValue` is there.
    auto* city = m_seen.dictionary("resource");
    if (!city->has("cityDefValue")) return;
    // The message on burning needs both the time and the speed; if either is missing, the city is
    // said not to burn.
    bool burns = city->has("fireTime") && city->has("fireSpd");
    addCountedSection(Text::cityWall, shareText(city->integer("cityDefValue"), city->integer("cityDefMax")))
        ->addMessage(
            burns ? textFor(Text::scoutedCityBurning, CC_CMDITOA(city->integer("fireSpd")), CC_ITOA(city->integer("fireTime")))
                  : textFor(Text::scoutedCityNotBurning));
}

void ScoutSections::addSelfHeroInfo() {
    // Without `defence` a territory shows a collapsed 0, while elsewhere the count stays blank and
    // a message says that the scouts missed the defenders.
    if (!m_seen.has("defence")) {
        if (isTerritory()) return addCountedSection(Text::scoutedDefenders, none)->collapse();
        return addCountedSection(Text::scoutedDefenders, "")->addMessage(textFor(Text::scoutsMissedDefenders));
    }
    auto count = Count::of(m_seen.dictionary("defence"));
    auto troops = recordsOf(m_seen.dictionary("defence")->array("arms"));
    auto* section = addCountedSection(Text::scoutedDefenders, count.text());
    // With no kinds of soldiers listed, the total decides the message: 0 means no defenders, while
    // 500 means that there are some whose kinds were missed.
    if (troops.empty())
        section->addMessage(textFor(count.total == 0 ? Text::scoutedNoDefenders : Text::scoutsMissedSoldierKinds));
    else section->hideFrame();
    for (auto* soldiers : troops) section->add<DetectArmyCell>(soldiers->text("id"), soldiers->integer("num"), true);
}

void ScoutSections::addAllianceHelpInfo() {
    auto count = countReinforcements(m_seen);
    if (!count) {
        // A territory shows 0 only if `science` is missing as well; otherwise it gets a message
        // like other places.
        if (isTerritory() && !m_seen.has("science")) return addCountedSection(Text::scoutedReinforcements, none)->collapse();
        constexpr int levelThatTells = 3;
        // The reason is given only for a camp and with a watchtower of level 3 or higher. With
        // level 2, or at another place, the message just says that the scouts missed the
        // reinforcements.
        bool couldTell = city().getMaxLvByType(BuildingType::Watchtower) >= levelThatTells;
        bool isCamp = WorldCityType(m_mail.pointType) == WorldCityType::OccupiedTile;
        return addCountedSection(Text::scoutedReinforcements, "")
            ->addMessage(textFor(couldTell && isCamp ? Text::campTakesNoReinforcements : Text::scoutsMissedReinforcements));
    }
    auto* section = addCountedSection(Text::scoutedReinforcements, count->text());
    // The two lists run side by side: the lord at index 1 leads the army at index 1, so neither
    // may be filtered or sorted alone.
    auto *lords = m_seen.array("rein_detail"), *armies = m_seen.array("rein_about_detail");
    // A count other than 0 without lords means that only their names were missed.
    if (lords->empty())
        section->addMessage(textFor(count->total != 0 ? Text::scoutsMissedAlliesNames : Text::scoutedNoReinforcements));
    else section->hideFrame();
    for (size_t i = 0; i < lords->size(); ++i) section->addLine(AllianceHelpCell::create(lords->dictionary(i), armies->array(i)));
}

void ScoutSections::addFortInfo() {
    auto* wall = m_seen.as<Dictionary>("fort");
    if (!wall) return;
    auto count = Count::of(wall);
    auto forts = recordsOf(wall->array("forts"));
    auto* section = addCountedSection(Text::scoutedTraps, count.text());
    if (forts.empty()) section->collapse();
    // Whether the numbers are rough is known only for the traps as a whole, so each line takes it
    // from the total.
    for (auto* traps : forts)
        section->add<OccupyLossPreviewCell>(getNameById(traps->text("id")), traps->integer("num"), count.isRough);
}

void ScoutSections::addTowerInfo() {
    constexpr size_t mostShown = 2;
    if (!m_seen.has("tower")) return;
    auto towers = recordsOf(m_seen.array("tower"));
    // `tower` may hold a single tower instead of a list, which then becomes a list of one.
    if (auto* only = m_seen.as<Dictionary>("tower")) towers = {only};
    // Taking the smaller number keeps the list from being filled up with nulls: three towers
    // become two, and one stays one.
    towers.resize(std::min(towers.size(), mostShown));
    addSection(textFor(Text::reportArrowTower))->addTiles(tilesOf(towers, [](auto* tower) {
        return MailItemCell::create(levelText((tower->flag("about") ? "~" : "") + tower->text("level")), "pic417000_2.png");
    }));
}

void ScoutSections::addScienceInfo() {
    if (!m_seen.has("science") && isTerritory()) return addCountedSection(Text::marchResearch, none)->collapse();
    auto* section = addSection(textFor(Text::marchResearch));
    auto research = recordsOf(m_seen.array("science"));
    // A `science` without entries means no research, a missing one that it was not seen. In both
    // cases the call below adds no tiles.
    if (research.empty())
        section->addMessage(textFor(m_seen.has("science") ? Text::scoutedNoWarResearch : Text::scoutsMissedResearch));
    section->addTiles(tilesOf(
        research, [](auto* entry) { return MailItemCell::create(getNameById(entry->text("id")), getIcon(entry->text("id"))); }));
}

void ScoutSections::addTalentInfo() {
    auto talents = recordsOf(m_seen.array("talent"));
    if (talents.empty()) return;
    auto* section = addSection({});
    // The head has to go before the tiles come, because hiding it starts the section's filling
    // anew.
    section->hideHead();
    section->addTiles(tilesOf(talents, DetectSiceneInfoCell::create));
}

void ScoutSections::addAbilityInfo() {
    auto abilities = recordsOf(m_seen.array("ability"));
    if (abilities.empty()) return;
    // One object made from the whole report serves all the tiles; each cell holds on to it for the
    // tap that opens the skills.
    auto* general = make<GeneralInfo>(&m_seen);
    addSection(textFor(Text::marchTalents))->addTiles(tilesOf(abilities, [&](auto* entry) {
        auto id = entry->text("id");
        // An ability whose row names no icon gets a common picture.
        return MailItemCell::create(getNameById(id), rowFor(id)->has("icon") ? getIcon(id) : "quest_tianfu.png", id, general);
    }));
}

// The section joins the blocks while still empty, so the order of the calls is the order on the
// page, and the caller fills it through the returned pointer.
DetectBgCell* ScoutSections::addSection(const std::string& title) {
    auto* section = DetectBgCell::create(title);
    m_blocks.push_back(section);
    return section;
}

DetectBgCell* ScoutSections::addCountedSection(const char* titleKey, const std::string& count) {
    // The middle title stays empty, as the title and the count go to the sides. An empty count
    // stands for an unknown one.
    auto* section = addSection({});
    section->setNumTitle(textFor(titleKey), count);
    return section;
}

// In these two places a missing part of the report can be shown as 0, where elsewhere the scouts
// are said to have missed it.
bool ScoutSections::isTerritory() const {
    auto place = WorldCityType(m_mail.pointType);
    return place == WorldCityType::AllianceFortress || place == WorldCityType::AllianceBanner;
}
