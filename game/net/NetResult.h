#pragma once

#include "engine/base/Values.h"
#include "game/base/CCSafeObject.h"

/// How a command ended, as its sender is told.
class NetResult : public engine::Object {
public:
    enum Error : int {
        Success = 0,
        CommandFailed = 2,  // a reason of the command's own
        ServerError = 4,    // the data is the server's "errorCode"
        LoginRefused = 6,
        ConnectionLost = 24,  // or no answer in time
    };

    static NetResult* create(int code, engine::Object* data = nullptr) { return engine::make<NetResult>(code, data); }
    static NetResult* createWithSuccess(engine::Object* data) { return create(Success, data); }
    /// The refusal that a reply's parameters tell of.
    static NetResult* createWithFail(engine::Dictionary* params);

    NetResult(int code, engine::Object* data) : m_code(code), m_data(data) {}

    bool isSuccess() const { return m_code == Success; }
    int getErrorCode() const { return m_code; }
    void setErrorCode(int code) { m_code = code; }
    engine::Object* getData() const { return m_data; }
    /// What the server answered, whether it granted or refused; empty when no answer came.
    engine::Dictionary* getParams() const { return m_params ? m_params.get() : engine::Dictionary::create(); }
    void setParams(engine::Dictionary* params) { m_params = params; }

    // Nothing in the game calls these.
    void setData(engine::Object* data) { m_data = data; }

private:
    int m_code;
    CCSafeObject<engine::Object> m_data;
    CCSafeObject<engine::Dictionary> m_params;
};
