import { TestBed } from '@angular/core/testing';
import { lastValueFrom } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { AppUtils } from '#core/market/app-utils';
import { startApp } from '#core/testing/screen';
import { textsOf } from './page-texts';

it('tells the customer when a screen has no texts', async () => {
  startApp({ texts: { help: { Menu: { Title: 'Help' } } } });
  const told = vi.fn();
  TestBed.inject(AppUtils).errors.subscribe(told);
  const load = textsOf('help', { Menu: {}, Gone: {} });
  const read = (page: 'Menu' | 'Gone') =>
    lastValueFrom(
      TestBed.runInInjectionContext(() => load(page)),
      { defaultValue: undefined },
    );
  expect(await read('Menu')).toEqual({ Title: 'Help' });
  expect(told).not.toHaveBeenCalled();
  expect(await read('Gone')).toBeUndefined();
  expect(told).toHaveBeenCalledOnce();
});
