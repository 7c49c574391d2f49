/*
 * Shows the link standing alone with an address, and inline in a sentence where a tap takes the
 * address's place.
 */
import { Component } from '@angular/core';
import { samplesOf } from '../../samples/sample';
import { ActionClick } from '../directives/action-click';
import { Link } from './link';

@Component({
  selector: 'sample-links',
  imports: [ActionClick, Link],
  template: `
    <lumora-uiux-link href="#fees" variation="base-strong">Fees and charges</lumora-uiux-link>
    <p class="lumora-mt-4">
      Please read the
      <lumora-uiux-link display="inline" textDecoration="underline" (lumoraUiuxActionClick)="read = true">
        terms of use
      </lumora-uiux-link>
      {{ read ? 'again.' : 'first.' }}
    </p>
  `,
})
export class Links {
  /**
   * Starts the sentence's ending at "first."; a tap makes it "again." for good.
   */
  read = false;
}

/**
 * No inputs are needed, as the template sets both links up.
 */
export const links = samplesOf(Links, { 'With an address, and with a tap': {} });
