/*
 * Builds the rows from which the pages of mails and reports are put together. The `add…` functions
 * turn text runs, rewards or the wish to be shared into rows of a `ListRows`, and append nothing
 * where there is no such content. Each row class loads its layout in the constructor, ties its
 * nodes to members in `bindLayout` and takes its content in `setData`. As a row may be filled more
 * than once, `setData` clears or overwrites what the former content left behind.
 */
#include "game/mail/reading/MailRows.h"

#include "game/base/java/CCDevice.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/Strings.h"
#include "game/base/text/TimeTexts.h"
#include "game/channel/FBUtilies.h"
#include "game/common/Items.h"
#include "game/common/texts/Names.h"
#include "game/common/texts/NameTexts.h"
#include "game/equipment/EquipmentController.h"
#include "game/items/rewards/RewardController.h"
#include "game/items/ToolController.h"
#include "game/models/city/ResourceInfo.h"
#include "game/models/items/RewardInfo.h"
#include "game/models/State.h"
#include "game/texts/lord/Community.h"
#include "game/texts/mail/Letters.h"
#include "game/texts/mail/Mail.h"
#include "game/ui/controls/Buttons.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/pictures/ItemIcons.h"
#include "game/ui/pictures/Sprites.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/ui/text/TextColors.h"

using namespace engine;
using namespace CCCommonUtils;

namespace {

/// One of a mail's rewards.
class RewardCell : public ListRow {
public:
    RewardCell() { setLayout("MailRewardCell"); }

    // The old pictures go first, since `showThing` adds to the node and does not replace. The
    // greying must come last: it walks over the pictures that `showThing` has just added. It
    // reaches the direct children that are sprites; other nodes keep their colours.
    void setData(const Reward& reward, bool isCollected) {
        m_picNode->removeAllChildren();
        m_nameText->setString(showThing(reward));
        m_numText->setString(amountText(reward.amount));
        m_nameText->setColor(isCollected ? collectedColor : inkColor);
        m_numText->setColor(isCollected ? collectedColor : Color3{156, 18, 0});
        m_taken->setVisible(isCollected);
        for (auto& child : m_picNode->getChildren())
            if (auto* picture = dynamic_cast<Sprite*>(child.get())) setSpriteGray(picture, isCollected);
    }

private:
    void bindLayout(LayoutBinder& layout) override { layout.members(BY_NAME(m_picNode, m_nameText, m_numText, m_taken)); }

    static constexpr float iconSize = 84;

    /// Shows a reward's picture, and returns its name.
    std::string showThing(const Reward& reward) {
        // Equipment is settled before the tool lookup, because its id belongs to the equipment's
        // own table.
        if (reward.type == RewardType::Equipment) return showEquipment(reward);
        auto* item = tools().findTool(reward.id);
        // A general reward whose id is also a known tool gets that tool's coloured background and
        // name; otherwise the icon stands alone and the name is looked up by the id.
        if (reward.type == RewardType::General) {
            if (item) addPicture(getToolBgByColor(item->color));
            addPicture(getIcon(reward.id));
            return item ? item->getName() : CCCommonUtils::getNameById(CC_ITOA(reward.id));
        }
        // An item that the tools do not know falls through to the plain picture, so the cell still
        // shows something.
        if (reward.type == Resource::Item && item) createGoodsIcon(reward.id, m_picNode, {iconSize + 5, iconSize + 5});
        else addPicture(reward.picture());
        return reward.name();
    }

    // The background is added before the equipment's picture so that it lies behind it. The
    // particles are attached to the sprite which `addPicture` returns.
    std::string showEquipment(const Reward& reward) {
        auto& kind = equipment().getKind(reward.id);
        addPicture(getToolBgByColor(kind.color));
        equipment().addParticleByEqId(addPicture(reward.picture()), reward.id);
        return textFor(kind.name) + "  " + levelText(kind.level);
    }

    Sprite* addPicture(const std::string& name) {
        // A picture name that was put together from nothing but its ending reads ".png"; it is
        // treated like an empty one and shows the substitute flag.
        auto* picture = CCLoadSprite::createSprite(name.empty() || name == ".png" ? "no_iconFlag.png" : name);
        setSpriteMaxSize(picture, iconSize, true);
        m_picNode->addChild(picture);
        return picture;
    }

    CCSafeObject<Node> m_picNode, m_taken;
    CCSafeObject<Label> m_nameText, m_numText;
};

// The flag is set before the dialog opens, and `MailReadingView::onExit` takes it back when the
// view is left. One draw picks the wording: the heading and the description both follow
// `isPersonal`, so the two always belong together.
void onShareBtnClick() {
    state().isLeavingForExternal = true;
    bool isPersonal = state().getRand(0, 10000) % 2 == 0;
    auto description = isPersonal ? textFor(Text::shareGameMyCity, player().name, CC_ITOA(player().selfServerId))
                                  : textFor(Text::shareGameDescription);
    FBUtilies::fbPublishFeedDialog(textFor(Text::gameName),
                                   textFor(isPersonal ? Text::shareGameJoinMe : Text::shareGameKingdomCalls), description, "",
                                   "King_Feed_1.png", 1, "");
}

// Decides in `showHead` between the sender's portrait and the guide's icon. A type that is left
// out here gets the guide, even if its name is shown.
bool isFromPlayer(int type) {
    using namespace MailType;
    return isAmong(type, {Player, Conversation, Moderator, Moderator2, AllianceInvitation, AllianceApplication,
                          TeleportInvitation, AllianceRemoval, AllianceRefusal, Gift});
}

/// Gains are green, losses red.
Color3 colourOfFigure(std::string_view figure) {
    // Looks at the first character that is not a space: " +120" gives "+", "-5" gives "-" and
    // "300" gives "3", which stays in ink. For an empty or blank figure the `min` turns `npos`
    // into the size, so `substr` returns nothing where it would otherwise throw.
    auto sign = figure.substr(std::min(figure.find_first_not_of(' '), figure.size()), 1);
    return sign == "+" ? goodInkColor : sign == "-" ? alarmInkColor : inkColor;
}

}  // namespace

void addMailText(ListRows& rows, const MailRuns& runs) {
    // The text and its two margins fill the row's width: 564 + 2 * 18 = 600.
    constexpr float width = 564, margin = 18;
    if (runs.empty()) return;
    auto* text = RichText::create();
    text->setDimensions({width, 0});
    text->setLineHeight(34);
    for (auto& run : runs) text->addRun(run);
    text->setRunHandler([](const RichText::Run& run) {
        if (!run.link.empty()) CCDevice::openURL(run.link);
    });
    text->setAnchorPoint({0, 0});
    text->setPosition(margin, margin);
    // The height is read after all runs have been added, since it depends on how they wrap. A text
    // 68 high makes a row of 104.
    rows.addNode(text, text->getContentSize().height + 2 * margin);
}

std::vector<Reward> rewardsOfMail(const MailInfo& mail) {
    std::vector<Reward> rewards;
    // "wood,0,500|goods,200201,2" gives two rewards: the type's name, the id and the amount of
    // each. Fields after the third are ignored.
    for (auto& entry : splitString(mail.rewardId, "|")) {
        auto fields = split(entry, ",");
        if (fields.size() < 3) rewards.emplace_back();  // what is broken shows as nothing, in its place
        else rewards.push_back({RewardController::getTypeByName(fields[0]), intOf(fields[1]), integerOf(fields[2])});
    }
    return rewards;
}

void addMailRewards(ListRows& rows, const MailInfo& mail, std::string_view headingKey) {
    if (mail.rewardId.empty()) return;
    rows.add<MailHeading>(textFor(headingKey));
    // One flag serves all cells: a mail's rewards are shown as collected together or not at all.
    rows.addAll<RewardCell>(rewardsOfMail(mail), !mail.hasRewardToTake());
}

void addShareButton(ListRows& rows, const MailInfo& mail) {
    if (mail.share) rows.add<MailButtonRow>(textFor(Text::mailShareGame), &onShareBtnClick, "facebook_icon.png");
}

void MailBanner::setData(const Data& data) {
    showIcon(m_battlePicNode, data.picture, 144);
    m_titleText->setString(data.title);
    m_titleText->setColor(data.titleColor);
    m_descriptionText->setString(data.description);
    m_timeText->setString(timeStampToDate(data.createTime));
    m_posTxt->setString(data.place);
    m_posTxt->setVisible(!data.place.empty());
    // The place is underlined exactly when a tap on it does something.
    m_posTxt->setUnderlined(data.onPosClick != nullptr);
    // Without a handler an empty one is set, so that a banner which is filled again does not keep
    // the jump to the former report's place.
    setTapHandler(
        m_posTxt, this, data.onPosClick ? data.onPosClick : [] {});
}

void MailBanner::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_battlePicNode, m_titleText, m_descriptionText, m_posTxt, m_timeText));
}

// Notices and palace explorations hide the name, the head and the line, and show the guide; the
// time then moves from below the name to the guide's height.
void MailSenderRow::setData(const MailInfo* mail) {
    constexpr float belowName = 46;
    bool isAnonymous = mail->type == MailType::Notice || mail->type == MailType::PalaceExploration;
    auto name = shortened(nameWithAlliance(mail->alliance, mail->oldName), 80);
    // Added after the name has been shortened, so the 80 characters cannot cut it off.
    if (mail->type == MailType::Conversation2) name += textFor(Text::toAllMembers);
    m_nameText->setString(isAnonymous ? "" : name);
    m_timeText->setPositionY(isAnonymous ? m_guideNode->getPositionY() : belowName);
    m_timeText->setString(timeStampToDate(mail->createTime));
    m_guideNode->setVisible(isAnonymous);
    m_line->setVisible(!isAnonymous);
    m_userHeadContainer->setVisible(!isAnonymous);
    showHead(*mail);
}

void MailSenderRow::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_userHeadContainer, m_guideNode, m_nameText, m_timeText, m_line));
}

void MailSenderRow::showHead(const MailInfo& mail) {
    constexpr float size = 92;
    if (isFromPlayer(mail.type)) showPortrait(m_userHeadContainer, mail.fromUid, mail.pic, mail.picVer, size);
    else showIcon(m_userHeadContainer, "guidePlayerIcon.png", size);
}

void MailHeading::setData(std::string_view title, std::string_view note) {
    m_title->setString(title);
    m_note->setString(note);
}

void MailHeading::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_title, m_note)); }

void MailFigureRow::setData(std::string_view name, std::string_view figure, std::string_view picture) {
    constexpr float pictureSize = 50, atEdge = 24, besidePicture = 88;
    // Cleared even when no picture follows, or a row filled again would keep the old one. The name
    // then starts at 24, and at 88 when it must leave room for the picture.
    m_picNode->removeAllChildren();
    if (!picture.empty()) showIcon(m_picNode, picture, pictureSize);
    m_nameText->setPositionX(picture.empty() ? atEdge : besidePicture);
    m_nameText->setString(name);
    m_numText->setString(figure);
    m_numText->setColor(colourOfFigure(figure));
}

void MailFigureRow::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_picNode, m_nameText, m_numText)); }

void MailButtonRow::setData(std::string_view title, Handler handler, std::string_view icon) {
    // `handler` is empty after the move, so the line that enables the button has to ask
    // `m_handler`.
    m_handler = std::move(handler);
    setButtonTitle(m_button, title);
    m_button->setEnabled(m_handler != nullptr);
    m_iconNode->removeAllChildren();
    if (!icon.empty()) showIcon(m_iconNode, icon, 60);
}

void MailButtonRow::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_button, m_iconNode));
    layout.handler("onClick", this, &MailButtonRow::onClick);
}

/// Calls a copy of the handler: the row may be filled anew by what that does.
void MailButtonRow::onClick() {
    if (auto handler = m_handler) handler();
}
