/*
 * Builds the folding list of leagues and levels for the views derived from DragonLeagueView. A tap
 * goes from FoldRow::onTapped() to updatePosition(), which changes what is open and then builds
 * all the rows anew. The levels come from the shared dragonRankTable, and the derived view adds
 * the contents through two virtual methods. showLeagues() has to run first, as it creates the list
 * and sets the limit on levels.
 */
#include "game/legacy/dragon_battle/DragonLeagues.h"

#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/events/ActivityController.h"
#include "game/legacy/dragon_battle/DragonBattleCommands.h"
#include "game/texts/legacy/DragonBattle.h"

using namespace engine;

namespace {

// A league's number is its position here, so the order must follow the ranks in the table, which
// count from 1. The first entry is the league without levels.
constexpr std::array leagueNames{Text::dragonLeagueLords, Text::dragonLeagueDiamond, Text::dragonLeaguePlatinum,
                                 Text::dragonLeagueGold,  Text::dragonLeagueSilver,  Text::dragonLeagueBronze};

// League 3 collects the levels of the records with rank 4, in the order in which the table is
// walked. A league without records gives an empty list.
std::vector<int> levelsOf(int league) {
    std::vector<int> levels;
    for (auto& [key, record] : events().dragonRankTable)
        if (record->rank == league + 1) levels.push_back(record->level);
    return levels;
}

/// A league or one of its levels, which a tap opens and closes.
class FoldRow : public ListRow {
public:
    void setData(DragonLeagueView* view, int league, std::optional<int> level, bool isOpen) {
        m_view = view;
        m_league = league;
        m_level = level;
        m_titleTxt->setString(textFor(leagueNames[size_t(league)], level ? CC_ITOA(*level) : ""));
        m_arrow->setRotation(isOpen ? 90 : 0);
    }
    void onTapped() override { m_view->updatePosition(m_league, m_level); }

private:
    void bindLayout(LayoutBinder& layout) override { layout.members(BY_NAME(m_titleTxt, m_arrow)); }

    // A plain pointer that does not keep the view alive, so the view must exist for as long as its
    // rows can be tapped.
    DragonLeagueView* m_view = nullptr;
    int m_league = 0;
    // Empty in a league's own row; onTapped() passes it on, and that tells updatePosition() which
    // kind of row was tapped.
    std::optional<int> m_level;
    CCSafeObject<Label> m_titleTxt;
    CCSafeObject<Sprite> m_arrow;
};

struct LeagueRow : FoldRow {
    LeagueRow() { setLayout("DragonLeagueCell"); }
};

struct LevelRow : FoldRow {
    LevelRow() { setLayout("DragonLevelCell"); }
};

}  // namespace

void DragonLeagueView::showLeagues(Node* place, size_t mostLevels) {
    m_list = ListView::create(place);
    m_mostLevels = mostLevels;
    // Nothing is open at first, so this call opens the first league instead of closing it.
    updatePosition(0, {});
    (new DragonBattleRankCommand)->sendAndRelease();
}

// Say league 2 and its level 3 are open. Tapping level 3 closes it and keeps the league, tapping
// league 2 closes both, and tapping league 4 opens that one with no level.
void DragonLeagueView::updatePosition(int league, std::optional<int> level) {
    // Has to be read before m_openLeague changes, because the new level depends on it as well.
    bool wasOpen = m_openLeague == league;
    m_openLeague = wasOpen && !level ? std::nullopt : std::optional(league);
    m_openLevel = wasOpen && m_openLevel == level ? std::nullopt : level;

    ListRows rows;
    for (int each = 0; each < std::ssize(leagueNames); ++each) {
        rows.add<LeagueRow>(this, each, std::nullopt, m_openLeague == each);
        if (m_openLeague != each) continue;
        if (each == 0) addTopLeague(rows);
        else addLevels(rows, each);
    }
    m_list->show(std::move(rows));
}

void DragonLeagueView::addLevels(ListRows& rows, int league) {
    auto levels = levelsOf(league);
    // The minimum keeps resize() from lengthening the list, which would add levels of 0. With a
    // limit of 3, five levels become three and two stay two.
    levels.resize(std::min(levels.size(), m_mostLevels));
    for (int level : levels) {
        rows.add<LevelRow>(this, league, level, m_openLevel == level);
        if (m_openLevel == level) addLevelContents(rows);
    }
    rows.addSpace(20);
}
