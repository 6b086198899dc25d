#pragma once
#include <memory>
#include <optional>
#include <string>

#include "engine/render/Image.h"

// Decodes pictures beside the game as soon as somebody refers to them, not in the frame that first shows them.
class PictureReader {
public:
    struct Reading;
    using Ticket = std::shared_ptr<Reading>;
    static Ticket Start(std::string file);  // its bytes

    // Premultiplied; now, if it hasn't begun. None if it can't be read.
    static std::optional<Image> Take(Ticket ticket);
};
