import { Component, EventEmitter, Input, Output } from '@angular/core';
import type { Aria } from '../core/aria';
import { CloseButton } from '../core/close-button';
import { LumoraUiuxBase } from '../core/uiux-base';
import { type Tone, toneOf, vocabulary } from '../core/variations';

export interface TooltipAria extends Aria {
  readonly content?: Aria;
  readonly closeIcon?: Aria;
}

const isPromotion = vocabulary({ promotion: true });

/** A bubble that points at something. It stands in the flow, or `posTop` pixels down in the element around it. */
@Component({
  selector: 'lumora-uiux-v2-tooltip, lumora-uiux-tooltip',
  imports: [CloseButton],
  host: {
    '[hidden]': '!showTooltip',
    '[class.floats]': 'posTop !== undefined',
    '[class.above]': 'position === "top"',
    '[style.top.px]': 'posTop',
    '[style.width.%]': 'tooltipWidth',
    '[style.z-index]': 'zIndex',
    '[style.background]': 'tone?.ground',
    '[style.color]': 'tone?.ink',
    '[style.--notch.px]': 'posLeft',
    // What it lies in may take taps of its own.
    '(click)': '$event.stopPropagation()',
    '(keydown.escape)': 'close($event)',
  },
  template: `
    <div [attr.role]="aria?.content?.role === 'alert' ? 'alert' : 'status'">
      <p>{{ content }}</p>
      @if (linkText) {
        <button type="button" class="link" (click)="linkClicked.emit()">{{ linkText }}</button>
      }
    </div>
    @if (withCross) {
      <button
        type="button"
        [lumoraClose]="aria?.closeIcon"
        [color]="closeIconColor"
        (click)="close($event)"
      ></button>
    }
  `,
  styles: `
    :host {
      position: relative;
      display: flex;
      align-items: flex-start;
      margin-block: var(--space-2);
      border-radius: var(--radius-m);
      background: var(--brand);
      color: var(--on-action);
      box-shadow: var(--shadow-card);
      font-size: var(--text-s);
      text-align: start;
    }

    :host(.floats) {
      position: absolute;
      z-index: 2;
      inset-inline: 0;
    }

    :host(.floats.above) {
      translate: 0 calc(-100% - 2 * var(--space-2));
    }

    :host::before {
      content: '';
      position: absolute;
      top: -0.3rem;
      left: clamp(var(--space-4), var(--notch, var(--space-5)), 100% - var(--space-4));
      width: 0.75rem;
      height: 0.75rem;
      background: inherit;
      transform: translateX(-50%) rotate(45deg);
    }

    :host(.above)::before {
      top: auto;
      bottom: -0.3rem;
    }

    div {
      flex: 1;
      padding: var(--space-3) var(--space-4);
    }

    .link {
      min-height: var(--icon-l);
      color: inherit;
      font-weight: 600;
      text-decoration: underline;
    }

    :focus-visible {
      outline-color: currentcolor;
      outline-offset: -3px;
    }
  `,
})
export class Tooltip extends LumoraUiuxBase {
  /** What it says. */
  @Input() content?: string;
  /** A link below the text. */
  @Input() linkText?: string;
  /** It is open. Can be bound both ways. */
  @Input() showTooltip?: boolean = true;
  /** "top": it lies above what it points at. */
  @Input() position?: 'top' | 'bottom';
  /** Pixels from the top of the positioned element around it to what it points at. */
  @Input() posTop?: number;
  /** Pixels from its left edge to its arrow. */
  @Input() posLeft?: number;
  /** Per cent of the element around it. */
  @Input() tooltipWidth?: number;
  /** Its layer. */
  @Input() zIndex?: number;
  /** The customer can close it; the second generation has the cross by itself. */
  @Input() withCross?: boolean = this.host.localName !== 'lumora-uiux-tooltip';
  /** Colour of the cross. */
  @Input() closeIconColor?: string;
  /** Names the cross; the role "alert" of `content` has the text spoken at once. */
  @Input('tooltipAria') override aria?: TooltipAria;
  @Output() readonly showTooltipChange = new EventEmitter<boolean>();
  @Output() readonly closeTooltip = new EventEmitter<void>();
  @Output() readonly linkClicked = new EventEmitter<void>();

  protected get tone(): Tone | undefined {
    return toneOf(isPromotion(this.look) ? 'tap' : this.look);
  }

  protected close(event: Event): void {
    event.stopPropagation();
    this.showTooltip = false;
    this.showTooltipChange.emit(false);
    this.closeTooltip.emit();
  }
}
