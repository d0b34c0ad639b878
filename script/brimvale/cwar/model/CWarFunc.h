#pragma once

namespace CWarFunc {

bool isBeside(int city, int other);  // a road joins them

}  // namespace CWarFunc
