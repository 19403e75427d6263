#pragma once

#include "game/models/world/RankInfo.h"
#include "game/ui/lists/ListRows.h"

/// A row of a leaderboard. The first three have a medal and a colour of their own, the others a number.
class RankRow : public ListRow {
protected:
    void bindLayout(engine::LayoutBinder& layout) override;
    /// Shows a place as a medal or a number. The player's own row has a colour that goes before all others.
    void showPlace(int index, bool isOwn);

    /// The name, and a line below it.
    CCSafeObject<engine::Label> m_text1, m_text2;

private:
    static constexpr int medals = 3;

    std::array<CCSafeObject<engine::Node>, medals> m_medals, m_colours;
    CCSafeObject<engine::Node> m_sprBG4;
    CCSafeObject<engine::Label> m_numText;
};

/// A row with a picture and a figure. Its compact form, which nothing in the game shows, has one line and no picture.
class FigureRankRow : public RankRow {
protected:
    void bindLayout(engine::LayoutBinder& layout) override;
    void makeCompact();

    CCSafeObject<engine::Node> m_headNode;
    /// The figure by which the rows are ranked.
    CCSafeObject<engine::Label> m_text3;

private:
    CCSafeObject<engine::Node> m_plainGround;
};

/// A player's place. All rows of a list have one form: a cell that is used again keeps what its form has hidden or moved.
class PlayerRankListCell : public FigureRankRow {
public:
    /// Nothing in the game asks for the `Score`.
    enum ValueKind : int { Power = 1, Kills, CastleLevel, LordLevel, Chapter, Score };

    PlayerRankListCell() { setLayout("PlayerRankCell"); }
    void setData(const PlayerRankInfo* player, int index, int valueKind, bool compact = false);
    /// Shows a player in a ranking of the week or the round. Among allies their alliance goes without saying.
    void setData(const AllianceWeekInfo* player, int index, bool namesAlliance);

private:
    void showPlayer(const std::string& uid, const std::string& pic, int picVer, int index);
};

/// An alliance's place.
class AllianceRankListCell : public FigureRankRow {
public:
    enum ValueKind : int { Power = 1, Kills, Territory };

    AllianceRankListCell() { setLayout("AllianceRankCell"); }
    void setData(const AllianceRankInfo* alliance, int index, int valueKind, bool compact = false);

private:
    void bindLayout(engine::LayoutBinder& layout) override;

    CCSafeObject<engine::Node> m_valueIcon;
};
