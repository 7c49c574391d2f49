import { AsyncPipe } from '@angular/common';
import { Component, inject, Input } from '@angular/core';
import { controls } from '#core/controls/controls';
import { AnimationService } from '#core/routing/animation-service';
import { loadTexts } from '../texts';
import { SingleTaps } from './single-taps';

/** The frame of every help page: a title with the way back, the content, and `.page-actions` if there are any. */
@Component({
  selector: 'help-page',
  imports: [AsyncPipe, controls, SingleTaps],
  template: `
    <zorv-page>
      <page-header [title]="title" [backLabel]="(texts$ | async)?.Lbl_Back ?? ''" (back)="goBack()" />
      <main class="page-body" single-taps><ng-content /></main>
      <ng-content select=".page-actions" />
    </zorv-page>
  `,
})
export class HelpPage {
  private readonly animation = inject(AnimationService);
  readonly texts$ = loadTexts('HelpPage');

  @Input({ required: true }) title!: string;

  goBack(): void {
    this.animation.routingService('backward', '', '');
  }
}
