#pragma once

#include "game/alliance/territory/details/TerritoryDetailRow.h"
#include "game/alliance/territory/details/TerritoryDetailView.h"
#include "game/models/alliance/AllianceMemberInfo.h"
#include "game/world/marches/MarchTarget.h"

/// What the rows of a screen post, with the uuid of their march.
struct TerritoryCrewNews {
    NewsName fold, sendHome;
};

/// Base of the rows of a `TerritoryCrewView`: a march, which opens at a tap, or a place, to which a tap sends one.
class TerritoryCrewCell : public TerritoryDetailRow {
public:
    /// What an entry's `index` says.
    enum Kind : int { Member = 0, FreePlace = 2, ResearchNote = 3, FullPlace = 4 };
    /// What the building makes of its rows, as it stands.
    struct Setting {
        MarchTarget building;
        std::string status, invitation;  // of those who are there; of a free place
        bool offersSendingHome = false;
        /// Whether the player may not send troops to a free place; tells him why.
        std::function<bool()> tellIfShutOut = [] { return false; };
    };

    explicit TerritoryCrewCell(TerritoryCrewNews news) : m_news(news) {}
    void setData(YuanJunInfo* entry, const Setting& setting);
    void onTapped() override;

protected:
    CCSafeObject<YuanJunInfo> m_entry;

private:
    void showMember(const Setting& setting);
    void attendRally() const;
    void onQianfanClick() override;

    TerritoryCrewNews m_news;
    MarchTarget m_building;
    std::function<bool()> m_tellIfShutOut;
};

/// Base of the screens of buildings that troops work at or guard. They follow the clock and the server's news.
class TerritoryCrewView : public TerritoryDetailView {
public:
    using TerritoryDetailView::TerritoryDetailView;

protected:
    /// A member who is sent home leaves a free place, so many rows before the list's end.
    bool init(TerritoryCrewNews news, size_t rowsBehindFreedPlace);

    /// Takes the numbers of soldiers, and empties the list.
    void readDetail(const engine::Dictionary& detail) override;
    void addMembers(const engine::Dictionary& detail);
    /// Adds as many places as research allows, and the note on that.
    void addPlaces();
    void addFreePlace() { m_entries.push_back(newPlace(TerritoryCrewCell::FreePlace)); }

    /// The last of the player's troops among the rows; null for none.
    const YuanJunInfo* ownTroops() const;
    bool isOwnOfficer() const;
    Figure troopsFigure(const char* caption) const;
    /// Shows each second what the clock has changed.
    virtual void tick();

    AllianceTeamInfo::Troops m_entries;

private:
    void refreshOnce();
    CCSafeObject<YuanJunInfo> newPlace(TerritoryCrewCell::Kind kind) const;
    /// Unfolds the troops, or folds them.
    void onCellClick(const std::string& uuid);
    /// Sends troops home, and takes them off the list.
    void qianFanCallBack(const std::string& uuid);

    AllianceTeamInfo::Troops m_lastEntries;  // before the last reply
    int64_t m_maxSoldiers = 0, m_soldiers = 0;
    size_t m_rowsBehindFreedPlace = 0;
    int64_t m_marching = 0;  // how many members were on their way when last counted
};
