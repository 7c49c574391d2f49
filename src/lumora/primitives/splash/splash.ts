import { Component, EventEmitter, Input, Output } from '@angular/core';
import type { Aria } from '../core/aria';
import { LumoraUiuxBase } from '../core/uiux-base';

/** Fills the element around it while the customer waits. */
@Component({
  selector: 'lumora-uiux-v2-splash, lumora-uiux-splash',
  host: {
    class: 'lvq-spl-common lvq-attr-sph',
    role: 'status',
    '[class.final]': 'canChangeState',
    '[attr.aria-label]': 'aria?.ariaLabel || null',
    '(animationend)': 'animationDone.emit($event)',
  },
  template: `
    @if (showLoader) {
      <span class="spinner"></span>
    }
    @if (textInput) {
      <p class="lv-spl-lbl">{{ textInput }}</p>
    }
  `,
  styles: `
    :host {
      display: grid;
      place-content: center;
      justify-items: center;
      gap: var(--space-5);
      height: 100%;
      padding: var(--space-7) var(--space-5);
      background: linear-gradient(var(--brand-soft), var(--paper));
      text-align: center;
    }

    :host(.final) {
      animation: lift var(--calm) var(--ease) forwards;
    }

    .spinner {
      width: var(--icon-l);
      height: var(--icon-l);
      color: var(--action);
    }

    p {
      font-size: var(--text-l);
      line-height: var(--leading-tight);
    }

    @keyframes lift {
      to {
        opacity: 0;
      }
    }
  `,
})
export class Splash extends LumoraUiuxBase {
  /** What it says. */
  @Input() textInput?: string;
  /** It shows that something is on its way. */
  @Input() showLoader?: boolean;
  /** The wait is over: it fades away. */
  @Input() canChangeState?: boolean;
  /** Names it. */
  @Input('splashAria') override aria?: Aria;
  /** It has faded away. */
  @Output() readonly animationDone = new EventEmitter<AnimationEvent>();
}
