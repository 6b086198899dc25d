/*
 * Holds the scene names as compile-time constants, so that code which loads a scene by name shares
 * one spelling.
 */
#pragma once
#include <string_view>

// The names of the scenes.
namespace Scenes {
inline constexpr std::string_view QNT_MAIN = "QntMain", CITY = "City", QNT_BASE = "QntBase";
// Numbered from 1, with no zero. No name is put together from a number here, so a further scene
// needs its own constant.
inline constexpr std::string_view ZONING1 = "Zoning1", ZONING2 = "Zoning2", ZONING3 = "Zoning3", ZONING4 = "Zoning4",
                                  ZONING5 = "Zoning5", ZONING6 = "Zoning6", ZONING7 = "Zoning7", ZONING8 = "Zoning8",
                                  ZONING9 = "Zoning9", ZONING10 = "Zoning10", ZONING11 = "Zoning11",
                                  ZONING12 = "Zoning12", ZONING13 = "Zoning13", ZONING14 = "Zoning14",
                                  ZONING15 = "Zoning15", ZONING16 = "Zoning16";
}  // namespace Scenes
