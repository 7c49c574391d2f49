import { AsyncPipe } from '@angular/common';
import { Component, inject, Input } from '@angular/core';
import { controls } from '#core/controls/controls';
import type { Feature } from '../security-features';
import { type Biometrics, SignOnWays } from '../sign-on-ways';
import { loadTexts } from '../texts';

/** Keys of the title, which may hold markup, and of the paragraphs below it. */
const entries = {
  faceId: ['Txt_SFPConfirm_FaceID', 'Txt_SFPConfirm_FID_Desc1'],
  touchId: ['Txt_SFPConfirm_TouchIDSensor', 'Txt_SFPConfirm_TID_Desc1', 'Txt_SFPConfirm_TID_Desc2'],
  fingerprint: ['Txt_SFPConfirm_FingerPrint', 'Txt_SFPConfirm_FP_Desc1', 'Txt_SFPConfirm_FP_Desc2'],
  push: ['Txt_SFPConfirm_PN', 'Txt_SFPConfirm_PN_Desc'],
  softToken: ['Txt_SFPConfirm_OTPGenerator', 'Txt_SFPConfirm_OtpGen_Desc'],
} as const satisfies Readonly<
  Record<Exclude<Feature, 'biometrics'> | Biometrics, readonly [title: string, ...paragraphs: string[]]>
>;

/** What each of the features is good for. */
@Component({
  selector: 'feature-entries',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <ul>
        @for (feature of features; track feature) {
          @let icon = feature === 'biometrics' ? biometrics : feature;
          @let entry = entries[icon];
          <li list-row [icon]="icon">
            <strong [markup]="texts[entry[0]] | zorvCommonSuperscript"></strong>
            @for (key of entry.slice(1); track key) {
              <p>{{ texts[key] }}</p>
            }
            <notice-box kind="bad" [text]="feature === 'softToken' ? digipassErrorMsg : ''" />
          </li>
        }
      </ul>
    }
  `,
  styles: `
    :host {
      display: block;
    }

    p {
      color: var(--ink-soft);
    }
  `,
})
export class FeatureEntries {
  readonly texts$ = loadTexts('SFPConfirmation');
  readonly biometrics = inject(SignOnWays).biometrics;
  readonly entries = entries;

  @Input({ required: true }) features!: readonly Feature[];
  /** Why the soft token could not be set up. */
  @Input() digipassErrorMsg = '';
}
