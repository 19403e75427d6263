#pragma once

#include "game/equipment/forge/ForgingOdds.h"
#include "game/models/lord/EquipInfo.h"

#include <map>
#include <string>
#include <vector>

namespace engine {
class Sprite;
}

/// Keeper of equipment: every kind there is, the pieces that the player owns and wears, what they add to his bonuses, and the
/// requests to the forge.
///
/// A kind is named by its item id, a piece by its uuid. A site is a place of the body, from 0 on; colours are qualities.
class EquipmentController : public engine::Object {
public:
    using Pieces = std::map<std::string, int>;  // the kind by uuid
    using Uuids = std::vector<std::string>;

    /// Stands for any site, or any material.
    static constexpr int any = -1;

    static EquipmentController* getInstance();
    EquipmentController();

    /// An empty record for what is no equipment.
    const EquipmentInfo& getKind(int itemId) const;
    /// The record of a piece, worn or not: its kind's, or a crystal's own. Empty for what the player does not own.
    const EquipmentInfo& getPiece(const std::string& uuid) const;

    // What the server says: its rules, all that the player owns, and new pieces
    /// Reads the odds of forging.
    void retInitConf(const engine::Dictionary* settings);
    void retInitData(const engine::Dictionary* data);
    /// Lays pieces that are rewards into the bag. The alliance hears of the rare ones.
    void addEquip(const engine::Array* pieces);
    /// Lays one piece into the bag; false when it lacks "uuid" or "itemId".
    bool addPiece(const engine::Dictionary* piece);
    /// Adds up what worn pieces bring.
    void MakeEffectValue();

    // What lies in the bag
    bool IsExsitEquipBySite(int site) const;
    /// Whether the player's level lets him wear a kind. Some only serve for forging.
    static bool canBeWornNow(const EquipmentInfo& kind);
    /// Whether the bag holds a piece for a site that the player can wear.
    bool IsExsitRealEquipBySite(int site) const;
    /// Whether the bag has a piece of one of two levels.
    bool IsHaveEquipByLv(int levelA, int levelB) const;
    /// The pieces in the bag for a site, the best first.
    Uuids FindEquipmentsByType(int site) const;
    /// The pieces of one kind. Crystals differ by what they have grown: the weakest first.
    Uuids sparePiecesOf(int itemId) const;
    bool IsEquipBySiteAndPowerUp(int site) const { return getMyMaxPowerEquip(site) != 0; }
    /// The strongest kind that the player may wear instead of a weaker one; 0 for none.
    int getMyMaxPowerEquip(int site) const;

    // What is worn
    /// The piece that is worn on a site; empty for none.
    std::string FindOnEquipBySite(int site) const;

    // Orders of kinds and of pieces: whether the first goes before the second
    static bool comparePowerMember(int idA, int idB);                                    // the strongest first
    static bool compareSelMember(int idA, int idB);                                      // the highest level first
    static bool compareTakeMember(const std::string& uuidA, const std::string& uuidB);   // the most valuable first
    static bool compareEquipMember(const std::string& uuidA, const std::string& uuidB);  // the least valuable first

    /// What players call a quality; empty for a colour that does not exist.
    static std::string GetColorStr(int color);
    /// Adds the glow of a rare piece around its icon.
    void addParticleByEqId(engine::Sprite* icon, int equipmentId) const;

    // What can be forged
    /// The chance of each colour, in percent. `materials` has an entry a unit. `base` is a kind, or empty; with `baseIsUuid`,
    /// which nothing in the game says, it is a piece in the bag.
    std::vector<float> MakeEquipmentPro(const std::string& base, const std::vector<int>& materials, bool baseIsUuid) const;
    /// Whether the player has a kind's materials, in any colours, and the price that his forge asks.
    bool isEnoughMakeEquip(int itemId) const;
    /// The recipes for a site that need a material, the highest first. One of the two may be `any`.
    std::vector<int> SelEquipmentsByType(int site, int materialId) const;
    /// Sets `canForge` of the recipes for a site that need a material, and says whether one can be forged.
    bool CheckSelEquipMate(int site, int materialId);
    /// Whether the player should be led to forge his first piece for a site, or for `any`.
    bool isShowEquipTips(int site);
    /// Remembers that the player has worn something on a site: this device no longer tells him to forge his first piece for it.
    static void rememberWorn(int site);

    // Requests
    void startCreateEquipment(const std::string& itemId);
    /// Collects what a queue has forged.
    void startFinishCrtEquip(const std::string& queueUuid);
    /// Puts a piece on; what is worn at its site goes into the bag. False, with a hint, when the player's level is too low.
    bool startPutOnEquipment(const std::string& uuid);
    void startTakeOffEquipment(const std::string& uuid);
    /// Breaks a piece up.
    void startDesEquipment(const std::string& uuid);
    /// Sells a crystal.
    void startSellLongEquipment(const std::string& uuid);
    /// Makes one of the next colour from four of a material, three of an artifact or four pieces of a kind; see
    /// `MaterialCreateCommand::Mode`.
    void startMaterialCreate(int itemId, int mode);
    /// Asks what others have forged lately.
    void getScrollInfo();
    /// Sets whether others may hear what the player forges.
    void setScrollEquipSwitch(int setting);

    // The answers to these requests
    /// Reads what the forge has begun, or made.
    void retCreateEquipment(const engine::Dictionary* params);
    /// Takes over what a forge or a workshop has made.
    void retFinishCrtEquipChina(const engine::Dictionary* params);
    /// Adds a new piece that has left the forge.
    void retFinishCrtEquip(const engine::Dictionary* piece);
    void retPutOnEquipment(const std::string& uuid);
    void retTakeOffEquipment(const std::string& uuid);
    /// Removes a piece that was destroyed.
    void retDesEquipment(const engine::Dictionary* params, const std::string& uuid);
    void retSellLongEquipment(const engine::Dictionary* params, const std::string& uuid);
    /// Takes over what combining has made and cost. `consumed` are the pieces that were handed in, if any.
    void retMaterialCreate(const engine::Dictionary* params, const Uuids& consumed);
    /// Reads what others have forged.
    void getScrollInfoEnd(const engine::Dictionary* params);
    /// Takes a line such as "Rowena|0|1000104": who, which kind of news, what.
    void insertScrollInfo(const std::string& line);

    // Nothing in the game calls these.
    /// The pieces of two levels, in the bag and worn; the least valuable first.
    Uuids FindEquipmentsByLv(int levelA, int levelB) const;
    Uuids FindOnEquipmentsByLv(int levelA, int levelB) const;
    /// Whether a site is free; for `any`, whether the bag holds something for a free one.
    bool IsCanSetEquipBySite(int site) const;
    /// The name of a family of materials by its first item; empty for other ids.
    static std::string GetMateNameById(int materialId);
    /// The sites for which something can be forged.
    std::vector<int> CheckEquipSiteMake();

    std::map<int, EquipmentInfo> m_equipTable;  // by id
    std::vector<int> m_forgeRecipeIds;          // the kinds of the best colour, which stand for their families
    Pieces m_bagEquipMap, m_wornEquipMap;
    std::map<std::string, EquipmentInfo> m_crystalEquipMap;  // by uuid: each has properties of its own
    std::map<int, float> m_effectValueMap;                   // what the worn pieces add, see Effect

    ForgingOdds::Shares m_colourOddsMap{}, m_rankWeightMap{};
    std::map<int, int> m_levelCountMap;  // for how many materials a piece counts, by its level
    std::string forgeCost;               // what went into the piece in the forge: "201010|201041"

    // What others have made lately, as the player reads it
    std::vector<std::string> equipScrollLines, materialScrollLines, partyScrollLines;

private:
    void own(const engine::Dictionary* piece, Pieces& place);
    void giveAway(const std::string& uuid);
    void showPowerChangeEff(const std::string& offUuid, const std::string& onUuid);
    bool needsTip(int site);
};

inline EquipmentController& equipment() { return *EquipmentController::getInstance(); }
