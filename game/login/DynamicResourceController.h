#pragma once

#include "engine/base/Values.h"

#include <array>
#include <map>
#include <memory>
#include <string>
#include <string_view>

struct DynamicResource;
class PackQueue;
class PackVersions;

/// Knows the packs of pictures and sounds that the server has beyond those of the app, and fetches them when they are needed.
/// `News::packageCame` names each pack that has come.
class DynamicResourceController : public engine::Object {
public:
    /// The packs with the looks that a king can choose for his palace.
    static constexpr std::array throneLooks{"Common_301", "Common_303", "Common_304", "Common_309"};

    static DynamicResourceController* getInstance();
    /// Ends with the program, not with a log-out.
    static void purgeData();
    DynamicResourceController();
    ~DynamicResourceController() override;

    /// The folder of the unpacked packs, with a "/" at its end.
    static std::string getDownloadPath();

    /// Learns from the answer to "login" which large packs the server offers.
    void readLoginReply(const engine::Dictionary* params);
    /// Whether the packs with newer common sheets and sounds are known.
    bool getInitedCommon() const { return m_isCommonKnown; }
    /// Asks the server for the packs with newer common sheets and sounds.
    void sendGetCommonCMD();
    void initCommonInfo(const engine::Array* packs);
    void downLoadAllCommon();
    /// Whether a common sheet has a pack that is here, and was up to date when that was last known.
    bool checkCommonResource(std::string_view name) const;
    /// Whether any version of a pack is here and whole. An old one serves until the newer has come, unless the server has
    /// withdrawn it.
    bool hasSomeVersion(std::string_view name) const;

    // Whether a pack is here and up to date. If not, its download begins.
    bool checkGoodsResource() { return check("goods"); }
    bool checkMonsterLayerRes() { return check("Common_206"); }
    /// A skin for the city.
    bool checkMainCityResource(const std::string& name, const std::string& checksum);
    /// The map between kingdoms, for a player on his way there.
    bool checkServerFightResource();
    /// Whether the map between kingdoms is still on its way.
    bool isServerFightResourceLoading() const;

    /// Brings a pack's pictures into memory, or out again.
    void loadNameTypeResource(std::string_view name, bool release);
    void downloadSoundResource(std::string_view name);
    /// Adds what a skin's pack says about its particles.
    void initMainCityConfig(std::string_view name, std::map<std::string, std::string>& config) const;

    // Nothing in the game calls these.
    /// Learns of a further pack from the answer to "login"; so does the next.
    void initHDCCBInfo(const engine::Dictionary* params);
    void initMonsterLayerInfo(const engine::Dictionary* params);
    bool checkMonsterResource() { return check("monster"); }
    bool checkThorneResource() { return check("thorne"); }
    bool checkMinimapViewResource() { return check("miniMapView"); }
    bool checkHDResource() { return check("hdres"); }
    bool checkHDCCB() { return check("hdccb"); }

private:
    /// Where the answer to "login" speaks of a pack.
    struct LoginKeys {
        const char *version, *checksum;
        const char* alsoRequired = nullptr;
    };

    void readPack(const engine::Dictionary& params, const std::string& name, const LoginKeys& keys);
    const DynamicResource* find(std::string_view name) const;
    void forget(std::string_view name);
    void announce(const DynamicResource& pack);
    bool check(std::string_view name);
    /// Whether a pack is here already; else it is fetched.
    bool fetchUnlessHere(const DynamicResource& pack);
    void checkSoundResource();

    std::vector<DynamicResource> m_announced;
    bool m_isCommonKnown = false;
    std::unique_ptr<PackVersions> m_versions;
    engine::Ref<PackQueue> m_queue;
};

inline DynamicResourceController& resourcePacks() { return *DynamicResourceController::getInstance(); }
