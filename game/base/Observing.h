#pragma once

#include "engine/base/Callback.h"
#include "engine/base/Values.h"
#include "game/base/News.h"

#include <functional>
#include <string_view>

namespace engine {
class Node;
}

// How nodes and controllers keep up with news and with time. They ask once, when they are made, and clean up nothing: a node
// is called only while it is in the running scene, any other object as long as it lives. Screens and the rows of lists have the
// same functions as members, without the first argument.
//
// A handler is a method or a lambda. What it takes says what it is given:
//     ()                            nothing
//     (int), (const std::string&)   the posted value; it is not called without one
//     (MailInfo&)                   the posted object; it is not called for anything else
//     (MailInfo*)                   the posted object, or null for anything else

namespace observing {

using Handler = std::function<void(engine::Object* posted)>;

void addForNews(engine::Object* observer, NewsName news, Handler handler);
void addForEvent(engine::Object* observer, std::string_view event, Handler handler);
void followNews(engine::Node* node, NewsName news, engine::MethodId id, std::function<void()> refresh);
void followEvent(engine::Node* node, std::string_view event, engine::MethodId id, std::function<void()> refresh);
void fillOnEntering(engine::Node* node, engine::MethodId id, std::function<void()> fill);
void startTicking(engine::Object* target, engine::MethodId id, std::function<void()> tick);
void stopTicking(engine::Object* target, engine::MethodId id);

template <class Result>
Handler handlerOf(std::function<Result()> call) {
    return [=](engine::Object*) { call(); };
}

template <class Result, class Argument>
Handler handlerOf(std::function<Result(Argument)> call) {
    return [=](engine::Object* posted) {
        using Plain = std::remove_cvref_t<Argument>;
        if constexpr (std::is_pointer_v<Plain>) {
            call(dynamic_cast<Plain>(posted));
        } else if constexpr (std::derived_from<Plain, engine::Object>) {
            if (auto* object = dynamic_cast<Plain*>(posted)) call(*object);
        } else if (auto* value = dynamic_cast<engine::Value*>(posted)) {
            std::conditional_t<std::same_as<Plain, std::string_view>, std::string, Plain> plain{};
            value->copyTo(plain);
            call(plain);
        }
    };
}

}  // namespace observing

/// A method of the target as a function. The target is not kept alive.
template <class Target, class Class, class Result, class... Arguments>
std::function<void(Arguments...)> functionOf(Target* target, Result (Class::*method)(Arguments...)) {
    return [=](Arguments... arguments) { (static_cast<Class*>(target)->*method)(arguments...); };
}
/// A lambda stays what it is.
template <class Lambda>
auto functionOf(const engine::Object*, Lambda lambda) {
    return std::function(std::move(lambda));
}

/// Hears what is posted under a name. An observer has one handler for a name: the first.
template <class Observer, class Handler>
void observe(Observer* observer, NewsName news, Handler handler) {
    observing::addForNews(observer, news, observing::handlerOf(functionOf(observer, handler)));
}
void stopObserving(const engine::Object* observer, NewsName news);

/// Hears the engine's events of a name, such as "msg.tool.change".
template <class Observer, class Handler>
void observeEvent(Observer* observer, std::string_view event, Handler handler) {
    observing::addForEvent(observer, event, observing::handlerOf(functionOf(observer, handler)));
}

/// Observes news that say no more than that something has changed. A node that was away meanwhile, such as a full view behind
/// another, is called once on its return.
template <class Target, class Class>
void follow(Target* node, NewsName news, void (Class::*refresh)()) {
    observing::followNews(node, news, engine::MethodId(refresh), functionOf(node, refresh));
}
template <class Target, class Class>
void followEvent(Target* node, std::string_view event, void (Class::*refresh)()) {
    observing::followEvent(node, event, engine::MethodId(refresh), functionOf(node, refresh));
}

/// Names the method that fills a node from the game's state. It is called whenever the node enters, at once if it has, and when
/// the game has fetched its data anew or a new day has begun. What the player has typed, chosen or scrolled it leaves as it is. A
/// node has one such method.
template <class Target, class Class>
void fillBy(Target* node, void (Class::*fill)()) {
    observing::fillOnEntering(node, engine::MethodId(fill), functionOf(node, fill));
}

/// Calls a method once a second; that of a node also each time the node enters, and at once if it has.
template <class Target, class Class>
void everySecond(Target* target, void (Class::*tick)()) {
    observing::startTicking(target, engine::MethodId(tick), functionOf(target, tick));
}
template <class Class>
void stopEverySecond(engine::Object* target, void (Class::*tick)()) {
    observing::stopTicking(target, engine::MethodId(tick));
}
