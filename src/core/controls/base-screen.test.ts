import { TestBed } from '@angular/core/testing';
import { expect, it } from 'vitest';
import { BaseScreen } from './base-screen';

class Screen extends BaseScreen {}

const touch = (type: string, clientX: number, clientY: number) =>
  Object.assign(new Event(type), { changedTouches: [{ clientX, clientY }] }) as unknown as TouchEvent;

it.each([
  { end: touch('touchend', 103, 204), isTap: true },
  { end: touch('touchend', 100, 260), isTap: false },
  { end: touch('touchend', 40, 200), isTap: false },
  { end: new MouseEvent('click'), isTap: true },
])('tells a tap from a scroll', ({ end, isTap }) => {
  const screen = TestBed.runInInjectionContext(() => new Screen());
  screen.touchStartReader(touch('touchstart', 100, 200));
  expect(screen.checkBeforeClickEvent(end)).toBe(isTap);
});
