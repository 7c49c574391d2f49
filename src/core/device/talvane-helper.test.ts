import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { TalvaneHelper } from './talvane-helper';

it('runs scripts of the bank only', async () => {
  const append = vi.spyOn(document.head, 'append').mockImplementation((script) => {
    (script as HTMLScriptElement).dispatchEvent(new Event('load'));
  });
  const scripts = TestBed.inject(TalvaneHelper).importTalvaneJs('/r47/widget.js', '//elsewhere.example/a.js');
  expect(await firstValueFrom(scripts)).toEqual([true, false]);
  expect(append).toHaveBeenCalledOnce();
});
