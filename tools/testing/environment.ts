/** The page in which unit tests run. It ends with its thread. */
import { threadId } from 'node:worker_threads';
import { type Environment, populateGlobal } from 'vitest/runtime';
import { loadDom } from './dom-script';

/** Node has these, too; a page's own know its address and its cookies. */
const lineOfPage = [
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

/** Each thread is a browser of its own: a sign-off in one must not reach the tabs of another. */
class OwnChannel extends BroadcastChannel {
  constructor(name: string) {
    super(`${name}, thread ${threadId}`);
  }
}

export default {
  name: 'page',
  viteEnvironment: 'client',
  /** A bank that runs beside the page's code needs Node's own line. */
  setup(global: typeof globalThis, { hasBankBeside = false }: { readonly hasBankBeside?: boolean }) {
    const { GlobalWindow } = loadDom();
    const page = new GlobalWindow({
      console,
      url: 'http://localhost:3000',
      settings: { disableErrorCapturing: true },
    });
    populateGlobal(global, page, {
      bindFunctions: true,
      additionalKeys: hasBankBeside ? [] : lineOfPage,
    });
    global.BroadcastChannel = OwnChannel;
    return { teardown: () => page.happyDOM.abort() };
  },
} satisfies Environment;
