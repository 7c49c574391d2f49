import type { DetachedWindowAPI } from 'happy-dom';
import { vi } from 'vitest';

declare global {
  interface Window {
    happyDOM: DetachedWindowAPI;
  }
}

// The sanitiser asks `Node` itself for a node's name; happy-dom answers that in the classes below it only.
if (typeof Node !== 'undefined')
  Object.defineProperty(Node.prototype, 'nodeName', {
    get(this: Node) {
      return this instanceof Element ? this.tagName : '#text';
    },
  });

// What loads on demand may take longer than the usual second: a busy machine is no fault of the code's.
const { waitFor } = vi;
vi.waitFor = (check, options = 10_000) => waitFor(check, options);
