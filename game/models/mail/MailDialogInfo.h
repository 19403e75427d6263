#pragma once

#include "engine/base/Values.h"

#include <cstdint>
#include <string>
#include <tuple>

/// One message of a conversation or a chat room.
class MailDialogInfo : public engine::Object {
public:
    static MailDialogInfo* create() { return engine::make<MailDialogInfo>(); }
    void parse(const engine::Dictionary* data);
    /// What tells one message from another: in a chat room those of a player share their uid.
    auto identity() const { return std::tuple(uid, createTime, contents); }

    std::string uid;         // in a chat room the sender's
    int64_t createTime = 0;  // server time
    int type = 0;            // see MailType
    std::string fromUid;
    std::string toUid;
    std::string contents;
    std::string pic;
    int picVer = 0;
    std::string translationMsg;
    std::string originalLang;
    std::string sendLocalTime;
    std::string title;
    int seqId = 0;
    int64_t lastUpdateTime = 0;
    int tipFlag = -1;
    std::string fromName;
    int vip = 0;
    int64_t vipEndTime = 0;
    std::string asn;  // the short name of the sender's alliance
    std::string allianceId;
    int status = 0;
    bool showOriginal = false;  // the player wants `contents` instead of the translation
};
