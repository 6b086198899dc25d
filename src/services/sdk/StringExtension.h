/*
 * Offers clipboard access without exposing SDL to its callers.
 */
#pragma once
#include <string>

class StringExtension {
public:
    static void CopyToClipboard(const std::string& text);
};
