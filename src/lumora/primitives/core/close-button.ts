/*
 * Draws the icon of a button and names the button for screen readers: the label in the given
 * record wins, and without one the icon decides between the texts for back and close.
 */
import { Component, inject, Input } from '@angular/core';
import { EngineTexts } from '../../texts';
import { Icon } from '../icon/icon';
import type { Aria } from './aria';

/** The cross of whatever lies over a page, or another sign in its place. */
@Component({
  selector: 'button[lumoraClose]',
  imports: [Icon],
  host: {
    class: 'icon-button',
    '[attr.aria-label]': 'lumoraClose?.ariaLabel || (leadsBack ? texts().Lbl_Back : texts().Lbl_Close)',
  },
  template: `<lumora-uiux-v2-image-loader-component
    [src]="icon || 'c-close'"
    [variation]="size || 'small'"
    [color]="color"
  />`,
  styles: ':host { flex: none; }',
})
export class CloseButton {
  protected readonly texts = inject(EngineTexts).current;

  /** Names the button. */
  @Input({ required: true }) lumoraClose?: Aria;
  @Input() icon?: string;
  @Input() size?: string;
  @Input() color?: string;

  protected get leadsBack(): boolean {
    // Any name that holds "back" or "left" counts, so "c-left-arrow" reads as back; without an
    // icon the cross shows and the text is that for close.
    return /back|left/.test(this.icon ?? '');
  }
}
