/*
 * Checks which script addresses are run, by counting what is added to the head and reading the two
 * answers.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { settings } from '#base/settings';
import { TalvaneHelper } from './talvane-helper';

Object.assign(settings, { liveBankingHosts: ['video.example'] });

it.each([
  ['/r47/widget.js', true],
  ['https://video.example/widget.js', true],
  ['http://video.example/widget.js', false],
  ['//elsewhere.example/widget.js', false],
  ['data:text/javascript,', false],
  ['', false],
])('runs scripts of the bank and of the hosts that it names only: %s', async (address, isRun) => {
  // Nothing is really loaded: the load event fires within `append`, which works because the
  // handlers are set before it.
  const append = vi.spyOn(document.head, 'append').mockImplementation((script) => {
    (script as HTMLScriptElement).dispatchEvent(new Event('load'));
  });
  // One address serves for both scripts, hence two equal answers and two calls or none.
  const scripts = TestBed.inject(TalvaneHelper).importTalvaneJs(address, address);
  expect(await firstValueFrom(scripts)).toEqual([isRun, isRun]);
  expect(append).toHaveBeenCalledTimes(isRun ? 2 : 0);
});
