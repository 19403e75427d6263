#pragma once

#include "engine/base/Values.h"

#include <string_view>

/// Downloads packs of pictures and sounds when they are first needed.
class DynamicResourceController : public engine::Object {
public:
    static DynamicResourceController* getInstance();

    /// Learns from the answer to "login" which packs the server offers.
    void readLoginReply(const engine::Dictionary* params);
    /// Whether the packs with newer common sheets are known.
    bool getInitedCommon() const;
    /// Asks the server for them.
    void sendGetCommonCMD();
    void initCommonInfo(const engine::Dictionary* packs);
    void downLoadAllCommon();

    // Whether a pack is here and up to date. If not, its download begins.
    bool checkCommonResource(std::string_view name);
    bool checkGoodsResource();
    bool checkMonsterLayerRes();
    /// Whether the map between kingdoms is here. If not, its download begins.
    bool checkServerFightResource();
    /// Whether it is still on its way.
    bool isServerFightResourceLoading() const;

    /// Brings a pack's pictures into memory, or out again.
    void loadNameTypeResource(std::string_view name, bool release);
    void downloadSoundResource(std::string_view name);
};
