import { makeJsBridge } from './js-bridge';

// A page that loads the script again keeps its callbacks.
window.jsBridge ??= makeJsBridge();
