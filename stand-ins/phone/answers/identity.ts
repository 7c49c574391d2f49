import type { Answers } from '#bridge/core/plugin';
import type { globals, members } from '#bridge/families/identity';

export const identity: Answers<typeof globals & typeof members> = {};
