/*
 * Places three footer links whose `href` is a script, empty and an outside address, and checks
 * what the drawn anchors keep of each.
 */
import { expect, it } from 'vitest';
import { place } from '../../testing/place';
import { FooterNavV2 } from './footer-nav-v2';

it('has no link that runs script, reloads the app or takes its place', () => {
  const subLinks = [{ href: 'javascript:alert(1)' }, { href: '' }, { href: 'https://example.test/help' }];
  const [script, empty, site] = place(FooterNavV2, { subLinks }).element.querySelectorAll('a');
  // Angular's own sanitizing of a bound `href` puts `unsafe:` before a script address, so the
  // attribute stays but no longer runs.
  expect(script?.getAttribute('href')).toMatch(/^unsafe:/);
  // An empty `href` would lead back to the page itself and load it again, so the attribute has to
  // be missing, not blank.
  expect(empty?.hasAttribute('href')).toBe(false);
  expect(site?.getAttribute('rel')).toBe('external');
});
