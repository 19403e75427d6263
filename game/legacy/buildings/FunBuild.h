#pragma once

#include "game/legacy/buildings/BuildingNode.h"
#include "game/legacy/streets/Person.h"
#include "game/ui/hints/AllianceIntroTip.h"

/// A tile or a building of the old city, with what each type shows of its own business.
class FunBuild : public BuildingNode {
public:
    static FunBuild* create(int keyOrPlace, CCLabelBatchNode* levelLabels) {
        return engine::make<FunBuild>(keyOrPlace, levelLabels);
    }
    FunBuild(int keyOrPlace, CCLabelBatchNode* levelLabels);
    /// Makes a tile the building that is put up on it. It has to be placed again.
    void initFunBuild(int key, CCLabelBatchNode* levelLabels) { setUp(key, levelLabels); }

    bool onTouchBegan(engine::Touch* touch) override;
    void onUpdateUpIcon() override;
    void canShowState() override;

private:
    void onEnter() override;
    Looks looks() const override;
    BuildingBubble* createBubble() const override;
    void openBuildList() override;
    std::string highestLevelText() const override;
    bool isDrawn() const override { return type() != BuildingKind::Unseen; }
    bool canBeLocked() const override { return type() != BuildingType::Main; }
    bool hasLargeFrame() const override { return isInnerPlace(isTile() ? m_buildKey : building().pos); }
    void placePicture(engine::Sprite* picture, int z) override;
    void onPlaced(int z) override;
    void onDeleted() override;
    void clickBuilding() override;
    void showRing() override;
    std::vector<engine::Sprite*> tinted() const override;
    void onTinted(NewsName news) override;
    void showUping() override;
    void onStopUpEffect(float) override;
    void addBuildState() override;
    void showCollectable() override;
    void onCollected() override;
    void onShowParticleByType(Effect effect) override;
    void showHarvestAni(int seconds) override;

    // What each type tells of its business
    /// Whether what is shown has to change to this; it counts as changed then.
    bool turns(bool shown) { return std::exchange(m_isShowState, shown) != shown; }
    bool isBusy() const;
    bool hasFinished() const;
    void showBubble(bool hasNews);
    void showFire();
    void showHealing();
    void showResearch();
    void showOutput();
    void showMaking();
    void showHelpCalls();
    void showFreeWish();
    void showMaterials();
    void showCraftsman();
    void showFinished();
    void addWorkShopBuildState();
    void addTips();
    void removeTips();

    // Effects
    bool putOnSkin(int z);
    void addCustomSkinParticle();
    void drowEffectSpr(int z);
    void drowPersonSpr(int z);
    void onShowParticle();
    void lightForge();
    void showForgeFire(float);
    void stopForgeFire();
    void showMaterialsReady();
    void playFortSkillEffect(float);

    bool m_isShowState = false;
    bool m_hasWounded = false;
    bool m_touchedTip = false;
    CCSafeObject<engine::Sprite> m_skinSprite;
    CCSafeObject<engine::Node> m_forgeNode;
    CCSafeObject<AllianceIntroTip> m_tip;
    ParticleGroup m_forgeParticles;
    std::vector<CCSafeObject<Person>> m_persons;
};
