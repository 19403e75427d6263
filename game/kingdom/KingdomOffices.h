#pragma once

#include "game/base/CCSafeObject.h"
#include "game/models/world/OfficeInfo.h"

#include <span>

/// The offices of a kingdom as one screen knows them. Its cells and details share the records, so each shows what another has
/// changed.
class KingdomOffices {
public:
    using Offices = std::span<const CCSafeObject<OfficeInfo>>;

    /// All offices of the data table, without their holders.
    KingdomOffices();

    /// Whether the player may act as the king of a kingdom. Who fights in another rules nowhere.
    static bool isPlayerKingOf(int kingdom);
    /// Whether the player leads the alliance that has won a kingdom's throne, and may still name the king.
    static bool mayChooseKingOf(int kingdom);

    /// Takes the reply to "kingdom.officers". The offices that it does not name are vacant.
    void takeHolders(const engine::Dictionary* params);
    /// Whether the server has told the holders. Until it has, an office that seems vacant may be held, and must not be filled.
    bool areKnown() const { return m_areKnown; }

    /// Null for none.
    OfficeInfo* find(int officeId) const;
    /// Says what office a lord holds, who can't have two; empty for none.
    std::string noteOnHolder(const std::string& uid, const std::string& name) const;
    OfficeInfo* king() const { return find(OfficeInfo::king); }
    Offices officers() const;
    Offices servants() const;

private:
    std::vector<CCSafeObject<OfficeInfo>> m_offices;  // the king, the officers, the servants
    bool m_areKnown = false;
};

/// For how many seconds an office has been barred, which it is from its `appointTime` on; 0 or less when it may be filled.
int64_t secondsBarred(const OfficeInfo& office);
/// Asks the king whether he means it, and has the holder dismissed. `News::officerDismissed` is then posted with the office's id.
void askToDismiss(OfficeInfo* office);
