#include "services/HttpServer.h"

#include <linux/inet_diag.h>
#include <linux/netlink.h>
#include <linux/sock_diag.h>
#include <netinet/in.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <algorithm>
#include <array>
#include <chrono>
#include <semaphore>

namespace services {
namespace {

using Clock = std::chrono::steady_clock;

class Connection : public httplib::Stream {
public:
    explicit Connection(socket_t socket) : m_socket(socket) {}

    bool is_readable() const override { return m_next < m_received || IsReady(POLLIN, m_end - Clock::now()); }
    bool is_writable() const override { return IsReady(POLLOUT, std::chrono::seconds(5)); }
    ssize_t read(char* to, size_t size) override {
        constexpr int MostOfHeaders = 16 << 10;
        if (size == 1 && ++m_lineBytes > MostOfHeaders) return -1;  // only lines are read byte by byte
        if (m_next == m_received) {
            if (!is_readable()) return -1;
            const ssize_t received = ::recv(m_socket, m_buffer.data(), m_buffer.size(), 0);
            if (received <= 0) return received;
            m_next = 0;
            m_received = static_cast<size_t>(received);
        }
        size = std::min(size, m_received - m_next);
        std::copy_n(m_buffer.data() + m_next, size, to);
        m_next += size;
        return static_cast<ssize_t>(size);
    }
    ssize_t write(const char* from, size_t size) override {
        return is_writable() ? ::send(m_socket, from, size, MSG_NOSIGNAL) : -1;
    }
    void get_remote_ip_and_port(std::string&, int&) const override {}
    void get_local_ip_and_port(std::string&, int&) const override {}
    socket_t socket() const override { return m_socket; }

private:
    bool IsReady(short what, Clock::duration longest) const {
        const auto milliseconds = std::chrono::duration_cast<std::chrono::milliseconds>(longest).count();
        pollfd wanted{m_socket, what, 0};
        return milliseconds > 0 && ::poll(&wanted, 1, static_cast<int>(milliseconds)) > 0;
    }

    socket_t m_socket;
    Clock::time_point m_end = Clock::now() + std::chrono::seconds(2);
    std::array<char, 4096> m_buffer;
    size_t m_next = 0, m_received = 0;
    int m_lineBytes = 0;
};

// The system knows who holds the other end, as it is on this machine too.
bool IsAnotherUsers(socket_t socket) {
    sockaddr_in here{}, there{};
    socklen_t size = sizeof here;
    ::getsockname(socket, reinterpret_cast<sockaddr*>(&here), &size);
    ::getpeername(socket, reinterpret_cast<sockaddr*>(&there), &size);
    struct {
        nlmsghdr header{.nlmsg_len = sizeof(nlmsghdr) + sizeof(inet_diag_req_v2),
                        .nlmsg_type = SOCK_DIAG_BY_FAMILY,
                        .nlmsg_flags = NLM_F_REQUEST};
        inet_diag_req_v2 wanted{.sdiag_family = AF_INET, .sdiag_protocol = IPPROTO_TCP};
    } question;
    question.wanted.id = {.idiag_sport = there.sin_port,
                          .idiag_dport = here.sin_port,
                          .idiag_src = {there.sin_addr.s_addr},
                          .idiag_dst = {here.sin_addr.s_addr},
                          .idiag_cookie = {INET_DIAG_NOCOOKIE, INET_DIAG_NOCOOKIE}};
    struct {
        nlmsghdr header;
        inet_diag_msg about;
        char more[1024];
    } answer{};
    const int system = ::socket(AF_NETLINK, SOCK_RAW | SOCK_CLOEXEC, NETLINK_SOCK_DIAG);
    const bool isAnswered = ::send(system, &question, sizeof question, 0) > 0 &&
                            ::recv(system, &answer, sizeof answer, 0) > 0 &&
                            answer.header.nlmsg_type == SOCK_DIAG_BY_FAMILY;
    ::close(system);
    return isAnswered && answer.about.idiag_uid != ::geteuid();
}

// One thread for each connection. The next one is accepted when one of them has ended.
class Connections : public httplib::ThreadPool {
public:
    Connections() : ThreadPool(HttpServer::MostConnections) {}
    void enqueue(std::function<void()> answer) override {
        m_free.acquire();
        ThreadPool::enqueue([this, answer = std::move(answer)] {
            answer();
            m_free.release();
        });
    }

private:
    std::counting_semaphore<HttpServer::MostConnections> m_free{HttpServer::MostConnections};
};

}  // namespace

HttpServer::HttpServer() {
    new_task_queue = [] { return new Connections; };
}

bool HttpServer::process_and_close_socket(socket_t socket) {
    Connection connection(socket);
    bool isClosed = false;
    const bool isAnswered = !IsAnotherUsers(socket) && process_request(connection, true, isClosed, nullptr);
    ::shutdown(socket, SHUT_RDWR);
    ::close(socket);
    return isAnswered;
}

}  // namespace services
