/** The steps of a drag. They take the gesture for themselves: no scrolling, no focus and no mouse after a finger. */
import { Directive, EventEmitter, Output } from '@angular/core';
import { actionEvent, type UiuxActionEvent } from './action-event';

abstract class Gesture {
  /**
   * Cancelling a `touchstart` keeps the browser from sending mouse events for the same finger,
   * which would report the step twice. A touch event can no longer be cancelled once scrolling is
   * under way, so that is checked first.
   */
  protected report(step: EventEmitter<UiuxActionEvent>, event: MouseEvent | TouchEvent): void {
    if (event.cancelable) event.preventDefault();
    step.emit(actionEvent(event));
  }
}

/**
 * `ActionClick` looks for `data-gesture`: a tap in here is not reported by a plain element around
 * it.
 */
@Directive({
  selector: '[lumoraUiuxActionStart]',
  host: {
    'data-gesture': '',
    '(mousedown)': 'report(lumoraUiuxActionStart, $event)',
    '(touchstart)': 'report(lumoraUiuxActionStart, $event)',
  },
})
export class ActionStart extends Gesture {
  @Output() readonly lumoraUiuxActionStart = new EventEmitter<UiuxActionEvent>();
}

/**
 * A mouse reports moves over the element even with no button down.
 */
@Directive({
  selector: '[lumoraUiuxActionMove]',
  host: {
    '(mousemove)': 'report(lumoraUiuxActionMove, $event)',
    '(touchmove)': 'report(lumoraUiuxActionMove, $event)',
  },
})
export class ActionMove extends Gesture {
  @Output() readonly lumoraUiuxActionMove = new EventEmitter<UiuxActionEvent>();
}

@Directive({
  selector: '[lumoraUiuxActionEnd]',
  host: {
    '(mouseup)': 'report(lumoraUiuxActionEnd, $event)',
    '(touchend)': 'report(lumoraUiuxActionEnd, $event)',
  },
})
export class ActionEnd extends Gesture {
  @Output() readonly lumoraUiuxActionEnd = new EventEmitter<UiuxActionEvent>();
}

/**
 * Touch has no such event. `mouseleave` cannot be cancelled, so it is only passed on.
 */
@Directive({
  selector: '[lumoraUiuxActionLeave]',
  host: { '(mouseleave)': 'report(lumoraUiuxActionLeave, $event)' },
})
export class ActionLeave extends Gesture {
  @Output() readonly lumoraUiuxActionLeave = new EventEmitter<UiuxActionEvent>();
}

/**
 * A component imports all four by one name.
 */
export const gestures = [ActionStart, ActionMove, ActionEnd, ActionLeave] as const;
