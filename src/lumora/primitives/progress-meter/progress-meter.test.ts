/*
 * Checks with a fake clock that timed steps are marked done on time and that a failed one stays
 * failed.
 */
import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { expect, it, onTestFinished, vi } from 'vitest';
import { ProgressMeter } from './progress-meter';

it('ticks the steps of a wait off as their times pass, but never one that has failed', () => {
  // The clock must be faked before the first render, which starts the list's timer.
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const meter = TestBed.configureTestingModule({ providers: [provideRouter([])] }).createComponent(
    ProgressMeter,
  );
  meter.componentRef.setInput('timerData', [{ displayTime: 1, error: true }, { displayTime: 3 }]);
  meter.detectChanges();
  const marksAfter = (milliseconds: number) => {
    vi.advanceTimersByTime(milliseconds);
    meter.detectChanges();
    const marks = (meter.nativeElement as HTMLElement).querySelectorAll('[role="img"]');
    return [...marks].map((mark) => mark.getAttribute('aria-label'));
  };
  // At two seconds the second step is still waiting, and its icon has no label to find. At three
  // it reads as done.
  expect(marksAfter(2000)).toEqual(['Failed']);
  expect(marksAfter(1000)).toEqual(['Failed', 'Done']);
});
