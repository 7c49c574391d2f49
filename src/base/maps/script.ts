import { settings } from '../settings';
import type { DrawMap } from './contract';

/** Which script to load; a page that says nothing gets the usual one, in the document's language. */
export interface MapSource {
  readonly vendor?: keyof typeof vendors;
  readonly language?: string;
  readonly key?: string;
  /** The dotted name under which the page offers `mapScriptLoaded`. */
  readonly callback?: string;
}

declare global {
  interface Window {
    mapScriptLoaded?: typeof mapScriptLoaded;
  }
}

const vendors = {
  google: {
    className: 'googleMapApiScript',
    timeLimit: 10_000,
    query: (key: string, language: string) => ({ key, language, sensor: 'false' }),
  },
  baidu: { className: 'baiduMapApiScript', timeLimit: 60_000, query: (ak: string) => ({ v: '1.5', ak }) },
};

interface Script {
  readonly element: HTMLScriptElement;
  readonly loaded: Promise<DrawMap>;
}

let current: Script | undefined;
let takeOver: ((draw: DrawMap) => void) | undefined;

/** The script calls it when it is ready. */
export const mapScriptLoaded = (draw: DrawMap): void => takeOver?.(draw);

/** Without a script pages show their lists only. */
export const hasMaps = ({ vendor = 'google' }: MapSource = {}): boolean =>
  settings.mapServices[vendor] !== '';

/** Loads it once, and again after a failure or for another vendor or language. Fails at the vendor's time limit. */
export function loadMapScript(source: MapSource = {}): Promise<DrawMap> {
  const { vendor = 'google', language = document.documentElement.lang, key = '' } = source;
  const { className, timeLimit, query } = vendors[vendor];
  if (!hasMaps(source)) return Promise.reject(new Error('There is no map service.'));
  if (current?.element.matches(`.${className}`) && current.element.getAttribute('mapLang') === language)
    return current.loaded;

  const address = new URL(settings.mapServices[vendor], location.href);
  const parameters = { ...query(key, language), callback: source.callback ?? 'mapScriptLoaded' };
  for (const [name, value] of Object.entries(parameters)) address.searchParams.set(name, value);
  const element = Object.assign(document.createElement('script'), { src: address.href, className });
  element.setAttribute('mapLang', language);

  const loaded = new Promise<DrawMap>((resolve, reject) => {
    const fail = () => {
      clearTimeout(timer);
      element.remove();
      if (current?.element === element) current = undefined;
      reject(new Error('The map script has not loaded.'));
    };
    const timer = setTimeout(fail, timeLimit);
    element.addEventListener('error', fail);
    takeOver = (draw) => {
      clearTimeout(timer);
      element.classList.add('scriptLoaded');
      resolve(draw);
    };
  });
  current?.element.remove();
  current = { element, loaded };
  window.mapScriptLoaded = mapScriptLoaded;
  document.head.append(element);
  return loaded;
}
