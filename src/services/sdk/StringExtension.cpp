/*
 * Puts text on the system clipboard by way of SDL.
 */
#include "services/sdk/StringExtension.h"

#include <SDL2/SDL_clipboard.h>

void StringExtension::CopyToClipboard(const std::string& text) { SDL_SetClipboardText(text.c_str()); }
