import type { DetachedWindowAPI } from 'happy-dom';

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
