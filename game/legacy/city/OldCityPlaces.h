#pragma once

#include "engine/draw/SpriteBatch.h"
#include "game/base/CCSafeObject.h"
#include "game/legacy/buildings/Places.h"
#include "game/legacy/city/OldCityPart.h"

#include <map>

class FunBuild;

/// A point of the map above the middle of what stands on a place: 0 is its foot, 1 its top.
engine::Vec2 pointOn(const engine::Node* building, float height);

/// The old city's building places. Each holds one node: a building, or an empty tile. Nodes are replaced, never moved.
class OldCityPlaces : public OldCityPart {
public:
    /// A building as its node shows it.
    struct Shown {
        CCSafeObject<FunBuild> node;
        int level = 0;
    };

    static constexpr int lastPlace = 57;  // where a number can name a place or a type of building, this is the last place

    explicit OldCityPlaces(ImperialScene& scene);
    ~OldCityPlaces() override;

    /// Fills all places.
    void onUpdateInfo();
    void clearAll();

    // Null where there is none
    FunBuild* at(int place) const;
    FunBuild* building(int key) const;
    /// The building with a key, or on a place.
    FunBuild* find(int key) const { return namesPlace(key) ? at(key) : building(key); }
    FunBuild* highestOf(int type) const;
    const std::map<int, Shown>& buildsByKey() const { return m_buildsByKey; }

    /// Shows a building as its record has it now, instead of what stood on its place.
    FunBuild* showBuilding(int key);
    void showTile(int place);

    // Where taps and new buildings go; see `Places`
    int placeUnder(engine::Touch* touch) const;
    int findCanBuildTile(int place) const;
    /// Lets the place glow at which the recommended quest wants a building.
    void checkTileGlow();
    void showTmpBuild(int place, int itemId);
    void hideTmpBuild(int place);

    /// An empty batch for the castle's skin, whose pack is loaded.
    engine::SpriteBatch* createCustomBatchLayer(const std::string& skin);
    void removeCustomBatchLayer();

private:
    Places places() const;
    void clear(int place);
    FunBuild* put(int key, int place);
    void onFinishMoveBuild(engine::Dictionary& move);
    void unloadSkin();

    std::map<int, Shown> m_buildsByKey;
    int m_tmpBuildIndex = -1;
    CCSafeObject<engine::SpriteBatch> m_skinBatch;
    std::string m_skinName;  // of the loaded pack
};
