import type { Answers } from '#bridge/core/plugin';
import type { globals, members } from '#bridge/families/device';

export const device: Answers<typeof globals & typeof members> = {};
