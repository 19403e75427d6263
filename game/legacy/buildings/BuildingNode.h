#pragma once

#include "engine/draw/SpriteBatch.h"
#include "game/legacy/buildings/BuildingBubble.h"
#include "game/legacy/buildings/BuildingGround.h"
#include "game/legacy/buildings/MoveMark.h"
#include "game/legacy/buildings/ParticleGroup.h"
#include "game/legacy/buildings/Places.h"
#include "game/legacy/streets/BuildCCB.h"
#include "game/ui/text/CCLabelBatch.h"

/// What stands on one place of a `BuildingScene`: an empty tile, whose key is the place, or a building. Its pictures, label and
/// effects lie in layers of the scene, which hands it its touches and its ticks, and calls `onBuildDelete` before it drops it.
class BuildingNode : public CCAniNode {
public:
    /// Where a building's parts go. A batch may stand anywhere on the map; the layers stand at its origin.
    struct Layers {
        engine::Node* particles;
        engine::Node* bubbles;
        engine::Node* locks;  // may be null, like the second batch
        engine::Node* batch;
        engine::SpriteBatch* secondBatch = nullptr;
    };

    /// Which of its looks a building has at a level, from 1 to 5.
    static int artStage(const std::vector<std::string>& thresholds, int level);
    /// Where in the window a building must be for its ring to fit; 0 for a direction in which it may stay.
    static engine::Vec2 IsNeedMove(engine::Vec2 inWindow, float scale, engine::Size window);

    int getBuildKey() const { return m_buildKey; }
    bool isTile() const { return namesPlace(m_buildKey); }
    /// The picture of the building, or of the empty tile.
    engine::Sprite* getPicture() const { return isTile() ? m_tileSprite : m_spr; }
    /// The building's place; -1 for one that takes no part in moves.
    int getCurPos() const;

    // In the scene
    void setTileBatch(engine::Vec2 place, engine::Node* batch, int zOrder);
    void setNamePos(engine::Vec2 place, const Layers& layers, int zOrder);
    void onBuildDelete();
    /// Shows how a type of building would look here.
    void showTmpBuild(int type);
    void hideTmpBuild();

    // Touches
    virtual bool onTouchBegan(engine::Touch* touch);
    void onTouchEnded(engine::Touch* touch);
    /// Marks the next click as the scene's, not the player's.
    void onSetClickType() { m_isAutoClick = true; }
    void onClickThis(float = 0);
    engine::Node* getGuideNode(std::string_view name) const { return m_buildState ? m_buildState->getGuideNode(name) : nullptr; }

    // Lock and tint
    /// Whether the building may be used. Else the player reads why not.
    bool isUnlockThis() const;
    void onOpenLock();
    void setGary();
    void setWhite();
    void playShadow();
    void stopShadow();

    // Work
    void setTime(int secondsLeft, bool refresh);
    void hideUping();
    void onPlayUpEnd(bool afterMove);
    virtual void onUpdateUpIcon();
    void stopUpIcon();
    /// Shows and hides, once a second, what tells of the building's business.
    virtual void canShowState() {}
    void checkIncreasedStatus();

    // Output
    void onFlyOutPut(float = 0) { onFlyOutPutByValue(m_ground.getOutPut(m_buildKey)); }
    void onFlyOutPutByValue(int amount) { flyAmount(amount, {70, 60}, 23); }

    // Nothing in the game calls these.
    void retTouch(engine::Touch* touch);
    void changeBg() { hideUping(); }
    void onPlayUpIcon();
    void onStartFlyOutPut();

protected:
    /// What differs between kinds of building; places count from the tile's corner.
    struct Looks {
        bool isCastle = false;  // has the large scaffolding, and more clouds
        engine::Vec2 scaffolding;
        bool hasFireworks = true;
        bool isLow = false;
        float bubbleRise = 0, ringRise = 0;
        float boostScale = 2.5f;
        engine::Vec2 boostPlace{20, 5};
    };
    enum class Effect { Ready = 1, TroopsLeave = 2, Treatment = 4, Barbecue = 5, Fountain = 6, Workshop = 7 };

    explicit BuildingNode(const BuildingGround& ground);
    /// Makes it the tile or the building of a key; a tile becomes a building so.
    void setUp(int key, CCLabelBatchNode* levelLabels);

    virtual Looks looks() const = 0;
    virtual BuildingBubble* createBubble() const = 0;
    virtual void openBuildList() = 0;
    virtual std::string highestLevelText() const = 0;
    /// False for a building that somebody else draws.
    virtual bool isDrawn() const { return true; }
    virtual bool canBeLocked() const { return true; }
    virtual bool hasLargeFrame() const { return !isTile() && isInnerPlace(building().pos); }
    /// Puts one of the layout's pictures into the scene.
    virtual void placePicture(engine::Sprite* picture, int z);
    /// Adds to the building's pictures, which stand by now; `z` is the next free order.
    virtual void onPlaced(int z) {}
    virtual void onDeleted() {}
    virtual void clickBuilding();
    /// Moves the building into view and shows its ring, after a click that the bubble has no use for.
    virtual void showRing();
    /// The pictures that are tinted.
    virtual std::vector<engine::Sprite*> tinted() const;
    virtual void onTinted(NewsName news) {}
    virtual void showUping();
    virtual void onStopUpEffect(float);
    virtual void addBuildState();
    /// Shows that what was made here waits to be collected.
    virtual void showCollectable();
    virtual void onCollected();
    virtual void onShowParticleByType(Effect effect);
    virtual void showHarvestAni(int seconds) { m_harvestSeconds = seconds; }

    const FunBuildInfo& building() const { return m_ground.building(m_buildKey); }
    int type() const { return FunBuildController::typeOfKey(m_buildKey); }
    /// A place that counts from the tile's corner, on the map and in the batch.
    engine::Vec2 onMap(engine::Vec2 place) const { return m_tile + place; }
    engine::Vec2 inBatch(engine::Vec2 place) const { return onMap(place) - m_mainBatch->getPosition(); }
    float middle() const { return std::trunc(getContentSize().width / 2); }
    void addToBatch(engine::Node* picture, int z);
    void playSequence(std::string_view name);
    void showLevel(bool shown);
    /// Answers a tap on the lock. False when there is none.
    bool clickLock();
    void removeBuildState();
    void showFlyOut(float);
    void flyAmount(int amount, engine::Vec2 place, int size);

    const BuildingGround& m_ground;
    int m_buildKey = 0;
    int m_zOrder = 0;
    engine::Weak<engine::Node> m_parLayer, m_stateLayer, m_mainBatch;
    engine::Weak<engine::SpriteBatch> m_secondBatch;
    CCSafeObject<engine::Node> m_upEffectNode, m_particleNode;
    CCSafeObject<BuildingBubble> m_buildState;
    ParticleGroup m_particles, m_speParticles;
    /// All that `onBuildDelete` takes out of the scene.
    std::vector<CCSafeObject<engine::Node>> m_placed;

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void observeNews();
    void setUpTile();
    void setUpBuilding(CCLabelBatchNode* levelLabels);
    void unLockTile(int place);

    void onCanClick(float) { m_canClick = true; }
    void clickTile();
    void playOpenLock();
    void pulse(engine::Color3 color);
    void chooseForMove();

    void addClouds();
    void onResetDirc(float);
    bool freeFinishedQueue();
    void onPlayBall(float);
    bool canUpgrade() const;
    bool isCanRecState() const;
    void quickProduceTroop(const std::string& keyAndAuto);

    Sheets m_sheets{buildingSheet};
    engine::Vec2 m_tile;
    float m_arrowY = 0;
    int m_harvestSeconds = 0;
    bool m_isUping = false, m_lockCanOpen = false, m_canClick = true, m_isAutoClick = false;
    CCSafeObject<engine::Node> m_layout, m_touchNode, m_lvNode;
    CCSafeObject<engine::Sprite> m_spr, m_arrSpr, m_lvBG, m_tileSprite, m_lockSprite, m_gainSprite;
    CCSafeObject<CCLabelBatch> m_lvLabel;
    CCSafeObject<BuildCCB> m_buildCCB;
    CCSafeObject<MoveMark> m_moveMark;
    std::vector<CCSafeObject<engine::Sprite>> m_preview;
};
