/*
 * Matches a request by its path to one step that signs a player in or out, renews his session or
 * changes how he signs in. Log-ins and confirmed sign-ups end in Admit, which writes the account
 * and then opens a session; a renewal opens one without a write. Signing up, setting a password
 * and linking an address each take two requests: the first stores a code under the address, the
 * second checks it, writes the account and then drops the code. All steps share the sessions and
 * codes in memory.
 */
#include "server/Doorkeeper.h"

#include "engine/base/Utf8.h"
#include "server/Calendar.h"
#include "server/HttpListener.h"
#include "server/Secrets.h"
#include "tables/PlainTables.h"
#include "tables/screens/Tutorial_Table.h"

#include <algorithm>

namespace server {
namespace {

constexpr TimeSpan SessionLength = TimeSpan::FromHours(1);
constexpr TimeSpan CodeLife = TimeSpan::FromMinutes(10);
// Counts wrong numbers only. The fifth one brings `triesLeft` to 0, and from then on the right
// number is refused too.
constexpr int TriesOfACode = 5;

// The numbers by which the client knows what is wrong.
constexpr int NoSuchAccount = 300;  // a status: the player chooses another way to sign in
constexpr int SignedInElsewhere = 9999;
constexpr int AddressTaken = 935501;
constexpr int AddressUnknown = 935502;
constexpr int WrongCode = 935503;
constexpr int CodeTooOld = 935504;
// The same for linking an address to an account.
constexpr int LinkAddressTaken = 870001;
constexpr int LinkWrongCode = 870002;
constexpr int LinkCodeTooOld = 870003;

// `GameServer::Once` keeps only replies of status 200, so a declined request that is repeated is
// judged anew.
Reply Declined(int code) { return Reply({{"code", code}}, 201); }
// What is set on this record lands in the player's document, so callers change it first and then
// save `player.Document()`.
Record Identity(const Player& player) { return player.Private("identity"); }

// Lower case makes one address of all its spellings, both in the accounts and as the key of
// `_codes`. The test takes an unsigned char because bytes above 0x7F, which it must refuse, could
// otherwise be negative.
std::string AddressIn(const Request& request, std::string_view header = "email") {
    const std::string address = request.headers.Get(header);
    const auto isPlain = [](unsigned char c) { return c > ' ' && c < 0x7F; };
    Require(
        address.size() <= 254 && address.find('@') != address.npos && std::ranges::all_of(address, isPlain),
        "This is no e-mail address.");
    return ToLower(address);
}

std::string PasswordHashIn(const Request& request) {
    const std::string password = request.headers.Get("passward");
    Require(!password.empty(), "The password is missing.");
    return HashPassword(password);
}

// The player exists only in memory until Admit saves him. Without the prologue, the group of each
// tutorial row is listed in his account from the start.
Player NewPlayer(const Setting& setting) {
    Player player =
        Player::Create(RandomHex(6), RowOf(setting.tables.Account_Table(), StartingAccount), setting);
    if (setting.hasPrologue) {
        player.Account().Set("PI", 0);
    } else {
        for (const auto& step : setting.tables.Tutorial_Table().DataArray())
            player.Account().Enlist("TCG", step.group_id);
    }
    return player;
}

}  // namespace

// GameServer asks this before it checks any session, so a step that needs one calls TurnAway
// itself. An unknown path gives none, and the request goes on to the other routes.
std::optional<Reply> Doorkeeper::Answer(const Request& request, const Setting& setting) {
    using Step = Reply (Doorkeeper::*)(const Request&, const Setting&);
    static constexpr std::pair<std::string_view, Step> steps[] = {
        {"account/login", &Doorkeeper::LogIn},
        {"account/renewal", &Doorkeeper::Renew},
        {"account/logout", &Doorkeeper::LogOut},
        {"account/revokelogin", &Doorkeeper::Delete},
        {"email/emailsignup", &Doorkeeper::SignUp},
        {"email/emailactive", &Doorkeeper::ConfirmSignUp},
        {"email/passwardsetup", &Doorkeeper::AskForNewPassword},
        {"email/acivepasswardsetup", &Doorkeeper::SetNewPassword},
        {"email/linkaccount", &Doorkeeper::Link},
        {"email/activelinkemail", &Doorkeeper::ConfirmLink}};
    for (const auto& [path, step] : steps)
        if (path == request.path) return (this->*step)(request, setting);
    return std::nullopt;
}

// The current token counts until just before `end`. The ousted one gets its own code even after
// that, so the earlier device learns why it is out.
std::optional<Reply> Doorkeeper::TurnAway(const Request& request, DateTime now) const {
    const Session* session = _sessions.Find(request.headers.Get("publickey"));
    const std::string token = request.headers.Get("token");
    if (session && SameSecret(token, session->token) && now < session->end) return std::nullopt;
    if (session && SameSecret(token, session->oustedToken))
        return Reply({{"message", "The account is signed in elsewhere."}, {"code", SignedInElsewhere}}, 401);
    return Reply({{"message", "Verification Failed."}}, 401);
}

// The result works on a copy: changes to it are lost unless the caller saves its document.
std::optional<Player> Doorkeeper::FindPlayer(std::string_view key, std::string_view text,
                                             const Setting& setting) const {
    const auto publicKey = _accounts.Find({"private", "identity"}, key, text);
    if (!publicKey) return std::nullopt;
    return Player(*_accounts.Document(*publicKey), setting);
}

// Replaces the token but leaves `oustedToken` alone, so a token that was merely renewed isn't
// reported as signed in elsewhere.
std::string Doorkeeper::OpenSession(const std::string& publicKey, DateTime now) {
    Session& session = _sessions[publicKey];
    session.end = now + SessionLength;
    return session.token = RandomHex(16);
}

// Without a log-in key the account gets a new one, and the old one is void.
Reply Doorkeeper::Admit(Player player, std::string loginKey, const Setting& setting) {
    if (loginKey.empty()) loginKey = RandomHex(32);
    // The account holds only the fingerprint; the key itself goes to the client in the reply.
    // Lookups by "key" must therefore take the fingerprint first.
    Identity(player).Set("key", Fingerprint(loginKey));
    player.Account().Set("LL", EpochMilliseconds(setting.now));
    player.GiveHeroIcons();
    player.BeginDay();
    player.RefillActionPoints();
    const std::string publicKey = player.PublicKey(), address = Identity(player).Text("email");
    // Saved before the sessions are touched: if writing throws, the device that was signed in
    // stays so.
    _accounts.Save(publicKey, player.Document());

    // Must come before OpenSession, which overwrites the token. If A was open and B is new, A is
    // now answered with SignedInElsewhere; after a further sign-in B takes that place and A gets
    // the plain refusal.
    _sessions[publicKey].oustedToken = _sessions[publicKey].token;
    JsonObject account{{"loginkey", loginKey},
                       {"logintype", address.empty() ? "GUEST" : "EMAIL"},
                       {"publickey", publicKey},
                       {"token", OpenSession(publicKey, setting.now)}};
    if (!address.empty()) account["email"] = address;
    return account;
}

// There are three ways in. An e-mail log-in carries the address in the "loginkey" header and the
// password in the "token" field; "NewUser" makes a guest; anything else is taken as a log-in key,
// also for an e-mail account that sends no "token".
Reply Doorkeeper::LogIn(const Request& request, const Setting& setting) {
    const std::string key = request.headers.Get("loginkey"), type = request.Text("logintype");
    if (type == "EMAIL" && request.Has("token")) {
        auto player = FindPlayer("email", AddressIn(request, "loginkey"), setting);
        // The password was set through a header, and the HTTP library takes %-escapes out of those.
        if (!player || !IsPassword(Unescaped(request.Text("token")), Identity(*player).Text("password")))
            return Reply({{"message", "The address or the password is wrong."}}, NoSuchAccount);
        // The empty key makes Admit issue a new one, so a device that still holds the old key
        // can't use it any more.
        return Admit(std::move(*player), {}, setting);
    }
    if (key == "NewUser") {
        Require(type == "GUEST", "This server knows guests and e-mail accounts only.");
        return Admit(NewPlayer(setting), {}, setting);
    }
    auto player = FindPlayer("key", Fingerprint(key), setting);
    if (!player) return Reply({{"message", "This account is not known here."}}, NoSuchAccount);
    return Admit(std::move(*player), key, setting);
}

// Doesn't ask TurnAway, since the session may have run out already. The log-in key is the proof
// instead, and it must belong to the public key that the request names.
Reply Doorkeeper::Renew(const Request& request, const Setting& setting) {
    const auto player = FindPlayer("key", Fingerprint(request.headers.Get("loginkey")), setting);
    if (!player || player->PublicKey() != request.headers.Get("publickey"))
        return Reply({{"message", "The session can't be renewed."}, {"status", 401}}, 401);
    return JsonObject{{"publickey", player->PublicKey()},
                      {"token", OpenSession(player->PublicKey(), setting.now)}};
}

Reply Doorkeeper::LogOut(const Request& request, const Setting& setting) {
    // Only the open session can end itself; an ousted device that logs out leaves the newer one
    // signed in. The answer is the same either way.
    if (!TurnAway(request, setting.now)) _sessions.Remove(request.headers.Get("publickey"));
    return Result("ok");
}

Reply Doorkeeper::Delete(const Request& request, const Setting& setting) {
    if (auto refusal = TurnAway(request, setting.now)) return *refusal;
    const std::string publicKey = request.headers.Get("publickey");
    _accounts.Delete(publicKey);
    _sessions.Remove(publicKey);
    return Result("ok");
}

// The caller fills in the purpose and, for a sign-up, the password hash. An address has one code
// at a time, so a new one replaces the last, whatever that was for.
Reply Doorkeeper::IssueCode(const Request& request, Code code, DateTime now) {
    code.number = RandomCode();
    code.end = now + CodeLife;
    code.triesLeft = TriesOfACode;
    // Sent before it is stored: if sending throws, an earlier code stays in force.
    _sendCode(AddressIn(request), code.number);
    _codes.Set(AddressIn(request), std::move(code));
    return Result("sent");
}

// Without any code this is false, and the callers then answer that the code is wrong, not too old.
bool Doorkeeper::IsCodeOver(const Request& request, DateTime now) const {
    const Code* code = _codes.Find(AddressIn(request));
    return code && code->IsOver(now);
}

// Only a wrong number costs a try; another purpose or a code that is over does not. The result
// points into `_codes` and must not be used after UseUpCode.
const Doorkeeper::Code* Doorkeeper::CheckCode(const Request& request, std::string_view purpose,
                                              DateTime now) {
    Code* code = _codes.Find(AddressIn(request));
    if (!code || code->purpose != purpose || code->IsOver(now)) return nullptr;
    if (SameSecret(request.headers.Get("number"), code->number)) return code;
    --code->triesLeft;
    return nullptr;
}

void Doorkeeper::UseUpCode(const Request& request) { _codes.Remove(AddressIn(request)); }

Reply Doorkeeper::SignUp(const Request& request, const Setting& setting) {
    if (FindPlayer("email", AddressIn(request), setting)) return Declined(AddressTaken);
    // The hash waits with the code, so the confirming request needs no password.
    return IssueCode(request, {.purpose = "sign-up", .passwordHash = PasswordHashIn(request)}, setting.now);
}

Reply Doorkeeper::ConfirmSignUp(const Request& request, const Setting& setting) {
    // Asked before CheckCode, which may use up the last try. The fifth wrong number is thus still
    // answered with WrongCode, and only the sixth request with CodeTooOld.
    const bool isOver = IsCodeOver(request, setting.now);
    const Code* code = CheckCode(request, "sign-up", setting.now);
    if (!code) return Declined(isOver ? CodeTooOld : WrongCode);
    Player player = NewPlayer(setting);
    Identity(player).Set("email", AddressIn(request));
    Identity(player).Set("password", code->passwordHash);
    Reply reply = Admit(std::move(player), {}, setting);
    UseUpCode(request);
    return reply;
}

Reply Doorkeeper::AskForNewPassword(const Request& request, const Setting& setting) {
    if (!FindPlayer("email", AddressIn(request), setting)) return Declined(AddressUnknown);
    return IssueCode(request, {.purpose = "new password"}, setting.now);
}

Reply Doorkeeper::SetNewPassword(const Request& request, const Setting& setting) {
    const auto player = FindPlayer("email", AddressIn(request), setting);
    const bool isOver = IsCodeOver(request, setting.now);
    // With no such player CheckCode isn't reached, and no try is lost.
    if (!player || !CheckCode(request, "new password", setting.now))
        return Declined(isOver ? CodeTooOld : WrongCode);
    Identity(*player).Set("password", PasswordHashIn(request));
    // Whoever knew the old password is out.
    Identity(*player).Erase("key");
    _accounts.Save(player->PublicKey(), player->Document());
    UseUpCode(request);
    // With the session gone and the key erased, neither a token nor a renewal works; the player
    // must sign in with the new password.
    _sessions.Remove(player->PublicKey());
    return Result("ok");
}

Reply Doorkeeper::Link(const Request& request, const Setting& setting) {
    if (auto refusal = TurnAway(request, setting.now)) return *refusal;
    if (FindPlayer("email", AddressIn(request), setting)) return Declined(LinkAddressTaken);
    // The public key is part of the purpose, so only the account that asked for the code can
    // confirm it.
    return IssueCode(request, {.purpose = "link " + request.headers.Get("publickey")}, setting.now);
}

Reply Doorkeeper::ConfirmLink(const Request& request, const Setting& setting) {
    if (auto refusal = TurnAway(request, setting.now)) return *refusal;
    const std::string publicKey = request.headers.Get("publickey");
    const bool isOver = IsCodeOver(request, setting.now);
    if (!CheckCode(request, "link " + publicKey, setting.now))
        return Declined(isOver ? LinkCodeTooOld : LinkWrongCode);
    const Player player(*_accounts.Document(publicKey), setting);
    Identity(player).Set("email", AddressIn(request));
    // Both headers are read before the save, so a missing password leaves the stored account and
    // the code as they were. The log-in key isn't changed and stays good.
    Identity(player).Set("password", PasswordHashIn(request));
    _accounts.Save(publicKey, player.Document());
    UseUpCode(request);
    return Result("ok");
}

}  // namespace server
