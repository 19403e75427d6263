#pragma once

#include "game/base/CCSafeObject.h"
#include "game/models/mail/MailInfo.h"

/// A bonus that was in force during a battle.
struct BattleReportWarEffect {
    std::string name;
    float value = 0;
    bool isPlainNumber = false;  // else a percentage
    int order = 0;
};

/// What soldiers have done, and what has become of them.
struct TroopFigures {
    /// The figures of one line of a report, or of a list of lines; all are 0 without any.
    static TroopFigures of(const engine::Dictionary* line);
    static TroopFigures sumOf(const engine::Array* lines);
    int64_t total() const { return dead + hurt + left; }

    int64_t kills = 0, dead = 0, hurt = 0, left = 0;
};

/// The attackers or the defenders of a reported battle.
class BattleSide {
public:
    enum Role : bool { Defender, Attacker };
    /// Keeps the report, and changes nothing of it.
    BattleSide(const MailInfo& mail, Role role) : m_mail(const_cast<MailInfo*>(&mail)), m_role(role) {}

    const MailInfo& mail() const { return *m_mail; }
    bool isAttacker() const { return m_role == Attacker; }
    /// Empty where the report names none.
    const engine::Dictionary& leader() const;
    std::string uid() const { return leader().text("uid"); }
    bool isHelpedBy(const std::string& uid) const;
    bool isTeam() const { return isAttacker() ? m_mail->atkAlliance : m_mail->defAlliance; }

    /// The leader's name with his alliance, or what a monster is called.
    std::string name() const;
    /// The leader's name without his alliance, or what a monster is called.
    std::string plainName() const;
    /// Empty for a lord, who has his portrait.
    std::string monsterPicture() const;

    /// The leader's own lines, and a record for each of his helpers. Like the next they may be null.
    const engine::Array* troops() const { return isAttacker() ? m_mail->atkReport : m_mail->defReport; }
    const engine::Array* helpers() const { return isAttacker() ? m_mail->atkHelpReport : m_mail->defHelpReport; }
    const engine::Array* generalKills() const { return isAttacker() ? m_mail->atkGenKill : m_mail->defGenKill; }
    /// The figures of the whole side. The kills include those of generals, towers and traps.
    TroopFigures figures() const;
    int64_t powerLost() const { return isAttacker() ? m_mail->atkPowerLost : m_mail->defPowerLost; }
    /// The lord's attributes that reports show, each with what its effects add up to; the most important first.
    std::vector<BattleReportWarEffect> generateWarEff() const;

private:
    CCSafeObject<MailInfo> m_mail;
    Role m_role;
};

/// A battle as its owner sees it: the player, or whoever has shared it in the chat.
class BattleReport {
public:
    enum Result : int { Won, Draw, Lost };
    enum Type : int { ForResources = 2, ForPlace = 3, Scouting = 4, AgainstMonsters = 6, ForTerritory = 7 };

    explicit BattleReport(MailInfo* mail);

    const MailInfo& mail() const { return *m_mail; }
    BattleSide attacker() const { return {*m_mail, BattleSide::Attacker}; }
    BattleSide defender() const { return {*m_mail, BattleSide::Defender}; }
    /// Whether somebody else has shared it. Only the player is "you" in it, on whichever side he was.
    bool isOfAnother() const;
    bool isAttackerSide() const;
    Result getReportResult() const;
    /// Whether nobody has come back to tell of the sides.
    bool isUntold() const { return !m_mail->hasGeneralLists && m_mail->battleType != AgainstMonsters; }
    /// Whether it tells what the monsters' siege of the alliance has come to.
    bool isSiegeSummary() const { return m_mail->msReport == 1; }
    bool isOfMonsters() const { return isSiegeSummary() || m_mail->battleType == AgainstMonsters; }

    std::string title() const;
    /// How it has ended for its owner.
    std::string outcome() const;
    std::string whoFoughtWhom() const;
    /// The same for a reader on neither side.
    std::string winnerLine() const;
    /// What the player has defended, as the report calls it: his city, his village, or himself.
    static std::string ownPlaceIn(const MailInfo& report);
    /// What has become of the owner's run of wins between kingdoms; empty when he had none.
    std::string streakText() const;
    /// How many of the player's own soldiers have died. The wounded only die when the hospital has no bed for them.
    int64_t ownDead() const;
    /// The key of the line with which it is shared, and the opponent whom that names.
    std::pair<std::string, std::string> shareLine() const;

    static int64_t getTotalDead(const engine::Array* lines) { return TroopFigures::sumOf(lines).dead; }

    // Nothing in the game calls these.
    /// What an effect of war is called; empty for any other.
    static std::string getEffectDescByID(int id);

private:
    std::string attackerName() const;
    std::string defenderName() const;

    CCSafeObject<MailInfo> m_mail;
    std::string m_ownerUid;
};

/// The sum of a list of generals' kills, which may be null.
int64_t sumOfKills(const engine::Array* counts);
