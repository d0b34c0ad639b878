#pragma once

// Something is open on this layer (TagEnum) or in front of it. What only floats by doesn't count, nor does the guide.
bool isCovered(int layer);
