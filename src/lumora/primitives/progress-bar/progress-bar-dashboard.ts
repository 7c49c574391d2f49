import { Component, EventEmitter, Input, Output } from '@angular/core';
import type { Aria } from '../core/aria';
import type { Percent } from '../core/percent';
import { LumoraUiuxBase } from '../core/uiux-base';
import { ActionClick } from '../directives/action-click';
import type { UiuxActionEvent } from '../directives/action-event';
import { Icon } from '../icon/icon';
import { Label } from '../label/label';
import { ProgressBar } from './progress-bar';

/** A progress bar with an icon after it and small print under it. */
@Component({
  selector: 'lumora-uiux-v2-progress-bar-dashboard',
  imports: [ActionClick, Icon, Label, ProgressBar],
  template: `
    <div>
      <lumora-uiux-v2-progress-bar
        [progessPercent]="progessPercent"
        [variation]="variation"
        [state]="state"
        [progressBarAria]="aria"
      />
      @if (iconSrc) {
        <lumora-uiux-v2-image-loader-component
          [src]="iconSrc"
          [color]="iconSrcColorVariation ?? 'tap'"
          [variation]="iconSize ?? 'small'"
          [state]="state"
          [svgAria]="aria?.iconSrc"
          [isTouchTargetSupport]="true"
          [lumoraUiuxActionClickDisable]="!iconClicked.observed"
          (lumoraUiuxActionClick)="iconClicked.emit($event)"
        />
      }
    </div>
    @for (text of disClaimerMsg; track $index) {
      <lumora-uiux-v2-label
        [class]="'lvq-attr-prgbar-dsh-lbl8-' + $index"
        [contentValue]="text"
        [variation]="disClaimerMsgVariation?.[$index] ?? 'small-neutral'"
        [state]="state"
        [labelAria]="aria?.disClaimer"
      />
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-1);
    }

    div {
      display: flex;
      align-items: center;
      gap: var(--space-3);
    }

    lumora-uiux-v2-progress-bar {
      flex: 1;
    }
  `,
})
export class ProgressBarDashboard extends LumoraUiuxBase {
  /** The filled share. */
  @Input() progessPercent?: Percent;
  /** The icon, its colour and its size. */
  @Input() iconSrc?: string;
  @Input() iconSrcColorVariation?: string;
  @Input() iconSize?: string;
  /** The lines of small print, and the look of each. */
  @Input() disClaimerMsg?: readonly string[];
  @Input() disClaimerMsgVariation?: readonly string[];
  /** Names the bar, and has the records of the icon and the small print. */
  @Input('prgBarDshAria') override aria?: Aria & { readonly iconSrc?: Aria; readonly disClaimer?: Aria };
  @Output() readonly iconClicked = new EventEmitter<UiuxActionEvent>();
}
