#pragma once

#include <string>

namespace kickvane {

// What the build fixes; the values and how to change them stand in cmake/BuildSettings.cmake.
class BuildSettings {
public:
    static std::string SaveFileKey();

    // Base addresses without "/" at the end ("https://content.example.org").
    static std::string ContentServer();
    static std::string AccountService();
    static std::string KeyValueStore();
    static std::string ParameterHost();
    static std::string RankingService();
    static std::string NameCheckService();
    static std::string SecondNameCheckService();
    static std::string ProbeSite();
    // Both ends of the real-name check sign with it.
    static std::string NameCheckSalt();
    // The store that this build is made for; "guanbao" is the publisher's own.
    static std::string Channel();
    // Web pages.
    static std::string TermsOfService();
    static std::string PrivacyPolicy();
    // The game's pages outside of it; empty without one.
    static std::string SocialPage();
    static std::string PhotoPage();
    static std::string VideoChannel();
    static std::string PostPictures();

    // Registered with the mini-game platform, with commas between.
    static std::string ShareTemplates();
    static std::string EnergyCards();
    static std::string FreeBoxCards();

    // Mail to the support team; nothing is sent without a server.
    struct MailAccount {
        std::string server, account, password, sender, savesInbox, supportInbox;
    };
    static const MailAccount& Mail();

    // Every service that the build gives no address for is reached here from now on, and its web pages lie in the
    // folder.
    static void UseLocalServices(std::string address, std::string pagesFolder = {});
};

}  // namespace kickvane
