#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/Node.h"
#include "game/ui/sheets/Sheets.h"

#include <string>
#include <string_view>

/// A notice as the server writes it: "body", "body|link", "body|group;name;key" or "body|group;name;key|link".
struct NoticeText {
    explicit NoticeText(std::string_view notice);

    std::string body;
    std::string group;     // the players' chat group; empty for none
    std::string groupKey;  // what opens its door
    std::string link;      // a web page; empty for none
};

/// What players are to read before they go on, with the ways to their chat group and to a web page.
class LoginNotice : public engine::Node {
public:
    static LoginNotice* create(std::string_view notice, std::string_view buttonTitle, engine::Callback* onNext) {
        return engine::make<LoginNotice>(notice, buttonTitle, onNext);
    }
    LoginNotice(std::string_view notice, std::string_view buttonTitle, engine::Callback* onNext);

private:
    void showBody(std::string_view body);
    void placeButtons(const NoticeText& notice);
    void onTap(std::string_view button, std::function<void()> function);

    Sheets m_sheets{Sheet::newUI(0), Sheet::newUI(2), Sheet::newUI(3), Sheet::newUI(6)};
};
