/*
 * Shows the customer's security features as a list, each with its state, and leads to the page
 * where one is set up or changed. Texts come first and states after them, both through async
 * pipes, so the list waits until both have arrived. A feature that is neither set up nor open gets
 * no row, and the button for setting up shows only while something is open. Taps end in the
 * animation service, which is told this screen's path as the place that is left.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { controls } from '#core/controls/controls';
import { AnimationService } from '#core/platform/animation-service';
import { BackHeader } from '../parts/back-header';
import { FeatureIcon } from '../parts/feature-icon';
import { type Feature, features, SecurityFeatures } from '../security-features';
import { SignOnWays } from '../sign-on-ways';
import { loadTexts } from '../texts';

const path = 'postlogin/menu/settings100';

/**
 * Typed over Feature, so a feature added to that type does not compile until it has a target here.
 * The push row is disabled once push is set up, so its target is reached only before that.
 */
const targets: Readonly<Record<Feature, string>> = {
  biometrics: 'auth/TouchIDSettings',
  push: 'auth/PNSettings_050?screenName=settings_PN',
  softToken: 'auth/DigipassSettings200',
};

/** The settings menu. */
@Component({
  selector: 'security-settings',
  imports: [AsyncPipe, controls, BackHeader, FeatureIcon],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <back-header [title]="texts.Hdr_Settings" [backLabel]="texts.Lbl_Back" (back)="goHome()" />
        @if (states$ | async; as states) {
          <main class="page-body">
            <ul class="card">
              @for (feature of features; track feature) {
                @let isSetUp = states.setUp.includes(feature);
                @if (isSetUp || states.open.includes(feature)) {
                  @let icon = feature === 'biometrics' ? biometrics : feature;
                  <li>
                    <button
                      type="button"
                      [disabled]="feature === 'push' && isSetUp"
                      (click)="open(targets[feature])"
                    >
                      <feature-icon [icon]="icon" />
                      <span>{{ texts.features[icon] }}</span>
                      <small>{{ isSetUp ? texts.Lbl_On : texts.Lbl_Off }}</small>
                    </button>
                  </li>
                }
              }
            </ul>
            @if (states.open.length) {
              <zorv-button [text]="texts.Btn_SetUp" (onTapEmitter)="open('auth/FeatureList')" />
            }
          </main>
        }
      </zorv-page>
    }
  `,
  styles: `
    .card {
      padding-block: 0;
    }

    li + li {
      border-top: var(--hairline) solid var(--line);
    }

    li > button {
      display: flex;
      align-items: center;
      gap: var(--space-4);
      width: 100%;
      padding: var(--space-3) 0;
      border: 0;
      background: none;
      text-align: start;
      cursor: pointer;
    }

    li > button:disabled {
      color: inherit;
      cursor: default;
    }

    span {
      flex: 1;
    }

    small {
      color: var(--ink-soft);
      font-size: inherit;
    }
  `,
})
export class Settings {
  private readonly animation = inject(AnimationService);
  readonly texts$ = loadTexts('Settings100');
  readonly states$ = inject(SecurityFeatures).look();
  /**
   * Takes the place of the word "biometrics" in that row and picks both the icon and the text, so
   * `texts.features` needs an entry for each value it can have.
   */
  readonly biometrics = inject(SignOnWays).biometrics;
  readonly features = features;
  readonly targets = targets;

  /**
   * A target may bring its own query, as the one for push does, and is passed on whole.
   */
  open(target: string): void {
    this.animation.routingService('forward', path, target);
  }

  goHome(): void {
    this.animation.routingService('backward', path, 'postlogin/dashboard/dashboard_101');
  }
}
