/*
 * Answers the chat service's questions for texts, names, pictures and places. An export reads its
 * Java strings into C++ ones, lets askGame run the lookup, and makes a Java string of the result;
 * answer() holds this path, and answerWithText() narrows it to texts with up to three arguments.
 * getChatLangArray goes another way: it gives all the texts of a fixed table at once, as an array
 * of key and value.
 */
#include "game/base/java/JavaCall.h"
#include "game/base/LocalController.h"
#include "game/chat/service/Exporting.h"
#include "game/chat/service/GameHost.h"
#include "game/chat/service/JavaItems.h"
#include "game/common/PlayerPictures.h"
#include "game/common/texts/Names.h"
#include "game/items/rewards/RewardController.h"
#include "game/mail/store/MailContents.h"
#include "game/ui/pictures/VqUrlImageCache.h"

namespace {

/// The texts of the service's screens.
constexpr const char* serviceTextKeys[] = {
    "E100068", "115020",  "105207",  "105209", "105210", "105300",  "105302",           "105304", "105307", "105308", "105309",
    "105312",  "105313",  "105315",  "105316", "105321", "105322",  "105502",           "105602", "108584", "115922", "115923",
    "115925",  "115926",  "115929",  "115181", "115182", "115281",  "115282",           "115168", "115169", "115170", "105326",
    "105327",  "105328",  "105324",  "105325", "115068", "confirm", "cancel_btn_label", "114110", "104932", "105564", "101205",
    "105329",  "105522",  "105591",  "105330", "105332", "137450",  "105333",           "104371", "104912", "105331", "115100",
    "115101",  "115102",  "115104",  "103001", "105348", "105349",  "105350",           "105351", "105352", "105353", "105354",
    "105355",  "105344",  "119004",  "113907", "105356", "105357",  "105369",           "103731", "105569", "103738", "103783",
    "133053",  "115337",  "115338",  "115339", "115340", "132000",  "108675",           "105519", "105590", "105591", "105592",
    "105593",  "3000002", "105734",  "105735", "138067", "138068",  "105570",           "105512", "105599", "108523", "4100013",
    "4100014", "114010",  "101007",  "115295", "114012", "115103",  "105718",           "133017", "105550", "105710", "105711",
    "105537",  "105712",  "105713",  "105538", "105708", "105709",  "115356",           "105527", "115312", "114101", "138039",
    "114121",  "114000",  "114002",  "105385", "111665", "105778",  "105781",           "105782", "137451", "105516", "103758",
    "105373",  "105374",  "105547",  "102187", "108678", "105384",  "115540",           "115541", "115542", "115543", "115539",
    "115534",  "111660",  "X000295", "105383", "105777", "105504",  "105505",           "114102", "114006", "114008", "105523",
    "114014",  "114016",  "114019",  "114020", "114115", "114116",  "114117",           "114022", "101227", "114124", "114128",
    "105068",  "105069",  "113905",  "110014", "110100", "110119",  "110120",           "110121", "105722", "105732", "105742",
    "111079",  "111080",  "111066",  "114135", "133062", "133026",  "133100",           "137460", "137461", "133270", "114111",
    "114025",  "115464",  "115476",  "105714", "105720", "105726",  "105727",           "105728", "105729", "105730", "3110118",
    "103786",  "105750",  "101019",  "110167", "110191", "115335",  "114144",           "115399", "105757", "105759", "138065",
    "115429",  "138099",  "111504",  "105567", "114005", "105524",  "137429",           "137431", "137430", "105118", "105117",
    "111506",  "105700",  "105704",  "105578", "105702", "105706",  "108554",           "105579", "105019", "115341", "105701",
    "105705",  "105583",  "105703",  "105581", "105707", "105535",  "105582",           "105580", "103715", "108896", "105305",
    "115335",  "115544",  "105771",  "101041", "101042", "103691",  "133083",           "115493", "115494", "115496", "105347"};

// Keeps the order of the table. A key that stands in it twice, such as "105591", gives two equal
// items.
JavaItems languageItems() {
    JavaItems items;
    for (std::string key : serviceTextKeys) items.push_back(JavaItem{{"key", key}, {"langValue", textFor(key)}});
    return items;
}

// The question runs within askGame, but the Java string is made out here: a JNIEnv belongs to the
// thread that Java has called on and must not be used on another. For the same reason a question
// must not touch java or a jstring itself; the exports read their strings before they pass it in.
template <class Question>
jstring answer(JNIEnv* java, Question question) {
    return textToJava(java, askGame(question));
}

// The arguments may be temporaries of the caller, although the lambda refers to them: they live
// until the caller's whole expression is done, and by then askGame has given its answer.
template <class... Arguments>
jstring answerWithText(JNIEnv* java, const std::string& key, const Arguments&... arguments) {
    return answer(java, [&] { return textFor(key, arguments...); });
}

}  // namespace

jstring GAME_HOST(getLang)(JNIEnv* java, jclass, jstring key) { return answerWithText(java, readText(java, key)); }

// The arguments reach textFor in the order in which Java gives them, so the first fills the first
// gap of the text.
jstring GAME_HOST(getLang1ByKey)(JNIEnv* java, jclass, jstring key, jstring first) {
    return answerWithText(java, readText(java, key), readText(java, first));
}

jstring GAME_HOST(getLang2ByKey)(JNIEnv* java, jclass, jstring key, jstring first, jstring second) {
    return answerWithText(java, readText(java, key), readText(java, first), readText(java, second));
}

jstring GAME_HOST(getLang3ByKey)(JNIEnv* java, jclass, jstring key, jstring first, jstring second, jstring third) {
    return answerWithText(java, readText(java, key), readText(java, first), readText(java, second), readText(java, third));
}

// The capture reads the Java string while the lambda is being made, still on Java's thread. Within
// the lambda, id is the C++ text and no longer the jstring.
jstring GAME_HOST(getNameById)(JNIEnv* java, jclass, jstring id) {
    return answer(java, [id = readText(java, id)] { return CCCommonUtils::getNameById(id); });
}

jstring GAME_HOST(getPropById)(JNIEnv* java, jclass, jstring id, jstring attribute) {
    return answer(java, [id = readText(java, id), attribute = readText(java, attribute)] {
        return CCCommonUtils::getPropById(id, attribute);
    });
}

// Plain numbers need no reading, so they are simply copied into the question.
jstring GAME_HOST(getPicByType)(JNIEnv* java, jclass, jint rewardType, jint value) {
    return answer(java, [=] { return rewardKeeper().getPicByType(rewardType, value); });
}

jstring GAME_HOST(getPointByIndex)(JNIEnv* java, jclass, jint tileIndex) {
    return answer(java, [=] { return MailContents::getPointByOccupyIdx(tileIndex); });
}

// The named capture goes before the general one: version is copied as it is, while uid becomes the
// text that was read from the jstring.
jstring GAME_HOST(getCustomHeadPicUrl)(JNIEnv* java, jclass, jstring uid, jint version) {
    return answer(java, [=, uid = readText(java, uid)] { return CCCommonUtils::getCustomPicUrl(uid, version); });
}

// Answers with the path in the picture cache that belongs to the address. This export itself
// starts no loading.
jstring GAME_HOST(getCustomHeadPic)(JNIEnv* java, jclass, jstring address) {
    return answer(java, [address = readText(java, address)] { return VqUrlImageCache::getCachePath(address); });
}

// All texts are looked up within a single askGame call, so the service needn't wait for the game
// once per key.
jobjectArray GAME_HOST(getChatLangArray)(JNIEnv* java, jclass) {
    auto items = askGame(languageItems);
    return items.empty() ? nullptr : itemsToJava(java, "com/ovrin/chatservice/model/LanguageItem", items);
}
