#pragma once

class DetectBgCell;
class MailInfo;

/// Turns what scouts have seen into the blocks of their report. The server decides how much that is.
class ScoutSections {
public:
    /// The report's blocks, from the top.
    static std::vector<engine::Node*> of(const MailInfo& mail);

private:
    explicit ScoutSections(const MailInfo& mail);

    void addPlayerInfo();
    void addResourceInfo();
    void addCityDefence();
    void addSelfHeroInfo();  // the soldiers who defend
    void addAllianceHelpInfo();
    void addFortInfo();  // the traps
    void addTowerInfo();
    void addScienceInfo();
    void addTalentInfo();
    void addAbilityInfo();

    DetectBgCell* addSection(const std::string& title);
    DetectBgCell* addCountedSection(const char* titleKey, const std::string& count);
    /// Whether the target is an alliance's building: what the server doesn't tell of one is not there.
    bool isTerritory() const;

    const MailInfo& m_mail;
    const engine::Dictionary& m_seen;
    std::vector<engine::Node*> m_blocks;
};
