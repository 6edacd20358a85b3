#pragma once

#include <string>

#include "engine/tasks/Task.h"

namespace kickvane {

// Mails saved careers to the support team, with what it must know of player and device. Nothing calls it yet.
class MailUtils {
public:
    struct SupportRequest {
        std::string attachment;  // empty: "Profiles.zip" of the data folder
        std::string email, message, title;
        bool autoRecovery = false;  // sent by the game itself
        bool wrongData = false;     // it could read the season, but not use it
        std::string extraInfo;      // about what the game found
    };

    // True when the mail went out; false too without a mail server.
    static engine::Task<bool> SendSaveData();
    static engine::Task<bool> SendSaveData(SupportRequest request);

    // HTML.
    static std::string BuildBodyOnUserSend(const std::string& email, const std::string& message);
    static std::string BuildBody(const SupportRequest& request);
    static std::string Subject(const SupportRequest& request);
};

}  // namespace kickvane
