import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { controls } from '#core/controls/controls';
import { AnimationService } from '#core/routing/animation-service';
import { AddressEditor, type WrittenAddresses } from '../addresses/address-editor';
import { DemographicUpdateService } from '../demographic-update-service';
import { isEmpty } from '../draft';
import { emailFault } from '../email';
import { openParts } from '../open-parts';
import { CallUs } from '../parts/call-us';
import type { EmailKind } from '../records';
import { contactRoad, currentDraft, steps } from '../road';
import { tellPage, tellToggle } from '../tags';
import { loadTexts, type Texts } from '../texts';
import { partsOf } from '../update-reply';
import { excludeSanctionCountries, loadAddressLists } from './lists';
import { PhoneEditor } from './phone-editor';
import { EmailVerification230Component, type VerificationExit } from './verify-email';

/** E-mail, phones and addresses on one page, and sent together. */
@Component({
  selector: 'edit-contact-details',
  imports: [AddressEditor, AsyncPipe, CallUs, controls, EmailVerification230Component, PhoneEditor],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_DemoEdit" [backLabel]="texts.Lbl_Back" (back)="goBack()" />
        <main class="page-body">
          @if (open.emails.length) {
            <h2>{{ texts.Txt_DemoEdit_EmailTitle }}</h2>
            @for (kind of open.emails; track kind) {
              <zorv-textbox
                valueType="email"
                [labelText]="texts.names[kind]"
                [value]="draft.details.email[kind]"
                [errorText]="errorOf(kind, texts)"
                (onChangeEmitter)="draft.updateEmail(kind, $event)"
                (focusOutEmitter)="left.add(kind)"
              />
            }
          }
          @if (open.numbers.length) {
            <h2>{{ texts.Txt_DemoEdit_ContactTitle }}</h2>
            <phone-editor
              [texts]="texts"
              [names]="texts.names"
              [rules]="rules"
              [numbers]="numbers"
              [countries]="rules.demographic_useContactComponent ? ((countries$ | async) ?? []) : undefined"
              (numberChange)="draft.updateContact($event)"
            />
          }
          @if (open.addresses.blocks.length && (lists$ | async); as lists) {
            <address-editor
              [texts]="texts"
              [rules]="rules"
              [layout]="open.addresses"
              [lists]="lists"
              [addresses]="draft.details"
              (addressesChange)="updateAddresses($event)"
            />
          }
          <p>
            {{ texts.Txt_DemoEdit_NonEditatble_Desc1 }}
            <button type="button" class="link" (click)="showsDisclaimer = true">
              {{ texts.Link_DemoEdit_Noteditable_Desclaimer1 }}
            </button>
          </p>
        </main>
        <div class="page-actions">
          <notice-box kind="bad" [text]="error" />
          <zorv-button
            [text]="texts.Btn_DemoEdit_Save"
            [disabled]="!draft.canBeSent"
            [spinnerBtn]="state.update.isBusy"
            (onTapEmitter)="save(texts)"
          />
        </div>
        <zorv-bottomsheet [status]="showsDisclaimer" (resetContent)="showsDisclaimer = false">
          <h2>{{ texts.Link_DemoEdit_Noteditable_Desclaimer1 }}</h2>
          <call-us [text]="texts.Txt_Demoupdate_DislaimerDesc1" />
        </zorv-bottomsheet>
        @if (newEmail && (verificationTexts$ | async); as words) {
          <verify-email [texts]="words" [address]="newEmail" (exit)="emitEmailVerify($event, texts)" />
        }
      </zorv-page>
    }
  `,
  styles: `
    h2 {
      margin-top: var(--space-2);
      font-size: var(--text-m);
    }
  `,
})
export class DemoUpdate200Component {
  private readonly service = inject(DemographicUpdateService);
  private readonly animation = inject(AnimationService);
  private readonly analytics = inject(AnalyticsEngine);

  readonly texts$ = loadTexts('DemoUpdate200');
  readonly verificationTexts$ = loadTexts('EmailVerification230');
  readonly state = contactRoad.state;
  readonly draft = currentDraft();
  readonly rules = this.draft.held.rules;
  readonly open = openParts(this.draft.held.profile, this.rules);
  readonly countries$ = excludeSanctionCountries(this.rules);
  readonly lists$ = loadAddressLists(this.rules);
  /** Addresses that the customer has been in: only there does he want to hear what is wrong. */
  readonly left = new Set<EmailKind>();
  showsDisclaimer = false;
  /** The customer is to prove that it is his. */
  newEmail?: string;
  /** He has, so that he isn't asked again after a refusal. */
  private provenEmail?: string;
  error = '';

  constructor() {
    tellPage(this.analytics, 'demoupdate200');
  }

  get numbers() {
    const open = this.open.numbers.map(({ contactId }) => contactId);
    return this.draft.details.contactNumber.filter(({ contactId }) => open.includes(contactId));
  }

  errorOf(kind: EmailKind, texts: Texts['DemoUpdate200']): string {
    const fault = emailFault(kind, this.draft.details.email[kind], this.rules);
    return fault && this.left.has(kind) ? texts[`Err_DemoEdit_Email${fault}`] : '';
  }

  updateAddresses({ addressDetails, mailTo }: WrittenAddresses): void {
    if (mailTo !== this.draft.details.mailTo) tellToggle(this.analytics, mailTo === 'mailing');
    this.draft.update({ addressDetails, mailTo });
  }

  save(texts: Texts['DemoUpdate200']): void {
    const { primary } = this.draft.changes.emailDetails;
    if (primary && primary !== this.provenEmail) this.newEmail = primary;
    else this.update(texts);
  }

  /** Closing it leads back to the form, where everything is as it was. */
  emitEmailVerify(exit: VerificationExit, texts: Texts['DemoUpdate200']): void {
    if (exit === 'EXIT_VERIFIED') this.provenEmail = this.newEmail;
    this.newEmail = undefined;
    if (exit === 'EXIT_SKIP') this.draft.keepEmail('primary');
    if (exit !== 'EXIT_CLOSE' && !isEmpty(this.draft.changes)) this.update(texts);
  }

  goBack(): void {
    this.animation.routingService('backward', '', '');
  }

  private update(texts: Texts['DemoUpdate200']): void {
    const { state } = this;
    const changes = (state.sent = this.draft.changes);
    this.error = '';
    state.update.send(this.service.updateProfile(changes)).subscribe((outcome) => {
      if (outcome.kind === 'refused') {
        this.error = outcome.why.status === null ? texts.Err_DemoEdit_Offline : texts.Err_DemoEdit_Save;
        // Where the proof was what it lacked, the way back leads to a new one.
        state.isProven = false;
      }
      if (outcome.kind === 'done') {
        const { updated } = partsOf(outcome.reply);
        const result = updated.length > 0 ? steps.updated : steps.notUpdated;
        this.animation.routingService('forward', '', result, { replaceUrl: true });
      }
      // The look at the contact details then shows what has become of it.
      if (outcome.kind === 'unknown') this.goBack();
    });
  }
}
