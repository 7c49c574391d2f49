import type { Answers } from '#bridge/core/plugin';
import type { globals, members } from '#bridge/families/browsers';

export const browsers: Answers<typeof globals & typeof members> = {};
