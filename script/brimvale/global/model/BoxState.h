#pragma once

enum class BoxState { ready = 1, closed, taken };
