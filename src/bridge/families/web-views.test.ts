import { beforeEach, describe, expect, it, vi } from 'vitest';
import { type Asked, recordPhone } from '../testing/phone';
import { globals, members } from './web-views';

let asked: Asked[];
beforeEach(() => {
  asked = recordPhone();
});

const names = () => asked.map(({ name }) => name);

describe('leaving the legacy pages', () => {
  const clearMFAPages = vi.fn();
  beforeEach(() => {
    Object.assign(globalThis, { KT: { mfa: { clearMFAPages } } });
  });

  const leaveFrom = (id: string) => {
    document.body.innerHTML = `<div id="${id}" class="ui-page-active"></div>`;
    window.webviewTimeout = setTimeout(() => {}, 9);
    members.logoffUser();
    return { remains: document.getElementById(id) !== null, timer: window.webviewTimeout };
  };

  it('removes the page in front, unless a return needs it', () => {
    const removed = vi.fn();
    document.addEventListener('pageremove', removed, true);
    expect(leaveFrom('kettro-accounts')).toEqual({ remains: false, timer: null });
    expect(leaveFrom('kettro-launchPage')).toEqual({ remains: true, timer: null });
    expect(removed).toHaveBeenCalledTimes(1);
    expect(names()).toEqual(['NativeFrameworkPlugin.logoffUser', 'NativeFrameworkPlugin.logoffUser']);
  });

  it('goes on when the step-up pages are not there', () => {
    Object.assign(globalThis, { KT: {} });
    expect(leaveFrom('kettro-accounts')).toMatchObject({ remains: true, timer: expect.anything() });
    expect(names()).toEqual(['NativeFrameworkPlugin.logoffUser']);
  });
});

it('sets how the keyboard takes room before the other web view comes to the front', () => {
  globals.switch2R47();
  globals.switch2KT();
  expect(names()).toEqual([
    'R47KeyboardPlugin.setSoftInputModeAdjustNothing',
    'Coexist.switch2R47',
    'R47KeyboardPlugin.setSoftInputModeAdjustResize',
    'Coexist.switch2KT',
  ]);
});
