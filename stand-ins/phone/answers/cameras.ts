import type { Answers } from '#bridge/core/plugin';
import type { globals, members } from '#bridge/families/cameras';

export const cameras: Answers<typeof globals & typeof members> = {};
