import { inject } from '@angular/core';
import { LoggerService } from '#core/analytics/loggers';
import { CommonService } from '#core/market/common-service';
import { SessionExtService } from '#core/session/session-ext-service';
import { Keyboard } from './keyboard';

/** A finger never holds quite still: so many pixels are a tap all the same. */
const stillness = 10;

/**
 * What screens that follow touches by themselves share. A tap on a button or on `r47ActionClick` needs none of it,
 * and a page keeps above the phone's keyboard by itself: the operations for that serve screens that lift earlier.
 */
export abstract class BaseScreen {
  protected readonly sessionExtService = inject(SessionExtService);
  protected readonly logger = inject(LoggerService);
  private readonly phoneKeyboard = inject(Keyboard);
  protected readonly commonService = inject(CommonService);
  private start?: Touch;

  /** Pixels. */
  keyboardHeight = 0;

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

  /** The screen makes room for the keyboard, not the phone. Only iPhones would. */
  setupKeyboard(platform: string): void {
    this.commonService.hearKeyboard();
    if (platform === 'ios') this.commonService.keyboardAction(false);
  }

  /** The screen's own button stands where the bar would. */
  setKeyboardAccessoryBar(): void {
    this.commonService.setAccessoryBar(false);
  }

  /** Takes the last known height of the keyboard for the field in focus. */
  setKeyboardHeightByType(): void {
    this.keyboardHeight = this.phoneKeyboard.height;
  }

  updateKeyboardStore(height: number): void {
    this.keyboardHeight = this.phoneKeyboard.height = height;
  }

  /** Lifts the screen's buttons above the keyboard for a field, given itself or by its id. */
  btnTransUp(field: Element | string | null = document.activeElement): void {
    this.phoneKeyboard.lift(typeof field === 'string' ? document.getElementById(field) : field);
  }

  btnTransDown(): void {
    this.phoneKeyboard.lower();
  }
}
