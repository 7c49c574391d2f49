import { Component, ElementRef, EventEmitter, Input, Output, signal, ViewChild } from '@angular/core';
import { CloseButton } from '../../../primitives/core/close-button';
import { basics } from '../../core/basics';
import { LumoraWidgetBase } from '../../core/widget-base';

/** Pixels by which the arrow keeps clear of the round corners. */
const CORNER = 18;

/** A bubble that a widget opens under one of its elements. It only asks to be closed: its host clears `showAlertBox`. */
@Component({
  selector: 'lumora-widget-basic-tooltip-template-001',
  imports: [basics, CloseButton],
  host: {
    '(click)': 'messageClicked($event)',
    '(keydown.escape)': 'closeEvent($event)',
    '(window:resize)': 'pointAtParent()',
  },
  template: `
    @if (showAlertBox) {
      <div [class]="layoutCssClass" [lumoraAria]="a11yAria">
        <div #box class="box" [class]="boxCssClass">
          <div
            class="lumora-alert-upArrow"
            [class]="arrowCssClass"
            [style.left.px]="posLeft()"
            [lumoraAria]="ariaOf('arrowAria')"
          ></div>
          <div class="lv-fill" role="status">
            <lumora-uiux-label [class]="hook('lbl1')" [contentValue]="content" [enableHtml]="enableHtml" />
          </div>
          <button
            type="button"
            class="lumora-alert-cross-div"
            [class]="classes(hook('div1'), crossCssClass)"
            [lumoraClose]="ariaOf('closeBtnAria')"
            [attr.role]="ariaOf('closeBtnAria')?.role"
            [attr.tabindex]="ariaOf('closeBtnAria')?.tabindex"
            (click)="closeEvent($event)"
          ></button>
        </div>
      </div>
    }
  `,
  styles: `
    .box {
      position: relative;
      display: flex;
      align-items: start;
      margin-top: var(--space-3);
      border-radius: var(--radius-m);
      background: var(--brand-soft);
      color: var(--brand);
      font-size: var(--text-s);
    }

    .lv-fill {
      padding: var(--space-3) 0 var(--space-3) var(--space-4);
    }

    .lumora-alert-upArrow {
      position: absolute;
      bottom: 100%;
      left: var(--space-5);
      width: var(--space-4);
      height: var(--space-2);
      background: inherit;
      clip-path: polygon(50% 0, 100% 100%, 0 100%);
      translate: -50% 1px;
    }
  `,
})
export class Tooltip001 extends LumoraWidgetBase<'closeAlertBox' | 'toolTipEvent'> {
  /** The message, which may be markup. */
  @Input() content?: string;
  @Input() enableHtml?: boolean;
  /** It is open. */
  @Input() showAlertBox?: boolean;
  /** Further classes of its pieces. */
  @Input() layoutCssClass?: string;
  @Input() boxCssClass?: string;
  @Input() arrowCssClass?: string;
  @Input() crossCssClass?: string;
  /** The arrow points at the middle of this element. */
  @Input() parentElement?: Element | ElementRef<Element>;
  @Output() readonly closeAlertBox = new EventEmitter<Event>();
  /** The message was tapped. */
  @Output() readonly toolTipEvent = new EventEmitter<Event>();

  protected override readonly hookKey = 'tooltip-template-001';
  /** Pixels from the box's left edge to the arrow. */
  protected readonly posLeft = signal<number | undefined>(undefined);

  @ViewChild('box') private readonly box?: ElementRef<HTMLElement>;

  override lvAfterViewChecked(): void {
    this.pointAtParent();
  }

  /** The element has moved, too, when the phone is turned. */
  protected pointAtParent(): void {
    const { parentElement, box } = this;
    if (!parentElement || !box) return;
    const target = parentElement instanceof ElementRef ? parentElement.nativeElement : parentElement;
    const { left, width } = target.getBoundingClientRect();
    const bubble = box.nativeElement.getBoundingClientRect();
    const middle = left + width / 2 - bubble.left;
    this.posLeft.set(Math.round(Math.max(CORNER, Math.min(middle, bubble.width - CORNER))));
  }

  protected closeEvent(event: Event): void {
    event.stopPropagation();
    // Placed by a page, it has no host that would close it.
    if (!this.closeAlertBox.observed) this.showAlertBox = false;
    this.closeAlertBox.emit(event);
    this.report('closeAlertBox', event);
  }

  protected messageClicked(event: Event): void {
    // What it lies in may take taps of its own. It leaves links alone, and whoever opens outside ones hears of them.
    if (!(event.target as Element).closest('a[href]')) event.stopPropagation();
    this.toolTipEvent.emit(event);
    this.report('toolTipEvent', event);
  }
}
