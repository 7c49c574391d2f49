/*
 * Drives an `AskedList` inside a host component through its real search box. The host hands out
 * one open `Subject` for each search, so the test decides when, and in which order, the answers
 * arrive.
 */
import { Component } from '@angular/core';
import { Subject } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { show, startApp } from '#core/testing/screen';
import { AskedList } from './asked-list';
import type { SelectorRow } from './list-search-selector';

@Component({
  imports: [AskedList],
  template: `
    <asked-list [ask]="ask" [otherwise]="{ label: 'None of these' }" [labels]="{ failure: 'No answer' }" />
  `,
})
class Screen {
  readonly answers: Record<string, Subject<readonly SelectorRow[]>> = {};
  /**
   * Keyed by the words asked for, so that an earlier search can still be answered after a later
   * one has begun.
   */
  readonly ask = vi.fn((typed: string) => (this.answers[typed] = new Subject()));
}

it('shows what was found for the last words only, and leaves a way out when nothing could be asked', async () => {
  startApp();
  const screen = await show(Screen);
  const { answers, ask } = screen.componentInstance;
  const element = screen.nativeElement as HTMLElement;
  const search = async (text: string) => {
    const box = element.querySelector('input')!;
    box.value = text;
    box.dispatchEvent(new Event('input'));
    // The list waits for a pause in typing before it asks, so the call comes some time after the
    // event.
    await vi.waitFor(() => expect(ask).toHaveBeenLastCalledWith(text));
  };
  const rows = () => [...element.querySelectorAll('li')].map((row) => row.textContent.trim());

  await search('mill');
  await search('mill row');
  answers['mill row']!.next([{ label: '3 Mill Row' }]);
  // The older search answers last; its row must not replace the newer one.
  answers['mill']!.next([{ label: '9 Mill Lane' }]);
  screen.detectChanges();
  expect(rows()).toEqual(['3 Mill Row', 'None of these']);

  await search('harbour');
  answers['harbour']!.error(new Error('The line is broken'));
  screen.detectChanges();
  expect(rows()).toEqual(['None of these']);
  expect(element.textContent).toContain('No answer');
});
