import { inject } from '@angular/core';
import { LoggerService } from '#core/analytics/loggers';
import { SessionExtService } from '#core/session/session-ext-service';

/** A finger never holds quite still: so many pixels are a tap all the same. */
const stillness = 10;

/**
 * What screens that follow touches by themselves share. A tap on a button or on `r47ActionClick` needs none of it,
 * and nothing needs to be kept above the phone's keyboard by hand.
 */
export abstract class BaseScreen {
  protected readonly sessionExtService = inject(SessionExtService);
  protected readonly logger = inject(LoggerService);
  private start?: Touch;

  /** For `touchstart`. */
  readonly touchStartReader = ({ changedTouches }: TouchEvent): void => {
    this.start = changedTouches[0];
  };
  /** Screens use either spelling. */
  readonly TouchStartReader = this.touchStartReader;

  /** Whether what ends here was a tap and not a scroll. A click always is one. */
  readonly checkBeforeClickEvent = (event: Event): boolean => {
    const end = 'changedTouches' in event ? (event as TouchEvent).changedTouches[0] : undefined;
    if (!end || !this.start) return true;
    return Math.hypot(end.clientX - this.start.clientX, end.clientY - this.start.clientY) <= stillness;
  };
  readonly checkTouchEnd = this.checkBeforeClickEvent;

  moveCursor(box: HTMLInputElement, place = box.value.length): void {
    box.setSelectionRange(place, place);
  }

  moveCursorToEnd(box: HTMLInputElement): void {
    this.moveCursor(box);
  }
}
