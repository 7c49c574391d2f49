import { transform } from 'esbuild';
import type { Plugin } from 'vite';

const supported = { 'async-await': false, 'async-generator': false, 'for-await': false };

/**
 * Screens redraw after an `await` only when it is compiled to promises, which the change detection can follow. The
 * bundler can't do that without also spelling out all other syntax of the years since.
 */
export const plainPromises = (): Plugin => ({
  name: 'plain promises',
  renderChunk: async (code) => (await transform(code, { supported })).code,
});
