#pragma once
#include <string>
#include <vector>

#include "engine/tasks/Task.h"

// Mails texts to the developers, over TLS alone and to a server whose certificate holds.
class EmailUtils {
public:
    struct Account {
        std::string server;  // with port 587, unless it names another
        std::string mail, password;
        std::vector<std::string> recipients;

        // MAIL_SERVER, MAIL_ADDRESS, MAIL_PASSWORD, and MAIL_TO with blanks between. Nothing of it is in the game.
        static Account FromEnvironment();
        bool IsComplete() const;
    };

    // One after the other gets it; the first failure ends that. Whether all have it.
    static Task<bool> SendPlayerData(Account account, std::string subject, std::string data);
};
