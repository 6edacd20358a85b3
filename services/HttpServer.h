#pragma once

#include <httplib.h>

namespace services {

// Other users of the machine can open connections too. Whoever hasn't sent his request after two seconds is hung up on,
// also when he sends a byte now and then: the library only minds a silence. Those beyond the limit wait at the door, or
// there would be no file left for the game to open.
class HttpServer : public httplib::Server {
public:
    static constexpr int MostConnections = 64;
    HttpServer();

private:
    bool process_and_close_socket(socket_t socket) override;
};

}  // namespace services
