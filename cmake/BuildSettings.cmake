# What a build fixes and players' files or outside servers depend on. Change one with cmake -DNAME=VALUE.

# Enciphers the save files: 32 digits. Files written with one key can only be read by builds with the same key.
set(KICKVANE_SAVE_KEY "71930482655018473926640157283095" CACHE STRING "Key of the save files, 32 digits")

# Base addresses of the outside services, without "/" at the end. An empty one means the stand-in within the game.
set(KICKVANE_CONTENT_SERVER "" CACHE STRING "Content server")
set(KICKVANE_ACCOUNT_SERVICE "" CACHE STRING "Account service")
set(KICKVANE_KEY_VALUE_STORE "" CACHE STRING "Store of the cloud saves")
set(KICKVANE_PARAMETER_HOST "" CACHE STRING "Host of the remote parameters")
set(KICKVANE_RANKING_SERVICE "" CACHE STRING "Weekly ranking of the players")
set(KICKVANE_NAME_CHECK_SERVICE "" CACHE STRING "Real-name check")
set(KICKVANE_SECOND_NAME_CHECK_SERVICE "" CACHE STRING "Real-name check for those whom the first one refused twice")

# Signs the requests of the real-name check: "_" and 16 hexadecimal digits, as agreed with its service.
set(KICKVANE_NAME_CHECK_SALT "_0000000000000000" CACHE STRING "Signing salt of the real-name check")

# Web pages. An empty one means the page that comes with the game.
set(KICKVANE_TERMS_OF_SERVICE "" CACHE STRING "Web page with the terms of service")
set(KICKVANE_PRIVACY_POLICY "" CACHE STRING "Web page with the privacy policy")

# The game's pages in social networks. Players are asked to follow the video channel when there is one.
set(KICKVANE_SOCIAL_PAGE "" CACHE STRING "Page in a social network")
set(KICKVANE_PHOTO_PAGE "" CACHE STRING "Page in a photo network")
set(KICKVANE_VIDEO_CHANNEL "" CACHE STRING "Video channel")
set(KICKVANE_POST_PICTURES "" CACHE STRING "Web folder with news.png and gossip.png, for posts about the newspaper")

# Any public web site: that it answers tells that the device is online.
set(KICKVANE_PROBE_SITE "https://example.org" CACHE STRING "Site of the connectivity probe")

# What the publisher has registered with the mini-game platform, with commas between.
set(KICKVANE_SHARE_TEMPLATES "kickvaneshare00001,kickvaneshare00002,kickvaneshare00003" CACHE STRING "Templates of shared messages")
set(KICKVANE_ENERGY_CARDS "CONTENT00000000001,CONTENT00000000002" CACHE STRING "Feed cards for full energy")
set(KICKVANE_FREE_BOX_CARDS "CONTENT00000000003,CONTENT00000000004" CACHE STRING "Feed cards for the free box")

# The store that ships the build. On "guanbao", the publisher's own, players show once that they are adults.
set(KICKVANE_CHANNEL "taptap" CACHE STRING "Channel of the build")

# Mail to the support team, with what is needed to find a fault. Without a server none is sent.
set(KICKVANE_MAIL_SERVER "" CACHE STRING "Name of the mail server")
set(KICKVANE_MAIL_ACCOUNT "" CACHE STRING "Account that sends")
set(KICKVANE_MAIL_PASSWORD "" CACHE STRING "Its password")
set(KICKVANE_MAIL_SENDER "" CACHE STRING "Address of the sender")
set(KICKVANE_MAIL_SAVES_INBOX "" CACHE STRING "Address that takes saved careers")
set(KICKVANE_MAIL_SUPPORT_INBOX "" CACHE STRING "Address that takes players' questions")
