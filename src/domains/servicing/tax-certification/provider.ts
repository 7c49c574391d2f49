/*
 * Guides the customer from the purpose, through his addresses and declaration, to the sending of
 * the certification. His answers and the bank's papers are in the form that the base class keeps,
 * while the last certification, the addresses and the order are in a road of this class. The
 * methods named get... either load, send or derive a live view, and the others write answers back
 * with `fill`. The form has to be opened before it is sent, because sending needs the papers.
 */
import { inject } from '@angular/core';
import { showDay } from '#base/days';
import { fillIn } from '#base/text';
import { Submission } from '#core/step-up/submission';
import { linesOf } from '#domains/servicing/contact-details/public';
import type { Selection } from '#lumora/primitives/core/selection';
import type { BoxTap, Tap } from '#lumora/providers/calls';
import { refused } from '#lumora/providers/views';
import { type Addresses, certificationOf, type LastCertification, TaxCertifications } from './certifications';
import { emptyForm, getResonableExplanation, gettaxresidencydata, isDeclared, type Purpose } from './form';
import { answerIn, TaxFormProvider } from './form-provider';
import {
  addressText,
  explanations,
  keysOf,
  noTinReasons,
  purposes,
  residenceTitles,
  usStatuses,
} from './texts';

/**
 * Merges the rule into the known ones, so that `canUpdateAddress` can ask for it by name. This is
 * a type only and gives the rule no value.
 */
declare module '#core/market/rule-service' {
  interface FeatureRules {
    isPS_CRS_Update_Address_Enabled: boolean;
  }
}

/**
 * The order is there from the start. The other two come from separate loads, so each may be
 * undefined while a page is already drawn.
 */
interface Road {
  readonly last?: LastCertification;
  readonly addresses?: Addresses;
  readonly order: Submission;
}

/**
 * Drops empty parts before joining, so that no stray separator is left: a reason 'a' with an empty
 * remark gives 'a', and with the remark 'b' it gives 'a; b'.
 */
const joined = (texts: readonly string[]) => texts.filter(Boolean).join('; ');

/** Why the customer fills in the form, who he is, and what he signs in the end. */
export class TaxCertificationFdm extends TaxFormProvider {
  private readonly bank = inject(TaxCertifications);
  private readonly addressText = this.texts(addressText);
  private readonly road = this.pageRoad((scope): Road => ({ order: new Submission(scope) }));

  /**
   * Has to run before `getCRSHeaderData`. Run after it, this would replace the form into which the
   * papers have just been put.
   */
  setclearcache(): void {
    this.road.begin();
    this.setValue('taxForm', emptyForm);
  }

  /**
   * The papers go into the form because `getCRSDeclarationRes` reads them there. The last
   * certification is only shown, so it stays in the road.
   */
  getCRSHeaderData() {
    return this.load(this.bank.openForm(), {
      ok: ({ papers, last }) => {
        this.fill({ papers });
        this.road.set({ last });
        return 'shown';
      },
    });
  }

  /**
   * Gives nothing for a customer without an earlier certification. A country whose name isn't
   * known is shown by its code.
   */
  lastCertification = () =>
    this.road.live(
      ({ last }) =>
        last &&
        fillIn(this.text.Txt_CRS_LastCertified, {
          day: showDay(last.certifiedOn),
          countries: last.countries.map((code) => this.nameOf(code) ?? code).join(', '),
        }),
    );

  purposes = () =>
    this.live(({ purpose }) =>
      keysOf(purposes).map((key) => ({
        title: this.text[purposes[key].title],
        isChosen: key === purpose,
        payload: key,
      })),
    );

  /**
   * A second tap takes the choice back: 'CRS' on 'CRS' gives undefined, and `hasPurpose` turns
   * false, while 'BRO' on 'CRS' gives 'BRO'.
   */
  itemCRSSelected({ payload }: Tap<Purpose>): void {
    this.fill({ purpose: payload === this.form.purpose ? undefined : payload });
  }

  hasPurpose = () => this.live(({ purpose }) => purpose !== undefined);

  /**
   * The addresses are kept either way. The answer 'start' means that no purpose is chosen, as when
   * the form is empty again.
   */
  getCRSVerifyAPIData() {
    return this.load(this.bank.getAddresses(), {
      ok: (addresses) => {
        this.road.set({ addresses });
        return this.form.purpose ? 'shown' : 'start';
      },
    });
  }

  getCRSVerifyResAddressData = () =>
    this.addressRow('residential', this.text.Txt_CRS_Heading_CURRENT_RESIDENCE_ADDRESS);

  getCRSVerifyMailAddressData = () => this.addressRow('mailing', this.text.Txt_CRS_Heading_MAILINGADDRESS);

  canUpdateAddress = () => this.rule('isPS_CRS_Update_Address_Enabled');

  /**
   * The `kvPayload` reaches `beginPicking` as the field to fill. Since 'birth' is neither 'status'
   * nor 'count', it opens the list of countries.
   */
  countryOfBirth = () =>
    this.live(({ countryOfBirth }) => ({ chosen: this.nameOf(countryOfBirth), kvPayload: 'birth' }));

  hasCountryOfBirth = () => this.live(({ countryOfBirth }) => countryOfBirth !== undefined);

  getTaxDeclarationYesNoBtnData = () => this.live(({ isUsPerson }) => this.yesOrNo(isUsPerson));

  /**
   * The status and the consent belong to the earlier answer, so both are dropped with each new
   * one. Otherwise a status chosen after a yes would stay in the form after a no.
   */
  answerUsPerson(tap: Tap<Selection>): void {
    this.fill({ isUsPerson: answerIn(tap), usStatus: undefined, agreesToReport: false });
  }

  isUsPerson = () => this.live((form) => form.isUsPerson === true);

  /**
   * Without a status, the second argument is undefined and the text that asks for a choice stands
   * in its place.
   */
  getTaxDeclarationResidentialStatusData = () =>
    this.live(({ usStatus }) => ({
      ...this.chosenOr(
        this.text.Txt_CRS_TaxDeclaration_Residiental_selected_dropdown,
        usStatus && this.text[usStatuses[usStatus]],
      ),
      kvPayload: 'status',
    }));

  getTaxDeclarationRadioAcceptanceData = () => this.tickOf('agreesToReport');

  agreeToReport({ payload: { checked } }: BoxTap): void {
    this.fill({ agreesToReport: checked });
  }

  isDeclared = () => this.live(isDeclared);

  getDeclarationAckAcceptanceeData = () => this.tickOf('hasAcknowledged');

  gettDeclarationAckFooterBtnStatus({ payload: { checked } }: BoxTap): void {
    this.fill({ hasAcknowledged: checked });
  }

  hasAcknowledged = () => this.live((form) => form.hasAcknowledged);

  /** All that the bank gets. */
  summary = () =>
    this.live((form) => [
      { title: this.text.Lbl_CRS_Purpose, value: this.purpose },
      { title: this.text.Txt_CRS_PLACEOFBIRTH_countryofBirth, value: this.nameOf(form.countryOfBirth) },
      { title: this.text.Lbl_CRS_UsPerson, value: this.usStatus || this.text.Lbl_CRS_NoUsPerson },
      ...gettaxresidencydata(form).map(({ country, tinNumber, reason, remarks }, index) => ({
        title: this.text[residenceTitles[index]!],
        value: this.nameOf(country),
        note: tinNumber || joined([reason && this.text[noTinReasons[reason]], remarks]),
      })),
      ...getResonableExplanation(form)
        .filter(({ country }) => country)
        .map(({ country, reason }) => ({
          title: this.text.Lbl_CRS_Explained,
          value: this.nameOf(country),
          note: joined(
            reason.flatMap(({ value, remarks }, index) =>
              value === 'Y' ? [this.text[explanations[index]!], remarks] : [],
            ),
          ),
        })),
    ]);

  getCRSDeclarationRes() {
    const { papers } = this.form;
    // The papers come only with `getCRSHeaderData`, and both arguments of `certify` are made from
    // them.
    if (!papers) throw new Error('The form has not been opened');
    const declaration = {
      documentType: papers.documentType,
      crsFormPurpose: this.purpose,
      documentId: papers.documentId,
      usTaxId: '',
      usResidencyStatus: this.usStatus,
      fatcaCertificationStatus: '',
      crsCertificationStatus: '',
    };
    const whereToLook = { text: this.text.Txt_CRS_WhereToLook };
    // Passes on the order that the road keeps, the same one from which `isCertified` reads whether
    // it is done.
    return this.send(this.bank.certify(declaration, certificationOf(this.form, papers), whereToLook), {
      once: this.road.state.order,
      ok: () => {
        // Only a success clears the answers; after a refusal they are still there.
        this.clearValue('taxForm');
        return 'true';
      },
      failed: (why) => refused(why, this.text),
    });
  }

  isCertified = () => this.road.live(({ order }) => order.isDone);

  // The bank gets both in words.

  private get purpose(): string {
    // Takes the `sent` text, not the `title` under which the purpose was offered.
    const { purpose } = this.form;
    return purpose ? this.text[purposes[purpose].sent] : '';
  }

  private get usStatus(): string {
    const { usStatus } = this.form;
    return usStatus ? this.text[usStatuses[usStatus]] : '';
  }

  /**
   * Gives no row until the addresses are loaded, nor for an address without lines. Otherwise the
   * lines become one note, so 'a' and 'b' give 'a, b'.
   */
  private addressRow = (kind: keyof Addresses, title: string) =>
    this.road.live(({ addresses }) => {
      const note = addresses && linesOf(addresses[kind], this.addressText).join(', ');
      return note ? [{ title, note }] : [];
    });
}
