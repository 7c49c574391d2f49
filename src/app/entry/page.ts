/*
 * Prepares the page ahead of the app: it hands shared values to setGlobals, shows the page or
 * takes it out of a foreign frame, and adds the style sheet for the screen.
 */
import { fetchFirst } from '#base/fetch-first';
import { setGlobals } from '#base/page-globals';
import { settings } from '#base/settings';
import { breakFrames, keepAwake, retinaStep } from './web-view';

setGlobals({
  fetchFirst,
  LUMORA_ASSETS_BASE: '/r47/assets',
  // Only the bank's desktop site may show the pages in a frame.
  LUMORA_BROWSER_VIEW: window.top !== window,
  LUMORA_MOCK_API: false,
  SERVER_ENV_BASE_URL: settings.serverBaseUrl || `${location.origin}/`,
  WJQ_CSRF_TOKEN: document.querySelector<HTMLMetaElement>('meta[name="csrf-token"]')?.content,
});

breakFrames();

const fineLines = document.createElement('link');
fineLines.rel = 'stylesheet';
// A ratio of 2.75 gives retina-3x.css.
fineLines.href = `./assets/styles/retina-${retinaStep(devicePixelRatio)}x.css`;
document.head.append(fineLines);

addEventListener('load', keepAwake);
