import { loadScript } from '../toolkit/scripts';
import { versioned } from '../toolkit/versions';

/** The container's scripts: a step waits for the one before it, the scripts of one step load side by side. */
export const containerScripts = [
  ['runtime'],
  ['compat-base'],
  ['compat'],
  ['lumora-widgets', 'lumora-fw', 'vendor'],
] as const;

/** Screens for which the container has a style sheet of its own, by pixels to a point. */
const pixelRatios = [1, 2, 3, 4];

/** The first of the sorted numbers that is not below the given one, or the last; without a number the first. */
export const closestCeil = (sortedNumbers: readonly number[], number: number): number | undefined =>
  sortedNumbers.find((candidate) => !(candidate < number)) ?? sortedNumbers.at(-1);

export const addLink = (link: Partial<HTMLLinkElement>): void =>
  document.head.append(Object.assign(document.createElement('link'), link));

export const includeStyleSheet = (address: string): void =>
  addLink({ rel: 'stylesheet', href: versioned(address) });

/** Lets a module script come before anybody runs it. */
export const announceScript = (address: string): void =>
  addLink({ rel: 'modulepreload', href: versioned(address) });

const styleSheets = () => [
  `/assets/styles/retina-${closestCeil(pixelRatios, devicePixelRatio)}x.css`,
  '/styles.css',
];

/** Lets the container's files come side by side. None of them runs before its turn. */
export function announceContainer(getUrl: (path: string) => string): void {
  if (document.querySelector(`link[href='${versioned(getUrl('/main.js'))}']`)) return;
  for (const name of [...containerScripts.flat(), 'main']) announceScript(getUrl(`/${name}.js`));
  for (const path of styleSheets()) addLink({ rel: 'preload', as: 'style', href: versioned(getUrl(path)) });
}

/** Loads the container from below the given address. A script that fails ends it there. */
export async function loadContainer(getUrl: (path: string) => string): Promise<void> {
  announceContainer(getUrl);
  for (const step of containerScripts) {
    await Promise.all(step.map((name) => loadScript(getUrl(`/${name}.js`))));
  }
  for (const path of styleSheets()) includeStyleSheet(getUrl(path));
  await loadScript(getUrl('/main.js'));
}
