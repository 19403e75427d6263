/*
 * Draws the gifts for reached levels as a tree of cells joined by lines, and lets the player take
 * them one after another. buildBoard reads the tree from item data, makes the cells and picks the
 * one to start with; select then marks it and setLabelInfo shows its contents and button. A tap on
 * a cell does not call the view but posts the gift's id, which select observes. What is taken or
 * reached is read from GlobalData each time, so a refresh is just selecting the same gift again.
 */
#include "game/store/offers/LevelupGift.h"

#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/NumberTexts.h"
#include "game/base/Strings.h"
#include "game/items/RewardTile.h"
#include "game/lord/LordCommands.h"
#include "game/models/GeneralInfo.h"
#include "game/models/GlobalData.h"
#include "game/models/ResourceInfo.h"
#include "game/ui/controls/Buttons.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/ui/sound/SoundController.h"

using namespace engine;
using CCCommonUtils::split, CCCommonUtils::splitString;

namespace {

constexpr float margin = 90;

// Progress is a single level: a gift counts as taken when its level is not above this one.
int lastTaken() { return GlobalData::shared()->lordInfo.levelUp; }
bool isReached(int level) { return GlobalData::shared()->playerInfo.level >= level; }

// Stretches one picture between two points: it is placed in the middle and scaled to the distance,
// so 120 over a width of 60 gives 2. The angle changes sign because the engine turns clockwise
// while atan2 counts the other way: a line straight down has -90 degrees and gets a rotation of
// 90.
Node* lineBetween(Vec2 from, Vec2 to) {
    auto* line = CCLoadSprite::createSprite("UI_Skill_line_03.png");
    Vec2 way = to - from;
    line->setPosition(from + way * 0.5f);
    line->setScaleX(std::hypot(way.x, way.y) / line->getContentSize().width);
    line->setRotation(-std::atan2(way.y, way.x) * 180 / std::numbers::pi_v<float>);
    return line;
}

}  // namespace

class LevelupGift::Cell : public CCAniNode {
public:
    explicit Cell(const std::string& id) : m_gift(LeveUpInfo::create(id)) {
        setLayout("LevelupGiftcell");
        setAnchorPoint({0.5f, 0.5f});
        m_name->setString("LV." + CC_ITOA(level()));
        // The tap captures a copy of the id and needs nothing from the cell.
        onTap(this, [id] {
            SoundController::sharedSound()->playEffects("currency");
            post("generalUnlockSkillUpdate", boxed(id));
        });
    }

    int level() const { return m_gift->unLockLevel; }

    void updateGetInfo(bool isSelected) {
        bool isTaken = level() <= lastTaken();
        // A taken gift has a different picture from one still to be had.
        showIcon(m_picNode, (isTaken ? m_gift->icon : m_gift->micon) + ".png", 96);
        // The effect marks each gift that is reached and not taken, even those that must wait for
        // an earlier one.
        m_leveTexiao->setVisible(!isTaken && isReached(level()));
        m_chooseSpr->setVisible(isSelected);
    }

private:
    void bindLayout(LayoutBinder& layout) override {
        layout.member("m_name", m_name);
        layout.member("m_picNode", m_picNode);
        layout.member("leve_texiao", m_leveTexiao);
        layout.member("m_chooseSpr", m_chooseSpr);
    }

    CCSafeObject<LeveUpInfo> m_gift;
    CCSafeObject<Label> m_name;
    CCSafeObject<Node> m_picNode, m_leveTexiao, m_chooseSpr;
};

LevelupGift* LevelupGift::create() { return makeInitialised<LevelupGift>(); }

bool LevelupGift::init() {
    if (!setLayout("LevelupGift")) return false;
    setTitleName(textFor("X000348"));
    m_items = ListView::create(m_labNode);
    buildBoard();
    // buildBoard has to come before this and before select, as it makes the cells and sets
    // m_selectedId. A board without cells does not open.
    if (m_cells.empty()) return false;
    select(m_selectedId);

    observe("generalUnlockSkillUpdate", &LevelupGift::select);
    // Selecting the same gift again redraws all cells and the button from the current progress.
    observe("update_leve_view", [this] { select(m_selectedId); });
    return true;
}

void LevelupGift::bindLayout(LayoutBinder& layout) {
    layout.member("m_container", m_container);
    layout.member("m_labNode", m_labNode);
    layout.member("m_okBtn", m_okBtn);
    layout.handler("onOkClick", this, &LevelupGift::onOkClick);
}

/// It opens at the next gift to take, or at the last one.
void LevelupGift::buildBoard() {
    auto* board = itemFor("3001000");
    auto ids = splitString(board->text("Levelupcell"), "|"), places = splitString(board->text("position"), "|"),
         relations = split(board->text("relation"), "|");
    // The three lists belong together by index. Ids without a place are dropped, and missing
    // relations become empty texts, so the loops below can index all three by the same i.
    ids.resize(std::min(ids.size(), places.size()));
    relations.resize(ids.size());

    std::map<std::string, Vec2> points;
    float depth = 0;
    for (size_t i = 0; i < ids.size(); ++i) {
        Vec2 place = CCCommonUtils::getPointByString(places[i], ";");
        // A place is "x;y", with x = 0.5 in the middle and y counted downwards. In a view 600 wide
        // with gaps of 200 and 100, "0.5;2" becomes (300, -200).
        points[ids[i]] = {m_container->getViewSize().width / 2 + board->integer("gapX") * (place.x - 0.5f),
                          -board->integer("gapY") * place.y};
        depth = std::max(depth, -points[ids[i]].y);
    }
    // Needs the full depth, hence a loop of its own. It lifts the lowest point to the margin: with
    // a depth of 200, -200 becomes 90 and 0 becomes 290, in a container 380 high.
    for (auto& [id, point] : points) point.y += depth + margin;
    m_container->setContainerSize({m_container->getViewSize().width, depth + 2 * margin});

    // Lines are added before the cells so that they are drawn beneath them. Relations to ids that
    // are not on the board are skipped.
    for (size_t i = 0; i < ids.size(); ++i)
        for (auto& next : splitString(relations[i], ";"))
            if (points.contains(next)) m_container->addChild(lineBetween(points[ids[i]], points[next]));
    for (auto& id : ids) {
        auto* cell = m_cells[id] = make<Cell>(id);
        cell->setPosition(points[id]);
        m_container->addChild(cell);
        // The first cell is taken for a start; later ones replace it if they are higher but at
        // most one above the last taken. With levels 1 to 5 and 2 taken this ends at 3, and with
        // all taken at 5.
        if (m_selectedId.empty() || (cell->level() <= lastTaken() + 1 && cell->level() > m_cells[m_selectedId]->level()))
            m_selectedId = id;
    }
    // Brings the selected gift to the middle as far as scrolling allows. In a view 400 high, a
    // point at 700 gives -500, while one at 90 gives 110, which is cut to 0.
    float middle = m_container->getViewSize().height / 2 - points[m_selectedId].y;
    m_container->setContentOffset({0, std::max(m_container->minContainerOffset().y, std::min(middle, 0.f))});
}

void LevelupGift::select(const std::string& id) {
    // Ids without a cell are ignored, so the other methods can rely on m_cells holding the
    // selected one.
    if (!m_cells.contains(id)) return;
    m_selectedId = id;
    for (auto& [cellId, cell] : m_cells) cell->updateGetInfo(cellId == m_selectedId);
    setLabelInfo();
}

void LevelupGift::setLabelInfo() {
    auto items = splitString(itemFor(m_selectedId)->text("level_item"), "|"),
         counts = splitString(itemFor(m_selectedId)->text("level_num"), "|");
    ListRows tiles;
    // Items and amounts are paired by index, and whatever the longer list has left over is not
    // shown.
    for (size_t i = 0; i < std::min(items.size(), counts.size()); ++i)
        tiles.add<RewardTile>(int(Resource::Item), int(integerOf(items[i])), integerOf(counts[i]));
    m_items->show(std::move(tiles));

    int level = m_cells[m_selectedId]->level();
    bool isTaken = level <= lastTaken();
    m_okBtn->setEnabled(!isTaken && isReached(level));
    CCCommonUtils::setButtonTitle(m_okBtn, textFor(isTaken ? "101312" : isReached(level) ? "133251" : "133268"));
}

void LevelupGift::onOkClick() {
    // The button works for any gift reached and not taken, but they must be taken in order. With 4
    // taken and level 7 reached, the gifts 5, 6 and 7 can be tapped and only 5 goes through.
    if (m_cells[m_selectedId]->level() != lastTaken() + 1) return CCCommonUtils::flyWarning(textFor("X000347"));
    SoundController::sharedSound()->playEffects("thechest");
    // The command is made without naming a gift; the check above is what ties it to the one on
    // display.
    auto* command = new UserLevelRewardCommand();
    command->waitOver();
    command->sendAndRelease();
}
