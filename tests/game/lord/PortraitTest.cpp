/*
 * Follows a portrait from the choice on screen to the picture the player ends up with. A photo is
 * taken from the album, sent to the web server and reported to the game server, then fetched back
 * and shown; a ready-made portrait is bought instead. The tests read picVer as they go: its
 * millions tell the state and the rest is the photo's number, so 2,000,001 is photo 1 still
 * waiting.
 */
#include "engine/system/Files.h"
#include "game/base/LocalController.h"
#include "game/common/PlayerPictures.h"
#include "game/items/ItemId.h"
#include "game/items/ToolController.h"
#include "game/lord/identity/ChangePicView.h"
#include "game/lord/pictures/ChangePicPopupView.h"
#include "game/lord/profile/GeneralsPopupView.h"
#include "game/lord/UploadImageController.h"
#include "game/models/State.h"
#include "game/texts/Dialogs.h"
#include "game/texts/items/ItemUse.h"
#include "game/texts/lord/Cards.h"
#include "game/texts/lord/Profile.h"
#include "game/ui/pictures/VqUrlImageCache.h"
#include "host/server/Records.h"
#include "host/server/WebServer.h"
#include "tests/game/app/Story.h"
#include "tests/game/login/Downloading.h"

using namespace engine;
using testing::Contains;

namespace {

struct PortraitTest : Story {
    // Walks through the screens as a player would. Downloads are finished twice with a pause
    // between, because the photo has to go out before it can come back.
    void sendPhoto() {
        downloadsOf(*this);
        openPopup(ChangePicView::create());
        tapAndWait(textFor(Text::portraitOwnPhoto));
        tapAndWait(textFor(Text::useOwnPhoto));
        tapText(textFor(Text::chooseFromAlbum));
        finishDownloads();
        hurry(0.5f);
        finishDownloads();
    }
};

TEST_F(PortraitTest, APhotoGoesOverTheWebAndComesBackAsThePortrait) {
    sendPhoto();
    EXPECT_EQ(player().picVer, 1);
    auto address = CCCommonUtils::getCustomPicUrl(player().uid, 1);
    // The picture kept for the photo's address must be the album's file byte for byte.
    EXPECT_EQ(readFile(VqUrlImageCache::getCachePath(address)), Files::shared().read("downloads/photo_album.png"));
    tapAndWait(textFor(Text::useOwnPhoto));
    EXPECT_TRUE(front<ChangePicPopupView>()) << "the next one has to wait";

    int64_t gold = player().gold;
    tapAndWait(textFor(Text::changePortrait));
    // Going back to a ready-made portrait adds a million and keeps the photo's number. It costs
    // nothing.
    EXPECT_EQ(std::pair(player().picVer, player().gold), std::pair(1'000'001, gold));
}

TEST_F(PortraitTest, APhotoMayWaitToBeLookedAt) {
    // The switch is set in the game and in the player's record on the server, so that both treat
    // the photo as one that has to wait.
    state().headUploadSwitch = 0;
    recordAt(recordAt(*server.player(), "dataConfig"), "function_on5").set("k2", 0);
    sendPhoto();
    EXPECT_EQ(player().picVer, 2'000'001);
    skip(61);
    EXPECT_EQ(player().picVer, 1);
    finishDownloads();
}

TEST_F(PortraitTest, APhotoThatIsRefusedLaterIsTakenDownAtOnce) {
    player().picVer = 1;
    open(GeneralsPopupView::create());
    // The 3 in the millions marks photo 1 as refused. The profile is already open, so it has to
    // change its picture without being opened again.
    deliverPush("push.picVer.update", fmt::format(R"({{"uid": "{}", "picVer": 3000001}})", player().uid));
    settle();
    // The tap also serves as the check, since it needs the standard picture to be on screen.
    tapPicture(CCCommonUtils::picOrStandard(player().pic) + "_bust.png");
}

TEST_F(PortraitTest, TheGatewayGetsASignedRequestAndMustAgree) {
    auto& web = downloadsOf(*this);
    // Shared with the handlers, which the web server keeps beyond each round. They copy the
    // pointer and so write to the same text, where the last request remains.
    auto request = std::make_shared<std::string>();
    // Three answers that are no consent: nothing, a page that is not JSON, and JSON with status 0.
    // Each must end in the message and leave the game server unasked.
    for (auto* body : {"", "<html>", R"({"response": {"status": 0}})"}) {
        web.show("/gameservice/www/gateway/json.php", [=](auto& asked) {
            *request = asked;
            return WebServer::page("200 OK", body);
        });
        uploads().onUploadImage(0);
        finishDownloads();
    }
    hurry(0.5f);
    EXPECT_THAT(screen(), Contains(textFor(Text::photoNotSent)));
    EXPECT_EQ(sent.count("user.update.picVer"), 0);
    // The whole tail is compared, so the order of the fields counts, and so does the number
    // standing without quotes beside the quoted one.
    EXPECT_THAT(*request, testing::EndsWith(
                              R"({"data":[{"commandName":"user/UploadPhoto","params":[{"photo_seq":"1","gameuid":100000417}]}],)"
                              R"("authkey":"CF7F6818B41C8045E97C4095F986B887"})"));
}

TEST_F(PortraitTest, APortraitIsBoughtFromTheCarousel) {
    // Without the item in stock the portrait has to be bought, which brings up the dialog
    // confirmed below.
    toolOf(ItemId::Portrait).setCNT(0);
    auto old = player().pic;
    openPopup(ChangePicPopupView::create());
    // Drags sideways by 400, so that another portrait than the present one is in front.
    touch({150, 700}, {550, 700});
    hurry(1);
    tapAndWait(textFor(Text::changePortrait));
    tapAndWait(textFor(Text::confirm));
    EXPECT_NE(player().pic, old);
    EXPECT_FALSE(isAnyViewOpen());
}

}  // namespace
