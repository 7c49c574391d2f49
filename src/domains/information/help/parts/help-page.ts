import { Component, Input } from '@angular/core';
import { controls } from '#core/controls/controls';
import { SingleTaps } from './single-taps';

/** The frame of every help page: a title with the way back, the content, and `.page-actions` if there are any. */
@Component({
  selector: 'help-page',
  imports: [controls, SingleTaps],
  template: `
    <zorv-page>
      <page-header [title]="title" />
      <main class="page-body" single-taps><ng-content /></main>
      <ng-content select=".page-actions" />
    </zorv-page>
  `,
})
export class HelpPage {
  @Input({ required: true }) title!: string;
}
