#pragma once

#include "game/base/CCSafeObject.h"
#include "game/models/mail/MailInfo.h"
#include "game/net/NetResult.h"

#include <array>
#include <map>
#include <set>

/// The sections of a figure's animation.
enum class ANIMATION_NAME { Idle, Walk, Attack, Death };

/// How a type of soldier looks in the replay.
struct FigureArt {
    struct Section {
        int frameBegin = 0, frameEnd = 0;  // 0 for a section that it lacks
        float delay = 0;                   // seconds a frame
    };

    const Section& section(ANIMATION_NAME name) const { return sections[size_t(name)]; }
    std::string sheet() const { return "soldier/" + fileName + ".plist"; }

    std::string fileName;  // of its sheet, and how the names of its frames begin
    std::array<Section, 4> sections;
    float bulletSpeed = 0;  // units a second; 0 for those who don't shoot
    float bulletHeight = 0;
    float bulletDelay = 0;  // from the beginning of an attack to its shot
    std::string bulletFile;
};

/// How a type of soldier fights in the replay.
struct SOLDIERSTATUS {
    int armyId = 0;
    float scale = 0, iconScale = 0;  // on the field, and in a list
    int position = 0;                // its slot in the formation; 1 is the front
    double hp = 0;
    int attack = 0;
    float speed = 0;  // units a frame
    float range = 0;
    std::array<int, 4> preferredTargets{};  // types of soldier; 0 ends the list
    FigureArt artA;
    int monsterId = 0;  // the row with its second look; 0 for none
    FigureArt artB;
};

/// The soldiers of one type and side, as a report tells of them.
struct ALLsoliderSend {
    int armyId = 0;
    int64_t total = 0;
    int64_t fall = 0;  // in the show, where all of the loser's soldiers fall
    int64_t hurt = 0, kill = 0;
    bool isAttacker = false;
};

/// The soldiers of one type and side, as phalanxes are made of them.
struct BATTLECONFIG {
    int armyId = 0;
    int64_t total = 0, alive = 0;
    bool isAttacker = false;
};

/// The measures of the field and of the formation.
struct PhalanxPosConfig {
    float start_cap = 0;                          // between the two fronts
    int max_row = 0, max_num = 0;                 // figures in a column, and in a phalanx
    float col_cap = 0, row_cap = 0;               // between figures
    float height_pha_cap = 0, width_pha_cap = 0;  // between the phalanxes of a slot, and between slots
    float AREA_WIDTH = 0, AREA_HEIGHT = 0;
    int min_col = 0;  // nobody asks for this and the next
    std::array<int, 8> col_number{};
};

/// What the next replay of a battle shows, and what its figures are made of.
class RoleConfig : public engine::Object {
public:
    static constexpr int lastPosition = 5;  // forts stand in the slots behind it, and have no figures

    static RoleConfig* shareConfig();
    ~RoleConfig() override;

    /// Learns ahead of the first battle how the player's own soldiers are animated.
    void initSoldierConfig();
    /// How a type fights and looks; learnt now if it is a type that only enemies have. Null for one without a figure.
    const SOLDIERSTATUS* getDesigner(int armyId);

    /// Reads the measures, unless they are known.
    void initPhalanxConfig();
    const PhalanxPosConfig& getPhalanxPosConfig() const { return m_phalanxPosConfig; }

    /// Takes the troops of a battle, unless it has some.
    void initBattleConfig(const std::vector<ALLsoliderSend>& troops);
    int getPhalanxNum() const { return int(m_battleConfigs.size()); }
    /// Null beyond the last.
    const BATTLECONFIG* getPhalanxConfigByIndex(int index) const;

    /// Notes that a figure has loaded this sheet.
    void insertFileList(const std::string& sheet) { m_fileList.insert(sheet); }
    void releaseSheets();
    /// Forgets the battle's troops and releases the sheets.
    void purgeData();

    /// The last report from the chat, the player's mail, or what is replayed; null when none has this uid.
    MailInfo* findReport(const std::string& uid) const;

    // Nothing in the game calls these.
    /// Adds a type of soldier. One that is known already stays as it is.
    void pushBackSoldierDesigner(const SOLDIERSTATUS& record);

    std::string reportUid;                                     // of the mail
    std::string memberUid;                                     // of the fight in a group of monster reports
    std::string defenderName;                                  // where the report has none
    CCSafeObject<MailInfo> sharedReport = MailInfo::create();  // the last that was opened from the chat
    CCSafeObject<MailInfo> replayedReport;                     // kept, for the mailbox may be fetched anew during the replay
    CCSafeObject<NetResult> pveResult;                         // the battle that the player has fought alone, if it is one
    int copyId = 0;  // the battle that the player fights alone; 0 for one that a mail reports

private:
    std::map<int, SOLDIERSTATUS> m_designers;  // by type; none is erased: figures point at them
    std::vector<BATTLECONFIG> m_battleConfigs;
    PhalanxPosConfig m_phalanxPosConfig;
    std::set<std::string> m_fileList;
};

inline RoleConfig& roleConfig() { return *RoleConfig::shareConfig(); }
