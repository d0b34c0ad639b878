#pragma once

// Of a platform, as the server tells it.
namespace StageState {
constexpr int race = 1, rest = 2;
}
