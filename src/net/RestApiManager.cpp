#include "net/RestApiManager.h"

#include "core/QNPlayerPrefs.h"
#include "engine/base/Log.h"

namespace {

constexpr const char* ServerTypeKey = "serverType";

}  // namespace

RestApiManager::RestApiManager() = default;
RestApiManager::~RestApiManager() = default;

void RestApiManager::InitializeDirect() {
    RegisterInstance();
    serverType = static_cast<ServerType>(QNPlayerPrefs::GetInt(ServerTypeKey, ToInt(ServerType::Live)));
}

void RestApiManager::Login(LoginType, Text, OnCode, OnCode) {
    NOT_BUILT();
    isInit = true;
}

void RestApiManager::SetServer(ServerType type) {
    serverType = type;
    QNPlayerPrefs::SetInt(ServerTypeKey, ToInt(type));
}

void RestApiManager::Clear() {
    publicKey.clear();
    isInit = false;
    QNPlayerPrefs::DeleteAll();
}

RestRequest RestApiManager::RequestAccountLogOut(Text, Done) {
    NOT_BUILT();
    return {};
}

RestRequest RestApiManager::ActionPointAdd(OnReply) {
    NOT_BUILT();
    return {};
}

int RestApiManager::RestQueueCount() const {
    NOT_BUILT();
    return 0;
}
