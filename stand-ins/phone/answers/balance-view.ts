import type { Answers } from '#bridge/core/plugin';
import type { globals, members } from '#bridge/families/balance-view';

export const balanceView: Answers<typeof globals & typeof members> = {};
