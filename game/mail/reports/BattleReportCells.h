#pragma once

#include "engine/widgets/ProgressBar.h"
#include "game/base/CCSafeObject.h"
#include "game/mail/reports/BattleReport.h"
#include "game/mail/reports/ReportedPlace.h"
#include "game/ui/layout/CCAniNode.h"

/// What the blocks of a battle's sides share.
class BattleSideCell : public CCAniNode {
protected:
    explicit BattleSideCell(const BattleSide& side) : m_side(side) {}

    void showLeader(engine::Node* holder, float size) const;
    /// Writes where the leader stands; a tap on the box leads there.
    void showPlace(engine::Label* label, engine::Node* box, const ReportedPlace& place);

    BattleSide m_side;
};

/// A side of a battle between lords, or a boss: its leader, and what it has done and suffered.
class PlayerInfoCell : public BattleSideCell {
public:
    static PlayerInfoCell* create(const BattleSide& side) { return engine::make<PlayerInfoCell>(side); }
    explicit PlayerInfoCell(const BattleSide& side);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void showLord();
    void showBoss(const std::string& npcId);
    void addShowTeamInfo();
    /// Lets the player brand the defender's city while he holds it, at a tap on either head.
    void playHeadClick();

    CCSafeObject<engine::Label> m_nameText, m_posText, m_powerText, m_killNumText, m_loseNumText, m_woundedNumText,
        m_surplusNumText, m_trapLossTxt, m_trapLossNum;
    CCSafeObject<engine::Sprite> m_iconBtn;
    CCSafeObject<engine::Node> m_posBG, m_playerNode, m_picNode, m_bossNode, m_bossPic, m_fallNode;
    CCSafeObject<engine::ProgressBar> m_expBar;
};

/// The bonuses of a side, as high as they need.
class PlayerEffectCell : public CCAniNode {
public:
    static PlayerEffectCell* create(const std::vector<BattleReportWarEffect>& effects) {
        return engine::make<PlayerEffectCell>(effects);
    }
    explicit PlayerEffectCell(const std::vector<BattleReportWarEffect>& effects);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    /// Adds a row below `y`, and returns where the next one goes.
    float createContent(const std::string& name, const std::string& value, float y);

    CCSafeObject<engine::NineSlice> m_sprBG;
    CCSafeObject<engine::Node> m_top, m_nodeList;
};

/// A side of a fight in which monsters have attacked a city.
class MonsterInfoCell : public BattleSideCell {
public:
    static MonsterInfoCell* create(const BattleSide& side) { return engine::make<MonsterInfoCell>(side); }
    explicit MonsterInfoCell(const BattleSide& side);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void addMonsterFrame();
    void showMonsters();
    void showDefender();

    CCSafeObject<engine::NineSlice> m_bg;
    CCSafeObject<engine::Node> m_top, m_posBG, m_frameNode, m_groundNode, m_picNode;
    /// Three captions, each with its value ("v").
    CCSafeObject<engine::Label> m_title, m_posText, m_txt1, m_txtv1, m_txt2, m_txtv2, m_txt3, m_txtv3, m_txtTip;
};
