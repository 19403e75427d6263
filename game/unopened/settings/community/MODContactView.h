#pragma once

#include "game/net/NetResult.h"
#include "game/settings/options/SettingsList.h"

/// Finds a moderator who speaks the player's language, and opens a conversation with him.
class MODContactView : public PopupBaseView {
public:
    static MODContactView* create() { return engine::makeInitialised<MODContactView>(); }
    bool init();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onEnter() override { changeFlagIcon(); }
    void changeFlagIcon();
    void askForLanguages();
    void getMODLanguageFromSeverBack(NetResult* result);
    void onClickLanBtn();
    void onClickSendMail();
    void onGetModDataBack(NetResult* result);
    void onClickIntro();

    std::vector<std::string> m_languages;
    CCSafeObject<engine::Node> m_lanNode;
    CCSafeObject<engine::ControlButton> m_contactBtn;
};

/// The languages that moderators speak, to choose one.
class MODLanguageView : public SettingsList {
public:
    static MODLanguageView* create(const std::vector<std::string>& codes) {
        return engine::makeInitialised<MODLanguageView>(codes);
    }
    bool init(const std::vector<std::string>& codes);

private:
    void choose(const std::string& code);
};

/// What moderators do, and how to become one.
class IntroPopUpView : public SettingsList {
public:
    static IntroPopUpView* create() { return engine::makeInitialised<IntroPopUpView>(); }
    bool init();
};
