import { sendPageEvent } from '#base/page-events';
import { screenOwner } from '#base/screen-owner';
import { settings } from '#base/settings';
import { beforeEach, expect, it, vi } from 'vitest';
import * as elements from '../toolkit/elements';
import { pages } from '../toolkit/pages';
import * as templates from '../toolkit/templates';
import { closestCeil } from './container-files';
import { installContainerSwitch, type SwitchRecord } from './container-switch';

const toolkit = { pages, elements, templates };
const setHashValue = vi.fn();
const renderBlankView = vi.fn();
const unblockUI = vi.fn();

let isThin = 'false';
const record: SwitchRecord = {
  getIsThin: () => isThin,
  getR47RequestParams: () => '?locale=en',
  browserFunc: { setHashValue },
  getR47Flow: () => ({ renderBlankView }),
};
installContainerSwitch(record, toolkit);

const classesOf = (id: string) => document.getElementById(id)?.className;

beforeEach(() => {
  vi.clearAllMocks();
  vi.spyOn(console, 'warn').mockReturnValue();
  Object.assign(globalThis, { unblockUI });
  isThin = 'false';
  document.body.innerHTML = `
    <div id="kettro-quenlo" data-role="page" class="slide out"></div>
    <div id="kettro-launchPage" data-role="page"></div>
    <div id="kettro-help" data-role="page" class="ui-page-active displayPage">
      <a class="KT-SelectedRow" data-container-path="/qjvapp" href="#"><b>Cards</b></a>
    </div>`;
});

it.each(['container:r47Dashboard', 'container:r47NativeMenu'] as const)(
  'shows the container on %s',
  (news) => {
    sendPageEvent(document, news);
    expect(pages.activePage?.id).toBe('kettro-quenlo');
    expect(classesOf('kettro-quenlo')).toContain('displayPageCustom');
    expect(document.querySelector('.KT-SelectedRow')).toBeNull();
    expect(unblockUI).toHaveBeenCalled();
  },
);

it('gives way to the legacy side', () => {
  sendPageEvent(document, 'container:backNative');
  expect(renderBlankView).toHaveBeenCalledOnce();
  expect(screenOwner.current).toBe('phone');
});

it('takes a tapped menu row to its place in the container, except in a browser', () => {
  const tap = () => document.querySelector('b')?.click();
  isThin = 'true';
  const before = document.body.innerHTML;
  tap();
  expect(document.body.innerHTML).toBe(before);
  expect(setHashValue).not.toHaveBeenCalled();

  isThin = 'false';
  tap();
  expect(classesOf('kettro-quenlo')).toBe('ui-page-active');
  expect(classesOf('kettro-help')).toBe('');
  expect(setHashValue).toHaveBeenCalledWith('/qjvapp');
  expect(unblockUI).toHaveBeenCalledOnce();
});

it('starts the app that the container announces, and only warns when it cannot', async () => {
  const bootstrap = vi.fn(() => Promise.reject(new Error('no')));
  sendPageEvent(document, 'container:lazyAppLoaded', { bootstrap });
  document.dispatchEvent(new CustomEvent('container:lazyAppLoaded'));
  expect(bootstrap).toHaveBeenCalledOnce();
  await vi.waitFor(() => expect(console.warn).toHaveBeenCalledTimes(2));
});

it('lends the container copies of the legacy header and menu', () => {
  document.body.insertAdjacentHTML(
    'beforeend',
    `<template id="kettro-zorv-template">
      <p class="zorv-kt-header">Quenlo</p>
      <p id="kettro-navigationMenu">Menu</p>
    </template>
    <p id="appBannerTarget"></p>`,
  );
  const header = document.createElement('header');
  const nav = document.createElement('nav');
  header.textContent = 'old';
  for (let time = 0; time < 2; time++) record.containerSwitch?.initMenu({ header, nav });
  expect([header.textContent, nav.textContent]).toEqual(['Quenlo', 'Menu']);
  expect(classesOf('kettro-help')).toContain('zorvbanner-mobile-trans');
});

it('shows the container at once when it is the main app, though nothing else is there yet', () => {
  Object.assign(globalThis, { unblockUI: undefined });
  const main = { getIsThin: () => 'false', getR47RequestParams: () => '?ruleVer=V2' };
  expect(installContainerSwitch(main, toolkit).isLumoraBinary).toBe(true);
  expect(pages.activePage?.id).toBe('kettro-quenlo');

  pages.change('kettro-help');
  expect(classesOf('kettro-quenlo')).not.toContain('displayPageCustom');
});

it.each([
  [1, 1],
  [1.5, 2],
  [2.625, 3],
  [5, 4],
  [Number.NaN, 1],
])('fits a screen of %d pixels to a point with the style sheet for %d', (ratio, sheet) => {
  expect(closestCeil([1, 2, 3, 4], ratio)).toBe(sheet);
});

/** What is requested until nothing more comes, each step on a line of its own. */
async function requests(failing = '') {
  const steps: string[] = [];
  const step: string[] = [];
  vi.spyOn(document.head, 'append').mockImplementation((file) => {
    // What is only announced doesn't run.
    if (file instanceof HTMLLinkElement && file.rel.endsWith('preload')) return;
    const { pathname } = new URL(
      file instanceof HTMLScriptElement ? file.src : (file as HTMLLinkElement).href,
    );
    if (step.length === 0) setTimeout(() => steps.push(step.splice(0).join(' ')));
    step.push(pathname);
    const outcome = failing && pathname.endsWith(failing) ? 'error' : 'load';
    setTimeout(() => (file as HTMLElement).dispatchEvent(new Event(outcome)));
  });
  record.containerSwitch?.loadContainerScripts();
  for (let turn = 0; turn < 50; turn++) await new Promise((resolve) => setTimeout(resolve));
  return steps;
}

it('loads the container step by step', async () => {
  vi.stubGlobal('devicePixelRatio', 2);
  expect(await requests()).toEqual([
    '/r47/runtime.js',
    '/r47/compat-base.js',
    '/r47/compat.js',
    '/r47/lumora-widgets.js /r47/lumora-fw.js /r47/vendor.js',
    '/r47/assets/styles/retina-2x.css /r47/styles.css /r47/main.js',
  ]);
});

it('stops loading at the first script that fails', async () => {
  expect(await requests('/compat.js')).toEqual(['/r47/runtime.js', '/r47/compat-base.js', '/r47/compat.js']);
  expect(console.warn).toHaveBeenCalledOnce();
});

it('loads nothing in a browser', async () => {
  isThin = 'true';
  expect(await requests()).toEqual([]);
});

it('asks for maps where the deployment has them', async () => {
  vi.spyOn(settings, 'mapScript', 'get').mockReturnValue({ address: 'https://maps.example/js', key: 'k' });
  expect((await requests())[0]).toBe('/js /r47/runtime.js');
});
