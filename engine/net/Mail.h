#pragma once

#include <string>
#include <vector>

#include "engine/tasks/Task.h"

namespace engine {

struct MailServer {
    std::string host;
    int port = 587;
    std::string user, password;
    bool encrypted = true;  // STARTTLS with a checked certificate; only a server on the same computer can do without
    double timeLimit = 30;
};

struct MailAttachment {
    std::string name;
    std::string content;
    std::string datedAs;  // the file whose times it tells; may be left out
};

struct Mail {
    std::string from;
    std::vector<std::string> to;
    std::string subject;
    std::string body;
    bool isHtml = false;
    std::vector<MailAttachment> attachments;
};

// The reason of a failure comes back, an empty text when the server took the mail.
Task<std::string> SendMail(MailServer server, Mail mail);

}  // namespace engine
