#pragma once

#include "host/answers/marches/Cargo.h"
#include "host/answers/marches/March.h"

/// What one lord, or something wild, brings to a battle, and what becomes of it.
struct Band {
    std::string uid;  // empty for something wild
    Army soldiers = {}, forts = {};
    std::optional<March> march = {};
    double cover = 0;      // the strength of what it stands behind
    bool isWatch = false;  // a village's own men, none of its lord's soldiers: others take the places of the fallen
    Army hurt = {}, dead = {};
    int64_t kills = 0;

    int64_t fallen(int id) const;
    int64_t powerLost() const;
    /// A line for each type, as reports and the replay read them.
    engine::Array* linesOf(const Army& units) const;
    /// "total", "survived" or "num", "hurt", "dead", "kill" and "powerLost".
    engine::Dictionary* totals() const;
};

/// A band's strength against these enemies: each kind of soldier is strong against another.
double strengthOf(PracticeServer& server, const Band& band, const std::vector<Band>& enemies);
/// The bonuses that count in the strength of the one who plays, by their effects.
engine::Dictionary* warBonuses(PracticeServer& server);
/// The share of its soldiers that a side loses, by its strength to that of the other.
double shareFallen(double odds, bool hasWon);
/// Has such a share of a lord's soldiers fall outside of a battle.
void takeToll(PracticeServer& server, Band& band, double share);

/// The one rule of all fights: the stronger side wins, where strength is attack, defence and health added up, and more against
/// those whom a soldier's kind is strong against: infantry against cavalry, cavalry against archers, archers against infantry,
/// siege engines against walls and traps. The winner loses a quarter of his soldiers to an equal enemy and far fewer to a weak
/// one; the loser a quarter, and up to half to a strong one. The player's fallen go to the hospital while it has beds. Something
/// wild never yields: it loses as large a share as the attackers' strength is of its own, so that many weak attacks bring it
/// down, too.
///
/// A battle is fought as it is made.
class Battle {
public:
    using Dictionary = engine::Dictionary;
    enum Type { ForPlace = 3, AgainstMonsters = 6, ForTerritory = 7 };  // as reports number it

    /// A battle against whoever holds a thing. Beaten marches go home, unless they are in a city.
    Battle(March& attacker, const Dictionary& tile);
    /// A battle against something wild.
    Battle(March& attacker, const Dictionary& tile, const Army& wild);

    /// Those who would defend a thing; its holder comes first.
    static std::vector<Band> guardsOf(PracticeServer& server, const Dictionary& tile);

    /// The attackers' strength to that of the defenders.
    double odds() const { return m_odds; }
    bool isWon() const { return m_odds > 1; }
    /// False where nobody stood in the way.
    bool wasFought() const { return std::isfinite(m_odds); }
    const std::vector<Band>& attackers() const { return m_attackers; }
    const std::vector<Band>& defenders() const { return m_defenders; }
    /// The player's band among the attackers; null when he has none.
    const Band* ownAttackers() const;

    /// The winners load what they can of a stock; returns what that is.
    Cargo plunder(const Cargo& stock);
    /// "atkReport" and "defReport", and the same of the helpers.
    Dictionary* troopLists() const;
    /// Mails the report to the player, if he took part.
    void report() const;
    /// Enters it in the bulletin of the player's alliance, see `AllianceFightInfo::Kind`. A side without a lord is that monster.
    void addToBulletin(int kind, const std::string& monsterId = {}) const;
    /// What the push of its outcome has to say.
    Dictionary* news() const { return wasFought() ? recordOf({{"fight", 1}}) : Dictionary::create(); }
    /// Has the attackers go home.
    void withdraw(Dictionary* more = nullptr);

private:
    Battle(March& attacker, const Dictionary& tile, std::vector<Band> defenders);

    March m_attacker;
    engine::Ref<Dictionary> m_tile;
    std::vector<Band> m_attackers, m_defenders;
    double m_odds = 0;
    Cargo m_plunder;
};
