/*
 * Puts handmade SDL events into the queue and checks what the engine makes of them.
 * Window::readInput takes the events in, and EventDispatcher::deliver then brings them to
 * listeners and text fields, so both must run, in this order, before anything can be checked.
 * Window, dispatcher, text input and Director are shared, so the tests first flush old events and
 * take their scenes and fields away afterwards.
 */
#include "engine/input/TextInput.h"
#include "engine/scene/Director.h"
#include "engine/system/Window.h"
#include "engine/widgets/EditBox.h"
#include "tests/engine/draw/Screen.h"

#include <SDL.h>

using namespace engine;

namespace {

// SDL_Event is a union, so the position has to go into the member that belongs to the type: motion
// for moves, button for presses and releases.
SDL_Event mouse(Uint32 type, int x, int y) {
    SDL_Event event{};
    event.type = type;
    if (type == SDL_MOUSEMOTION) {
        event.motion.x = x;
        event.motion.y = y;
    } else {
        event.button.button = SDL_BUTTON_LEFT;
        event.button.x = x;
        event.button.y = y;
    }
    return event;
}

// Unlike the mouse, fingers are placed by fractions of the window from 0 to 1, with y counted from
// the top.
SDL_Event finger(Uint32 type, SDL_FingerID id, float x, float y) {
    SDL_Event event{};
    event.type = type;
    event.tfinger.fingerId = id;
    event.tfinger.x = x;
    event.tfinger.y = y;
    return event;
}

// The sym is the letter that the keyboard's layout gives, the scancode the place of the key; the
// two may differ, which the test of copying relies on.
SDL_Event key(Uint32 type, SDL_Keycode sym, SDL_Scancode place, Uint16 mod) {
    SDL_Event event{};
    event.type = type;
    event.key.keysym = {.scancode = place, .sym = sym, .mod = mod, .unused = 0};
    return event;
}

SDL_Event text(const char* typed) {
    SDL_Event event{};
    event.type = SDL_TEXTINPUT;
    // The text lies in a fixed array within the event, so it has to be short enough to fit with
    // its closing zero.
    std::strcpy(event.text.text, typed);
    return event;
}

TEST(Window, HandsOnWhatThePlayerDoes) {
    auto& window = tests::window();
    auto* scene = Scene::create();
    Director::shared().runScene(scene);
    std::vector<std::string> heard;
    auto* listener = TouchListener::create();
    // Makes a listener that notes its word with the touch's id and position. It takes the word by
    // value, as the parameter is gone by the time a touch arrives.
    auto tell = [&](const char* what) {
        return [&heard, what](Touch* touch) {
            heard.push_back(fmt::format("{} {} at {}, {}", what, touch->getId(), touch->getLocation().x, touch->getLocation().y));
        };
    };
    listener->onBegan = [down = tell("down")](Touch* touch) {
        down(touch);
        return true;
    };
    listener->onMoved = tell("move");
    listener->onEnded = tell("up");
    EventDispatcher::shared().addListener(listener, scene);
    EventDispatcher::shared().addKeyListener(scene, [&](Key key) {
        heard.push_back(key == Key::Back ? "back" : "other key");
        return true;
    });
    // Notes text in the same list as the touches and keys, so the order among all of them is
    // checked as well.
    struct Field : TextInputTarget {
        explicit Field(std::vector<std::string>& heard) : heard(heard) {}
        void insertText(std::string_view text) override { heard.push_back("text " + std::string(text)); }
        void deleteBackward() override {}
        void onKeyboardDetached() override { heard.push_back("keyboard closed"); }
        std::vector<std::string>& heard;
    } field(heard);
    TextInput::shared().attach(&field);

    SDL_FlushEvents(SDL_FIRSTEVENT, SDL_LASTEVENT);
    SDL_Event back = key(SDL_KEYDOWN, SDLK_AC_BACK, SDL_SCANCODE_AC_BACK, KMOD_NONE);
    // Three frames of input. The first move comes with no button down and must stay unheard, as
    // must the press at -5, left of the window. Of the two backs, the first closes the keyboard
    // and the second reaches the key listener.
    const std::vector<SDL_Event> frames[] = {
        {mouse(SDL_MOUSEMOTION, 5, 5), mouse(SDL_MOUSEBUTTONDOWN, 10, 20), finger(SDL_FINGERDOWN, 7, 0.5f, 0.5f)},
        {mouse(SDL_MOUSEMOTION, 30, 20), mouse(SDL_MOUSEBUTTONUP, 30, 20), finger(SDL_FINGERUP, 7, 0.5f, 0.25f)},
        {mouse(SDL_MOUSEBUTTONDOWN, -5, 20), finger(SDL_FINGERDOWN, 9, 0, 1), text("é"), back, back},
    };
    for (auto& events : frames) {
        for (SDL_Event event : events) SDL_PushEvent(&event);
        EXPECT_TRUE(window.readInput());
        // Even in the last frame this holds, because the keyboard is closed by deliver, after the
        // input was read.
        EXPECT_TRUE(SDL_IsTextInputActive());
        EventDispatcher::shared().deliver();
    }
    // In a window of 640 by 480 with y counted from below, the mouse at 10, 20 is at 10, 460, and
    // the finger at 0.5, 0.25 is at 320, 360. Ids are the lowest free ones, not SDL's: finger 7
    // becomes 1 beside the mouse, and finger 9 becomes 0 once both are up.
    const std::vector<std::string> expected{"down 0 at 10, 460",
                                            "down 1 at 320, 240",
                                            "move 0 at 30, 460",
                                            "up 0 at 30, 460",
                                            "up 1 at 320, 360",
                                            "down 0 at 0, 0",
                                            "text é",
                                            "keyboard closed",
                                            "back"};
    EXPECT_EQ(heard, expected);
    // SDL's text input is switched off when input is next read after the keyboard has closed.
    window.readInput();
    EXPECT_FALSE(SDL_IsTextInputActive());

    SDL_Event quit{};
    quit.type = SDL_QUIT;
    SDL_PushEvent(&quit);
    EXPECT_FALSE(window.readInput());
    // Finger 9 was never lifted, so its touch is cancelled before the scene goes.
    EventDispatcher::shared().cancelTouches();
    EventDispatcher::shared().deliver();
    Director::shared().runScene(nullptr);
}

/// A system tells the letter of a key also when Control is held, unless it is one of the English alphabet.
TEST(Window, ControlCopiesAndPastesOnEveryKeyboard) {
    auto& window = tests::window();
    SDL_FlushEvents(SDL_FIRSTEVENT, SDL_LASTEVENT);
    // Copying takes "marked" from here and pasting types it, so it appears in typed when both have
    // worked.
    struct Field : TextInputTarget {
        void insertText(std::string_view text) override { typed += text; }
        void deleteBackward() override {}
        std::string selectedText() const override { return "marked"; }
        std::string typed;
    };
    struct Case {
        const char* keyboard;
        SDL_Keycode copy, paste;
        SDL_Scancode copyPlace, pastePlace;
        const char *copyLetter, *pasteLetter, *typed;
    };
    // Where the layout gives a letter of another alphabet, the key's place decides: Russian с lies
    // where C does, so it copies and is not typed. Turkish ö and ç lie in the same places but must
    // neither copy nor paste, and are not typed while Control is held.
    for (auto& [keyboard, copy, paste, copyPlace, pastePlace, copyLetter, pasteLetter, typed] :
         {Case{"English", 'c', 'v', SDL_SCANCODE_C, SDL_SCANCODE_V, "", "", "marked"},
          {"Russian", 0x441, 0x43c, SDL_SCANCODE_C, SDL_SCANCODE_V, "с", "м", "marked"},
          {"Greek", 0x3c8, 0x3c9, SDL_SCANCODE_C, SDL_SCANCODE_V, "ψ", "ω", "marked"},
          {"Turkish, with letters of its own where others copy", 0xf6, 0xe7, SDL_SCANCODE_C, SDL_SCANCODE_V, "ö", "ç", ""}}) {
        SCOPED_TRACE(keyboard);
        Field field;
        TextInput::shared().attach(&field);
        // Emptied, so that a paste cannot succeed with what an earlier keyboard has copied.
        SDL_SetClipboardText("");
        for (SDL_Event event : {key(SDL_KEYDOWN, copy, copyPlace, KMOD_LCTRL), text(copyLetter),
                                key(SDL_KEYDOWN, paste, pastePlace, KMOD_LCTRL), text(pasteLetter)})
            SDL_PushEvent(&event);
        window.readInput();
        EventDispatcher::shared().deliver();
        EXPECT_EQ(field.typed, typed);

        // Once Control is up, letters are typed again. Control together with the right Alt is how
        // some systems report AltGr, so ć is a letter to type and not a copy.
        for (SDL_Event event : {key(SDL_KEYUP, SDLK_LCTRL, SDL_SCANCODE_LCTRL, KMOD_NONE), text("é"),
                                key(SDL_KEYDOWN, SDLK_c, SDL_SCANCODE_C, KMOD_LCTRL | KMOD_RALT), text("ć")})
            SDL_PushEvent(&event);
        window.readInput();
        EventDispatcher::shared().deliver();
        EXPECT_EQ(field.typed, std::string(typed) + "éć") << "letters that are none of Control's";
        // The field ends with this round, so the shared text input must let go of it first.
        TextInput::shared().detach(&field);
    }
}

TEST(Window, TabLeadsToTheNextBoxOfTheView) {
    auto& window = tests::window();
    SDL_FlushEvents(SDL_FIRSTEVENT, SDL_LASTEVENT);
    Ref<Scene> scene = Scene::create();
    std::vector<EditBox*> boxes;
    // Boxes 0 and 1 share the first view, 2 and 3 the second.
    for (int view = 0; view < 2; ++view) {
        auto* filling = Node::create();
        filling->setContentSize(Director::shared().getWinSize());
        scene->addChild(filling);
        for (int box = 0; box < 2; ++box) filling->addChild(boxes.emplace_back(EditBox::create({200, 40})));
    }
    Director::shared().runScene(scene);
    boxes[0]->openKeyboard();
    // Tab goes from 0 to 1, then round to 0 and on to 1 again, without ever passing into the
    // second view.
    for (int expected : {1, 0, 1}) {
        SDL_Event tab = key(SDL_KEYDOWN, SDLK_TAB, SDL_SCANCODE_TAB, KMOD_NONE);
        SDL_PushEvent(&tab);
        window.readInput();
        EventDispatcher::shared().deliver();
        EXPECT_TRUE(boxes[size_t(expected)]->isEditing());
    }
    Director::shared().runScene(nullptr);
}

}  // namespace
