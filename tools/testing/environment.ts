/** The page in which unit tests run. It ends with its thread. */
import { threadId } from 'node:worker_threads';
import { type Environment, populateGlobal } from 'vitest/runtime';
import { loadDom } from './dom-script';

/** Node has these, too. Only the page's own end what its elements listen to. */
const ends = ['AbortController', 'AbortSignal'];

/** A page's own know its address and its cookies. */
const lineOfPage = [
  'fetch',
  'FormData',
  'Headers',
  'MessagePort',
  'Request',
  'Response',
  'URL',
  'URLSearchParams',
];

/** Beside the bank stand no other pages, papers, scripts or styles. */
const withoutSite = {
  navigation: {
    disableChildPageNavigation: true,
    disableChildFrameNavigation: true,
    disableFallbackToSetURL: true,
  },
  handleDisabledFileLoadingAsSuccess: true,
};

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
      settings: { disableErrorCapturing: true, ...(hasBankBeside && withoutSite) },
    });
    populateGlobal(global, page, {
      bindFunctions: true,
      additionalKeys: hasBankBeside ? ends : [...ends, ...lineOfPage],
    });
    global.BroadcastChannel = OwnChannel;
    // Where the app empties a full one, as browsers want it, Node goes round for ever.
    performance.setResourceTimingBufferSize(Number.MAX_SAFE_INTEGER);
    return { teardown: () => page.happyDOM.abort() };
  },
} satisfies Environment;
