/*
 * Draws a partner's image, or an icon by category (a plane for airlines, a star otherwise) when
 * there is no image or it fails to load.
 */
import { Component, Input } from '@angular/core';
import { controls } from '#core/controls/controls';
import type { Partner } from '../partners';

/** The partner's own sign, or a drawing where it doesn't come. */
@Component({
  selector: 'partner-logo',
  imports: [controls],
  template: `
    @if (hasFailed || !partner.image.imageUrl) {
      <line-icon class="round" [name]="partner.category === 'airline' ? 'plane' : 'star'" />
    } @else {
      <img [src]="partner.image.imageUrl" alt="" (error)="hasFailed = true" />
    }
  `,
  styles: `
    :host {
      display: flex;
      flex: none;
    }

    img {
      width: 2.5rem;
      height: 2.5rem;
    }
  `,
})
export class PartnerLogo {
  @Input({ required: true }) partner!: Partner;
  /**
   * Set by the image's error event, which takes the broken image out and puts the icon in its
   * place.
   */
  protected hasFailed = false;
}
