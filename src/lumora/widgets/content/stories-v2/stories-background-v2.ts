import { Component, EventEmitter, Input, Output } from '@angular/core';
import { colourOf } from '../../../primitives/core/variations';
import { pictureAddress } from '../../../primitives/image/address';
import { LumoraWidgetBase } from '../../core/widget-base';
import type { Story, Turn } from './story';

/**
 * A story's picture, shaded where the words stand. The variation names the colour behind it; the layout "contain"
 * shows it whole. Its two sides are for the finger only: the viewer has buttons that do the same.
 */
@Component({
  selector: 'lumora-widget-basic-v2-stories-background',
  host: { '[style.background]': 'colourOf(variation)' },
  template: `
    @if (story?.imgSrc; as picture) {
      <img alt="" [src]="pictureAddress(picture)" />
    }
    <div class="sides" aria-hidden="true">
      <button type="button" tabindex="-1" class="back" (click)="storyBckEventFromStories.emit(-1)"></button>
      <button type="button" tabindex="-1" class="on" (click)="storyBckEventFromStories.emit(1)"></button>
    </div>
  `,
  styles: `
    :host {
      position: relative;
      min-height: 16rem;
      background: var(--brand);
    }

    img,
    .sides {
      position: absolute;
      inset: 0;
      width: 100%;
      height: 100%;
      object-fit: cover;
    }

    :host([data-layout*='contain']) img {
      object-fit: contain;
    }

    .sides {
      display: grid;
      grid-template-columns: 1fr 2fr;
      background: linear-gradient(var(--veil), transparent 20% 40%, var(--veil) 60%, var(--ink));
    }

    button {
      opacity: 0;
    }
  `,
})
export class StoriesBackgroundV2 extends LumoraWidgetBase<never> {
  /** The story whose picture it is. */
  @Input() story?: Story;
  /** The customer has tapped one of its sides. */
  @Output() readonly storyBckEventFromStories = new EventEmitter<Turn>();

  protected readonly colourOf = colourOf;
  protected readonly pictureAddress = pictureAddress;
}
