/*
 * Shows a short message with a button that leads back, and gives its host element the theme
 * classes of the customer's segment. The texts come as a stream, and until they arrive the host
 * stays empty.
 */
import { AsyncPipe, Location } from '@angular/common';
import { Component, inject } from '@angular/core';
import { controls } from '#core/controls/controls';
import { CommonService } from '#core/market/common-service';
import { ContentService } from '#core/texts/content-service';
import { AppStore } from '#core/stores/app-store';
import { loadPopupTexts } from './sheets/texts';

/** The place for a design-system page. A page that can't be had leaves the customer a word and the way back. */
@Component({
  selector: 'app-lumora-page',
  imports: [AsyncPipe, controls],
  host: { '[class]': 'theme', '(click)': 'unfocusKeyboard($event)' },
  template: `
    @if (texts$ | async; as texts) {
      <p role="status">{{ texts.Txt_NoPage }}</p>
      <zorv-button [text]="texts.Btn_Back" (onTapEmitter)="location.back()" />
    }
  `,
  styles: `
    :host {
      display: grid;
      align-content: center;
      gap: var(--space-5);
      min-height: 100dvh;
      padding: var(--space-5);
      text-align: center;
    }
  `,
})
export class LumoraPage {
  private readonly common = inject(CommonService);
  private readonly store = inject(AppStore);
  /**
   * The template calls back() on it, so it can't be private. It is Angular's Location, not the
   * window's.
   */
  readonly location = inject(Location);
  readonly texts$ = loadPopupTexts(inject(ContentService));

  get theme(): string {
    // The host binding reads this at each check of the view, so the classes follow a profile that
    // changes. Without a profile the segment passed in is undefined.
    const segment = this.common.getCustomerSegment(this.store.getCustomerProfile()?.customerSegment);
    return `lumora-app-container bs4-wrapper lumora-theme-${this.common.getSegmentationTheme(segment)}`;
  }

  /** A tap beside the field puts the phone's keyboard away. */
  unfocusKeyboard({ target }: Event): void {
    const { activeElement } = document;
    // A tap on the focused field itself must leave the focus there, or the keyboard would close
    // under the customer's finger.
    if (activeElement !== target && activeElement instanceof HTMLElement) activeElement.blur();
  }
}
