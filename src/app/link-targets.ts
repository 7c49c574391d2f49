import type { Routes } from '@angular/router';

/**
 * The address of the screen that other generations open by this key. Its route names the key:
 * `data: { link: 'FCOINTRO' }`. Nothing else can be opened from outside.
 */
export function findLinkTarget(routes: Routes, key: string, above = ''): string | undefined {
  for (const { path = '', data, children = [] } of routes) {
    const address = `${above}/${path}`;
    const found = data?.['link'] === key ? address : findLinkTarget(children, key, address);
    if (found) return found;
  }
  return undefined;
}
