/*
 * Checks where `scrollBody` lets its content come to rest after a touch over a picture 150 pixels
 * high. Each row gives the scroll position when the finger comes down and when it lifts, and the
 * position then asked for, with undefined for none.
 */
import { Component, CUSTOM_ELEMENTS_SCHEMA } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { afterEach, expect, it, vi } from 'vitest';
import { ScrollBody } from './scroll-body';

@Component({
  imports: [ScrollBody],
  template: `
    <div scrollBody [celebrates]="true">
      <div class="picture"></div>
      <lumora-widget-accordion-item><button type="button"></button></lumora-widget-accordion-item>
    </div>
  `,
  schemas: [CUSTOM_ELEMENTS_SCHEMA],
})
class Page {}

afterEach(() => vi.useRealTimers());

// A third of the picture is 50 pixels: 0 to 50 goes on to 150, 0 to 49 falls back to 0. A start at
// 900 counts as 150, so 101 is only 49 away and returns.
it.each([
  { from: 0, to: 50, rest: 150 },
  { from: 0, to: 49, rest: 0 },
  { from: 150, to: 100, rest: 0 },
  { from: 150, to: 101, rest: 150 },
  { from: 900, to: 101, rest: 150 },
  { from: 0, to: 400, rest: undefined },
  { from: 0, to: 50, isOpen: true, rest: undefined },
])('leaves the picture in sight or not at all: %j', ({ from, to, isOpen = false, rest }) => {
  // Has to precede the touch, because the snap waits on a timer.
  vi.useFakeTimers();
  const fixture = TestBed.createComponent(Page);
  fixture.detectChanges();
  const element = fixture.nativeElement as HTMLElement;
  const body = element.querySelector<HTMLElement>('.celebrates')!;
  // The picture is an empty element, so its height has to be supplied.
  vi.spyOn(element.querySelector('.picture')!, 'clientHeight', 'get').mockReturnValue(150);
  element.querySelector('button')!.setAttribute('aria-expanded', String(isOpen));
  const scroll = vi.spyOn(body, 'scrollTo').mockReturnValue();

  body.scrollTop = from;
  body.dispatchEvent(Object.assign(new Event('touchstart'), { touches: [] }));
  body.scrollTop = to;
  body.dispatchEvent(new Event('touchend'));
  expect(scroll).not.toHaveBeenCalled();
  vi.runAllTimers();
  expect(scroll.mock.calls).toEqual(rest === undefined ? [] : [[{ top: rest }]]);
});
