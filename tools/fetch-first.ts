import { posix } from 'node:path';
import type { Plugin } from 'vite';

/**
 * Lets each `import()` wait for the page's `fetchFirst` (see src/base/fetch-first.ts), with the chunk that it names
 * and all chunks that this one needs. Scripts with fixed names are there from the start.
 */
export const fetchingFirst = (base: string): Plugin => ({
  name: 'fetch first',
  renderChunk(code, { fileName }, _, { chunks }) {
    return code.replace(/\bimport\("(\.[^"]+)"\)/g, (call, specifier: string) => {
      const needed = new Set([posix.join(posix.dirname(fileName), specifier)]);
      for (const file of needed) for (const more of chunks[file]?.imports ?? []) needed.add(more);
      const addresses = [...needed].filter((file) => file.startsWith('chunks/')).map((file) => base + file);
      return `globalThis.fetchFirst(${JSON.stringify(addresses)}).then(() => ${call})`;
    });
  },
});
