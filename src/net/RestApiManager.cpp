/*
 * Signs the player in, keeps the session's headers and hands requests to a queue. The helpers for
 * the endpoints test a precondition, then go through `RestApi` and `Enqueue` to the `RestQueue`,
 * which calls back into this object for headers, a renewal or the loss of the session. `Login`
 * leads through `RequestAccountLogin` to `ResponseAccountData`, which fills the headers and the
 * saved preferences, and then to `LoginSetup`. `EndSession` takes that state down again, and the
 * ways of clearing or losing a session start with it.
 */
#include "net/RestApiManager.h"

#include "core/CDNData.h"
#include "core/Call.h"
#include "core/ManagerLoader.h"
#include "core/QNPlayerPrefs.h"
#include "engine/base/Guid.h"
#include "net/Replies.h"
#include "net/RestQueue.h"
#include "net/UnsentResults.h"
#include "state/clan/ClanInfo.h"

namespace {

constexpr const char* ServerTypeKey = "serverType";
constexpr const char* SavedLoginKey = "loginkey";
constexpr const char* SavedLoginType = "loginType";
constexpr const char* SavedGuid = "loginGuid";
constexpr int LoginRefused = 300;

// An absent member gives `nullopt` instead of empty text, so callers can keep their old value when
// the reply is silent.
std::optional<std::string> AccountText(JToken reply, std::string_view name) {
    const JToken member = ExtensionMethod::Member(reply, name);
    return member ? std::optional(ExtensionMethod::PlainText(member)) : std::nullopt;
}

}  // namespace

// The queue gets functions rather than values: `_headers` changes with each log-in and renewal,
// and a copy made here would stay empty.
RestApiManager::RestApiManager()
    : _queue(std::make_unique<RestQueue>(*this, RestQueue::Session{.headers = [this] { return _headers; },
                                                                   .renewal = [this] { return Renewal(); },
                                                                   .lost = [this] { LoseSession(); }})) {}

// Defined here because the header merely declares `RestQueue`, and `unique_ptr` needs the whole
// type to delete it.
RestApiManager::~RestApiManager() = default;

void RestApiManager::InitializeDirect() {
    isInit = false;
    RegisterInstance();
    LoadServerKey();
}

RestRequest RestApiManager::RestApi(Text path, std::optional<Fields> body, ReplyAction success,
                                    ReplyAction failure, bool useBlock) {
    // The closing `true`, which the other overload leaves out, asks for the session's headers.
    return Enqueue({path, {}, std::move(body), std::move(success), std::move(failure), useBlock, true});
}

RestRequest RestApiManager::RestApi(Text path, Fields headers, std::optional<Fields> body,
                                    ReplyAction success, ReplyAction failure, bool useBlock) {
    return Enqueue(
        {path, std::move(headers), std::move(body), std::move(success), std::move(failure), useBlock});
}

// A refused header runs `failure` with code 0 before this returns, and nothing is queued. Taking
// `unsigned char` matters: where `char` is signed, UTF-8 bytes from 0x80 up would be negative and
// count as control characters.
RestRequest RestApiManager::Enqueue(RestData data) {
    // What the player has typed goes into headers, where a line break would be the start of another one.
    const auto isControl = [](unsigned char c) { return c < 0x20 || c == 0x7F; };
    for (const auto& [name, value] : data.headers) {
        if (std::ranges::none_of(value, isControl)) continue;
        data.failure(0, nullptr);
        return {};
    }
    data.isRateCounted = !_isSigningIn;
    // Has to come before the next line, which moves `data` away.
    UnsentResults::Keep(publicKey, data);
    return _queue->Add(std::move(data));
}

bool RestApiManager::Has(Needs needs) const {
    return needs == Needs::Nothing || (needs == Needs::Login ? isLogin : isInit);
}

// When the need isn't met, nothing is queued, `action` is dropped and the caller gets an empty
// `RestRequest`. The three methods below do the same.
RestRequest RestApiManager::Ask(Needs needs, Text path, ReplyAction action) {
    return Has(needs) ? RestApi(path, std::nullopt, std::move(action)) : RestRequest();
}

RestRequest RestApiManager::Post(Needs needs, Text path, Fields body, ReplyAction action) {
    return Has(needs) ? RestApi(path, std::move(body), std::move(action)) : RestRequest();
}

RestRequest RestApiManager::PostUnblocked(Needs needs, Text path, Fields body, ReplyAction action) {
    return Has(needs) ? RestApi(path, std::move(body), std::move(action), {}, false) : RestRequest();
}

RestRequest RestApiManager::PostEntry(Needs needs, Text path, std::optional<Fields> body,
                                      ReplyAction action) {
    if (!Has(needs)) return {};
    return RestApi(path, std::move(body), std::move(action)).WhenEnded([](bool answered) {
        // The request may end after the game's state has gone, hence the test. `EnterStatus` also
        // stays as it was when the need isn't met.
        if (GameInfoManager::IsInstance())
            PlayerState().EnterStatus = answered ? EnterStatus::Success : EnterStatus::Failed;
    });
}

int RestApiManager::RestQueueCount() const { return _queue->WaitingCount(); }
bool RestApiManager::IsIdle() const { return _queue->IsIdle(); }
std::string RestApiManager::Url() { return ManagerLoader::Url; }

void RestApiManager::LoadServerKey() {
    // -1 stands for "nothing saved". A choice stored by `SetServer` wins over the build's own
    // server; with neither, `serverType` keeps its value.
    if (const int saved = QNPlayerPrefs::GetInt(ServerTypeKey, -1); saved != -1)
        serverType = static_cast<ServerType>(saved);
    else if (const auto build = CDNData::Load())
        serverType = build->GameServerType;
}

void RestApiManager::SetServer(ServerType type) {
    serverType = type;
    QNPlayerPrefs::SetInt(ServerTypeKey, ToInt(type));
}

void RestApiManager::EndSession() {
    isLogin = isInit = _isSigningIn = false;
    ++_loadNumber;
    _heartbeat.Stop();
    _queue->Clear();
    // Goes through pointers because a braced list of the strings themselves would hold copies, and
    // clearing those would leave the members filled.
    for (std::string* secret : {&publicKey, &_token, &_guid, &_loginKey}) secret->clear();
    _headers.clear();
}

void RestApiManager::Clear() {
    EndSession();
    QNPlayerPrefs::DeleteAll();
}

void RestApiManager::ClearBtn() {
    EndSession();
    QNPlayerPrefs::DeleteAll_Force();
}

// The saved key stays: the intro tries it once more, and a guest has nothing else.
void RestApiManager::LoseSession() {
    EndSession();
    if (ManagerLoader* managers = ManagerLoader::Instance()) managers->ReturnToIntro();
}

void RestApiManager::Login(LoginType type, Text token, OnCode success, OnCode failure) {
    Login({}, type, token, std::move(success), std::move(failure), false);
}

void RestApiManager::Login(Text key, LoginType type, Text token, OnCode success, OnCode failure,
                           bool emailMode) {
    // Signing in waits in the maintenance event. `key` and `token` are references, but `[=]`
    // copies the strings, so they outlast the caller's.
    PlayerState().SetCehckMaintenanceEvent(Guard(this, [=, this] {
        const bool isTyped = emailMode || type == LoginType::Cheat;
        std::string guid = QNPlayerPrefs::GetString(SavedGuid);
        // A guest who never had a guid stays without one; every other log-in with an empty guid
        // gets a new one. It is saved when a reply returns it, not here.
        if (guid.empty() && (type != LoginType::GUEST || QNPlayerPrefs::HasKey(SavedGuid))) guid = NewGuid();
        RequestAccountLogin(
            type, isTyped ? key : QNPlayerPrefs::GetString(SavedLoginKey, "NewUser"), token, guid,
            [=, this](std::int64_t code, JToken) { LoginSetup(code, success); },
            [=](std::int64_t code, JToken) { Call(failure, code); });
    }));
}

RestRequest RestApiManager::RequestAccountLogin(LoginType type, Text key, Text token, Text guid,
                                                ReplyHandler success, ReplyHandler failure) {
    Fields body{{"logintype", NameOf(type)}};
    SetIfGiven(body, "guid", guid);
    SetIfGiven(body, "token", token);
    // Runs ahead of `success`, so `LoginSetup` finds the session in place. Code 300 leaves the
    // account data and `isLogin` untouched.
    const ReplyAction takeSession = [this](std::int64_t code, JToken reply) {
        if (code == LoginRefused) return;
        ResponseAccountData(reply);
        isLogin = true;
    };
    return RestApi("account/login", {{"loginkey", key}}, body, takeSession.Then(success), failure);
}

void RestApiManager::ResponseAccountData(JToken reply) {
    if (const auto key = AccountText(reply, "loginkey"))
        QNPlayerPrefs::SetString(SavedLoginKey, _loginKey = *key);
    // Unlike the other members, the login type isn't carried over: a reply without a name, or with
    // one that doesn't parse, makes `GetLoginType` fall back to GUEST.
    _hasLoginType = false;
    if (const auto name = AccountText(reply, "logintype")) {
        _headers.Set("logintype", *name);
        const auto type = Parse<LoginType>(*name);
        _hasLoginType = type.has_value();
        loginType = type.value_or(LoginType::GUEST);
        QNPlayerPrefs::SetInt(SavedLoginType, ToInt(GetLoginType(true)));
    }
    if (const auto token = AccountText(reply, "token")) _headers.Set("token", _token = *token);
    if (const auto key = AccountText(reply, "publickey")) _headers.Set("publickey", publicKey = *key);
    if (const auto email = AccountText(reply, "email")) _email = *email;
    // Must follow the type and the e-mail, since `GetLoginType(true)` reads both. A GUEST reply
    // with an address counts as EMAIL and its guid is stored; without any address the guid is
    // ignored.
    if (const auto guid = AccountText(reply, "guid"); guid && GetLoginType(true) != LoginType::GUEST) {
        QNPlayerPrefs::SetString(SavedGuid, *guid);
        _headers.Set("guid", _guid = *guid);
    }
}

LoginType RestApiManager::GetLoginType(bool emailCheck) const {
    const LoginType type = _hasLoginType ? loginType : LoginType::GUEST;
    return emailCheck && type == LoginType::GUEST && !_email.empty() ? LoginType::EMAIL : type;
}

std::optional<RestData> RestApiManager::Renewal() {
    if (!QNPlayerPrefs::HasKey(SavedLoginKey)) return std::nullopt;
    const auto takeSession = [this](JToken reply) {
        const ServerMap session(reply);
        // Both required members are looked up before either is stored, so a lookup that throws
        // would leave the old token and public key together.
        const std::string key = ExtensionMethod::PlainText(session.Need("publickey"));
        _headers.Set("token", _token = ExtensionMethod::PlainText(session.Need("token")));
        _headers.Set("publickey", publicKey = key);
        _guid = AccountText(reply, "guid").value_or("");
        SetIfGiven(_headers, "guid", _guid);
    };
    // Sends the saved login key along with the session's headers, so a renewal needs no input from
    // the player.
    return RestData{.path = "account/renewal",
                    .headers = {{"loginkey", QNPlayerPrefs::GetString(SavedLoginKey)}},
                    .success = takeSession,
                    .withSession = true};
}

std::string RestApiManager::LeaderClanId() const {
    if (!GameInfoManager::IsInstance()) return {};
    const ClanInfo& clan = PlayerState().ClanInfo;
    // `MyClanData` may be null, so it is tested before the master's key is compared with the
    // player's own.
    return clan.MyClanData && clan.MyClanData->MasterPublicKey == publicKey ? clan.GetUserClanId() : "";
}
