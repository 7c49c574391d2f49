/*
 * Checks that market texts replace a family's English ones, and that values are escaped in both
 * ways of saying them.
 */
import { expect, it } from 'vitest';
import { loadRecord } from '../testing/record';
import render from './testing/greeting.hbs';
import { textsOf } from './texts';

it("lets the market replace a family's texts, and keeps values text", () => {
  loadRecord({ pageTexts: { runtime: { back: 'Zurück zu <b>{name}</b>', ok: null } } });
  // The null for "ok" leaves the English text in place.
  expect(textsOf('runtime', { back: 'Back', ok: 'OK' })).toEqual({
    back: 'Zurück zu <b>{name}</b>',
    ok: 'OK',
  });
  expect(render({ name: '<i>' }).trim().split('\n')).toEqual([
    'Zurück zu &lt;b&gt;&lt;i&gt;&lt;/b&gt;',
    'Zurück zu <b>&lt;i&gt;</b>',
  ]);
});
