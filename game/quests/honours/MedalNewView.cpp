/*
 * Shows medals in a list, either the player's own or another player's, and lets him pick which of
 * his own to wear. MedalNewNode keeps the mode and fills its list on entering the scene; each
 * MedalCell looks its medal up by id in the collection of that mode. A tap on an earned medal goes
 * from the cell to its wall, which stores the id in the shared game state and posts medalChosen,
 * and the cells then update their frames. MedalNewView is a popup around a wall in Other mode.
 */
#include "game/quests/honours/MedalNewView.h"

#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/Strings.h"
#include "game/models/quests/AchievementInfo.h"
#include "game/models/State.h"
#include "game/quests/AchievementController.h"
#include "game/quests/honours/LevelStars.h"
#include "game/quests/honours/MedalGlow.h"
#include "game/quests/News.h"
#include "game/texts/quests/QuestScreens.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/sheets/CCLoadSprite.h"

using namespace engine;

namespace {

/// A medal names its series by that one's key, or by one of its achievements.
std::string seriesNameOf(const MedalInfo& medal) {
    // The first match wins. Without one the name is empty, and the hint in touchCallBack names no
    // series.
    for (auto& [id, item] : *groupFor("achievement")) {
        auto* achievement = CCCommonUtils::castDict(item);
        if (id == medal.achievement || achievement->text("series") == medal.achievement)
            return textFor(achievement->text("type"));
    }
    return {};
}

class MedalCell : public ListRow {
public:
    MedalCell() {
        setLayout("MedalCell");
        // Needs the layout to be set already, for that binds m_starPlace.
        m_stars = LevelStars::create(m_starPlace);
        observe(News::medalChosen, &MedalCell::showChoice);
        onTap(m_touchNode, &MedalCell::touchCallBack);
    }

    void setData(const std::string& id, MedalNewNode* wall) {
        auto& medals = wall->mode() == MedalNewNode::Own ? achievements().myMedals : achievements().otherMedals;
        m_wall = wall;
        m_id = id;
        m_medal = medals.contains(id) ? medals.at(id) : MedalInfo();
        showIcon(m_medalIcon, CCLoadSprite::getSF(m_medal.iconMain) ? m_medal.iconMain : "medal_1.png", 104)
            ->setGrey(!m_medal.isGot);
        m_nameTTF->setString(m_medal.isGot ? m_medal.name : textFor(Text::medalNotEarned));
        // Levels up to LevelStars::most get ordinary stars, with 0 for a medal not yet earned;
        // higher levels get the special node.
        if (m_medal.level > LevelStars::most) m_stars->initSpeStarNode(m_medal.level);
        else m_stars->initNormalStarNode(m_medal.isGot ? m_medal.level : 0);
        showChoice();
        addParticle();
    }

private:
    void bindLayout(LayoutBinder& layout) override {
        layout.members(BY_NAME(m_rectSp, m_touchNode, m_medalIcon, m_nameTTF, m_starPlace));
    }

    // The frame stays hidden while there is no wall, as before the first setData. In Other mode
    // isChosen is false for every id, so no frame shows there.
    void showChoice() { m_rectSp->setVisible(m_wall && m_wall->isChosen(m_id)); }
    void addParticle() {
        // Clears the glow of the medal shown before, or glows would pile up with each setData.
        // Anything else put under m_touchNode would go too.
        m_touchNode->removeAllChildren();
        if (m_medal.isGot) addMedalParticle(m_touchNode, m_id, 1.3f, {70, 68});
    }
    void touchCallBack() {
        if (!m_wall || m_wall->mode() != MedalNewNode::Own) return;
        if (m_medal.isGot) m_wall->choose(m_id);
        CCCommonUtils::flyWarning(m_medal.isGot ? textFor(Text::medalNowWorn, m_medal.name)
                                                : textFor(Text::medalNeedsAchievements, seriesNameOf(m_medal)));
    }

    Weak<MedalNewNode> m_wall;
    std::string m_id;
    MedalInfo m_medal;
    CCSafeObject<LevelStars> m_stars;
    CCSafeObject<NineSlice> m_rectSp;
    CCSafeObject<Node> m_touchNode, m_medalIcon, m_starPlace;
    CCSafeObject<Label> m_nameTTF;
};

}  // namespace

MedalNewNode::MedalNewNode(Mode mode, Size room) : m_mode(mode) {
    setLayout("MedalNewNode", room);
    setAnchorPoint({0, 0});
    m_list = ListView::create(m_listNode);
}

void MedalNewNode::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_listNode)); }

bool MedalNewNode::isChosen(const std::string& medalId) const { return m_mode == Own && medalId == state().medalId; }

// Does not check the mode itself: the cell calls it only on an Own wall. The id must be stored
// before the news is posted, since showChoice reads it back through isChosen. Choosing the worn
// medal again does nothing.
void MedalNewNode::choose(const std::string& medalId) {
    if (isChosen(medalId)) return;
    state().medalId = medalId;
    achievements().changePlayerMedalId();
    post(News::medalChosen);
}

void MedalNewNode::reloadData() {
    m_list->show<MedalCell>(m_mode == Own ? achievements().getMyMedalInfo() : achievements().getOtherMedalInfo(), this);
}

bool MedalNewView::init() {
    if (!setLayout("MedalNewView")) return false;
    setTitleName(textFor(Text::medalsTitle));
    m_listNode->addChild(MedalNewNode::create(MedalNewNode::Other, m_listNode->getContentSize()));
    return true;
}

void MedalNewView::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_listNode)); }
