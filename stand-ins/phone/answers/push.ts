import type { Answers } from '#bridge/core/plugin';
import type { globals, members } from '#bridge/families/push';

export const push: Answers<typeof globals & typeof members> = {};
