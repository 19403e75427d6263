#pragma once

#include "game/base/CCSafeObject.h"
#include "game/models/lord/GeneralInfo.h"
#include "game/models/world/WorldCityType.h"
#include "game/ui/layout/CCAniNode.h"

class MailInfo;

/// Whom scouts have seen, and where.
class DetectPlayerInfoCell : public CCAniNode {
public:
    /// Without a user it says that the scouts have failed.
    static DetectPlayerInfoCell* create(const engine::Dictionary* user, const MailInfo& mail) {
        return engine::make<DetectPlayerInfoCell>(user, mail);
    }
    DetectPlayerInfoCell(const engine::Dictionary* user, const MailInfo& mail);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void showBuilding(const engine::Dictionary& user, WorldCityType place);
    void showLord(const engine::Dictionary& user);

    CCSafeObject<engine::Node> m_palyInfoNode, m_playHeadNode, m_posBG, m_failNode;
    CCSafeObject<engine::Label> m_playName, m_playLv, m_playPoint;
};

/// Who has sent scouts against the player. A tap leads to him.
class DetectedByPlayerCell : public CCAniNode {
public:
    static DetectedByPlayerCell* create(const MailInfo& mail) { return engine::make<DetectedByPlayerCell>(mail); }
    explicit DetectedByPlayerCell(const MailInfo& mail);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    CCSafeObject<engine::Node> m_headBG, m_playHeadNode;
    CCSafeObject<engine::Label> m_tipText;
};

/// A picture with its name. That of an ability leads to its tree of skills.
class MailItemCell : public CCAniNode {
public:
    static MailItemCell* create(const std::string& name, const std::string& icon, const std::string& abilityId = {},
                                GeneralInfo* general = nullptr) {
        return engine::make<MailItemCell>(name, icon, abilityId, general);
    }
    MailItemCell(const std::string& name, const std::string& icon, const std::string& abilityId, GeneralInfo* general);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void clickAbilityHandle();

    std::string m_abilityId;
    CCSafeObject<GeneralInfo> m_general;
    CCSafeObject<engine::Sprite> m_btn;
    CCSafeObject<engine::Node> m_icon;
    CCSafeObject<engine::Label> m_nameTxt;
};

/// A talent and its level.
class DetectSiceneInfoCell : public CCAniNode {
public:
    static DetectSiceneInfoCell* create(const engine::Dictionary* entry) { return engine::make<DetectSiceneInfoCell>(entry); }
    explicit DetectSiceneInfoCell(const engine::Dictionary* entry);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    CCSafeObject<engine::Node> m_iconContainer;
    CCSafeObject<engine::Label> m_nameText;
};

/// A lord who reinforces the target, above the lines of his soldiers.
class AllianceHelpCell : public CCAniNode {
public:
    static AllianceHelpCell* create(const engine::Dictionary* lord, const engine::Array* troops) {
        return engine::make<AllianceHelpCell>(lord, troops);
    }
    AllianceHelpCell(const engine::Dictionary* lord, const engine::Array* troops);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    CCSafeObject<engine::Node> m_icon;
    CCSafeObject<engine::Label> m_nameTxt, m_lvText;
};
