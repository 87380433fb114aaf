#include "modes/challenge/ChallengeBattle.h"
#include "modes/noteup/DTUGameController.h"

using ChallengeGameController = ChallengeBattle<GameController>;
using DTUChallengeGameController = ChallengeBattle<DTUGameController>;
COMPONENT(ChallengeGameController, GameController);
COMPONENT(DTUChallengeGameController, DTUGameController);
