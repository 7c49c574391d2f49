import type { Answers } from '#bridge/core/plugin';
import type { globals, members } from '#bridge/families/soft-token';

export const softToken: Answers<typeof globals & typeof members> = {};
