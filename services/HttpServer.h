#pragma once

#include <httplib.h>

namespace services {

// Other users of the machine can open connections too, and are hung up on at once: they would keep the game's own ones
// waiting. So is whoever hasn't sent his request after two seconds, also when he sends a byte now and then: the library
// only minds a silence. Those beyond the limit wait at the door, or there would be no file left for the game to open.
class HttpServer : public httplib::Server {
public:
    static constexpr int MostConnections = 64;
    HttpServer();

private:
    bool process_and_close_socket(socket_t socket) override;
};

}  // namespace services
