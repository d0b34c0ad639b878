#include "profile/AttributeSums.h"

#include "base/util/Records.h"

void AttributeSums::setTuqianAtt(int id, double value) {
    if (auto* sum = findBy(sums, &AttributeSum::id, id)) (value > 1 ? sum->amount : sum->ratio) += value;
}
