/*
 * Checks how one kind of soldier is read from the server and the army table, and how its training
 * and healing end. ArmyInfo takes a full record in its constructor and partial ones through
 * setArmyInfo, which must leave unnamed fields alone. Finish times come in milliseconds and are
 * stored in seconds under a clock offset by two hours. The wounded go through the shared army()
 * controller, which keeps a single finish time for the hospital.
 */
#include "engine/system/Json.h"
#include "game/models/city/ArmyInfo.h"
#include "game/troops/ArmyController.h"
#include "game/ui/popups/PopupViewController.h"
#include "tests/game/StateTest.h"
#include "tests/game/TestTables.h"

using namespace engine;

namespace {

Dictionary* archers() {
    return parseJsonDictionary(R"({"id": "107203", "free": "5000000000", "defen": "7", "building": "401013", "strong": "100;200",
                                   "health_add": "2.5", "train": "40"})");
}

class ArmyInfoTest : public StateTest {
protected:
    void SetUp() override { state().setWorldTime(1'000'000, 2); }
    void TearDown() override {
        popups().removePopFlyHint();  // that soldiers are ready
        StateTest::TearDown();
    }

    // In featuredescription a bar separates the features, and a semicolon separates a feature's
    // name from its text; the second feature has no text.
    TestTables tables{R"(<Group id="army"><ItemSpec id="107203" monster_id="9" icon="bow" featureicon="a;b"
                         featuredescription="volley;volley_text|eyes"/></Group>)",
                      ""};
};

TEST_F(ArmyInfoTest, ReadsWhatTheServerAndTheTableSay) {
    ArmyInfo army(archers());
    EXPECT_EQ(army.free, 5'000'000'000);
    EXPECT_EQ(army.defence, 7);
    EXPECT_EQ(army.defence2, 7);
    // Of 401013 only the last three digits are kept.
    EXPECT_EQ(army.building, 13);
    EXPECT_EQ(army.mirrorId, 107206);
    EXPECT_EQ(army.monsterId, "9");
    // The record has no power, so a new army starts with 1; a reply that names 0 does set 0, as
    // the next test shows.
    EXPECT_EQ(army.power, 1);
    EXPECT_EQ(army.healthAdd, 2.5);
    EXPECT_EQ(army.strong.size(), 2u);
    EXPECT_EQ(army.finishTime, 0);

    EXPECT_EQ(army.getIcon(), "bow.png");
    EXPECT_EQ(army.getAttrIcon(1), "b");
    EXPECT_EQ(army.getAttrIcon(2), "");
    std::vector<std::string> feature;
    army.getAttrDesc(0, feature);
    EXPECT_EQ(feature, (std::vector<std::string>{"volley", "volley_text"}));
    // The same vector is used again and still ends with two entries, so each call replaces the
    // contents. A missing text or feature is filled up with empty strings.
    army.getAttrDesc(1, feature);
    EXPECT_EQ(feature, (std::vector<std::string>{"eyes", ""}));
    army.getAttrDesc(7, feature);
    EXPECT_EQ(feature, (std::vector<std::string>{"", ""}));
}

TEST_F(ArmyInfoTest, AReplyChangesOnlyWhatItNames) {
    ArmyInfo army(archers());
    army.finishTime = 77;
    auto* reply = parseJsonDictionary(R"({"march": "12", "power": "0", "health_add": "3.9"})");
    army.setArmyInfo(reply);
    EXPECT_EQ(army.free, 5'000'000'000);
    EXPECT_EQ(army.march, 12);
    EXPECT_EQ(army.power, 0);
    // The constructor kept the fraction of 2.5, but a later reply cuts 3.9 down to 3.
    EXPECT_EQ(army.healthAdd, 3);
    EXPECT_EQ(army.strong.size(), 2u);
    EXPECT_EQ(army.finishTime, 77);

    // An empty finish time must not end the batch: the 40 in training stay.
    reply->set("finish", "");
    army.setFinishiTime(reply);
    EXPECT_EQ(army.train, 40);
    reply->set("finish", "5000000000999");
    reply->set("train", "60");
    army.setArmyInfo(reply);
    // The 999 milliseconds are dropped, and the offset of 2 hours is added.
    EXPECT_EQ(army.finishTime, 5'000'000'000 + 2 * 3600);
    EXPECT_EQ(army.train, 60);
}

TEST_F(ArmyInfoTest, AnEndedBatchJoinsTheOthers) {
    ArmyInfo army(archers());
    army.setEndTime(500, false);
    EXPECT_EQ(army.finishTime, 500);
    EXPECT_EQ(army.train, 40);
    // An end time of 0 means the batch is done: the 40 in training move to the free ones. A time
    // other than 0, as above, only sets when it ends.
    army.setEndTime(0, false);
    EXPECT_EQ(army.free, 5'000'000'040);
    EXPECT_EQ(army.train, 0);

    army.train = 10;
    army.setEndTime(0, true);  // the server has counted them already
    EXPECT_EQ(army.free, 5'000'000'040);
    EXPECT_EQ(army.train, 0);
}

TEST_F(ArmyInfoTest, TheWoundedTellWhenTheHospitalIsDone) {
    auto* data = parseJsonDictionary(R"({"id": "107203", "dead": "30", "heal": "", "finish": "5000000000000"})");
    army().addWounded(data);
    auto& wounded = *ArmyController::findWounded("107203");
    EXPECT_EQ(wounded.dead, 30);
    // An empty text counts as 0.
    EXPECT_EQ(wounded.heal, 0);
    EXPECT_EQ(army().getTreatFinishTime(), 5'000'000'000 + 2 * 3600);
    // A blank finish does not clear the hospital's time; only setting it to 0 does.
    data->set("finish", "");
    army().addWounded(data);
    EXPECT_EQ(army().getTreatFinishTime(), 5'000'000'000 + 2 * 3600);
    army().setTreatFinishTime(0);
    EXPECT_EQ(army().getTreatFinishTime(), 0);
}

}  // namespace
