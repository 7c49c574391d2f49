import type { Answers } from '#bridge/core/plugin';
import type { globals, members } from '#bridge/families/content';

export const content: Answers<typeof globals & typeof members> = {};
