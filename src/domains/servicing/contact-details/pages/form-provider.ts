/*
 * Keeps what the customer writes on one page of the form and turns it into fields, pickers and
 * answers for the pages. Two drafts carry the data: `draft` holds what is saved so far, and
 * `written`, begun by `choosePart`, takes the changes of the open page. Views are worked out from
 * that state on demand, so a field, its list and its fault come from the same draft. `save` makes
 * `written` the new `draft`, unless a new primary e-mail address has to be proven first; then
 * `checkVerification` or `keepEmail` does it.
 */
import { inject } from '@angular/core';
import { map, type Observable, of, tap } from 'rxjs';
import { isSame } from '#base/same';
import { fillIn } from '#base/text';
import { Submission } from '#core/step-up/submission';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { fieldView } from '#lumora/providers/views';
import { redirected } from '../addresses/letters';
import { DemographicUpdateService } from '../demographic-update-service';
import { type Changes, Draft } from '../draft';
import { addressLists, withoutSanctioned } from '../lists';
import type { Held } from '../profile';
import { DemoAddressKind } from '../records';
import type { UpdateReply } from '../update-reply';
import {
  fieldsOf,
  type FormField,
  canBeSaved,
  letterSwitchOf,
  type Lists,
  type Part,
  removalOf,
  titleOf,
} from './form';
import {
  editAddressPageSiteCatalyst,
  editDetailClickedSiteCatalyst,
  editPhoneNumberPageSiteCatalyst,
} from './tags';
import {
  countriesText,
  editText,
  emailText,
  namesText,
  provincesText,
  searchText,
  statesText,
  territoriesText,
} from './texts';

/**
 * The state that the methods below share. `choosePart` sets `part` and `written` together, so
 * neither should be set without the other: the fields, the switch and the removal need both.
 */
interface Road {
  readonly confirmation: Submission;
  readonly update: Submission<UpdateReply>;
  readonly held?: Held;
  /** All that the customer has changed so far. */
  readonly draft?: Draft;
  /** The page of the form that he is on. What he writes there counts once he has saved it. */
  readonly part?: Part;
  /**
   * Separate from `draft`, so that cancelling a page needs no undoing. It takes the place of
   * `draft` in `save`, `checkVerification` or `keepEmail`.
   */
  readonly written?: Draft;
  /** Fields that he has been in: only there does he want to hear what is wrong. */
  readonly left: readonly string[];
  /** The field whose list is open. */
  readonly picking?: string;
  /**
   * Country codes in lower case. `withoutSanctioned` lowers the code of the country but not these,
   * so "RU" here would match nothing, while "ru" leaves the country out.
   */
  readonly sanctioned: readonly string[];
  /**
   * Compared letter by letter in `save`, so any other spelling of the address has to be proven
   * again.
   */
  readonly provenEmail?: string;
  /** When he last asked, the link in the letter to the new address hadn't been opened. */
  readonly isUnopened?: boolean;
  readonly sent?: Changes;
}

/**
 * Title first, then text: `help` takes the pairs apart in this order. The keys are the sections of
 * a `Part`, so a new section needs a pair here.
 */
const helps = {
  emails: ['Txt_DemoEdit_Email_Help_Title', 'Txt_DemoEdit_Email_Help_Desc'],
  contacts: ['Txt_DemoEdit_Contact_Help_Title', 'Txt_DemoEdit_Contact_Help_Desc'],
  address: ['Txt_DemoEdit_Address_Help_Title', 'Txt_DemoEdit_Address_Help_Desc'],
} as const;

/** What the customer writes on one page of the form, and the proof that a new e-mail address is his. */
export abstract class ContactFormProvider extends LumoraProviderBase {
  protected readonly bank = inject(DemographicUpdateService);
  protected readonly names = this.texts(namesText);
  protected readonly editText = this.texts(editText);
  protected readonly words = { texts: this.editText, names: this.names };
  private readonly emailText = this.texts(emailText);
  private readonly countriesText = this.texts(countriesText);
  private readonly statesText = this.texts(statesText);
  private readonly searchText = this.texts(searchText);
  private readonly territoriesText = this.texts(territoriesText);
  private readonly provincesText = this.texts(provincesText);
  /**
   * Until `sanctioned` is filled, the empty list leaves every country in the pickers.
   */
  protected readonly road = this.pageRoad((scope): Road => ({
    confirmation: new Submission(scope),
    update: new Submission(scope),
    left: [],
    sanctioned: [],
  }));

  /**
   * The state is set before `showFaults` runs, because the fields can't be built without `part`
   * and `written`. `showFaults` also replaces `left`, which matters here: every phone number has a
   * field named "phoneNumber", so names left over from one page would count on the next.
   */
  choosePart({ payload: part }: Tap<Part>): void {
    const { held, details } = this.road.need('draft');
    this.road.set({ part, written: new Draft(held, details) });
    this.showFaults();
  }

  isWriting = () => this.road.has('part');

  partTitle = () => titleOf(this.road.need('part'), this.road.need('written'), this.words);

  /**
   * A field with options becomes a dropdown, any other an input. The name travels as `kvPayload`
   * and comes back as the second argument of `write`, `leaveField` and `beginPicking`.
   */
  fields = () =>
    this.road.live(({ left }) =>
      this.formFields.map(({ name, label, value, error, options = [], keyboard, isFixed }) => {
        const fault = left.includes(name) ? error : undefined;
        // An empty list counts as no list. A town whose province isn't found has nothing to pick
        // from, and is typed instead.
        const isPicked = options.length > 0;
        const typed = fieldView({ value, error: fault });
        // The view is spread first, so that the keys below can replace its `inputList`, or take it
        // away for a dropdown.
        return {
          ...typed,
          titleText: label,
          inputList: isPicked
            ? undefined
            : {
                ...typed.inputList,
                inputMode: keyboard,
                restrictType: keyboard === 'numeric' ? 'NumericOnly' : undefined,
                isReadonly: isFixed,
              },
          dropdownTitle: isPicked ? label : undefined,
          dropdownValue: isPicked ? value : undefined,
          dropdownIcon: isPicked ? 'c-chevron-down' : undefined,
          errorHint: isPicked ? fault : undefined,
          kvPayload: name,
        };
      }),
    );

  /**
   * Looks the field up anew for each change, since its `write` builds on the number or address as
   * it stood when the field was made. A name that isn't on the page changes nothing.
   */
  write({ payload: text }: Tap<string>, name: string): void {
    this.formFields.find((field) => field.name === name)?.write(text);
    // The field has written into the draft, and no key of the state is new. The empty set is there
    // to have the views worked out again; the same goes for the other empty sets below.
    this.road.set({});
  }

  leaveField(_: unknown, name: string): void {
    const { left } = this.road.state;
    // Each name is held once, however often he passes through the field.
    if (!left.includes(name)) this.road.set({ left: [...left, name] });
  }

  /** Who closes the list without a choice is told what is wrong. */
  beginPicking(tap: unknown, name: string) {
    // Marks the field before the list opens, as closing the list without a choice calls nothing
    // here that would do so.
    this.leaveField(tap, name);
    this.road.set({ picking: name });
    return 'picking' as const;
  }

  isPicking = () => this.road.has('picking');
  pickerTitle = () => this.picked?.label ?? '';

  pickerOptions = () =>
    this.road.live(() =>
      this.picked?.options?.map(({ title, value }) => ({
        title,
        isChosen: value === this.picked?.value,
        payload: value,
      })),
    );

  /**
   * Writes to the field that `beginPicking` has noted. One choice can change which fields the page
   * has and what is wrong with them, so the faults are gathered again afterwards.
   */
  pick(tap: Tap<string>): void {
    this.write(tap, this.road.need('picking'));
    this.showFaults();
  }

  letterSwitch = () =>
    this.road.live(({ part, written }) => {
      // Undefined on the e-mail and phone pages, and for an address that has no switch.
      const found = part && written && letterSwitchOf(part, written, this.words);
      return found && { title: found.label, switchValue: found.isOn };
    });

  turnLetters({ payload: isOn }: Tap<boolean>): void {
    letterSwitchOf(this.road.need('part'), this.road.need('written'), this.words)?.turn(isOn);
    this.road.set({});
  }

  /**
   * The button shows exactly where `removalOf` gives something to run, so the view and
   * `removeAddress` can't disagree.
   */
  canRemove = () =>
    this.road.live(({ part, written }) => Boolean(part && written && removalOf(part, written)));

  removeAddress(): void {
    removalOf(this.road.need('part'), this.road.need('written'))?.();
    this.road.set({});
  }

  /**
   * Measured against the saved draft, not against the profile. A number that was changed and saved
   * earlier can therefore be set back to its old value, and that can be saved, too.
   */
  canSave = () =>
    this.road.live(
      ({ draft, part, written }) =>
        part !== undefined &&
        written !== undefined &&
        canBeSaved(part, written) &&
        !isSame(written.changes, draft?.changes),
    );

  /** A new e-mail address is proven before it counts. */
  save() {
    const written = this.road.need('written');
    const { mailTo } = written.details;
    // Compared with the saved draft, so it is true only if the switch was turned since the last
    // save.
    const isTurned = mailTo !== this.road.need('draft').details.mailTo;
    // A new address for letters has a page of its own. It begins as the home address that he has just finished.
    if (isTurned && this.partType !== DemoAddressKind.mailing)
      written.update(redirected(written.details, mailTo, written.held.profile));
    // Read from the changes, so an untouched address asks for no proof. A new secondary address is
    // saved without any.
    const { primary } = written.changes.emailDetails;
    // `draft` stays as it was here. `written` keeps the whole page until the proof is settled, and
    // only then is it stored.
    if (primary && primary !== this.road.state.provenEmail) return 'prove';
    this.road.set({ draft: written });
    return 'saved';
  }

  getDemoUpdateToolTipDetails = () => this.help[0];
  helpText = () => this.help[1];

  /**
   * The e-mail page goes the way of the phone numbers here, with its own title.
   */
  getEditPageSiteCatalyst = () =>
    this.road.need('part').section === 'address'
      ? editAddressPageSiteCatalyst
      : editPhoneNumberPageSiteCatalyst(this.partTitle());

  editDetailSaveCLickedSiteCatalyst = () => editDetailClickedSiteCatalyst(this.partType, 'Save');
  editDetailCancelCLickedSiteCatalyst = () => editDetailClickedSiteCatalyst(this.partType, 'Cancel');

  // A new e-mail address

  sendVerification(): Observable<'sent' | 'start'> {
    // The sheet can be opened with no page behind it, and then there is no address to write to.
    if (!this.road.state.written) return of('start');
    // Takes away the message of an earlier check, which says nothing about the new letter.
    this.road.set({ isUnopened: false });
    const letter = this.bank.sendVerification(this.newEmail);
    return this.withLoader(letter).pipe(map(() => 'sent'));
  }

  /**
   * Takes the same way as the first letter, so the message of an earlier check goes here, too.
   */
  resendEmail = () =>
    this.sendVerification().pipe(
      tap(() => this.toast(this.emailText.Txt_EmailVerification_230_Sent, { variation: 'positive' })),
    );

  verificationText = () => fillIn(this.emailText.Txt_EmailVerification_230, { address: this.newEmail });

  /** Goes with its sheet, and so never outlasts the opening of the link. */
  verificationError = () =>
    this.road.live(({ isUnopened }) =>
      isUnopened ? this.emailText.Err_EmailVerification_230_Open : undefined,
    );

  checkVerification() {
    // Read once before the call, so that the address noted as proven is the one that the bank was
    // asked about.
    const emailAddress = this.newEmail;
    // Cleared before asking, so that a second failed check brings the message up anew instead of
    // leaving it standing.
    this.road.set({ isUnopened: false });
    return this.withLoader(this.bank.getVerificationStatus(emailAddress)).pipe(
      map((isVerified) => {
        if (isVerified) {
          // One step proves the address and saves the page, so `save` needn't run again.
          this.road.set({ provenEmail: emailAddress, draft: this.road.need('written') });
          return 'verified' as const;
        }
        this.road.set({ isUnopened: true });
        return 'open' as const;
      }),
    );
  }

  /** Whatever else stands on the page is saved. */
  keepEmail(): void {
    // The draft gives up the new address before it is stored. `provenEmail` stays untouched, so
    // writing that address again later asks for the proof again.
    const written = this.road.need('written');
    written.keepEmail();
    this.road.set({ draft: written });
  }

  /** What he hasn't written himself may be wrong, too: he couldn't save, and wouldn't know why. */
  private showFaults(): void {
    // Replaces the list rather than adding to it. A field without a fault drops out, and stays
    // silent until he leaves it again or the faults are gathered anew.
    this.road.set({ left: this.formFields.filter(({ error }) => error).map(({ name }) => name) });
  }

  /**
   * Built afresh at each reading, and empty while no page is open, so callers needn't check for
   * one.
   */
  private get formFields(): readonly FormField[] {
    const { part, written } = this.road.state;
    return part && written ? fieldsOf(part, written, this.words, this.listsFor(written)) : [];
  }

  private listsFor({ held: { rules } }: Draft): Lists {
    const { sanctioned } = this.road.state;
    const countries = withoutSanctioned(this.countriesText.CountryCodeListArray, sanctioned);
    const texts = {
      ...this.countriesText,
      ...this.statesText,
      ...this.territoriesText,
      ...this.searchText,
      ...this.provincesText,
    };
    // `countries` must come after the spread, or the full list of `addressLists` would win. Phone
    // numbers and addresses share the one shortened list.
    return { ...addressLists(texts, rules), countries: () => countries, phoneCountries: countries };
  }

  /**
   * Undefined also when the field has gone from the page since its list was opened.
   */
  private get picked(): FormField | undefined {
    const { picking } = this.road.state;
    return this.formFields.find(({ name }) => name === picking);
  }

  private get help(): readonly [title: string, text: string] {
    const [title, text] = helps[this.road.need('part').section];
    return [this.editText[title], this.editText[text]];
  }

  /**
   * The kind of the address or the id of the number, as the tags for saving and cancelling take
   * it.
   */
  private get partType(): string {
    const part = this.road.need('part');
    if (part.section === 'emails') return 'emails';
    return part.section === 'address' ? part.kind : part.contactId;
  }

  private get newEmail(): string {
    return this.road.need('written').changes.emailDetails.primary ?? '';
  }
}
