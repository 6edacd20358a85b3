#include "game/pages/Testing/TestingJugadasMNG.h"

namespace kickvane {

ENGINE_LASTING(TestingJugadasMNG);

void TestingJugadasMNG::DescribeFields(engine::FieldList& fields) {
    fields("matchScene", Testing_MatchScene);
    fields("trainingScene", Testing_TrainingScene);
    fields("play", TestJugada);
    fields("hardMode", CabronMode);
}

}  // namespace kickvane
