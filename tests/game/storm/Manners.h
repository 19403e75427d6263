#pragma once

#include "engine/base/Values.h"
#include "host/server/Delivery.h"
#include "tests/game/storm/Agreement.h"

#include <bitset>
#include <optional>

/// How a server speaks where it is free to choose. Each storm draws its own by its seed, and the game must understand them all.
class Manners {
public:
    enum Manner {
        NumbersAsDoubles,
        KeysInAnyOrder,
        RecordsInAnyOrder,
        KeysOfLaterVersions,
        ThingsOfLaterVersions,
        UnknownErrorCodes,
        TerseRefusals,
        WordsAtLogIn,
        NewsAhead,
        NewsLate,
        OtherTimeZone,
        count
    };

    /// What stands for all that only later versions of the game know.
    static constexpr std::string_view unknownId = "98765432";

    Manners(PracticeServer& server, unsigned seed);

    bool has(Manner manner) const { return m_has[manner]; }
    /// What the server says, put in its way. The message itself stays as it is.
    engine::Dictionary* worded(const std::string& name, const engine::Dictionary& params);
    const char* errorCode() const;
    /// For the diary.
    std::string description() const;

private:
    engine::Object* worded(engine::Object* value);
    engine::Dictionary* worded(const engine::Dictionary& record);
    engine::Array* worded(const engine::Array& list);
    void addUnknownKey(engine::Dictionary& record);

    Dice m_dice;
    std::bitset<count> m_has;
    std::optional<LargeNumbersAsDoubles> m_doubles;
};
