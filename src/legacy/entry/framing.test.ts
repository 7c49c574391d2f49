import { afterEach, expect, it, vi } from 'vitest';
import { breakFrames, isXFSWhiteListed } from './framing';

afterEach(() => vi.unstubAllGlobals());

it.each([
  ['', 'https://partner.example/offers', false],
  ['NULL', 'https://partner.example/offers', false],
  ['https://partner.example||*', 'null', false],
  ['https://partner.example||*', 'https://partner.example/offers', true],
  ['https://partner.example||*', `${location.origin}/frame`, true],
  ['https://partner.example||*', 'https://partner.example.evil/offers', false],
  ['https://partner.example||*', 'http://partner.example/offers', false],
  ['https://partner.example/bank||*', 'https://partner.example/offers', false],
  ['https://partner.example||cards^offers', 'https://partner.example/offers', true],
  ['https://partner.example||cards^loans', 'https://partner.example/offers', false],
  ['https://partner.example', 'https://partner.example/offers', false],
])('the whitelist %j lets %j frame the page: %s', (whitelist, parent, answer) => {
  expect(isXFSWhiteListed(parent, whitelist)).toBe(answer);
});

it('shows the page by itself, and takes the place of whoever frames it', () => {
  const root = document.documentElement;
  root.style.display = 'none';
  const top = { location: { href: 'https://evil.example/' } };
  vi.stubGlobal('top', top);
  breakFrames();
  expect([root.style.display, top.location.href]).toEqual(['none', location.href]);
  vi.unstubAllGlobals();
  breakFrames();
  expect(root.style.display).toBe('block');
});
