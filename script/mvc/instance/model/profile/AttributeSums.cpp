#include "profile/AttributeSums.h"

void AttributeSums::setTuqianAtt(int id, double value) {
    const bool counts = id == 301 || (id >= 303 && id <= 311) || id == 317 || id == 318;
    if (counts && value != 0) sums[std::to_string(id) + (value > 1 ? '+' : '*')] += value;
}
