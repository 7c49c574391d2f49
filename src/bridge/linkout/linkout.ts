import { type JsBridge, makeJsBridge } from './js-bridge';

// A page that loads the script again keeps its callbacks.
(globalThis as { jsBridge?: JsBridge }).jsBridge ??= makeJsBridge();
