#include "game/pages/Platform/MailUtils.h"

#include "tests/game/CareerTest.h"
#include "tests/support/Await.h"
#include "tests/support/ExpectedLog.h"

using kickvane::MailUtils;

TEST_F(CareerTest, WhatThePlayerWritesToSupportIsNoMarkup) {
    const std::string body = MailUtils::BuildBodyOnUserSend("a@b.org", "<script>x</script>");
    EXPECT_NE(body.find("&lt;script&gt;"), std::string::npos);
    EXPECT_EQ(body.find("<script>"), std::string::npos);
    EXPECT_NE(body.find("<li><b>Player name:</b> Alex</li>"), std::string::npos);
    EXPECT_EQ(MailUtils::Subject({.title = "BUG"}), "[SOPORTE - BUG] CAREER SAVES");
    EXPECT_NE(MailUtils::BuildBody({.autoRecovery = true, .wrongData = true}).find("#ff6700"), std::string::npos);
}

// Without a mail server nothing goes out, but a file that it doesn't find would be told in the log.
TEST_F(CareerTest, TheMailOfACareerFindsItsFiles) { EXPECT_FALSE(Await(MailUtils::SendSaveData())); }

TEST_F(CareerTest, AMailWithoutItsAttachmentIsNotSent) {
    const ExpectedLog complaint("/nowhere.zip is missing");
    EXPECT_FALSE(Await(MailUtils::SendSaveData({.attachment = "/nowhere.zip"})));
}
