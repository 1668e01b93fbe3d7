#pragma once

#include "server/Accounts.h"
#include "server/Player.h"
#include "server/Request.h"

#include <functional>

namespace server {

// Decides who is let in: log-ins as a guest or by e-mail, the sessions that they open, and the codes with
// which an address is confirmed. Sessions and codes live in memory only; a client renews its session by
// itself.
class Doorkeeper {
public:
    // Stands in for the mail that carries a code.
    using SendCode = std::function<void(const std::string& address, const std::string& code)>;

    Doorkeeper(Accounts& accounts, SendCode sendCode) : _accounts(accounts), _sendCode(std::move(sendCode)) {}

    // Answers the requests that are about signing in; none for all others.
    std::optional<Reply> Answer(const Request& request, const Setting& setting);
    // None when the request comes from the open session of its "publickey"; otherwise why it is turned away.
    std::optional<Reply> TurnAway(const Request& request, DateTime now) const;

private:
    struct Session {
        std::string token;
        DateTime end;
        std::string oustedToken;  // of the device that was signed in before
    };
    // A code that was sent, and what it is good for.
    struct Code {
        std::string number;
        std::string purpose;
        std::string passwordHash;
        DateTime end;
        int triesLeft = 0;

        // Even the right number is refused from now on.
        bool IsOver(DateTime now) const { return now >= end || triesLeft == 0; }
    };

    Reply LogIn(const Request& request, const Setting& setting);
    Reply Renew(const Request& request, const Setting& setting);
    Reply LogOut(const Request& request, const Setting& setting);
    Reply Delete(const Request& request, const Setting& setting);
    Reply SignUp(const Request& request, const Setting& setting);
    Reply ConfirmSignUp(const Request& request, const Setting& setting);
    Reply AskForNewPassword(const Request& request, const Setting& setting);
    Reply SetNewPassword(const Request& request, const Setting& setting);
    Reply Link(const Request& request, const Setting& setting);
    Reply ConfirmLink(const Request& request, const Setting& setting);

    Reply Admit(Player player, std::string loginKey, const Setting& setting);
    std::string OpenSession(const std::string& publicKey, DateTime now);
    Reply IssueCode(const Request& request, Code code, DateTime now);
    bool IsCodeOver(const Request& request, DateTime now) const;
    // None when the request names a wrong one.
    const Code* CheckCode(const Request& request, std::string_view purpose, DateTime now);
    // Once the account is written: until then the request may come again.
    void UseUpCode(const Request& request);
    std::optional<Player> FindPlayer(std::string_view key, std::string_view text,
                                     const Setting& setting) const;

    Accounts& _accounts;
    SendCode _sendCode;
    OrderedMap<std::string, Session> _sessions;  // by public key
    OrderedMap<std::string, Code> _codes;        // by address
};

}  // namespace server
