/*
 * Lets two processes call functions in each other over a stream socket. A message is a Header
 * followed by as many bytes as its size tells. Call sends a question and waits in AwaitAnswer,
 * which meanwhile runs whatever the other side asks back. Serve uses the same loop without a
 * question of its own, and ends when the connection does.
 */
#include "tests/harness/windows/peer.h"

#include <sys/socket.h>
#include <unistd.h>

#include <cerrno>

namespace harness {
namespace {

// Each process has the program at an address of its own, so a function is named by its distance from this
// one.
intptr_t Origin() { return reinterpret_cast<intptr_t>(&Origin); }

}  // namespace

struct Peer::Header {
    enum Kind : int64_t { kQuestion, kAnswer, kThrown };

    Kind kind = kQuestion;
    intptr_t function = 0;
    size_t size = 0;
};

Peer::~Peer() { close(socket_); }

Parcel Peer::Call(Runner runner, const Parcel& question) {
    // The distance is the same in both processes: a function 4096 bytes behind Origin here lies
    // 4096 bytes behind it there too.
    Send({Header::kQuestion, reinterpret_cast<intptr_t>(runner) - Origin()}, question.Content());
    return AwaitAnswer();
}

void Peer::Serve() try { AwaitAnswer(); } catch (const PeerGone&) {
}

Parcel Peer::AwaitAnswer() {
    while (true) {
        Header header;
        Receive(&header, sizeof header);
        std::string body(header.size, '\0');
        Receive(body.data(), body.size());
        // Belongs to the innermost Call that waits, because a question asked in between is
        // answered before the outer one.
        if (header.kind == Header::kAnswer) return Parcel(std::move(body));
        if (header.kind == Header::kThrown) throw std::runtime_error(body);

        Parcel question(std::move(body)), answer;
        try {
            reinterpret_cast<Runner>(Origin() + header.function)(question, answer);
        } catch (const std::exception& error) {
            // Only the text of the error travels, so the asking side gets a std::runtime_error
            // whatever its type was here. The loop then goes on to wait for its own answer.
            Send({Header::kThrown}, error.what());
            continue;
        }
        Send({Header::kAnswer}, answer.Content());
    }
}

void Peer::Send(Header header, const std::string& body) {
    header.size = body.size();
    const std::string whole = std::string(reinterpret_cast<const char*>(&header), sizeof header) + body;
    for (size_t done = 0; done < whole.size();) {
        // One call may take only a part of the bytes. Without MSG_NOSIGNAL, writing to a closed
        // connection would raise SIGPIPE, which by default ends the process.
        const ssize_t count = send(socket_, whole.data() + done, whole.size() - done, MSG_NOSIGNAL);
        if (count < 0 && errno == EINTR) continue;
        if (count <= 0) throw PeerGone();
        done += size_t(count);
    }
}

void Peer::Receive(void* place, size_t size) {
    for (size_t done = 0; done < size;) {
        const ssize_t count = recv(socket_, static_cast<char*>(place) + done, size - done, 0);
        if (count < 0 && errno == EINTR) continue;
        // A 0 means that the other side has closed. An empty body never gets here, since the loop
        // doesn't start for size 0.
        if (count <= 0) throw PeerGone();
        done += size_t(count);
    }
}

}  // namespace harness
