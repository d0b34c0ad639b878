#pragma once

#include <vector>

#include "base/util/Attribute.h"
#include "network/kingdom.h"

// The properties that a run through the peerless stages gives to heroes, for stars.
namespace RunProps {

std::vector<AttributeLine> taken();  // what all of this run add up to
AttributeLine lineOf(const ExtraPropChoice& prop);
inline int priceOf(const ExtraPropChoice& prop) { return (prop.starIndex + 1) * 3; }

}  // namespace RunProps
