/*
 * Checks that a broadcast tooltip is kept until its widget is placed, and then handed over a
 * single time. `ask` is replaced by a mock, so only the handover is tested, not the showing.
 */
import { TestBed } from '@angular/core/testing';
import { expect, it, vi } from 'vitest';
import { EventRunner } from '../engine/event-runner';
import type { PlacedWidget } from '../engine/placed-widget';
import { Tooltips } from './tooltips';

it("shows what is broadcast at another widget's anchor once, as soon as that widget is there", () => {
  TestBed.configureTestingModule({ providers: [Tooltips, { provide: EventRunner, useValue: {} }] });
  const tooltips = TestBed.inject(Tooltips);
  const ask = vi.spyOn(tooltips, 'ask').mockReturnValue();
  const broadcast = () =>
    tooltips.broadcast({
      containerId: 'accounts',
      basicWidgetId: 'row',
      parentElementId: 'valueTooltip',
      content: 'New',
    });
  // The id decides the match: `accounts` and `row` are the broadcast's container and widget, while
  // the `cards` row shares only the latter.
  const placed = (id: string) => ({ element: { id }, onDestroy: vi.fn() }) as unknown as PlacedWidget;

  broadcast();
  tooltips.place(placed('home-1--cards--row-0'));
  expect(ask).not.toHaveBeenCalled();
  const row = placed('home-1--accounts--row-0');
  tooltips.place(row);
  // An equal broadcast after the handover must not lead to a second call.
  broadcast();
  expect(ask.mock.calls).toEqual([[row, { valueTooltip: { showTooltip: true, content: 'New' } }]]);
});
