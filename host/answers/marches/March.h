#pragma once

#include "game/world/model/MarchInfo.h"
#include "host/answers/marches/Army.h"
#include "host/server/people/Lords.h"
#include "host/server/PracticeServer.h"
#include "host/server/world/Realm.h"

/// A march of the player or of a made-up lord: a handle on its record, which is in the words of "push.world.march". The player's
/// stand in "m" of his "world", the others in `kept("marches")`. What it does at its target is its `Errand`.
///
/// The server adds "due" (when its stay needs attention), "foe" (the lord whom it is against), "begun" (its rally has left),
/// "follows" (the march that leads it there), "side" (the alliance for which it marches), "loot" (promises, see `Rewards.h`) and
/// "report" (a mail for its return). Monsters march from a "lair", and pass for a lord who lives there.
class March {
public:
    using Dictionary = engine::Dictionary;

    March(PracticeServer& server, Dictionary* record) : server(server), m_record(record) {}
    /// A new march, of which nobody knows until it sets out.
    March(PracticeServer& server, const Lord& owner, MarchMethodType kind, const Dictionary& tile, const Army& army);

    static std::vector<March> all(PracticeServer& server);
    template <class Fits>
    static std::vector<March> where(PracticeServer& server, Fits fits) {
        std::vector<March> found;
        for (auto& march : all(server))
            if (fits(march)) found.push_back(march);
        return found;
    }
    static std::vector<March> ofPlayer(PracticeServer& server) {
        return where(server, [](auto& march) { return march.isOwn(); });
    }
    /// How many count towards the player's limit.
    static int countOwnArmies(PracticeServer& server);
    static std::optional<March> find(PracticeServer& server, const std::string& uuid);
    /// The marches that work or stand guard on a main tile.
    static std::vector<March> stayingAt(PracticeServer& server, int index);
    /// When the next march arrives, comes home or ends its work.
    static int64_t nextDue(PracticeServer& server);
    /// Lets the next march arrive, come home or end its work.
    static void actNext(PracticeServer& server);

    Dictionary* operator->() const { return m_record; }
    Dictionary& operator*() const { return *m_record; }
    std::string uuid() const { return m_record->text("uuid"); }
    /// Gives a march its uuid, unless it has one, and returns that.
    std::string giveUuid();
    Lord owner() const;
    bool isOwn() const { return m_record->integer("oType") == Relation::Own; }
    /// Whether it counts towards the player's limit: fishermen and those who serve his villages go besides his armies.
    bool isOwnArmy() const;
    MarchMethodType kind() const { return MarchMethodType(m_record->integer("mType")); }
    WorldCityType targetType() const { return WorldCityType(m_record->integer("tType")); }
    bool isOutbound() const { return m_record->integer("sType") == MarchState::Outbound; }
    bool isStaying() const { return m_record->integer("sType") == MarchState::Staying; }
    bool isReturning() const { return m_record->integer("sType") == MarchState::Returning; }
    bool leadsRally() const { return m_record->has("team") && kind() == MethodRallyStart && !m_record->has("follows"); }
    /// The main tile of the march's target, also on the way home.
    int targetIndex() const { return m_record->integer(isReturning() ? "sp" : "dp"); }
    /// What stands at the march's target; null when that is no longer what it set out for.
    Dictionary* target() const;
    Army army() const;
    void setArmy(const Army& army);
    /// The march itself, and then those that follow it.
    std::vector<March> party() const;
    /// The other marches that stay at its target.
    std::vector<March> comrades() const;
    /// How much it can carry, see `weightOf`.
    int64_t load() const;
    void carry(int rewardType, int64_t amount, int id = 0);
    /// Notes for whom it marches, as the alliances stand now. Says whether that is news.
    bool takeSide();

    // All of these tell the game.
    /// Sends the march off. A rally waits before it leaves.
    void setOut(int64_t wait = 0);
    /// Ends the wait of a rally.
    void goOn();
    /// Sends off a cart, which only comes back.
    void setOutFromTarget();
    /// Lets a march that has arrived stay, with these keys added to its record. Those that followed it go home.
    void stay(const Dictionary* work = nullptr, Dictionary* news = nullptr);
    /// Sends the march home with those that follow it, from wherever it is.
    void turnBack(std::string_view push = recalled, Dictionary* news = nullptr);
    void speedUp(int64_t milliseconds);
    /// Pushes its record, with what else is to be said.
    void tell(std::string_view push, Dictionary* news = nullptr) const;
    void comeHome();

    // The pushes by which a march turns
    static constexpr auto recalled = "push.world.march.retreat", changed = "push.world.march";
    static constexpr auto won = "push.world.march.win", lost = "push.world.march.fail";

    PracticeServer& server;

private:
    engine::Array& list() const;
    int64_t dueTime() const;
    void act();
    void enlist();
    bool leadsPlayer() const;
    void route(int state, int64_t start);

    engine::Ref<Dictionary> m_record;
};

/// What marches go to at a place: what stands there, or else a pond or a camp that nobody holds. Null beyond the map.
engine::Dictionary* targetOn(const Realm& realm, Place place);
