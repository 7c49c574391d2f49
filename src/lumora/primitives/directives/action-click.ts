import {
  type AfterViewChecked,
  Directive,
  ElementRef,
  EventEmitter,
  inject,
  Input,
  Output,
} from '@angular/core';
import { controlAt, isPlaceholder } from '../core/uiux-base';
import { actionEvent, type UiuxActionEvent } from './action-event';

const native = 'a[href], button, input, label, select, summary, textarea';
const focusable = `${native}, [tabindex]:not([tabindex="-1"])`;

const served = new WeakSet<Event>();

/**
 * Reports a tap on any element, once: only the innermost element that takes taps hears of it, so a button in a
 * row does not tap the row. While it takes taps, the element can be reached by keyboard and screen reader.
 */
@Directive({
  selector: '[lumoraUiuxActionClick]',
  host: {
    '[class.crsr-pnt]': '!lumoraUiuxActionClickDisable',
    '(click)': 'report($event)',
    '(keydown.enter)': 'press($event)',
    '(keydown.space)': 'press($event)',
  },
})
export class ActionClick implements AfterViewChecked {
  /** Taps pass on to what is around the element. */
  @Input() lumoraUiuxActionClickDisable?: boolean;
  /** Taps count from the start. Else what is nothing but placeholders stands for nothing yet. */
  @Input() takesEarlyTaps?: boolean;
  @Output() readonly lumoraUiuxActionClick = new EventEmitter<UiuxActionEvent>();

  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  /** The attributes that are this directive's, not the template's. */
  private readonly lent = new Map<string, string>();

  private get takesTaps(): boolean {
    return !this.lumoraUiuxActionClickDisable && !this.isLoading;
  }

  private get isLoading(): boolean {
    const { host } = this;
    return (
      isPlaceholder(controlAt(host)?.state) || (!!host.querySelector('.shimmer') && !host.textContent.trim())
    );
  }

  ngAfterViewChecked(): void {
    const { takesTaps } = this;
    const holdsControls = takesTaps && this.host.querySelector(focusable) !== null;
    const isReachable = this.host.matches(native) || (holdsControls && controlAt(this.host));
    const needsHelp = takesTaps && !isReachable;
    // A button would hide the controls inside it from screen readers.
    this.lend('role', needsHelp ? (holdsControls ? 'group' : 'button') : undefined);
    this.lend('tabindex', needsHelp ? '0' : undefined);
  }

  protected report(event: MouseEvent): void {
    const target = event.target as Element;
    const isOpen = this.takesTaps || (this.takesEarlyTaps && !this.lumoraUiuxActionClickDisable);
    if (!isOpen || served.has(event) || this.belongsToControl(target)) return;
    served.add(event);
    if (target.closest('a')) event.preventDefault();
    this.lumoraUiuxActionClick.emit(actionEvent(event));
  }

  protected press(event: Event): void {
    const target = event.target as HTMLElement;
    if (!this.takesTaps || event.defaultPrevented || target.matches(native)) return;
    event.preventDefault();
    target.click();
  }

  /** A control's own button counts as the control, unless it refuses the tap. */
  private belongsToControl(target: Element): boolean {
    const control = target.closest(`${native}, [data-gesture]`);
    if (!control || control.contains(this.host)) return false;
    return !controlAt(this.host) || control.matches('[aria-disabled="true"]');
  }

  private lend(name: string, value: string | undefined): void {
    const present = this.host.getAttribute(name) ?? undefined;
    if (present === value || (present && present !== this.lent.get(name))) return;
    if (value) this.lent.set(name, value);
    if (value) this.host.setAttribute(name, value);
    else this.host.removeAttribute(name);
  }
}
