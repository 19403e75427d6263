/*
 * Builds boards with a title, a line below it and a list, and fills them for resource points,
 * ruins and the waves of a siege. TipsBoard::init has to run first, since it makes the m_list that
 * the rest draws into. The lists are rebuilt whole from what the server answers. For a resource
 * point the answer is kept in m_detail with its time of arrival, and a tick each second redraws it
 * with amounts reckoned forward, without asking again.
 */
#include "game/world/popups/TipsWithPicView.h"

#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/Rows.h"
#include "game/common/PlayerPictures.h"
#include "game/common/texts/NameTexts.h"
#include "game/kingdom/RankCommands.h"
#include "game/mail/reports/ReportCells.h"
#include "game/mail/reports/scouting/DetectBgCell.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/texts/army/Barracks.h"
#include "game/texts/Hud.h"
#include "game/texts/world/MarchMap.h"
#include "game/texts/world/TileTips.h"
#include "game/texts/world/WorldPlaces.h"
#include "game/ui/lists/ParchmentRows.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/world/commands/MapCommands.h"
#include "game/world/commands/MarchCommands.h"
#include "game/world/marches/TroopInformation.h"
#include "game/world/News.h"
#include "game/world/tiles/menus/TileActions.h"

using namespace engine;

namespace {

class FigureRow : public ListRow {
public:
    FigureRow() { setLayout("TipsFigureRow"); }

    void setData(const std::string& captionKey, const std::string& figure) {
        m_caption->setString(textFor(captionKey) + ":");
        m_figure->setString(figure);
    }

private:
    void bindLayout(LayoutBinder& layout) override { layout.members(BY_NAME(m_caption, m_figure)); }

    CCSafeObject<Label> m_caption, m_figure;
};

class GathererRow : public ListRow {
public:
    GathererRow() { setLayout("TipsGathererRow"); }

    void setData(const std::string& picture, const std::string& name, const std::string& count) {
        showIcon(m_picture, picture, 84);
        m_name->setString(name);
        m_count->setString(textFor(Text::soldiersHeading) + ": " + count);
    }

private:
    void bindLayout(LayoutBinder& layout) override { layout.members(BY_NAME(m_picture, m_name, m_count)); }

    CCSafeObject<Node> m_picture;
    CCSafeObject<Label> m_name, m_count;
};

// The content is fixed in the layout, so there is nothing to set.
struct RewardsRow : ListRow {
    RewardsRow() { setLayout("TipsRewardsRow"); }
    void setData() {}
};

// Shared by both kinds of tile: a resource point passes the nested "myMarchArmyObj", the ruins
// pass their whole answer. Both carry the "soldiers" records read here.
void addTroops(ListRows& rows, const Dictionary& march) {
    rows.add<TitleRow>(textFor(Text::troopDetails));
    for (auto* soldiers : recordsOf(march.array("soldiers")))
        rows.add<TroopArmyCell>(soldiers->text("armyId"), soldiers->integer64("count"));
}

}  // namespace

bool TipsBoard::init(std::string_view title, std::string_view subtitle) {
    if (!setLayout("TipsWithPicView")) return false;
    m_title->setString(title);
    m_subtitle->setString(subtitle);
    // With a list 400 high and a label of 30, the list becomes 430. This comes before
    // ListView::create, so that the list is made from a node of the final size.
    if (subtitle.empty()) {  // the list takes its room
        auto [width, height] = m_infoList->getContentSize();
        m_infoList->setContentSize({width, height + m_subtitle->getContentSize().height});
    }
    m_list = ListView::create(m_infoList);
    m_list->setBoard(m_panel);
    closeOnTapOutside(m_panel);
    return true;
}

void TipsBoard::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_panel, m_infoList));
    layout.member("cunzhuang", m_title);
    layout.member("zuobiao", m_subtitle);
    layout.handler("onCloseBtnClick", this, &TipsBoard::onCloseBtnClick);
}

void TipsBoard::onCloseBtnClick() {
    playSoundEffect("currency");
    closeSelf();
}

bool TipsWithPicView::init(std::string_view kind, const WorldCityInfo& tile) {
    // Any other kind is treated as ruins.
    bool isResource = kind == "Resource";
    auto place = "(" + placeText(tile.cityPos) + ")";
    if (!TipsBoard::init(textFor(isResource ? Text::tileTipsResourceSite : Text::tileTipsRuins), place)) return false;
    // The requests are built from the tile's index and kingdom, so these must be set before
    // fillBy.
    m_tileIndex = tile.getMainIndex();
    m_kingdom = tile.serverId;
    if (isResource) {
        fillBy(&TipsWithPicView::askForGatherers);
        observe(News::marchChanged, &TipsWithPicView::askForGatherers);  // the player's army has come, or is full
        everySecond(&TipsWithPicView::showGathering);
    } else {
        fillBy(&TipsWithPicView::askForTroops);
    }
    return true;
}

// A resource point

void TipsWithPicView::askForGatherers() {
    sendAndThen(new WorldDetailCommand(m_tileIndex, m_kingdom), this, &TipsWithPicView::onDetailCallback);
}

void TipsWithPicView::onDetailCallback(NetResult* result) {
    m_detail = result->getParams();
    // Marks the moment from which showGathering reckons forward. The answer is kept even if the
    // board isn't running, but drawn only if it is.
    m_detailTime = mapTime();
    if (isRunning()) showGathering();
}

void TipsWithPicView::showGathering() {
    constexpr double wayOfReply = 500;
    // The tick may come before the first answer.
    if (!m_detail) return;
    // Milliseconds since the answer, with half a second added for its journey, turned into
    // seconds: 9500 later this gives (9500 + 500) / 1000 = 10.
    double seconds = (mapTime() - m_detailTime + wayOfReply) / 1000;
    ListRows rows;
    rows.add<TitleRow>(textFor(Text::tileTipsGathering));
    if (m_detail->flag("hasMyMarch")) showMyMarch(rows, seconds);
    else rows.add<ParagraphRow>(textFor(Text::gatheringExplained));
    showResourceInfo(rows, seconds);
    m_list->show(std::move(rows));
}

void TipsWithPicView::showMyMarch(ListRows& rows, double seconds) const {
    int64_t hourly = m_detail->integer64("collectSpd");
    rows.add<FigureRow>(Text::soldiersHeading, CC_CMDITOA(m_detail->integer64("soldierCount")));
    rows.add<FigureRow>(Text::gatheringSpeed, perHour(hourly));
    // The speed is by the hour, so it is divided down: 7200 an hour over 10 seconds adds 7200 * 10
    // / 3600 = 20 to what the server counted.
    rows.add<FigureRow>(Text::tileTipsGathered,
                        CC_CMDITOA(m_detail->integer64("collectResNum") + int64_t(double(hourly) * seconds / Seconds::hour)));
    if (m_detail->has("myMarchArmyObj")) addTroops(rows, *m_detail->dictionary("myMarchArmyObj"));
}

void TipsWithPicView::showResourceInfo(ListRows& rows, double seconds) const {
    constexpr int mostMarches = 100;
    int marches = m_detail->integer("marchNum");
    // "collectSpdTotal" counts by the second, "collectSpd" by the hour.
    double left = m_detail->number("resInitValue") - m_detail->number("collectResTotal") -
                  m_detail->number("collectSpdTotal") * seconds;
    rows.add<TitleRow>(textFor(Text::tileTipsResourceSite));
    rows.add<FigureRow>(Text::tileTipsArmies, shareText(marches, mostMarches));
    // The reckoning can fall below zero before a new answer comes. Of 1000 at the start with 900
    // gathered, 20 a second for 10 seconds would leave -100, which is shown as 0.
    rows.add<FigureRow>(Text::tileTipsRemaining, CCCommonUtils::getResourceStr(int64_t(std::max(left, 0.0))));
    rows.add<TitleRow>(textFor(Text::tileTipsGatherers));
    // The records lie under numbered keys, "eachMarchInfo1", "eachMarchInfo2" and so on. The first
    // missing one ends the list, so "marchNum" may be larger than the number of records sent.
    for (int number = 1; number <= marches; ++number) {
        auto* march = m_detail->as<Dictionary>("eachMarchInfo" + CC_ITOA(number));
        if (!march) break;
        rows.add<GathererRow>(CCCommonUtils::picOrStandard(march->text("userPicture")) + ".png",
                              nameWithAlliance(march->text("allianceName"), march->text("ownerName")),
                              CC_CMDITOA(march->integer64("soldierCount")));
    }
}

// Ruins

void TipsWithPicView::askForTroops() {
    auto* march = TileActions::ownMarchTo(m_tileIndex);
    // The rules are drawn at once, so the board isn't blank while the troops are asked for. When
    // it already has rows and a march exists, they stay until the answer, which keeps the troops
    // from vanishing for a moment. Without a march the list is drawn again without them.
    if (!march || m_list->count() == 0) showRuins(nullptr);
    if (march) sendAndThen(new WorldMarchDetailUpdateCommand(march->uuid), this, &TipsWithPicView::onMosterCallback);
}

void TipsWithPicView::onMosterCallback(NetResult* result) { showRuins(result->getParams()); }

void TipsWithPicView::showRuins(const Dictionary* march) {
    ListRows rows;
    rows.add<ParagraphRow>(textFor(Text::ruinsDescription));
    rows.add<TitleRow>(textFor(Text::villagesHowItWorks));
    for (auto* rule : {Text::ruinsRuleSendArmy, Text::ruinsRuleLongerStay, Text::ruinsRuleCallHome, Text::ruinsRuleDailyLimit})
        rows.add<ParagraphRow>(textFor(rule));
    rows.add<TitleRow>(textFor(Text::ruinsPossibleFinds));
    rows.add<RewardsRow>();
    if (march) addTroops(rows, *march);
    m_list->show(std::move(rows));
}

// The waves of a siege

bool TipsWithSoldierView::init() {
    if (!TipsBoard::init(textFor(Text::wavesToCome), "")) return false;
    fillBy(&TipsWithSoldierView::askForWaves);
    return true;
}

void TipsWithSoldierView::askForWaves() {
    sendAndWait(new GeMAFMonsterInfoCommand, m_list, this, &TipsWithSoldierView::showWaves);
}

void TipsWithSoldierView::showWaves(NetResult* result) {
    constexpr float gap = 8;
    ListRows rows;
    for (int number = 1; auto* wave : recordsOf(result->getParams()->array("monsterInfo"))) {
        // The number goes up with each record, so the waves are counted from 1 in the order sent.
        auto* section = DetectBgCell::create(textFor(Text::waveNumber, CC_ITOA(number++)));
        for (auto& [type, count] : rowsIn<std::string, int64_t>(wave->text("army"), "|;"))
            section->add<DetectArmyCell>(type, count, true);
        section->setAnchorPoint({});
        // Fits the section to the list's width: one 600 wide in a list of 300 is drawn at half
        // size. The row's height then comes from the bounding box, which takes the scale into
        // account, unlike the content size.
        section->setScale(m_list->getContentSize().width / section->getContentSize().width);
        rows.addNode(section, section->getBoundingBox().size.height + gap);
    }
    m_list->show(std::move(rows));
}
