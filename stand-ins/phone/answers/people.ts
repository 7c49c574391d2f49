import type { Answers } from '#bridge/core/plugin';
import type { globals, members } from '#bridge/families/people';

export const people: Answers<typeof globals & typeof members> = {};
