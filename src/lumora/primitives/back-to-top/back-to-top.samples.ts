/*
 * A sample page that starts scrolled down, so the button shows at once; a press sets `isDown` to
 * false and the button fades, as it would at the top.
 */
import { Component } from '@angular/core';
import { samplesOf } from '../../samples/sample';
import { BackToTop } from './back-to-top';

@Component({
  selector: 'sample-long-page',
  imports: [BackToTop],
  template: `
    <lumora-uiux-back-to-top
      btnText="Back to top"
      btnPos="bottom"
      [showBttBtn]="isDown"
      (bttBtnClick)="isDown = false"
    />
  `,
  styles: ':host { display: block; height: 4rem; }',
})
export class LongPage {
  isDown = true;
}

export const buttons = samplesOf(LongPage, { 'At the bottom': {} });
