import { join } from 'node:path';
import type { Plugin } from 'vite';

const testBed = join(import.meta.dirname, 'screens.ts');

/**
 * Whatever imports Angular finds its test bed there. Every file has a thread of its own, where loading it takes half a
 * second, and a third of them do without.
 */
export const withTestBed = (): Plugin => ({
  name: 'with test bed',
  enforce: 'pre',
  transform: {
    filter: { id: { exclude: testBed }, code: /^(?:import (?!type).*|\}) from '@angular\//m },
    // In the first line, so that all others stay where they are.
    handler: (code) => ({ code: `import ${JSON.stringify(testBed)};${code}`, map: null }),
  },
});
