#pragma once

namespace kickvane {

class ShareAppMessageBuilder;

// What stands in for a platform's messages on the desktop: a picture of the page in the player's folder of pictures,
// from where he sends it to whom he likes. Each picture counts as one friend.
class SharedPicture {
public:
    // Answers through the builder at the end of the frame.
    static void Send(ShareAppMessageBuilder& builder);
};

}  // namespace kickvane
