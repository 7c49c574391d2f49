/** The page in which unit tests run. It ends with its process. */
import { type Environment, populateGlobal } from 'vitest/runtime';
import { loadDom } from './dom-script';

/** Node has these, too; a page's own know its address and its cookies. */
const additionalKeys = [
  'AbortController',
  'AbortSignal',
  'fetch',
  'FormData',
  'Headers',
  'MessagePort',
  'Request',
  'Response',
  'URL',
  'URLSearchParams',
];

export default {
  name: 'page',
  viteEnvironment: 'client',
  setup(global: typeof globalThis) {
    const { GlobalWindow } = loadDom();
    const page = new GlobalWindow({
      console,
      url: 'http://localhost:3000',
      settings: { disableErrorCapturing: true },
    });
    populateGlobal(global, page, { bindFunctions: true, additionalKeys });
    return { teardown: () => page.happyDOM.abort() };
  },
} satisfies Environment;
