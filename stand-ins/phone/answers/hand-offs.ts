import type { Answers } from '#bridge/core/plugin';
import type { globals, members } from '#bridge/families/hand-offs';

export const handOffs: Answers<typeof globals & typeof members> = {};
