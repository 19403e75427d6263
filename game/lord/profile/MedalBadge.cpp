/*
 * Builds the badge of a medal from its id and its number of stars. `create` turns the lord's list
 * of medals into that number and gives null for an empty id, so callers have to check; the
 * constructor then fills in picture, name, stars and glow.
 */
#include "game/lord/profile/MedalBadge.h"

#include "game/base/Lists.h"
#include "game/quests/AchievementController.h"
#include "game/quests/honours/LevelStars.h"
#include "game/quests/honours/MedalGlow.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/sheets/CCLoadSprite.h"

using namespace engine;

MedalBadge* MedalBadge::create(const std::string& medalId, const std::map<std::string, MedalInfo>& medals) {
    if (medalId.empty()) return nullptr;
    auto* medal = findIn(medals, medalId);
    // A medal missing from the list still gets a badge, with level 0.
    return make<MedalBadge>(medalId, medal ? medal->level : 0);
}

MedalBadge::MedalBadge(const std::string& medalId, int stars) {
    setLayout("MedalBadge");
    setAnchorPoint({});
    auto icon = achievements().getMedalIconName(medalId);
    // A picture that isn't among the loaded frames is replaced by that of the first medal.
    showIcon(m_medalIcon, CCLoadSprite::getSF(icon) ? icon : "medal_1.png", 88);
    if (auto* medal = findIn(achievements().myMedals, medalId)) m_medalLable->setString(medal->name);

    auto* row = LevelStars::create(m_starNode);
    if (stars > LevelStars::most) row->initSpeStarNode(stars);
    else row->initNormalStarNode(stars);
    addMedalParticle(m_medalParticleNode, medalId, 1.2f);
}

void MedalBadge::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_medalParticleNode, m_medalIcon, m_medalLable, m_starNode));
}
