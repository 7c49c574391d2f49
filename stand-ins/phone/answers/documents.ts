import type { Answers } from '#bridge/core/plugin';
import type { globals, members } from '#bridge/families/documents';

export const documents: Answers<typeof globals & typeof members> = {};
