import { posix } from 'node:path';
import { isCSSRequest, type Plugin } from 'vite';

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
      // A chunk of nothing but styles has no script: the bundler leaves it out at the end.
      const hasScript = (file: string) => !chunks[file]?.moduleIds.every(isCSSRequest);
      const addresses = [...needed]
        .filter((file) => file.startsWith('chunks/') && hasScript(file))
        .map((file) => base + file);
      return `globalThis.fetchFirst(${JSON.stringify(addresses)}).then(() => ${call})`;
    });
  },
});
