/**
 * What all legacy pages stand on. Scripts of the runtime and of pages import its modules; the blocks inside the
 * entry page, which come before any of this, take it from the page global.
 */
import { helpOnAllScreens } from '#base/on-all-screens';
import * as elements from './elements';
import { pages } from './pages';
import { watchTaps } from './taps';
import * as templates from './templates';

const legacyToolkit = { pages, elements, templates };
export type LegacyToolkit = typeof legacyToolkit;

declare global {
  interface Window {
    legacyToolkit: LegacyToolkit;
  }
}

helpOnAllScreens();
watchTaps();
window.legacyToolkit = legacyToolkit;
