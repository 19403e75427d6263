#pragma once

#include "engine/base/Values.h"

#include <string>

/// A monster or a boss, as the data table describes it.
class MonsterType {
public:
    enum Kind {
        Ordinary,    // costs stamina
        Counted,     // may be attacked so many times a day
        OfAlliance,  // takes a rally
    };

    explicit MonsterType(std::string id) : m_id(std::move(id)) {}

    const std::string& id() const { return m_id; }
    /// Its row in the data table.
    const engine::Dictionary* item() const;
    Kind kind() const;
    /// Whether a rally against it takes one of today's attacks, as a single march does.
    bool countsRallies() const;
    int level() const { return item()->integer("level"); }
    std::string name() const;
    std::string picture() const { return "icon_" + item()->text("monster") + ".png"; }
    /// One of the lines about it, by chance; empty when there are none.
    std::string anyDescription() const;

    /// Whether the first victory over it lets the player attack those of the next level.
    bool opensNextLevel() const;
    /// The highest level of its kind that the player may attack: one more than he has beaten.
    int levelInReach() const;
    bool isInReach() const { return kind() == OfAlliance || level() <= levelInReach(); }
    /// Whether the lord's level is too low for the feature that such a monster is, which he is told then.
    bool tellIfLordIsTooLow(const std::string& feature) const;

private:
    std::string m_id;
};
