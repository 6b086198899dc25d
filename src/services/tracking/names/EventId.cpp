/*
 * Finds the token for an event name in the attribution settings, which are read on the first call
 * and then kept.
 */
#include "services/tracking/names/EventId.h"

#include "engine/assets/Assets.h"

std::string_view Tracking::UaEventId::Token(std::string_view eventName) {
    // Static also because the views returned point into its strings, and so stay valid after the
    // call.
    static const json::value tokens = Assets::ReadJson("settings/attribution").value_or(nullptr);
    const json::value* token = FindMember(tokens, eventName);
    return token && token->is_string() ? std::string_view(token->get_string()) : std::string_view();
}
