// @vitest-environment node
import { expect, it } from 'vitest';
import { namesAddedBy, neededFor } from './sources';

// `Own` stands outside the `declare` blocks, so it adds nothing. `window` comes last: `Window`
// extends something that can't be read here, so after its members its own name, in lower case,
// stands for what it inherits.
it('reads the names that a source adds to others, but not its own', () => {
  const text = `interface Own { own: 1 }
declare module '#core/stores/values' { interface CustomerValues { 'chat-accepted': boolean; payee?: string } }
declare global { interface Window extends Guards { notify(): void } }`;
  expect(namesAddedBy('chat.ts', text)).toEqual(['chat-accepted', 'payee', 'notify', 'window']);
});

it('gives the compiler the declarations that a file relies on, and nothing of the other generation', () => {
  // A file under `src/core` is of the newer generation. `src/base` belongs to neither, so its
  // declarations may come along.
  const needed = [...neededFor(['src/core/app/addresses.ts'])];
  expect(needed).toContain('src/base/page-globals.ts');
  expect(needed.filter((file) => file.startsWith('src/legacy/'))).toEqual([]);
});
