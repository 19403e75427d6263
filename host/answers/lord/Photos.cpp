#include "game/base/Settings.h"
#include "game/base/text/Strings.h"
#include "game/common/PlayerPictures.h"
#include "host/server/Downloads.h"
#include "host/server/player/User.h"
#include "host/server/PracticeServer.h"
#include "host/server/WebServer.h"

#include <mutex>

using namespace engine;

// A photo takes three steps: the app's Java part posts it, the game confirms it at the gateway with a signature, and then asks
// the game server to take it. The player's "photo" keeps it: its "bytes" as hexadecimal digits, and when it is "reviewed".

namespace {

constexpr int underReview = 2 * photoVersions;  // by so much a photo's version is ahead until it has been looked at

/// What has come over the web, on threads of the web server.
class Gateway {
public:
    std::string receive(const std::string& request) {
        auto start = request.find("uid=");
        if (start == request.npos) return WebServer::page("400 Bad Request", "");
        std::lock_guard lock(m_mutex);
        m_uploads[request.substr(start + 4, request.find(' ', start) - start - 4)] = {bodyOf(request), 0};
        return WebServer::page("200 OK", "");
    }
    std::string confirm(const std::string& request) {
        auto body = bodyOf(request);
        auto uid = memberOf(body, "gameuid"), sequence = memberOf(body, "photo_seq");
        auto signature = CCCommonUtils::md5(Settings::shared().photoSecret + "data0commandNameuser/UploadPhotoparams0gameuid" +
                                            uid + "photo_seq" + sequence);
        std::lock_guard lock(m_mutex);
        bool isSound = m_uploads.contains(uid) && strcasecmp(signature.c_str(), memberOf(body, "authkey").c_str()) == 0;
        if (isSound) m_uploads[uid].sequence = intOf(sequence);
        return WebServer::page("200 OK", fmt::format(R"({{"response":{{"status":{}}}}})", int(isSound)));
    }
    /// The photo that a player has confirmed under a number; empty for none.
    std::string take(const std::string& uid, int sequence) {
        std::lock_guard lock(m_mutex);
        auto upload = m_uploads.extract(uid);
        return upload && upload.mapped().sequence == sequence ? upload.mapped().bytes : "";
    }

private:
    struct Upload {
        std::string bytes;
        int sequence;
    };

    static std::string bodyOf(const std::string& request) {
        auto end = request.find("\r\n\r\n");
        return end == request.npos ? "" : request.substr(end + 4);
    }
    /// Dictionaries belong to the main thread, so the few plain members are read from the text.
    static std::string memberOf(const std::string& json, const std::string& name) {
        auto key = json.find('"' + name + "\":");
        auto start = key == json.npos ? key : json.find_first_not_of('"', key + name.size() + 3);
        return start == json.npos ? "" : json.substr(start, json.find_first_of("\",}", start) - start);
    }

    std::mutex m_mutex;
    std::map<std::string, Upload> m_uploads;  // by uid
};

/// The web server's pages may outlive the server's parts.
struct Photos {
    std::shared_ptr<Gateway> gateway = std::make_shared<Gateway>();
};

void publish(PracticeServer& server) {
    auto digits = server.kept("photo").text("bytes");
    int version = userOf(server).integer("picVer");
    if (digits.empty() || photoStateOf(version) != PhotoState::InForce) return;
    std::string bytes;
    for (size_t i = 0; i + 1 < digits.size(); i += 2) bytes += char(std::strtol(digits.substr(i, 2).c_str(), nullptr, 16));
    server.part<Downloads>().show("/pictures/" + CCCommonUtils::getCustomPicUrl(server.uid(), version),
                                  [bytes](auto&) { return WebServer::page("200 OK", bytes); });
}

/// Accepts a photo, which is in force at once, unless the settings want photos looked at first.
void takePhoto(PracticeServer& server, const Dictionary&, Reply& reply) {
    auto& user = userOf(server);
    int64_t now = ServerTime::now();
    if (std::max(user.integer64("nextUpdateTime"), user.integer64("banTime")) > now) return reply.refuse(Refusal::NotYet);
    int sequence = user.integer("picVer") % photoVersions + 1;
    auto bytes = server.part<Photos>().gateway->take(server.uid(), sequence);
    if (bytes.empty()) return reply.refuse(Refusal::NotFound);

    std::string digits;
    for (unsigned char byte : bytes) digits += fmt::format("{:02x}", byte);
    update(server.kept("photo"), *recordOf({{"bytes", digits}, {"reviewed", now + ServerTime::minute}}));
    bool isTrusted = server.settings().dictionary("function_on5")->flag("k2");
    reply.params = recordOf(
        {{"picVer", isTrusted ? sequence : underReview + sequence}, {"nextUpdateTime", now + ServerTime::hour}});
    update(user, *reply.params);
    publish(server);
}

void review(PracticeServer& server) {
    auto& user = userOf(server);
    if (photoStateOf(user.integer("picVer")) != PhotoState::UnderReview) return;
    if (server.kept("photo").integer64("reviewed") > ServerTime::now()) return;
    int version = user.integer("picVer") - underReview;
    user.set("picVer", version);
    publish(server);
    server.push("push.picVer.update", recordOf({{"uid", server.uid()}, {"picVer", version}}));
}

const Answers answers([](PracticeServer& server) {
    auto gateway = server.part<Photos>().gateway;
    auto& web = server.part<Downloads>();
    web.show("/gameservice/photo", [gateway](auto& request) { return gateway->receive(request); });
    web.show("/gameservice/www/gateway/json.php", [gateway](auto& request) { return gateway->confirm(request); });
    server.on("user.update.picVer", takePhoto);
    server.onTime(review);
    server.onLogIn([](PracticeServer& server, Dictionary&) { publish(server); });
});

}  // namespace
