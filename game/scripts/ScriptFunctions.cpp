/*
 * Registers native functions under global names, so that scripts can build screens, show goods and
 * texts, read the game's state and open popups. addScriptFunctions wraps the engine in Bindings
 * and passes that through five groups of registrations. When a script calls a name, the closure
 * made in addPlain tests the given array against the parameter types, converts its elements, runs
 * the function and boxes the result. The functions work on the nodes handed in or pass the call on
 * to shared objects such as scripts() and popups().
 */
#include "game/scripts/ScriptFunctions.h"

#include "engine/layout/Layout.h"
#include "engine/scene/Actions.h"
#include "engine/system/ScriptEngine.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/TimeTexts.h"
#include "game/base/text/Utf8Utils.h"
#include "game/base/WindowSize.h"
#include "game/common/Display.h"
#include "game/common/texts/Names.h"
#include "game/common/texts/ResourceTexts.h"
#include "game/events/ActivityController.h"
#include "game/events/views/ActivityRwdView.h"
#include "game/hud/UIComponent.h"
#include "game/items/mall/StoreView.h"
#include "game/items/rewards/RewardController.h"
#include "game/models/State.h"
#include "game/net/ServerText.h"
#include "game/purchase/PayController.h"
#include "game/scripts/LuaController.h"
#include "game/scripts/ScriptPackage.h"
#include "game/store/gold/GoldExchangeMoreListView.h"
#include "game/store/GoldPacks.h"
#include "game/store/News.h"
#include "game/ui/controls/Buttons.h"
#include "game/ui/dialogs/TipsViews.h"
#include "game/ui/effects/ButtonLightEffect.h"
#include "game/ui/effects/ParticleController.h"
#include "game/ui/figures/QoSkeletonAnimation.h"
#include "game/ui/hints/FlyRollingText.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/pictures/ItemIcons.h"
#include "game/ui/pictures/Sprites.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

namespace {

/// Makes functions of ours callable by scripts. A parameter that is a reference must be given, as an object of its kind; a
/// pointer may be left out, and so may a plain value, which is then 0, false or empty.
class Bindings {
public:
    explicit Bindings(ScriptEngine& lua) : m_lua(lua) {}

    // Takes a plain function or a lambda without captures, since only those turn into a function
    // pointer. The pointer's type then tells addPlain the result and the parameters.
    template <class Function>
    void add(const char* name, Function function) {
        addPlain(name, +function);  // the sign makes a plain function of a lambda
    }

private:
    // The closure copies the name pointer and the function and calls only static helpers, so it
    // may outlive this object. The name itself must stay valid too, as a literal does.
    template <class Result, class... Parameters>
    void addPlain(const char* name, Result (*function)(Parameters...)) {
        m_lua.addFunction(name, [=](const Array& given) {
            // The numbers 0, 1, 2 and so on pair each parameter with its place in the array. For
            // addChild they are 0 to 2: parent, child and tag.
            return [&]<size_t... index>(std::index_sequence<index...>)->Object* {
                // The whole test runs before the first conversion, because argument dereferences a
                // reference's pointer unchecked. A function without parameters passes, as a fold
                // of && over nothing is true.
                if (!(isGiven<Parameters>(given, index) && ...)) logError("a script calls {} with a wrong argument", name);
                else if constexpr (std::is_void_v<Result>) function(argument<Parameters>(given, index)...);
                else return boxed(function(argument<Parameters>(given, index)...));
                return nullptr;
            }
            (std::index_sequence_for<Parameters...>{});
        });
    }

    template <class T>
    static bool isGiven(const Array& given, size_t index) {
        if constexpr (std::is_reference_v<T>) return given.as<std::remove_reference_t<T>>(index);
        else return true;
    }

    // Must follow a successful isGiven, since the branch for references dereferences without a
    // test of its own.
    template <class T>
    static T argument(const Array& given, size_t index) {
        if constexpr (std::is_reference_v<T>) {
            return *given.as<std::remove_reference_t<T>>(index);
        } else if constexpr (std::is_pointer_v<T>) {
            return given.as<std::remove_pointer_t<T>>(index);
        } else {
            T value{};
            given.readIfPresent(index, value);
            return value;
        }
    }

    ScriptEngine& m_lua;
};

/// The sheet is there while the layout is read; the nodes keep what they show.
Node* loadScriptLayout(std::string path, std::string sheet) {
    if (!sheet.empty()) FrameCache::shared().addSheet(sheet);
    auto* root = loadLayout(path).root;
    FrameCache::shared().removeSheet(sheet);
    return root;
}

// Climbs from the parent to the root and refuses a child found on the way, as the tree would
// become a ring. With B inside A, addChild(B, A) meets A on the second step and stops. The child
// must also be free of a parent.
void addChild(Node& parent, Node& child, int tag) {
    for (auto* above = &parent; above; above = above->getParent())
        if (!expect(above != &child, "a script puts no node into itself")) return;
    if (expect(!child.getParent(), "a script gives a node one parent")) parent.addChild(&child, 0, tag);
}

// Scripts get a rectangle as a table with the keys x, y, width and height; getBox and getWindow
// share this shape.
Dictionary* boxOf(Rect box) {
    auto* table = Dictionary::create();
    table->set("x", box.origin.x);
    table->set("y", box.origin.y);
    table->set("width", box.size.width);
    table->set("height", box.size.height);
    return table;
}

/// Has a tap call a function by its name, for newer scripts may have come by then.
void onTap(Control& button, std::string function, std::string argument) {
    button.addHandler(ControlEvent::TouchUpInside, &button, [=](Object*, ControlEvent) { scripts().call(function, argument); });
}

void addNodeFunctions(Bindings& lua) {
    lua.add("loadLayout", loadScriptLayout);
    lua.add("addChild", addChild);
    lua.add("onTap", onTap);
    lua.add("findNode", [](Node& root, std::string name) { return root.findNode(name); });
    lua.add("setText", [](Label& label, std::string text) { label.setString(text); });
    lua.add("setButtonTitle", [](ControlButton& button, std::string title) { CCCommonUtils::setButtonTitle(&button, title); });
    lua.add("setPosition", [](Node& node, float x, float y) { node.setPosition(x, y); });
    lua.add("getBox", [](Node& node) { return boxOf(node.getBoundingBox()); });
    // The origin is empty, so x and y are 0 and a script can handle the window like a node's box.
    lua.add("getWindow", [] { return boxOf({{}, windowSize()}); });
    lua.add("createRollingText", [](std::string text, float width, float fontSize, int passes) {
        constexpr float speed = 90;
        return FlyRollingText::create(text, width, fontSize, white, speed, passes);
    });
    lua.add("getRollingTime", [](FlyRollingText& text) { return text.getRollingTime(); });

    lua.add("getSaleViewContainer", [] { return scripts().getSaleViewContainer(); });
    lua.add("getAdvCellContainer", [] { return scripts().getAdvCellContainer(); });
    lua.add("getAdvCell", [] { return scripts().getAdvCell(); });
    lua.add("getIconContainer", [] { return scripts().getIconContainer(); });
    lua.add("getChatNoticeContainer", [](int channel) { return scripts().getChatNoticeContainer(channel); });
}

Sprite* fittedIcon(const std::string& frame, float size) {
    auto* icon = CCLoadSprite::createSprite(frame, true, CCLoadSpriteType::Goods);
    CCCommonUtils::setSpriteMaxSize(icon, size);
    return icon;
}

void addIcon(Node& node, Label* label, const std::string& frame, const std::string& name, float size) {
    node.addChild(fittedIcon(frame, size));
    if (label) label->setString(name);
}

/// Shows an item or a resource: the lowest ids are those of resources.
void addGoods(Node& node, int id, Label* label, float itemSize, float resourceSize) {
    // Id 9 is still a resource and takes resourceSize; id 10 is the first item and takes itemSize.
    // The label goes to createGoodsIcon for an item, while addIcon fills it for a resource.
    constexpr int lastResource = 9;
    if (id > lastResource) CCCommonUtils::createGoodsIcon(id, &node, {itemSize, itemSize}, nullptr, label);
    else addIcon(node, label, CCCommonUtils::getResourceIconByType(id), CCCommonUtils::getResourceNameByType(id), resourceSize);
}

// Kind 1 reads the id as equipment, any other kind as goods. Items are then drawn 10 larger than
// resources: size 50 gives 60 for an item and 50 for a resource.
void addIconByType(Node& node, int id, Label* label, int kind, float size) {
    constexpr int equipment = 1;
    if (kind != equipment) return addGoods(node, id, label, size + 10, size);
    addIcon(node, label, CCCommonUtils::getIcon(id), CCCommonUtils::getNameById(CC_ITOA(id)), size);
}

// The light becomes a sibling of the button, so the button must already have a parent, or nothing
// happens. Size and position are read once: a button moved later leaves its light behind.
void addButtonLight(Node& button) {
    if (!button.getParent()) return;
    auto* light = ButtonLightEffect::create(button.getContentSize(), white, true, 2, ButtonLightEffect::Narrow);
    light->setPosition(button.getPosition());
    button.getParent()->addChild(light);
}

void addSkeletonAnimation(Node& node, std::string json, std::string atlas, std::string animation, float scale) {
    auto* figure = QoSkeletonAnimation::create(json, atlas, scale);
    if (!figure) return;
    figure->play(animation, Plays::Forever);
    node.addChild(figure);
}

void addPictureFunctions(Bindings& lua) {
    lua.add("doResourceByCommonIndex", CCLoadSprite::doResourceByCommonIndex);
    lua.add("createParticleForLua", [](std::string name) { return ParticleController::createParticleForLua(name); });
    lua.add("addButtonLight", addButtonLight);
    lua.add("addItemIcon", [](Node& node, int id, Label* label) { addGoods(node, id, label, 52, 50); });
    lua.add("addIconByType", addIconByType);
    lua.add("createGoodsIcon", [](std::string id, float size) { return fittedIcon(CCCommonUtils::getIcon(id), size); });
    lua.add("addSkeletonAnimation", addSkeletonAnimation);
    lua.add("playEffects", [](std::string name) { playSoundEffect(name); });
}

/// Counts down on a label how long a pack is still on sale.
void showTimeLeft(Label& label, std::string packId) {
    // Looks the pack up by its id at each tick instead of keeping a pointer, so a pack that has
    // gone clears the label. An end of 0 shows nothing either.
    auto show = [&label, packId] {
        auto* pack = GoldPacks::find(packId);
        label.setString(pack && pack->end > 0 ? CC_SECTOA(GoldPacks::secondsLeft(*pack)) : "");
    };
    // The repeated sequence begins with its delay, so without this call the label would keep its
    // old text for the first second.
    show();
    label.runAction(actions::repeatForever(actions::sequence({actions::delay(1), actions::call(show)})));
}

void addTextFunctions(Bindings& lua) {
    lua.add("showTimeLeft", showTimeLeft);
    lua.add("getLang", [](std::string key) { return textFor(key); });
    lua.add("getLang1", [](std::string key, std::string argument) { return textFor(key, argument); });
    lua.add("getDollarString", [](std::string dollar, std::string packId) { return payments().getDollarText(dollar, packId); });
    lua.add("getNameById", [](std::string id) { return CCCommonUtils::getNameById(id); });
    lua.add("getResourceNameByType", [](int type) { return CCCommonUtils::getResourceNameByType(type); });
    lua.add("getSECLang", CC_SECTOA);
    lua.add("getCMDLang", CC_CMDITOA);
    lua.add("getStringLength", [](std::string text) { return Utf8Utils::strlen(text); });
    lua.add("getUTF8SubString", [](std::string text, int from, int to) {
        // Both ends are included: from 2 to 4 asks for 4 - 2 + 1 = 3 characters, and a negative
        // start counts as 0. The length is capped by the text's size in bytes, which is never
        // below its number of characters, so a huge end cuts nothing off and adding 1 can't
        // overflow.
        from = std::max(from, 0);
        return to < from ? std::string() : Utf8Utils::utf8sub(text, from, std::min(to - from, int(text.size())) + 1);
    });
    lua.add("encodeUrl", [](std::string text) { return LuaController::encodeUrl(text); });
}

std::string getObjectType(Object* object) {
    if (isText(object)) return "CCString";
    if (isExactly<Array>(object)) return "CCArray";
    if (isExactly<Dictionary>(object)) return "CCDictionary";
    return isExactly<IntValue>(object) ? "CCInteger" : "NULL";
}

void addStateFunctions(Bindings& lua) {
    // An empty row becomes null, so a script needn't look into the row to learn that there is
    // nothing in it.
    lua.add("getGoodsInfo", [](std::string id) { return rowFor(id)->empty() ? nullptr : rowFor(id); });
    lua.add("getObjectType", getObjectType);
    lua.add("getWorldTime", [] { return gameTime(); });
    lua.add("getTimeStamp", [] { return unixTime(); });
    lua.add("getPlatform", [] { return state().analyticID; });
    lua.add("getLanguage", [] { return localization().getLanguageFileName(); });
    lua.add("isIosAndroidPad", [] { return CCCommonUtils::isIosAndroidPad(); });
    lua.add("getWebService", ScriptPackage::getWebService);

    lua.add("sendCMD", [](std::string name, Dictionary* params) { scripts().sendCMD(name, params); });
    lua.add("getCMDParams", [](std::string name) { return scripts().getCMDParams(name); });
    lua.add("getActExcData", [] { scripts().getActExcData(); });
    // The array is a reference, so a call without one is logged and doesn't reach the reward
    // keeper.
    lua.add("retReward", [](Array& rewards) { rewardKeeper().retReward(&rewards); });
    lua.add("callPayment", [](std::string packId) { scripts().callPayment(packId); });
}

// The store or the bag is selected first and the view opened after that. If no view can be made,
// nothing opens.
void openBagView(bool toStore) {
    auto* store = StoreView::create();
    if (!store) return;
    toStore ? store->onClickStoreBtn() : store->onClickBagBtn();
    openFullView(store);
}

void addPopupFunctions(Bindings& lua) {
    lua.add("showActRwdViewByActId", [](std::string id) { openPopup(ActivityRwdView::createByActId(id)); });
    lua.add("showTipsView", [](std::string text, int alignment) {
        // Keeps the cast within 0 to 2: a 7 becomes 2, and a left-out number is 0.
        openPopup(TipsView::create(text, HorizontalAlignment(std::clamp(alignment, 0, 2))));
    });
    lua.add("showDetailPopup", [](int packId) {
        openPopup(GoldExchangeMoreListView::create(packId));
        post(News::advertsMustRest);
    });
    lua.add("openBagView", openBagView);
    lua.add("toSelectUser",
            [](std::string packId, bool closeAll, int backTo) { scripts().toSelectUser(packId, closeAll, backTo); });
    lua.add("backToExchange", [](int type) { scripts().backToExchange(type); });
    lua.add("removeLastPopup", [] { popups().removeLastPopupView(); });
    lua.add("removeAllPopupView", [] { popups().removeAllPopupView(); });
    // Differs from removeAllPopupView: replaceAllViews also gets a step that calls
    // enterGameOpenView with false.
    lua.add("removeAllPopup", [] { replaceAllViews([] { events().enterGameOpenView(false); }); });
    lua.add("setTitleName", [](std::string name) { hud().setPopupTitleName(name); });
    lua.add("flyHint", [](std::string icon, std::string title, std::string text) { CCCommonUtils::flyHint(icon, title, text); });
}

}  // namespace

// The wrapper may end with this function, as the closures keep nothing of it. No name occurs twice
// across the groups, so their order is free; a new name must keep it so.
void addScriptFunctions(ScriptEngine& lua) {
    Bindings bindings(lua);
    addNodeFunctions(bindings);
    addPictureFunctions(bindings);
    addTextFunctions(bindings);
    addStateFunctions(bindings);
    addPopupFunctions(bindings);
}
