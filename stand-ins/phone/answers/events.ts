import type { Answers } from '#bridge/core/plugin';
import type { globals, members } from '#bridge/families/events';

export const events: Answers<typeof globals & typeof members> = {};
