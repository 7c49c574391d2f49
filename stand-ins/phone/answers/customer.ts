import type { Answers } from '#bridge/core/plugin';
import type { globals, members } from '#bridge/families/customer';

export const customer: Answers<typeof globals & typeof members> = {};
