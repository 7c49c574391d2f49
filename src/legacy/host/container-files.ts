import { loadScript } from '../toolkit/scripts';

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

export function includeStyleSheet(address: string): void {
  const link = document.createElement('link');
  link.rel = 'stylesheet';
  link.href = address;
  document.head.append(link);
}

/** Loads the container from below the given address. A script that fails ends it there. */
export async function loadContainer(getUrl: (path: string) => string): Promise<void> {
  for (const step of containerScripts) {
    await Promise.all(step.map((name) => loadScript(getUrl(`/${name}.js`))));
  }
  const ratio = closestCeil(pixelRatios, window.devicePixelRatio);
  includeStyleSheet(getUrl(`/assets/styles/retina-${ratio}x.css`));
  includeStyleSheet(getUrl('/styles.css'));
  await loadScript(getUrl('/main.js'));
}
