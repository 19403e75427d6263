#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/models/mail/MailTypes.h"
#include "game/texts/world/WorldPlaces.h"
#include "host/server/mail/Mailbox.h"
#include "host/server/player/User.h"
#include "tests/game/alliance/Wars.h"
#include "tests/game/storm/Agreeing.h"
#include "tests/game/world/MapGame.h"

using namespace engine;
using testing::Contains;
using testing::HasSubstr;

namespace {

using CityMovesStory = Agreeing<MapGame>;

TEST_F(CityMovesStory, WhoseCityIsDrivenOffItsLandReadsWhereItStandsNow) {
    Wars::quietWorld(server);
    for (auto& type : recordsIn(*server.player()->array("army"))) type->set("free", 0);
    worldOf(server).set("cityDefValue", 0);
    fetchState();
    auto before = world().ownCityPoint;
    Wars::bringOn(server, Wars::RaidAndHelp);
    for (auto& march : March::all(server))
        if (march.kind() == MethodReinforce) march.turnBack();
    auto raid = March::where(server, [](auto& march) { return march.kind() == MethodNormal; }).at(0);
    skip(double(raid->integer64("et") - ServerTime::now()) / 1000 + 1);
    settle();

    ASSERT_NE(world().ownCityPoint, before);
    auto news = textFor(Text::cityNowStandsAt, placeText(world().ownCityPoint));
    EXPECT_THAT(screen(), Contains(HasSubstr(news)));
    auto mails = Mailbox(server).all();
    EXPECT_TRUE(std::ranges::any_of(mails, [&](auto& mail) { return mail->text("contents").find(news) != news.npos; }))
        << "for who was away";
}

}  // namespace
