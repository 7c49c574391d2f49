/*
 * Puts the customer's contact details on one page and writes each edit straight into the draft
 * that `currentDraft()` hands out; the form keeps no copy of the values. Which fields there are,
 * and which of them can be changed, is settled once from `draft.held`, while the values in them
 * come from `draft.details`. Saving is left to the screen around it: the button is enabled by
 * `draft.canBeSent` and emits `save`, and what went wrong comes back through `error`. The whole
 * page waits for `texts$`, so nothing is drawn before its texts are there.
 */
import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, inject, Input, Output } from '@angular/core';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { controls } from '#core/controls/controls';
import { AddressEditor } from '../addresses/address-editor';
import { isElsewhere, type WrittenAddresses } from '../addresses/letters';
import { emailFault } from '../email';
import { HelpHeading } from '../help-heading';
import { openParts, shownParts } from '../open-parts';
import { judgesParts } from '../phone-number';
import type { EmailKind } from '../records';
import { contactRoad, currentDraft } from '../road';
import { tellPage, tellToggle } from '../tags';
import { loadTexts, type Texts } from '../texts';
import { excludeSanctionCountries, loadAddressLists } from './lists';
import { PhoneEditor } from './phone-editor';
import type { Sending } from './sending';

/** E-mail, phones and addresses on one page. Its screens differ in what the customer proves before he sends them. */
@Component({
  selector: 'contact-form',
  imports: [AddressEditor, AsyncPipe, controls, HelpHeading, PhoneEditor],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_DemoEdit" />
        <main class="page-body">
          @if (shown.emails.length) {
            <help-heading
              [texts]="texts"
              [title]="texts.Txt_DemoEdit_EmailTitle"
              [about]="asksCodes ? 'Email' : undefined"
            />
            @for (kind of shown.emails; track kind) {
              <zorv-textbox
                valueType="email"
                [labelText]="texts[emailLabel(kind)]"
                [readonly]="!open.emails.includes(kind)"
                [value]="draft.details.email[kind]"
                [errorText]="errorOf(kind, texts)"
                (onChangeEmitter)="draft.updateEmail(kind, $event)"
                (focusOutEmitter)="left.add(kind)"
              />
            }
          }
          @if (shown.numbers.length) {
            <help-heading
              [texts]="texts"
              [title]="texts.Txt_DemoEdit_ContactTitle"
              [about]="asksCodes ? 'Contact' : undefined"
            />
            <phone-editor
              [texts]="texts"
              [names]="texts.names"
              [rules]="rules"
              [numbers]="numbers"
              [closed]="closedNumbers"
              [judgesParts]="judgesParts(rules, asksCodes)"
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
              [held]="draft.held.profile"
              [lacksLetterbox]="!draft.details.mailTo && draft.atFault.includes('mailTo')"
              (addressesChange)="updateAddresses($event)"
            />
          }
          @if (!open.addresses.blocks.length && rules.demographic_AddressinformationReq) {
            <call-us
              [text]="
                texts.profile.Txt_DemoProfile_ResForMailingAddressDesc1 +
                ' ' +
                texts.profile.Txt_DemoProfile_ResForMailingAddressDesc2
              "
              [label]="texts.profile.Txt_DemoProfile_ResFoMailingAddressDesc3"
              [number]="texts.zorvDialPadNumber"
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
          <notice-box kind="bad" [text]="error ? texts[error] : ''" />
          <zorv-button
            [text]="texts.Btn_DemoEdit_Save"
            [disabled]="!draft.canBeSent"
            [spinnerBtn]="state.update.isBusy"
            (onTapEmitter)="save.emit()"
          />
        </div>
        <zorv-bottomsheet [status]="showsDisclaimer" (resetContent)="showsDisclaimer = false">
          <h2>{{ texts.Link_DemoEdit_Noteditable_Desclaimer1 }}</h2>
          <div [class.scrolling]="scrollsDisclaimer">
            <span [markup]="disclaimerOf(texts) | safeMarkup"></span>
            <call-us text="" [number]="texts.zorvDialPadNumber" />
          </div>
        </zorv-bottomsheet>
      </zorv-page>
    }
  `,
  styles: `
    .scrolling {
      max-height: 40dvh;
      overflow-y: auto;
    }
  `,
})
export class ContactForm {
  private readonly analytics = inject(AnalyticsEngine);

  /** Why nothing has been changed. */
  @Input() error: Sending['error'];
  /** It asks a code for each change. Its headings explain their parts, too. */
  @Input() asksCodes = false;
  /**
   * Carries no changes with it: the screen that listens takes them from `currentDraft()` itself,
   * and decides whether a proof comes before the sending.
   */
  @Output() readonly save = new EventEmitter<void>();

  /**
   * A template reaches only members of its class, so the imported function is held here for it to
   * call.
   */
  readonly judgesParts = judgesParts;
  readonly texts$ = loadTexts('DemoUpdate_200');
  /**
   * `Sending` sends through the same `state.update`, which is how the button here can show a
   * spinner for a request that this form didn't start.
   */
  readonly state = contactRoad.state;
  /**
   * Has to stay above the fields that follow: initializers run from top to bottom, and `rules`,
   * `open`, `shown` and `closedNumbers` are worked out from it.
   */
  readonly draft = currentDraft();
  readonly rules = this.draft.held.rules;
  /**
   * Worked out once, not on each redraw, so a field neither vanishes nor locks while the customer
   * is typing in it.
   */
  readonly open = openParts(this.draft.held);
  readonly shown = shownParts(this.draft.held, this.open);
  /**
   * Numbers that are shown but not open, by id. `includes` compares objects by identity, so `open`
   * and `shown` must hold the very same number objects; with copies, each number would count as
   * closed.
   */
  readonly closedNumbers = this.shown.numbers
    .filter((number) => !this.open.numbers.includes(number))
    .map(({ contactId }) => contactId);
  /** What the bank changes by phone is a long list in some markets. */
  readonly scrollsDisclaimer = Boolean(
    this.rules.demographic_CNEnabled || this.rules.demographic_enableDisclaimerScroll,
  );
  /**
   * Must be called while the component is being made, because it may call `inject` inside, which
   * throws when run later, say from a click. The template passes the list on only under
   * `demographic_useContactComponent`. Otherwise the phone editor gets `undefined` and has no
   * country field, whereas `[]` gives it an empty one until the list is there.
   */
  readonly countries$ = excludeSanctionCountries(this.rules);
  /**
   * Subscribed to only where an address block is open; the address editor is not drawn until the
   * lists have come.
   */
  readonly lists$ = loadAddressLists(this.rules);
  /** Addresses that the customer has been in: only there does he want to hear what is wrong. */
  readonly left = new Set<EmailKind>();
  showsDisclaimer = false;

  constructor() {
    tellPage(this.analytics, 'demoupdate200');
  }

  /**
   * The ids come from `shown`, the values from the draft, so what has just been typed is in them.
   * If `shown` has Home and Mobile and the draft has Home, Work and Mobile, the result is Home and
   * Mobile, in the draft's order.
   */
  get numbers() {
    const shown = this.shown.numbers.map(({ contactId }) => contactId);
    return this.draft.details.contactNumber.filter(({ contactId }) => shown.includes(contactId));
  }

  /** Where there is only one address, it needs no place among others. */
  emailLabel(kind: EmailKind) {
    if (kind === 'secondary') return 'Lbl_DemoProfile_SecondaryEmail' as const;
    // Reached for the primary address only. With both kinds shown it is called the primary one,
    // and alone it gets the plain label.
    return this.shown.emails.length > 1
      ? ('Txt_DemoEdit_PrimaryEmail' as const)
      : ('Lbl_EmailVerification_200' as const);
  }

  /**
   * Joined with nothing in between, so a space or a tag that belongs between two pieces must be in
   * the texts. The template renders the result as markup.
   */
  disclaimerOf(texts: Texts['DemoUpdate_200']): string {
    return (
      texts.Txt_Demoupdate_DislaimerDesc1 +
      texts.Txt_Demoupdate_DislaimerDesc2 +
      texts.Txt_Demoupdate_DislaimerDesc3
    );
  }

  /**
   * The fault is judged anew on each redraw, but told only once the field has been left; from then
   * on the message comes and goes as he types. A secondary address with the fault `WrongFormat`
   * reads `Err_DemoEdit_PrimaryEmailWrongFormat`: both kinds share the texts of the primary one.
   */
  errorOf(kind: EmailKind, texts: Texts['DemoUpdate_200']): string {
    const fault = emailFault(kind, this.draft.details.email[kind], this.rules);
    return fault && this.left.has(kind) ? texts[`Err_DemoEdit_PrimaryEmail${fault}`] : '';
  }

  updateAddresses({ addressDetails, mailTo }: WrittenAddresses): void {
    const isOn = isElsewhere(mailTo);
    // Has to come before the update, which replaces the `mailTo` that is compared with. Edits that
    // leave the toggle as it was are not reported.
    if (isOn !== isElsewhere(this.draft.details.mailTo)) tellToggle(this.analytics, isOn);
    this.draft.update({ addressDetails, mailTo });
  }
}
