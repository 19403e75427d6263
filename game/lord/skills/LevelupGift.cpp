/*
 * Shows the gifts for reaching levels as a tree of cells, with the items of the selected one
 * below, and lets the player take them in order. A tap on a cell posts skillChosen with its id,
 * which leads to select; that marks the cell and fills the item list and the button.
 * state().lordInfo.levelUp holds the last level whose gift was taken, and all states are worked
 * out from it and the player's level.
 */
#include "game/lord/skills/LevelupGift.h"

#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/Refills.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberLists.h"
#include "game/items/rewards/RewardTile.h"
#include "game/lord/LordCommands.h"
#include "game/lord/News.h"
#include "game/models/city/ResourceInfo.h"
#include "game/models/lord/GeneralInfo.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/texts/items/GoldStore.h"
#include "game/ui/controls/Buttons.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/lists/TreeBoard.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

namespace {

int lastTaken() { return state().lordInfo.levelUp; }
bool isReached(int level) { return player().level >= level; }

}  // namespace

class LevelupGift::Cell : public CCAniNode {
public:
    explicit Cell(const std::string& id) : m_gift(LeveUpInfo::create(id)) {
        setLayout("LevelupGiftcell");
        m_name->setString(levelText(level()));
        onTap(this, [id] {
            playSoundEffect("currency");
            post(News::skillChosen, boxed(id));
        });
    }

    int level() const { return m_gift->unLockLevel; }

    // Gifts count as taken up to and including lastTaken. m_leveTexiao marks those that could be
    // taken but have not been.
    void updateGetInfo(bool isSelected) {
        bool isTaken = level() <= lastTaken();
        showIcon(m_picNode, (isTaken ? m_gift->icon : m_gift->micon) + ".png", 96);
        m_leveTexiao->setVisible(!isTaken && isReached(level()));
        m_chooseSpr->setVisible(isSelected);
    }

private:
    void bindLayout(LayoutBinder& layout) override {
        layout.members(BY_NAME(m_name, m_picNode, m_chooseSpr));
        layout.member("leve_texiao", m_leveTexiao);
    }

    CCSafeObject<LeveUpInfo> m_gift;
    CCSafeObject<Label> m_name;
    CCSafeObject<Node> m_picNode, m_leveTexiao, m_chooseSpr;
};

LevelupGift* LevelupGift::create() { return makeInitialised<LevelupGift>(); }

bool LevelupGift::init() {
    if (!setLayout("LevelupGift")) return false;
    setTitleName(textFor(Text::levelGifts));
    m_items = ListView::create(m_labNode);
    buildBoard();
    // chooseNext dereferences the largest entry of m_cells, so an empty board has to stop here.
    if (m_cells.empty()) return false;
    chooseNext();
    fillBy(&LevelupGift::refresh);
    refillAfter(this, StateKind::Lord);
    observe(News::skillChosen, &LevelupGift::select);
    observe(News::levelGiftTaken, &LevelupGift::chooseNext);
    return true;
}

void LevelupGift::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_container, m_labNode, m_okBtn));
    layout.handler("onOkClick", this, &LevelupGift::onOkClick);
}

void LevelupGift::buildBoard() {
    constexpr auto treeOfGifts = "3001000";
    // The map is filled while the tree is laid out; selection and marking find their cells through
    // it.
    layOutTree(m_container, rowFor(treeOfGifts), "Levelupcell", [this](auto& id) { return m_cells[id] = make<Cell>(id); });
}

/// Chooses the next gift to take, or the last one.
void LevelupGift::chooseNext() {
    auto nearness = [](auto& entry) {
        int level = entry.second->level();
        // Levels up to the next one count as they are, higher ones as negative. With 4 taken,
        // level 5 scores 5 and level 6 scores -6, so 5 wins; if all are taken, the highest wins.
        return level <= lastTaken() + 1 ? level : -level;
    };
    select(std::ranges::max_element(m_cells, {}, nearness)->first);
    scrollTreeTo(m_container, m_selectedId);
}

void LevelupGift::select(const std::string& id) {
    // The skill popup posts skillChosen with ids of its own. Those are ignored, which also keeps
    // m_cells[m_selectedId] from inserting an empty cell later.
    if (!m_cells.contains(id)) return;
    m_selectedId = id;
    for (auto& [cellId, cell] : m_cells) cell->updateGetInfo(cellId == m_selectedId);
    setLabelInfo();
}

void LevelupGift::setLabelInfo() {
    auto* gift = rowFor(m_selectedId);
    ListRows tiles;
    // The two texts run in parallel: items "101|102" with counts "5|20" give 5 of item 101 and 20
    // of item 102.
    for (auto [itemId, count] : pairsIn<int, int64_t>(gift->text("level_item"), gift->text("level_num"), "|"))
        tiles.add<RewardTile>(Reward{Resource::Item, itemId, count});
    m_items->show(std::move(tiles));

    int level = m_cells[m_selectedId]->level();
    bool isTaken = level <= lastTaken();
    // Enabled for a gift that is reached even if lower ones are still open; onOkClick deals with
    // the order.
    m_okBtn->setEnabled(!isTaken && isReached(level));
    CCCommonUtils::setButtonTitle(m_okBtn, textFor(isTaken            ? Text::rewardTaken
                                                   : isReached(level) ? Text::takeLevelGift
                                                                      : Text::rewardNotYet));
}

void LevelupGift::onOkClick() {
    // The command names no level, so the selection must be the very next gift: with 3 taken, level
    // 4 is sent, while level 5 gets the warning.
    if (m_cells[m_selectedId]->level() != lastTaken() + 1) return CCCommonUtils::flyWarning(textFor(Text::lowerLevelGiftsFirst));
    playSoundEffect("thechest");
    sendAndWait(new UserLevelRewardCommand);
}
