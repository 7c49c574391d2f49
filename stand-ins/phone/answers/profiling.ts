import type { Answers } from '#bridge/core/plugin';
import type { globals, members } from '#bridge/families/profiling';

export const profiling: Answers<typeof globals & typeof members> = {};
