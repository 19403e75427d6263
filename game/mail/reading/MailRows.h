#pragma once

#include "game/items/rewards/Reward.h"
#include "game/mail/reading/MailMarkup.h"
#include "game/models/mail/MailInfo.h"
#include "game/texts/mail/Letters.h"
#include "game/ui/lists/ListRows.h"
#include "game/ui/text/TextColors.h"

// What the pages of mails and reports are made of. All rows are 600 wide.

/// Adds a text as high as it needs. A tap on a link opens its page.
void addMailText(ListRows& rows, const MailRuns& runs);
/// Adds what a mail gives, two to a line below a heading, and grey once it is collected. Nothing for a mail without rewards.
void addMailRewards(ListRows& rows, const MailInfo& mail, std::string_view headingKey = Text::mailRewards);
/// Adds the button that tells the player's friends of the game, for a mail that asks for it.
void addShareButton(ListRows& rows, const MailInfo& mail);

/// The entries of a "rewardId", such as "wood,0,500|goods,200201,2".
std::vector<Reward> rewardsOfMail(const MailInfo& mail);

/// The tint of what has been collected.
inline constexpr engine::Color3 collectedColor{90, 85, 81};

/// The head of a report.
class MailBanner : public ListRow {
public:
    struct Data {
        std::string picture, title, description;
        int64_t createTime = 0;
        std::string place = {};
        std::function<void()> onPosClick = {};
        engine::Color3 titleColor = alarmInkColor;
    };

    MailBanner() { setLayout("MailBanner"); }
    void setData(const Data& data);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    CCSafeObject<engine::Node> m_battlePicNode;
    CCSafeObject<engine::Label> m_titleText, m_descriptionText, m_posTxt, m_timeText;
};

/// The head of a letter.
class MailSenderRow : public ListRow {
public:
    MailSenderRow() { setLayout("MailReadView"); }
    void setData(const MailInfo* mail);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void showHead(const MailInfo& mail);

    CCSafeObject<engine::Node> m_userHeadContainer, m_line;
    CCSafeObject<engine::Sprite> m_guideNode;
    CCSafeObject<engine::Label> m_nameText, m_timeText;
};

/// Above a part of a mail; the note stands at its right end.
class MailHeading : public ListRow {
public:
    MailHeading() { setLayout("MailHeading"); }
    void setData(std::string_view title, std::string_view note = {});

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    CCSafeObject<engine::Label> m_title, m_note;
};

/// A name and a figure, perhaps behind a picture.
class MailFigureRow : public ListRow {
public:
    MailFigureRow() { setLayout("MailFigureCell"); }
    void setData(std::string_view name, std::string_view figure, std::string_view picture = {});

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    CCSafeObject<engine::Node> m_picNode;
    CCSafeObject<engine::Label> m_nameText, m_numText;
};

/// A button on a line of its own, which is disabled without a handler.
class MailButtonRow : public ListRow {
public:
    using Handler = std::function<void()>;

    MailButtonRow() { setLayout("MailButtonCell"); }
    void setData(std::string_view title, Handler handler, std::string_view icon = {});

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onClick();

    Handler m_handler;
    CCSafeObject<engine::ControlButton> m_button;
    CCSafeObject<engine::Node> m_iconNode;
};
