/*
 * Builds a tree with a cell for each skill and, below one shared choice, a text on the chosen
 * skill. A tapped cell doesn't change the view itself: it posts its id as news, and the view's
 * choose method moves the mark and writes the text anew. At the start the view makes that choice
 * itself, with the reached skill of the highest level.
 */
#include "game/unopened/lord/skills/GeneralSkillView.h"

#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/NumberTexts.h"
#include "game/lord/News.h"
#include "game/models/lord/GeneralInfo.h"
#include "game/models/State.h"
#include "game/texts/lord/Profile.h"
#include "game/ui/lists/TreeBoard.h"
#include "game/ui/pictures/Icons.h"

using namespace engine;

namespace {

// The level that unlocks a skill counts as reached: a skill from level 10 is open to a player of
// level 10.
bool isReached(const PlayerSkillInfo& skill) { return skill.unLockLevel <= player().level; }

// A percentage goes before a plain count: percent 5 with count 100 gives "+5%". If neither is
// above 0 the text is empty.
std::string gainOf(const PlayerSkillInfo& skill) {
    if (skill.percent > 0) return fmt::format("+{}%", skill.percent);
    return skill.count > 0 ? fmt::format("+{}", skill.count) : "";
}

struct Words {
    std::string text;
    float size;
    Color3 color;
};

// Sets the words from left to right, each starting 10 after the end of the one before: widths of
// 50 and 30 put the labels at 0, 60 and 100.
void addLine(Node* holder, float y, std::initializer_list<Words> line) {
    constexpr float gap = 10;
    float x = 0;
    for (auto& words : line) {
        auto* label = Label::create(words.text, words.size);
        label->setColor(words.color);
        label->setAnchorPoint({0, 0.5f});
        label->setPosition(x, y);
        holder->addChild(label);
        x += label->getContentSize().width + gap;
    }
}

class NewGeneralSkillCell : public CCAniNode {
public:
    explicit NewGeneralSkillCell(const PlayerSkillInfo& skill) {
        setLayout("GeneraltianSkill_01");
        showIcon(m_picNode, (isReached(skill) ? skill.icon : skill.micon) + ".png", 96);
        m_name->setString(textFor(skill.name));
        // The id is copied into the handler, which runs long after the reference to the skill has
        // ended. A tap on the cell already marked posts nothing, so its text isn't built again.
        onTap(m_touchLayer, [this, id = skill.id] {
            if (!m_chooseSpr->isVisible()) post(News::skillChosen, boxed(id));
        });
    }
    void setChoose(bool isChosen) { m_chooseSpr->setVisible(isChosen); }

private:
    void bindLayout(LayoutBinder& layout) override { layout.members(BY_NAME(m_touchLayer, m_picNode, m_chooseSpr, m_name)); }

    CCSafeObject<NineSlice> m_touchLayer, m_chooseSpr;
    CCSafeObject<Node> m_picNode;
    CCSafeObject<Label> m_name;
};

}  // namespace

bool GeneralSkillView::init() {
    if (!setLayout("GeneraltianSkill")) return false;
    setTitleName(textFor(Text::skillsOfLord));

    constexpr auto treeOfSkills = "3000000";
    std::string latestId;
    int latestLevel = 0;
    // While the cells are made, this also finds the skill to begin with. For a player of level 10
    // and skills from 3, 8, 8 and 12 it is the first 8 visited, since an equal level doesn't
    // replace the earlier one. If nothing is reached the id stays empty.
    layOutTree(m_container, rowFor(treeOfSkills), "skill", [&](auto& id) {
        auto& skill = *PlayerSkillInfo::create(id);
        if (isReached(skill) && skill.unLockLevel > latestLevel) {
            latestId = id;
            latestLevel = skill.unLockLevel;
        }
        return make<NewGeneralSkillCell>(skill);
    });
    scrollTreeTo(m_container, latestId);
    // This needs the finished tree, because choose looks for the cell in the container.
    choose(latestId);
    observe(News::skillChosen, &GeneralSkillView::choose);
    return true;
}

void GeneralSkillView::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_container, m_labNode)); }

// An id without a cell clears the marks and leaves the text empty.
void GeneralSkillView::choose(const std::string& skillId) {
    auto* chosen = treeCell(m_container, skillId);
    // The cast passes over children of the container that are not skill cells.
    for (auto& child : m_container->getContainer()->getChildren())
        if (auto* cell = dynamic_cast<NewGeneralSkillCell*>(child.get())) cell->setChoose(cell == chosen);
    m_labNode->removeAllChildren();
    if (!chosen) return;

    constexpr Color3 bright{247, 227, 54}, dim{145, 125, 84}, white{255, 255, 255};
    auto& skill = *PlayerSkillInfo::create(skillId);
    addLine(m_labNode, 20,
            {{textFor(skill.name), 24, bright},
             {textFor(Text::skillFromLevel), 20, dim},
             {CC_ITOA(skill.unLockLevel), 20, bright},
             {textFor(Text::skillFromLevelOn), 20, dim}});
    addLine(m_labNode, -20, {{textFor(skill.description), 20, white}, {gainOf(skill), 20, white}});
}
