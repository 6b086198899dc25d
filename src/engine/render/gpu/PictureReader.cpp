#include "engine/render/gpu/PictureReader.h"

#include <atomic>

#include "engine/base/Worker.h"

namespace {
constexpr std::size_t kMostBytes = 16 << 20;  // that wait to be drawn; what comes later is decoded when it is drawn
std::atomic<std::size_t> waitingBytes = 0;
}  // namespace

struct PictureReader::Reading {
    enum State { Waiting, UnderWay, Done };
    std::atomic<State> state = Waiting;
    std::string file;
    std::optional<Image> image;

    ~Reading() { LetGo(); }
    void LetGo() {
        if (image) waitingBytes -= image->pixels.size();
    }

    bool Begin() {
        State waiting = Waiting;
        return state.compare_exchange_strong(waiting, UnderWay);
    }
    void Read() {
        if (!Begin()) return;
        image = Image::Decode(std::exchange(file, {}));
        if (image) image->Premultiply();
        if (image) waitingBytes += image->pixels.size();
        state = Done;
        state.notify_all();
    }
};

PictureReader::Ticket PictureReader::Start(std::string file) {
    static Worker& worker = *new Worker;  // it may still read while the program ends
    auto reading = std::make_shared<Reading>();
    reading->file = std::move(file);
    worker.Do([reading] {
        if (waitingBytes <= kMostBytes) reading->Read();
    });
    return reading;
}

std::optional<Image> PictureReader::Take(Ticket ticket) {
    if (!ticket) return std::nullopt;
    ticket->Read();
    ticket->state.wait(Reading::UnderWay);
    ticket->LetGo();
    return std::exchange(ticket->image, std::nullopt);
}
