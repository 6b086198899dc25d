#pragma once
#include <string>
#include <string_view>

#include "engine/assets/Files.h"

// Small values that stay on the device, by key. Written whole and safely, at the end of a frame in which they changed
// and by Flush.
class Preferences {
public:
    static std::string GetText(std::string_view key, std::string_view otherwise = "");
    static int GetInt(std::string_view key, int otherwise = 0);
    static void SetText(std::string_view key, std::string_view value);
    static void SetInt(std::string_view key, int value);
    static bool Has(std::string_view key);
    static void Delete(std::string_view key);
    static void DeleteAll();
    static bool Flush();  // whether all of it is on the disk now, secrets too

    // What has changed, for whoever writes it together with other files. He gives it back if the disk won't have them.
    static std::optional<Files::NewText> TakeChanges();
    static void GiveBackChanges();

    // The same for what must not be read by others: in a file for its owner alone, never in logs or data dumps.
    static std::string GetSecret(std::string_view key);
    static void SetSecret(std::string_view key, std::string_view value);
    static void DeleteSecret(std::string_view key);

    // --- for the engine
    static void Open();
    static void Close();
};
