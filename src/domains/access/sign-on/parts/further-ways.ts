/*
 * Draws a section of list rows that lead to the settings, the help and, if something is open
 * there, the security features. Rows that the host page puts between the tags stand above them, as
 * the landing does with its messages. Nothing shows until the texts are loaded.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { map } from 'rxjs';
import { controls } from '#core/controls/controls';
import { AnimationService } from '#core/routing/animation-service';
import { SecurityFeatures } from '#domains/access/security/public';
import { loadTexts } from '../later-texts';

/** What leads on from the first page of a customer besides his money. More rows may stand above. */
@Component({
  selector: 'further-ways',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <card-section [title]="texts.Hdr_More">
        <ng-content />
        <button type="button" list-row icon="settings" (click)="open('postlogin/menu/settings100')">
          {{ texts.Btn_Settings }}
        </button>
        <button type="button" list-row icon="help" (click)="open('help')">{{ texts.Btn_Help }}</button>
        @if (hasMoreToSetUp$ | async) {
          <button type="button" list-row icon="shield" (click)="open('auth/FeatureList')">
            {{ texts.Btn_SecurityFeatures }}
          </button>
        }
      </card-section>
    }
  `,
})
export class FurtherWays {
  private readonly animation = inject(AnimationService);

  readonly texts$ = loadTexts('landing');
  /**
   * The pipe on this sits inside the block that waits for the texts, so it is subscribed to only
   * after them. Until an answer comes, and for an empty `open` list, the row stays away.
   */
  readonly hasMoreToSetUp$ = inject(SecurityFeatures)
    .look()
    .pipe(map(({ open }) => open.length > 0));

  open(target: string): void {
    this.animation.routingService('forward', '', target);
  }
}
