#pragma once

template <class T>
inline char typeMark = 0;  // its address stands for the type
