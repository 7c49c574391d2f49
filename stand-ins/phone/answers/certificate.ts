import type { Answers } from '#bridge/core/plugin';
import type { globals, members } from '#bridge/families/certificate';

export const certificate: Answers<typeof globals & typeof members> = {};
