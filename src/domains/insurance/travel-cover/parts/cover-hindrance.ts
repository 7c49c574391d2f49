/*
 * Shows the title, text and button that `hindrances` names for `kind`, once the texts have loaded.
 * The button passes the home route to `TravelCoverExit`, which ignores it for a customer whom a
 * deep link has brought.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject, Input } from '@angular/core';
import { controls } from '#core/controls/controls';
import { home } from '#core/routing/home';
import { TravelCoverExit } from '../exit';
import { type Hindrance, hindrances } from '../hindrance';
import { loadTexts } from '../texts';

/** Says why the customer can't buy now. All that is left to him is to leave. */
@Component({
  selector: 'cover-hindrance',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      @let panel = hindrances[kind];
      <main class="page-body">
        <result-message [hasFailed]="true" [title]="texts[panel.title]" [text]="texts[panel.text]" />
        <zorv-button [text]="texts[panel.button]" (onTapEmitter)="exit.leave(home)" />
      </main>
    }
  `,
})
export class CoverHindrance {
  protected readonly texts$ = loadTexts('da900');
  /**
   * Templates reach members of the class, not imports, so the constant is held here, as `home` is.
   */
  protected readonly hindrances = hindrances;
  protected readonly home = home;
  protected readonly exit = inject(TravelCoverExit);
  @Input({ required: true }) kind!: Hindrance;
}
